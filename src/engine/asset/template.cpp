/*
 * Builds templates: trees of objects that sleep on a shelf until copies are made of them.
 * LoadTemplate gets the description from the catalog or from the installed writer, and
 * BuildTemplate loads the templates nested in it before a Builder makes the tree in one go.
 * References are connected once the tree stands, and assets are loaded after that and put into the
 * fields noted for them. Meanwhile underWay says which template waits for which; LoadedPart reads
 * progress from it and LeadsTo finds circles.
 */
#include "engine/asset/template.h"

#include <map>
#include <set>

#include "engine/asset/assets.h"
#include "engine/asset/sprite.h"
#include "engine/base/log.h"
#include "engine/base/process_state.h"
#include "engine/base/record.h"
#include "engine/base/scope_exit.h"
#include "engine/render/ready_pictures.h"
#include "engine/scene/binding.h"
#include "engine/scene/layers.h"
#include "engine/scene/register.h"
#include "engine/scene/scenes.h"
#include "engine/scene/transform.h"

namespace engine {
namespace {

namespace json = boost::json;

/// How far a template has come.
struct Progress {
    float part = 0, step = 0;  ///< what is there of it, and what comes next
    std::string inner;         ///< the template for which it waits now
};
// By address. An entry is there only while BuildTemplate works on that template, which removes it
// however it ends.
ProcessState<std::map<std::string, Progress>> underWay;

/// One that leads back to itself would wait for ever.
bool LeadsTo(const std::string& from, const std::string& to) {
    // Follows the chain of waiting templates. If A waits for B and B now wants A, LeadsTo(A, B)
    // goes from A to its inner B and answers true, so B does without A. Links that would close a
    // circle are not entered, hence the recursion ends.
    if (from == to) return true;
    const auto found = underWay->find(from);
    return found != underWay->end() && !found->second.inner.empty() && LeadsTo(found->second.inner, to);
}

/// One template under construction. References and assets are filled in when the whole tree stands.
class Builder {
 public:
    Builder(std::string of, json::value read) : address(std::move(of)), file(std::move(read)) {}

    // An asset that a field asks for, to be loaded after Build. The value points into a component
    // of the object, so it may be written only while that object exists.
    struct Wanted {
        std::string kind, address, place;
        const ValueType* type;
        void* value;
        Ref<SceneObject> object;
    };

    // BuildTemplate asks for these first and puts what it could load into nested; Build waits for
    // nothing and has to find them there. As a set, a template used many times is loaded once.
    std::set<std::string> NestedTemplates() const {
        std::set<std::string> names;
        CollectNested(file, names);
        return names;
    }

    SceneObject& Build() {
        // The root is set before anything is connected, because paths are looked up from it.
        // Connecting comes last since a reference may name a node that stands further down in the
        // file.
        root = &BuildNode(file, Scenes::Shelf(), nullptr);
        for (const auto& reference : references) Connect(reference);
        return *root;
    }

    void Complain(const std::string& place, const std::string& what) const {
        Log::Warning("{}: {}: {}", address, place.empty() ? "." : place, what);
    }

    const std::string address;
    const json::value file;
    std::map<std::string, std::shared_ptr<const Template>> nested;
    // Nested templates that were not loaded because they lead back to this one; kept apart from
    // missing ones for a clearer complaint.
    std::set<std::string> endless;
    std::vector<Wanted> wanted;

 private:
    // A reference or binding to be connected later. The value points into a component already
    // made, so that memory must not move before Build is done.
    struct Reference {
        const ValueType* type;
        void* value;
        json::value to;
        std::string place;
    };

    static void CollectNested(const json::value& node, std::set<std::string>& names) {
        const auto* object = node.if_object();
        if (!object) return;
        if (const auto* inner = object->if_contains("template"); inner && inner->is_string())
            names.emplace(inner->get_string());
        const auto* children = object->if_contains("children");
        if (!children || !children->is_array()) return;
        for (const auto& child : children->get_array()) CollectNested(child, names);
    }

    // Makes one node with all below it. What is above is null for the root and serves only to name
    // the place in a complaint. A node that is no object is reported and still becomes an empty
    // object.
    SceneObject& BuildNode(const json::value& node, SceneObject& parent, const SceneObject* above) {
        static const json::object nothing;
        const auto* given = node.if_object();
        if (!given) Complain(above ? above->Path() : ".", "a node is an object");
        const auto& members = given ? *given : nothing;
        std::string name, from;
        Read(members, "name", name);
        Read(members, "template", from);

        const auto inner = nested.find(from);
        SceneObject* made = nullptr;
        // Where the nested template is missing, a plain object takes its place, so that the node's
        // own components and children are still built. Fill reports the missing one.
        if (inner != nested.end() && inner->second) {
            made = &inner->second->Make(&parent);
            if (!name.empty()) made->SetName(name);
        } else {
            // "transform" rules a rectangle out and "rect" asks for one; with neither, the node
            // follows its parent.
            const bool isRectangle =
                !members.contains("transform") && (members.contains("rect") || parent.RectOrNull());
            made = &SceneObject::MakeAsleep(name, &parent, isRectangle);
            made->SetActive(true);  // by itself; the shelf keeps it asleep
        }
        Fill(members, *made);
        return *made;
    }

    // Applies a node's members in the order of the file, both to objects made just now and to
    // those that a nested template brought.
    void Fill(const json::object& members, SceneObject& object) {
        for (const auto& [key, value] : members) {
            bool isActive = true, fits = true;
            std::string text;
            if (key == "active") {
                if ((fits = ReadValue(value, isActive))) object.SetActive(isActive);
            } else if (key == "tag") {
                if ((fits = ReadText(value, text))) object.SetTag(text);
            } else if (key == "layer") {
                if ((fits = ReadText(value, text) && LayerNumber(text))) object.SetLayer(std::string_view(text));
            } else if (key == "rect" || key == "transform") {
                SetFields(value, object.GetTransform());
            } else if (key == "components" && value.is_array()) {
                AddComponents(value.get_array(), object);
            } else if (key == "children" && value.is_array()) {
                AddChildren(value.get_array(), object);
            } else if (key == "template" && ReadText(value, text)) {
                // BuildNode has used the template already; here it is only reported when there was
                // none to use.
                if (endless.contains(text))
                    Complain(object.Path(), "templates that hold each other without end: " + text);
                else if (!nested.contains(text))
                    Complain(object.Path(), "no template " + text);
            } else {
                // A known member of the wrong shape ends up here too: "children" with a number in
                // it is reported as odd. The name has been used before and is only checked.
                fits = key == "name" && ReadText(value, text);
            }
            if (!fits) Complain(object.Path(), "unknown or odd member " + std::string(key));
        }
    }

    void AddChildren(const json::array& nodes, SceneObject& object) {
        auto brought = object.Children();  // by a nested template; one of the same name is only changed here
        for (const auto& node : nodes) {
            std::string name;
            const auto* members = node.if_object();
            if (members) Read(*members, "name", name);
            const auto known = std::ranges::find(brought, name, [](const SceneObject* one) { return one->Name(); });
            // A node with a template of its own becomes a new object, even if one of that name was
            // brought along.
            if (!members || known == brought.end() || members->contains("template")) {
                BuildNode(node, object, &object);
                continue;
            }
            Fill(*members, **known);
            // Each brought child is matched once. With two of them called "Dot" and three such
            // nodes, the first two nodes change those and the third makes a new object.
            brought.erase(known);
        }
    }

    void AddComponents(const json::array& descriptions, SceneObject& object) {
        auto brought = object.Components();  // the same for those of one class
        for (const auto& description : descriptions) {
            std::string name;
            if (const auto* members = description.if_object()) Read(*members, "type", name);
            const auto* type = ComponentType::Find(name);
            // A class without a make function is known but cannot be added by name.
            if (!type || !type->make) {
                Complain(object.Path(), "unknown component class " + name);
                continue;
            }
            if (type->IsA(TypeOf<Transform>())) {
                Complain(object.Path(), "its place is given by rect or transform, not by a component");
                continue;
            }
            const auto known = std::ranges::find(brought, type, [](const Component* one) { return &one->Type(); });
            // A brought component of exactly this class is changed rather than added again; a
            // second description of the class takes the next one, or a new one.
            auto* component = known == brought.end() ? type->make() : *known;
            if (known == brought.end())
                object.AddComponent(*component);
            else
                brought.erase(known);
            SetFields(description, *component);
        }
    }

    void SetFields(const json::value& description, Component& component) {
        const auto* members = description.if_object();
        const std::string place = component.Object().Path() + "." + std::string(component.Type().name);
        if (!members) return Complain(place, "fields stand in an object");
        // Remembered for SetValue, which notes it with each wanted asset and is not told the
        // object otherwise.
        filled = &component.Object();
        auto* transform = dynamic_cast<Transform*>(&component);
        for (const auto& [key, value] : *members) {
            if (key == "type") continue;
            const std::string here = place + "." + std::string(key);
            // The switch and the angles go through their methods instead of a field. The present
            // value is read first, so a null in the file changes nothing.
            if (key == "switchedOn") {
                bool isOn = component.IsSwitchedOn();
                SetPlain(isOn, value, here);
                component.SwitchOn(isOn);
            } else if (transform && key == "angles") {
                auto angles = transform->LocalAngles();
                SetPlain(angles, value, here);
                transform->SetLocalAngles(angles);
            } else if (const auto* field = component.Type().Field(key)) {
                SetValue(*field->type, field->In(component), value, here);
            } else {
                Complain(here, "no such field");
            }
        }
    }

    // For plain values only: of a reference or an asset, SetValue would keep the pointer, here one
    // to the caller's local variable.
    template <class T>
    void SetPlain(T& value, const json::value& to, const std::string& place) {
        SetValue(ValueTypeOf<T>(), &value, to, place);
    }

    void SetValue(const ValueType& type, void* value, const json::value& to, const std::string& place) {
        // Null leaves what is there, be it the default or what a nested template has set. Below,
        // plain values are written at once, references and assets are only noted, and lists, maps
        // and records come back here for each of their parts.
        if (to.is_null()) return;
        switch (type.kind) {
            case ValueType::Kind::Plain:
                if (!type.Read(to, value)) Complain(place, "a value that does not fit");
                break;
            case ValueType::Kind::Reference:
                references.push_back({&type, value, to, place});
                break;
            case ValueType::Kind::Asset:
                if (to.is_string())
                    wanted.push_back(
                        {std::string(type.AssetKind()), std::string(to.get_string()), place, &type, value, filled});
                else
                    Complain(place, "an asset is given by its address");
                break;
            case ValueType::Kind::List:
                SetList(type, value, to, place);
                break;
            case ValueType::Kind::Map:
                SetMap(type, value, to, place);
                break;
            case ValueType::Kind::Record:
                SetRecord(type, value, to, place);
                break;
        }
    }

    void SetList(const ValueType& type, void* list, const json::value& to, const std::string& place) {
        const auto* elements = to.if_array();
        if (!elements) return Complain(place, "this takes a list");
        // The list gets its size before pointers to its elements are taken, as references and
        // wanted assets keep them until later. The size is asked again afterwards, because the
        // list may not take it: if five are given and it stays at three, the first three are
        // filled and the rest is reported.
        type.Resize(list, elements->size());
        if (type.Size(list) < elements->size()) Complain(place, fmt::format("only {} elements", type.Size(list)));
        for (size_t i = 0; i < std::min(type.Size(list), elements->size()); ++i)
            SetValue(type.Element(), type.At(list, i), (*elements)[i], fmt::format("{}[{}]", place, i));
    }

    void SetMap(const ValueType& type, void* map, const json::value& to, const std::string& place) {
        const auto* members = to.if_object();
        if (!members) return Complain(place, "this takes an object");
        for (const auto& [key, value] : *members) {
            const std::string here = place + "." + std::string(key);
            // A pointer to an entry may be kept until the tree stands, so it has to remain valid
            // while later keys are added.
            if (void* entry = type.Entry(map, key))
                SetValue(type.Element(), entry, value, here);
            else
                Complain(here, "no such key");
        }
    }

    void SetRecord(const ValueType& type, void* record, const json::value& to, const std::string& place) {
        // A binding is a record, but it is put off as a whole: its target and operation can be
        // found only when the components are there.
        if (&type == &ValueTypeOf<Binding>()) {
            references.push_back({&type, record, to, place});
            return;
        }
        const auto parts = type.Parts(record);
        const auto* members = to.if_object();
        // A record with a single part may be written without naming it: if that part is "amount",
        // then 5 means the same as {"amount": 5}.
        if (!members && parts.size() == 1) return SetValue(*parts[0].type, parts[0].value, to, place);
        if (!members) return Complain(place, "this takes an object");
        for (const auto& [key, value] : *members) {
            const auto part = std::ranges::find(parts, std::string_view(key), &ValueType::Part::name);
            const std::string here = place + "." + std::string(key);
            if (part == parts.end())
                Complain(here, "no such field");
            else
                SetValue(*part->type, part->value, value, here);
        }
    }

    // ---- when the whole tree stands

    void Connect(const Reference& reference) {
        // SetRecord puts off no record but a Binding, which is what makes this cast right.
        if (reference.type->kind == ValueType::Kind::Record)
            Bind(*static_cast<Binding*>(reference.value), reference);
        else if (auto* target = Target(*reference.type, reference.to))
            reference.type->Set(reference.value, target);
        else
            Complain(reference.place, "leads to nothing: " + TextOf(reference.to));
    }

    static std::string TextOf(const json::value& to) {
        std::string text;
        return ReadText(to, text) ? text : "no path";
    }

    SceneObject* NodeAt(const json::value& path) const {
        // Paths begin at the root of the template, not at the object that holds the reference; "."
        // is the root itself.
        const std::string text = TextOf(path);
        return text == "." ? root : root->Find(text);
    }

    /// The object at that path, or its component of the class that the type asks for.
    Kept* Target(const ValueType& type, const json::value& path) const {
        auto* object = NodeAt(path);
        const auto* wantedClass = type.Target();
        // When the type asks for no class, the object itself is the target; otherwise it is the
        // first component of that class or one derived from it.
        if (!object || !wantedClass) return object;
        for (auto* component : object->Components())
            if (component->Type().IsA(*wantedClass)) return component;
        return nullptr;
    }

    void Bind(Binding& binding, const Reference& reference) {
        static const json::value nothing;
        const auto* members = reference.to.if_object();
        if (!members) return Complain(reference.place, "a binding is an object");
        Read(*members, "operation", binding.operation);
        const auto* target = members->if_contains("target");
        // A binding without a target means the root.
        const auto* object = NodeAt(target ? *target : json::value("."));
        const OperationInfo* operation = nullptr;
        // Tries the object's components in order until one knows the operation, and the target
        // then stays at that one. If none does, it is left at the last one tried and has to be
        // cleared below.
        for (size_t i = 0; object && !operation && i < object->Components().size(); ++i) {
            binding.target = object->Components()[i];
            operation = binding.target->Type().Operation(binding.operation);
        }
        if (!operation) {
            binding.target = nullptr;
            return Complain(reference.place, "no operation " + binding.operation + " there");
        }
        const auto* constant = members->if_contains("constant");
        // Without a constant the binding is complete as it is.
        if (!constant || constant->is_null()) return;
        binding.constant = Constant(operation->parameter, *constant);
        if (!binding.constant.IsEmpty()) return;
        binding.target = nullptr;  // it would be called with something else
        Complain(reference.place, "a constant that does not fit " + binding.operation);
    }

    /// Nothing when it does not fit.
    Arg Constant(const ValueType* parameter, const json::value& constant) const {
        if (parameter && parameter->kind == ValueType::Kind::Reference) return Target(*parameter, constant);
        // A parameter that is neither a reference nor plain takes no constant; the empty result
        // makes Bind complain. Where no parameter type is given, the JSON value decides: "a" gives
        // a text, true a bool, 3 an int and 3.5 a float. A whole number that does not fit an int
        // is tried as a float.
        if (parameter) return parameter->kind == ValueType::Kind::Plain ? parameter->ReadArg(constant) : Arg();
        if (constant.is_string()) return std::string(constant.get_string());
        if (constant.is_bool()) return constant.get_bool();
        int whole;
        if (constant.is_int64() && ReadValue(constant, whole)) return whole;
        float number;
        return constant.is_number() && ReadValue(constant, number) ? Arg(number) : Arg();
    }

    static void Read(const json::object& members, std::string_view name, std::string& text) {
        if (const auto* member = members.if_contains(name)) ReadText(*member, text);
    }

    SceneObject* root = nullptr;
    Ref<SceneObject> filled;
    std::vector<Reference> references;
};

/// Whether it shows as soon as the template does.
bool ShowsAtOnce(const SceneObject* object, const SceneObject& pattern) {
    while (object && object != &pattern && object->IsSwitchedOn()) object = object->Parent();
    // The climb arrives here only if the object and those between it and the pattern are switched
    // on. The pattern's own switch is not asked, and an object that is gone gives false.
    return object == &pattern;
}

// One for the whole program. It is null before any constructor runs, so a TemplateWriter at
// namespace scope in another file may set it at any moment of the start.
TemplateWriter::Write write = nullptr;

// Whether the file describes a tree itself. An object without these members is left to the writer;
// something that is no object counts as a tree, so that the Builder can complain about it.
bool HasNodes(const json::value& file) {
    const auto* members = file.if_object();
    return !members || members->contains("components") || members->contains("children") ||
           members->contains("template");
}

Task<AnyAsset> LoadTemplate(std::string address) {
    auto& catalog = Assets::GetCatalog();
    std::optional<json::value> file;
    // A missing file is no failure yet, as the writer may supply the template. One that is there
    // but cannot be read or parsed ends the load without asking the writer.
    if (catalog.Has(address + ".json")) {
        const auto text = co_await catalog.Read(address + ".json");
        std::string error;
        file = text ? ParseJson(*text, &error) : std::nullopt;
        if (!file) {
            Log::Warning("{}: {}", address, text ? error : "cannot be read");
            co_return nullptr;
        }
    }
    // The writer gets what was read, or a JSON null when there is no file. If it returns nothing,
    // a file that was read is built as it stands.
    if (!file || !HasNodes(*file))
        if (auto written = write ? write(address, file.value_or(nullptr)) : std::nullopt) file = std::move(written);
    if (!file) {
        Log::Warning("there is no template {}", address);
        co_return nullptr;
    }
    co_return co_await BuildTemplate(address, std::move(*file));
}
const AssetLoader templates{assetKind<Template>, &LoadTemplate};

}  // namespace

TemplateWriter::TemplateWriter(Write how) {
    write = how;
}

// Adds the share of the template being waited for to what is there. With a step of 0.25, one
// nested template done and the next half loaded, this is 0.25 + 0.25 * 0.5 = 0.375. It is 0 before
// the start and again after the end, when the entry is gone.
float LoadedPart(const std::string& address) {
    const auto found = underWay->find(address);
    if (found == underWay->end()) return 0;
    const auto& [part, step, inner] = found->second;
    return part + (inner.empty() ? 0 : step * LoadedPart(inner));
}

Template::~Template() {
    // The objects go before the assets, which their components may still use.
    if (pattern) pattern->DestroyNow();
    for (const auto& asset : held) Assets::Release(asset);
}

Task<std::shared_ptr<const Template>> BuildTemplate(std::string address, boost::json::value file) {
    const auto builder = std::make_shared<Builder>(address, std::move(file));
    std::vector<AnyAsset> held;
    // Runs on each way out, an exception included; an entry left behind would look like a template
    // that still waits.
    const ScopeExit end([address] { underWay->erase(address); });
    const auto nested = builder->NestedTemplates();
    // Three nested templates make steps of a quarter: one for each of them and the last for the
    // assets, which share it evenly, so that four assets add a sixteenth each.
    const float step = 1 / float(nested.size() + 1);  // all that is no template counts as one
    float part = 0;
    for (const auto& inner : nested) {
        if (LeadsTo(inner, address)) {
            builder->endless.insert(inner);
            continue;
        }
        (*underWay)[address] = {part, step, inner};
        if (auto loaded = co_await Assets::Load<Template>(inner)) {
            // The load is counted once and given back through held; the pointer in nested only
            // lends the template to the Builder.
            held.push_back(loaded);
            builder->nested[inner] = std::move(loaded);
        }
        part += step;
    }

    // A Ref, because the waits below last for frames in which the pattern may be destroyed.
    const Ref<SceneObject> pattern = &builder->Build();
    auto made = std::make_shared<Template>(*pattern);
    std::vector<std::shared_ptr<const Texture>> pictures;
    for (const auto& wanted : builder->wanted) {
        (*underWay)[address] = {part, 0, {}};
        part += step / float(builder->wanted.size());
        auto asset = co_await Assets::LoadAny(wanted.kind, wanted.address);
        if (!asset) {
            builder->Complain(wanted.place, "no " + wanted.kind + " " + wanted.address);
            continue;
        }
        // Held even if the pattern is gone by now, since the load counts and the finished template
        // has to give it back.
        held.push_back(asset);
        // The noted pointers lead into the pattern's components and must not be written to once it
        // is destroyed.
        if (!pattern) continue;
        // Only pictures seen at once are waited for at the end, so hidden ones do not delay the
        // template. Their texture is taken here because the next step gives the asset away.
        if (wanted.kind == assetKind<Sprite> && ShowsAtOnce(wanted.object.Get(), *pattern))
            pictures.push_back(std::static_pointer_cast<const Sprite>(asset)->texture);
        wanted.type->SetAsset(wanted.value, std::move(asset));
    }
    co_await UntilReadyToDraw(std::move(pictures));
    // From here on the template owns the loads, and its destructor releases them.
    made->Hold(std::move(held));
    co_return made;
}

}  // namespace engine
