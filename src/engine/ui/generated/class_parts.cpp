/*
 * Finds the references in a component class by walking the described fields of an example
 * instance. Describe and Walk do the walking, and a visitor decides what JSON each reference
 * becomes. PartsOf uses it only to collect the parts and drops the JSON; ReferringTo puts paths in
 * their place.
 */
#include "engine/ui/generated/class_parts.h"

#include <boost/json/array.hpp>

#include "engine/scene/binding.h"
#include "engine/scene/transform.h"

namespace engine {
namespace {

namespace json = boost::json;

using Visit = std::function<json::value(ClassPart part)>;

/// What JSON holds for a value: whatever `visit` makes of the references in it.
json::value Walk(const std::string& name, const std::string& field, const ValueType& type, void* value, FieldNote note,
                 const Visit& visit) {
    if (type.kind == ValueType::Kind::Reference) {
        const auto* target = type.Target();
        // A reference to a Transform counts as one to an object, so its part has no type.
        const bool isPlace = target && target->IsA(TypeOf<Transform>());
        return visit({name, field, note.role, isPlace ? nullptr : target});
    }
    if (type.kind == ValueType::Kind::List) {
        // The description may fix a length; otherwise the list stays as long as the example made
        // it. Elements count from 1: "slots" holds "slots1" and "slots2", both with the field
        // "slots".
        if (note.count > 0) type.Resize(value, size_t(note.count));
        json::array elements;
        for (size_t i = 0; i < type.Size(value); ++i)
            elements.push_back(Walk(name + std::to_string(i + 1), field, type.Element(), type.At(value, i),
                                    {.role = note.role}, visit));
        // Elements without a value stay in the array as null, so the others keep their index;
        // fields and record parts without one are left out.
        return elements.empty() ? json::value() : elements;
    }
    // Names of nested parts are joined: part "icon" of field "row" is "rowicon". A Binding is not
    // entered and ends as null below.
    if (type.kind == ValueType::Kind::Record && &type != &ValueTypeOf<Binding>()) {
        json::object parts;
        for (const auto& part : type.Parts(value))
            if (auto held = Walk(name + part.name, name + part.name, *part.type, part.value, {}, visit);
                !held.is_null())
                parts[part.name] = std::move(held);
        return parts.empty() ? json::value() : parts;
    }
    return nullptr;
}

json::object Describe(const ComponentType& type, const Visit& visit) {
    json::object described;
    if (!type.make) return described;
    // Walk works on addresses inside the example, so it is held until the last field is done.
    auto* example = type.make();  // knows how long its lists are
    example->Keep();
    for (const auto& field : type.Fields()) {
        const std::string name(field.name);
        if (auto held = Walk(name, name, *field.type, field.In(*example), field.note, visit); !held.is_null())
            described[name] = std::move(held);
    }
    example->LetGo();
    return described;
}

}  // namespace

std::vector<ClassPart> PartsOf(const ComponentType& type) {
    std::vector<ClassPart> parts;
    Describe(type, [&](ClassPart part) {
        parts.push_back(std::move(part));
        return json::value();
    });
    return parts;
}

json::object ReferringTo(const ComponentType& type, const std::function<std::string(const std::string&)>& pathOf) {
    auto component = Describe(type, [&](const ClassPart& part) {
        const std::string path = pathOf(part.name);
        return path.empty() ? json::value() : json::value(path);
    });
    // Set last, so it stands even if a described field has the same name.
    component["type"] = type.name;
    return component;
}

}  // namespace engine
