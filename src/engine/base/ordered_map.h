/*
 * Keeps the entries in a list, which gives the order, and a set of iterators into that list, which
 * finds them by key. Both must change together: each entry has exactly one iterator in `places`.
 * This relies on list iterators staying valid while other entries come and go, and when lists are
 * moved, swapped or spliced.
 */
#pragma once

#include <list>
#include <unordered_set>
#include <utility>
#include <vector>

namespace engine {

/// A map that is walked in the order of insertion.
template <class Key, class Value>
class OrderedMap {
 public:
    using Entry = std::pair<const Key, Value>;
    using iterator = typename std::list<Entry>::iterator;
    using const_iterator = typename std::list<Entry>::const_iterator;

    OrderedMap() = default;
    // Of two entries with the same key, the later value wins but stands in the place of the first.
    OrderedMap(std::initializer_list<Entry> list) {
        for (const auto& [key, value] : list) Set(key, value);
    }
    // Copied iterators would point into the other map's list, so the set is built anew.
    OrderedMap(const OrderedMap& other) : entries(other.entries) { Index(); }
    OrderedMap(OrderedMap&&) noexcept = default;
    // Takes its argument by value, so one operator serves copying and moving, and assigning a map
    // to itself does no harm. Swapped lists keep their iterators valid.
    OrderedMap& operator=(OrderedMap other) noexcept {
        entries.swap(other.entries);
        places.swap(other.places);
        return *this;
    }

    /// A replaced entry keeps its place.
    template <class V = Value>
    Value& Set(const Key& key, V&& value) {
        return Put(key, std::forward<V>(value))->second;
    }
    /// A replaced entry moves to the end.
    template <class V = Value>
    Value& PutLast(const Key& key, V&& value) {
        const iterator entry = Put(key, std::forward<V>(value));
        // Relinks the node without copying it; its iterator in `places` and references to its
        // value stay valid.
        entries.splice(entries.end(), entries, entry);
        return entry->second;
    }
    /// Made with a default value where there is none.
    Value& operator[](const Key& key) {
        auto* known = Find(key);
        return known ? *known : Set(key, Value());
    }

    /// Null when there is none.
    Value* Find(const Key& key) {
        const auto found = places.find(key);
        return found == places.end() ? nullptr : &(*found)->second;
    }
    const Value* Find(const Key& key) const { return const_cast<OrderedMap*>(this)->Find(key); }
    bool Contains(const Key& key) const { return places.contains(key); }

    bool Remove(const Key& key) {
        const auto found = places.find(key);
        if (found == places.end()) return false;
        const iterator entry = *found;
        // The set goes first: it may hash or compare through the iterator, which needs the entry
        // alive.
        places.erase(found);
        entries.erase(entry);
        return true;
    }
    void Clear() {
        places.clear();
        entries.clear();
    }

    std::vector<Value> Values() const {
        std::vector<Value> values;
        for (const auto& [key, value] : entries) values.push_back(value);
        return values;
    }
    size_t Size() const { return entries.size(); }
    bool IsEmpty() const { return entries.empty(); }
    iterator begin() { return entries.begin(); }
    iterator end() { return entries.end(); }
    const_iterator begin() const { return entries.begin(); }
    const_iterator end() const { return entries.end(); }

 private:
    /// Entries are found by the key that they hold.
    struct Hash {
        using is_transparent = void;
        // A key and the entry that holds it must hash alike, or a lookup by key would miss.
        size_t operator()(const Key& key) const { return std::hash<Key>()(key); }
        size_t operator()(iterator entry) const { return std::hash<Key>()(entry->first); }
    };
    struct Equal {
        using is_transparent = void;
        bool operator()(iterator a, iterator b) const { return a->first == b->first; }
        bool operator()(const Key& key, iterator entry) const { return key == entry->first; }
    };

    /// Added first and looked up then, which hashes the key only once.
    template <class V>
    iterator Put(const Key& key, V&& value) {
        // When the key is known, the insert is refused and `known` is the older entry. That one
        // takes over the new value, and the node just added goes.
        const iterator added = entries.emplace(entries.end(), key, std::forward<V>(value));
        const auto [known, isNew] = places.insert(added);
        if (isNew) return added;
        (*known)->second = std::move(added->second);
        entries.erase(added);
        return *known;
    }
    void Index() {
        for (auto entry = entries.begin(); entry != entries.end(); ++entry) places.insert(entry);
    }

    std::list<Entry> entries;
    std::unordered_set<iterator, Hash, Equal> places;
};

}  // namespace engine
