/*
 * Lends out copies of a template object and takes them back for later use. CreateCache must
 * register a name before Take can serve it. From then on a copy moves between two lists of its
 * store: collection while it is out, cache while it rests. Every way back leads through Park,
 * which hides the copy and hangs it under the store's parent.
 */
#include "spare/tools/object_pool.h"

#include "engine/base/log.h"
#include "engine/scene/register.h"

namespace client {

REGISTER(ObjctPoolUtility)

ObjctPoolUtility& ObjctPoolUtility::Create(SceneObject& parent) {
    auto& object = SceneObject::Make("LocalPool", &parent);
    auto& pool = object.Add<ObjctPoolUtility>();
    object.SetActive(false);
    return pool;
}

void ObjctPoolUtility::CreateCache(const std::string& cacheName, SceneObject& parent, SceneObject& copyItem) {
    // The template is in neither list, so Take hands out copies of it and not the template itself.
    const Cache fresh{&copyItem, &parent, {}, {}};
    if (!cacheList.emplace(cacheName, fresh).second) throw std::invalid_argument("the pool has " + cacheName);
}

SceneObject& ObjctPoolUtility::Take(const std::string& cacheName, const std::string& name) {
    // at() raises std::out_of_range for an unknown name, while the calls that give back or clear
    // leave such a name alone.
    auto& cache = cacheList.at(cacheName);
    std::erase(cache.cache, nullptr);  // destroyed with something above it
    if (cache.cache.empty()) {
        cache.collection.push_back(&cache.copyItem->Copy(nullptr));
    } else {
        // With A parked before B, A goes out first. It still hangs where Park put it until the
        // caller moves it.
        cache.collection.push_back(cache.cache.front());
        cache.cache.pop_front();
    }
    auto& copy = *cache.collection.back();
    if (!name.empty()) copy.SetName(name);
    copy.SetActive(true);
    return copy;
}

void ObjctPoolUtility::EnQueue(const std::string& cacheName, SceneObject& item) {
    const auto found = cacheList.find(cacheName);
    if (found == cacheList.end())
        Log::Info("enqueue {} dont have", cacheName);
    else
        found->second.Park(item);
}

void ObjctPoolUtility::Collect(const std::string& cacheName) {
    if (const auto found = cacheList.find(cacheName); found != cacheList.end()) found->second.Collect();
}

void ObjctPoolUtility::ClearCache(const std::string& cacheName) {
    if (const auto found = cacheList.find(cacheName); found != cacheList.end()) found->second.Clear();
}

void ObjctPoolUtility::ClearAllCache() {
    for (auto& [name, cache] : cacheList) cache.Clear();
    cacheList.clear();
}

void ObjctPoolUtility::Cache::Park(SceneObject& item) {
    const Ref<SceneObject> copy(&item);
    std::erase(collection, copy);
    // Were it listed twice, two callers of Take would get the same object.
    if (std::ranges::find(cache, copy) != cache.end()) return;  // is back already
    item.SetActive(false);
    item.SetParent(rootParent.Get());
    cache.push_back(copy);
}

void ObjctPoolUtility::Cache::Collect() {
    // Park erases from collection, so each entry is popped before the call instead of being
    // reached by an iterator.
    while (!collection.empty()) {
        const auto last = collection.back();
        collection.pop_back();
        if (last) Park(*last);
    }
}

void ObjctPoolUtility::Cache::Clear() {
    Collect();
    // Collect has brought back what was out, so those copies are destroyed too. The list is
    // emptied first, and the loop runs over its old content.
    for (const auto& copy : std::exchange(cache, {}))
        if (copy) copy->DestroyNow();
}

}  // namespace client
