#pragma once

#include <deque>
#include <optional>
#include <unordered_map>
#include <utility>
#include <vector>

namespace engine {

/// A map that is walked slot by slot: a new entry takes the slot that was given up last, else a new one at the end.
template <class Key, class Value>
class SlotMap {
 public:
    /// A replaced entry keeps its slot.
    Value& Set(const Key& key, Value value) {
        if (auto* known = Find(key)) return *known = std::move(value);
        size_t slot = slots.size();
        if (freed.empty()) {
            slots.emplace_back();
        } else {
            slot = freed.back();
            freed.pop_back();
        }
        places[key] = slot;
        return slots[slot].emplace(key, std::move(value)).second;
    }
    Value* Find(const Key& key) {
        const auto found = places.find(key);
        return found == places.end() ? nullptr : &slots[found->second]->second;
    }
    const Value* Find(const Key& key) const { return const_cast<SlotMap*>(this)->Find(key); }
    bool Remove(const Key& key) {
        const auto found = places.find(key);
        if (found == places.end()) return false;
        slots[found->second].reset();
        freed.push_back(found->second);
        places.erase(found);
        return true;
    }
    size_t Size() const { return places.size(); }

    /// Calls `visit(key, value)` in the order of the slots. It may add entries and remove others than its own.
    template <class Visit>
    void ForEach(Visit visit) const {
        for (size_t i = 0; i < slots.size(); ++i)
            if (slots[i]) visit(slots[i]->first, slots[i]->second);
    }

 private:
    std::deque<std::optional<std::pair<Key, Value>>> slots;
    std::vector<size_t> freed;
    std::unordered_map<Key, size_t> places;
};

}  // namespace engine
