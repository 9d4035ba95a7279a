/*
 * Picks a run-time description for a field's type at compile time and hands out one shared object
 * per type. ValueTypeOf asks TypeFor, whose specializations choose the class; what matches none of
 * them is plain. Lists, maps and records name their inner types through ValueTypeOf again, so
 * descriptions nest as the types do. The descriptions hold no values: each call gets an untyped
 * pointer, which must point to exactly the described type.
 */
#pragma once

#include <array>
#include <map>
#include <memory>
#include <type_traits>
#include <vector>

#include "engine/base/record.h"
#include "engine/scene/value_type.h"

namespace engine {

class SceneObject;
template <class T>
const ComponentType& TypeOf();

/// The run-time description of a field's type. Included by register.h, so only by source files.
template <class T>
const ValueType& ValueTypeOf();

namespace detail {

template <class T>
class TypedValue : public ValueType {
 public:
    // Built-in arrays cannot be assigned, so they are copied element by element. A type that is
    // neither an array nor copy-assignable is left as it was, without notice.
    void Copy(const void* from, void* to) const override {
        if constexpr (std::is_array_v<T>)
            std::copy(std::begin(Of(from)), std::end(Of(from)), std::begin(Of(to)));
        else if constexpr (std::is_copy_assignable_v<T>)
            Of(to) = Of(from);
    }

 protected:
    using ValueType::ValueType;
    // The cast is unchecked: a pointer to anything but a T is undefined behaviour.
    static T& Of(void* value) { return *static_cast<T*>(value); }
    static const T& Of(const void* value) { return *static_cast<const T*>(value); }
};

template <class T>
class PlainType final : public TypedValue<T> {
 public:
    PlainType() : TypedValue<T>(ValueType::Kind::Plain) {}
    bool Read(const boost::json::value& json, void* value) const override { return ReadValue(json, this->Of(value)); }
    Arg ReadArg(const boost::json::value& json) const override {
        // Reads into a temporary, so JSON that does not fit yields an empty Arg and not a
        // half-read value.
        T value{};
        return ReadValue(json, value) ? Arg(value) : Arg();
    }
};

template <class T>
class ReferenceType final : public TypedValue<T> {
    using Object = typename T::Target;

 public:
    ReferenceType() : TypedValue<T>(ValueType::Kind::Reference) {}
    const ComponentType* Target() const override {
        // Decided at compile time, so TypeOf is not instantiated for SceneObject.
        if constexpr (std::is_same_v<Object, SceneObject>)
            return nullptr;
        else
            return &TypeOf<Object>();
    }
    Kept* Get(const void* reference) const override { return this->Of(reference).Get(); }
    // An object of the wrong class also clears the reference, besides returning false. Null clears
    // it and returns true.
    bool Set(void* reference, Kept* object) const override {
        auto* fitting = dynamic_cast<Object*>(object);
        this->Of(reference) = fitting;
        return fitting || !object;
    }
};

/// An argument counts as a reference, since it may hold an object.
class ArgType final : public TypedValue<Arg> {
 public:
    ArgType() : TypedValue(Kind::Reference) {}
    const ComponentType* Target() const override { return nullptr; }
    Kept* Get(const void* argument) const override { return Of(argument).As<Kept>(); }
    // Takes an object of any class, so unlike ReferenceType it cannot fail.
    bool Set(void* argument, Kept* object) const override {
        Of(argument) = object;
        return true;
    }
};

template <class T>
class AssetType final : public TypedValue<T> {
    using Kind = typename T::element_type;

 public:
    AssetType() : TypedValue<T>(ValueType::Kind::Asset) {}
    std::string_view AssetKind() const override {
        // A shared_ptr<const X> counts as the kind of X, so const is removed before the lookup.
        constexpr auto kind = assetKind<std::remove_const_t<Kind>>;
        static_assert(!kind.empty(), "the header of this kind of asset is not included");
        return kind;
    }
    // Nothing compares the asset's real type here; the caller must have matched AssetKind first. A
    // pointer to a non-const asset is left alone, since the cast could not take const away.
    void SetAsset(void* value, std::shared_ptr<const void> asset) const override {
        if constexpr (std::is_const_v<Kind>) this->Of(value) = std::static_pointer_cast<Kind>(std::move(asset));
    }
};

// E is passed separately because a built-in array has no member type that names its element.
template <class T, class E>
class ListType final : public TypedValue<T> {
 public:
    ListType() : TypedValue<T>(ValueType::Kind::List) {}
    const ValueType& Element() const override { return ValueTypeOf<E>(); }
    size_t Size(const void* list) const override { return std::size(this->Of(list)); }
    bool IsFixedSize() const override { return !Resizable; }
    void Resize(void* list, size_t size) const override {
        if constexpr (Resizable) this->Of(list).resize(size);
    }
    // The index is not checked and must be below Size. For a vector, a later Resize may move the
    // elements and leave this pointer dangling.
    void* At(void* list, size_t index) const override { return &this->Of(list)[index]; }

 private:
    // True for a vector, false for std::array and built-in arrays, which have no resize.
    static constexpr bool Resizable = requires(T & list) { list.resize(1); };
};

template <class T>
class MapType final : public TypedValue<T> {
 public:
    MapType() : TypedValue<T>(ValueType::Kind::Map) {}
    const ValueType& Element() const override { return ValueTypeOf<typename T::mapped_type>(); }
    size_t Size(const void* map) const override { return this->Of(map).size(); }
    // Asking for a key that is not there adds it with a default value, so this is no way to test
    // for one. A key that cannot be read returns null before the map is touched. Map entries do
    // not move, so the pointer holds until its entry is erased.
    void* Entry(void* map, std::string_view key) const override {
        typename T::key_type typed{};
        return ReadValue(boost::json::value(key), typed) ? &this->Of(map)[typed] : nullptr;
    }
    // Follows the order of the key type, not of the text: whole-number keys 2 and 10 come in that
    // order.
    std::vector<std::string> Keys(const void* map) const override {
        std::vector<std::string> keys;
        for (const auto& [key, value] : this->Of(map)) keys.push_back(KeyText(key));
        return keys;
    }
};

template <class T>
class RecordType final : public TypedValue<T> {
 public:
    RecordType() : TypedValue<T>(ValueType::Kind::Record) {}
    // The parts point into the record itself, so writing through them changes it, and they must
    // not outlive it.
    std::vector<ValueType::Part> Parts(void* record) const override {
        std::vector<ValueType::Part> parts;
        Access::AllFields<T>([&](std::string_view name, auto member) {
            auto& field = this->Of(record).*member;
            parts.push_back({std::string(name), &ValueTypeOf<std::remove_cvref_t<decltype(field)>>(), &field});
        });
        return parts;
    }
};

// The fallback; a more specialized match below wins. A std::vector<Ref<X>> becomes a ListType
// whose Element is a ReferenceType.
template <class T>
struct TypeFor {
    using type = PlainType<T>;
};
template <class T>
requires(Access::Described<T>) struct TypeFor<T> {
    using type = RecordType<T>;
};
template <class T>
struct TypeFor<Ref<T>> {
    using type = ReferenceType<Ref<T>>;
};
template <>
struct TypeFor<Arg> {
    using type = ArgType;
};
template <class T>
struct TypeFor<std::shared_ptr<T>> {
    using type = AssetType<std::shared_ptr<T>>;
};
template <class E>
struct TypeFor<std::vector<E>> {
    using type = ListType<std::vector<E>, E>;
};
template <class E, size_t N>
struct TypeFor<std::array<E, N>> {
    using type = ListType<std::array<E, N>, E>;
};
template <class E, size_t N>
struct TypeFor<E[N]> {
    using type = ListType<E[N], E>;
};
template <class K, class V>
struct TypeFor<std::map<K, V>> {
    using type = MapType<std::map<K, V>>;
};

}  // namespace detail

template <class T>
const ValueType& ValueTypeOf() {
    // Made at the first call and kept until the program ends, so pointers to it may be stored.
    // Constructors ask for no inner types, so a record holding a list of its own type does not
    // recurse here.
    static const typename detail::TypeFor<T>::type type;
    return type;
}

}  // namespace engine
