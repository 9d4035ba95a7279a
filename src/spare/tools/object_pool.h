#pragma once

#include <deque>
#include <map>
#include <string>
#include <vector>

#include "engine/scene/component.h"
#include "engine/scene/scene_object.h"

namespace client {

using namespace engine;

/// Named stores of copies, for rows, effects and markers that come and go. A copy that was given back is handed out
/// again, the one that waits longest first. Where a class stands for the name, its own name is meant.
class ObjctPoolUtility : public Component {
    DESCRIBE(ObjctPoolUtility, Component)

 public:
    /// A pool on an inactive object "LocalPool", where copies rest unseen.
    static ObjctPoolUtility& Create(SceneObject& parent);

    /// Raises when the name is in use.
    void CreateCache(const std::string& cacheName, SceneObject& copyItem) {
        CreateCache(cacheName, Object(), copyItem);
    }
    void CreateCache(const std::string& cacheName, SceneObject& parent, SceneObject& copyItem);
    template <class T>
    void CreateCache(SceneObject& copyItem) {
        CreateCache(NameOf<T>(), copyItem);
    }
    template <class T>
    void CreateCache(SceneObject& parent, SceneObject& copyItem) {
        CreateCache(NameOf<T>(), parent, copyItem);
    }

    /// An active copy; the caller puts it where it belongs. Raises for an unknown name.
    SceneObject& Take(const std::string& cacheName, const std::string& name = {});
    template <class T>
    T* DeQueue(const std::string& cacheName = NameOf<T>()) {
        return Take(cacheName).template Get<T>();
    }
    template <class T>
    T* DeQueueWithName(const std::string& name, const std::string& cacheName = NameOf<T>()) {
        return Take(cacheName, name).template Get<T>();
    }

    /// Puts a copy back.
    void EnQueue(const std::string& cacheName, SceneObject& item);
    template <class T>
    void EnQueue(SceneObject& item) {
        EnQueue(NameOf<T>(), item);
    }
    /// Puts all copies back that are out.
    void Collect(const std::string& cacheName);
    template <class T>
    void Collect() {
        Collect(NameOf<T>());
    }
    /// Destroys the copies; the store stays.
    void ClearCache(const std::string& cacheName);
    template <class T>
    void ClearCache() {
        ClearCache(NameOf<T>());
    }
    void ClearAllCache();

 private:
    struct Cache {
        Ref<SceneObject> copyItem, rootParent;
        std::vector<Ref<SceneObject>> collection;  // handed out
        std::deque<Ref<SceneObject>> cache;        // resting

        void Park(SceneObject& item);
        void Collect();
        void Clear();
    };
    template <class T>
    static std::string NameOf() {
        return std::string(Access::Name<T>());
    }

    std::map<std::string, Cache> cacheList;
};

}  // namespace client
