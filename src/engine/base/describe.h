#pragma once

#include <string_view>
#include <type_traits>

#include "engine/base/each_argument.h"

/// Descriptions of types: one line in a class lists what tables, packets, templates and logs may read of it.
///
///     struct pet_base { std::string id; int rarity = 0;  RECORD(pet_base, id, rarity) };
///     struct pet : pet_base { int level = 1;  RECORD_FROM(pet, pet_base, level) };
///     enum class LayerType { Background, Popup };  ENUM_NAMES(LayerType, Background, Popup)
///     class GiftUI : public UIBase {
///         DESCRIBE(GiftUI, UIBase, FIELDS(claim, OPTIONAL(note), COUNT(slots, 12), ROW(gift)), OPERATIONS(OnBack),
///                  NODES("Icon"))
///     };
///
/// A description is a templated visitor, so a header costs nothing until someone reads its fields. Components have
/// one line more in their source file, REGISTER(GiftUI); without it templates do not know the class.
namespace engine {

/// What a component's description says of a field besides its name.
struct FieldNote {
    /// Title names the whole screen, Name the thing that it shows. Row is what code copies for each entry of a list,
    /// Rows holds these copies.
    enum class Role { Part, Title, Name, Row, Rows };
    bool optional = false;  ///< code works without it
    int count = 0;          ///< an array that code indexes has at least so many elements
    Role role = Role::Part;
};

struct NoBase {};

struct Hooks;
class ComponentType;

/// Reads descriptions; a friend of every described class.
struct Access {
    template <class T>
    static constexpr bool Described = requires {
        typename T::DescribedAs;
        requires std::is_same_v<typename T::DescribedAs, T>;
    };

    template <class T>
    static auto BaseOf() {
        return std::type_identity<typename T::DescribedBase>{};
    }
    template <class T>
    using Base = typename decltype(BaseOf<T>())::type;

    template <class T>
    static constexpr std::string_view Name() {
        static_assert(Described<T>, "this class has no description of its own");
        return T::describedName;
    }

    /// Calls `visit(name, member)` or `visit(name, member, note)` for the class's own fields, as declared.
    template <class T, class Visit>
    static void OwnFields(Visit&& visit) {
        static_assert(Described<T>, "this class has no description of its own");
        if constexpr (requires { T::VisitFields(std::type_identity<T>(), visit); })
            T::VisitFields(std::type_identity<T>(), visit);
    }

    /// The same for inherited and own fields, the base's first.
    template <class T, class Visit>
    static void AllFields(Visit&& visit) {
        if constexpr (!std::is_same_v<Base<T>, NoBase>) AllFields<Base<T>>(visit);
        OwnFields<T>(visit);
    }

    /// Calls `visit(name, method)` for the class's own operations.
    template <class T, class Visit>
    static void OwnOperations(Visit&& visit) {
        if constexpr (requires { T::VisitOperations(std::type_identity<T>(), visit); })
            T::VisitOperations(std::type_identity<T>(), visit);
    }

    /// Calls `visit(path)` for each node that the class's own code looks up by name.
    template <class T, class Visit>
    static void OwnNodes(Visit&& visit) {
        if constexpr (requires { T::VisitNodes(std::type_identity<T>(), visit); })
            T::VisitNodes(std::type_identity<T>(), visit);
    }

    /// The type that a component class's own source file registers; of a class template, made where it is used.
    template <class T>
    static const ComponentType& TypeOf();

    /// Which hooks a component class overrides, private ones too.
    template <class T>
    static Hooks OverriddenHooks();

    template <class Visit, class Member>
    static void VisitField(Visit& visit, std::string_view name, Member member, FieldNote note = {}) {
        if constexpr (requires { visit(name, member, note); })
            visit(name, member, note);
        else
            visit(name, member);
    }
};

}  // namespace engine

#define OPTIONAL(field) (field, ::engine::FieldNote{.optional = true})
#define COUNT(field, least) (field, ::engine::FieldNote{.count = least})
#define TITLE(field) (field, ::engine::FieldNote{.role = ::engine::FieldNote::Role::Title})
#define NAME(field) (field, ::engine::FieldNote{.role = ::engine::FieldNote::Role::Name})
#define ROW(field) (field, ::engine::FieldNote{.role = ::engine::FieldNote::Role::Row})
#define ROWS(field) (field, ::engine::FieldNote{.role = ::engine::FieldNote::Role::Rows})

#define DESCRIBED_FIELD(field) DESCRIBED_THIRD(DESCRIBED_PAIR field, DESCRIBED_NOTED, DESCRIBED_PLAIN)(field)
#define DESCRIBED_PAIR(...) ~, ~
#define DESCRIBED_THIRD(...) DESCRIBED_PICK(__VA_ARGS__, ~)
#define DESCRIBED_PICK(a, b, c, ...) c
#define DESCRIBED_PLAIN(field) ::engine::Access::VisitField(visit, #field, &DescribedAs::field);
#define DESCRIBED_NOTED(pair) DESCRIBED_WITH_NOTE pair
#define DESCRIBED_WITH_NOTE(field, ...) ::engine::Access::VisitField(visit, #field, &DescribedAs::field, __VA_ARGS__);
#define DESCRIBED_OPERATION(operation) visit(#operation, &DescribedAs::operation);
#define DESCRIBED_NODE(path) visit(path);

#define FIELDS(...)                                                                            \
    template <class Visit>                                                                     \
    static void VisitFields(std::type_identity<DescribedAs>, [[maybe_unused]] Visit&& visit) { \
        EACH_ARGUMENT(DESCRIBED_FIELD, __VA_ARGS__)                                            \
    }
#define OPERATIONS(...)                                                           \
    template <class Visit>                                                        \
    static void VisitOperations(std::type_identity<DescribedAs>, Visit&& visit) { \
        EACH_ARGUMENT(DESCRIBED_OPERATION, __VA_ARGS__)                           \
    }
#define NODES(...)                                                           \
    template <class Visit>                                                   \
    static void VisitNodes(std::type_identity<DescribedAs>, Visit&& visit) { \
        EACH_ARGUMENT(DESCRIBED_NODE, __VA_ARGS__)                           \
    }

#define DESCRIBED_AS(Class, Parent) \
    friend struct ::engine::Access; \
    using DescribedAs = Class;      \
    using DescribedBase = Parent;   \
    [[maybe_unused]] static constexpr std::string_view describedName = #Class;

#define RECORD(Class, ...) DESCRIBED_AS(Class, ::engine::NoBase) FIELDS(__VA_ARGS__)
#define RECORD_FROM(Class, Parent, ...) DESCRIBED_AS(Class, Parent) FIELDS(__VA_ARGS__)

#define DESCRIBED_LISTS(a, ...) a __VA_OPT__(DESCRIBED_LISTS_2(__VA_ARGS__))
#define DESCRIBED_LISTS_2(a, ...) a __VA_OPT__(DESCRIBED_LISTS_3(__VA_ARGS__))
#define DESCRIBED_LISTS_3(a) a
#define DESCRIBE(Class, Parent, ...)                      \
    DESCRIBED_AS(Class, Parent)                           \
    static const ::engine::ComponentType& StaticType();   \
    const ::engine::ComponentType& Type() const override; \
    __VA_OPT__(DESCRIBED_LISTS(__VA_ARGS__))

#define ENUM_CASE(name)     \
    case Enumeration::name: \
        return #name;
#define ENUM_MATCH(name) \
    if (text == #name) return value = Enumeration::name, true;

/// NameOf(value) gives a member's name, empty for a number without one; FromName(text, value) tells whether it exists.
#define ENUM_NAMES(Enum, ...)                                                   \
    [[maybe_unused]] inline std::string_view NameOf(Enum value) {               \
        using Enumeration = Enum;                                               \
        switch (value) { EACH_ARGUMENT(ENUM_CASE, __VA_ARGS__) }                \
        return {};                                                              \
    }                                                                           \
    [[maybe_unused]] inline bool FromName(std::string_view text, Enum& value) { \
        using Enumeration = Enum;                                               \
        EACH_ARGUMENT(ENUM_MATCH, __VA_ARGS__)                                  \
        return false;                                                           \
    }
