#pragma once

#include <unordered_map>

namespace client {

/// Values under two keys. Reading by the first one makes its inner map when there is none.
template <class Key1, class Key2, class Value>
class MultiKeyDictionary : public std::unordered_map<Key1, std::unordered_map<Key2, Value>> {
 public:
    bool ContainsKey(const Key1& key1, const Key2& key2) const {
        const auto inner = this->find(key1);
        return inner != this->end() && inner->second.contains(key2);
    }
};

template <class T>
class BasicData {};

}  // namespace client
