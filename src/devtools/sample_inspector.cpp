/*
 * Shows the fields of a sample component as rows that can be edited, and counts the packets handed
 * out to the client. At the start Inspect turns the lamp's own fields into entries whose closures
 * read and write the live member, and an InspectorRow is filled from each. The row then polls the
 * member in Update and writes back what is typed or dragged. Packets take another path: Count adds
 * to a map and raises a flag, and the next Update refills the packet rows. The closures point into
 * the lamp, so it has to outlive the field rows.
 */
#include <glm/common.hpp>
#include <map>

#include "core/control_bindings.h"
#include "core/service.h"
#include "core/subscriptions.h"
#include "devtools/attributes.h"
#include "devtools/over_scenes.h"
#include "engine/base/clock.h"
#include "engine/base/record.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "engine/ui/layout.h"
#include "engine/ui/template_rows.h"
#include "net/mud_client_mgr.h"

/// What is inside: the fields of a component as its attributes show them, and which packets have come:
/// `./play --screen SampleInspector`, or over a game by `open SampleInspector` on a road.
namespace client {
namespace {

/// A row about a field.
class Field : public Component {
    DESCRIBE(Field, Component, FIELDS(nameText, typeText, valueText))

 public:
    void SetUp(const std::string& name, const std::string& type) {
        nameText->SetText(name);
        typeText->SetText(type);
    }

    Ref<Label> nameText, typeText, valueText;
};
REGISTER(Field)

/// A row about a packet.
class Packet : public Component {
    DESCRIBE(Packet, Component, FIELDS(nameText, valueText))

 public:
    Ref<Label> nameText, valueText;
};
REGISTER(Packet)

/// A field of the inspected component.
struct Inspected {
    std::string name, type;
    // Both closures hold a reference to the member, not a copy of its value, so they must not be
    // called once the component is gone.
    std::function<boost::json::value()> read;
    std::function<void(const boost::json::value&)> write;
    std::vector<FieldAttribute> attributes;
};

/// "vec" of "glm::vec<2, float>".
std::string ShortName(const std::type_info& type) {
    // Cutting at the first '<' comes first, so that colons inside template arguments don't count.
    // A name without a colon stays whole: rfind gives npos, and npos + 1 wraps to 0.
    const std::string name = ClassName(type), outer = name.substr(0, name.find('<'));
    return outer.substr(outer.rfind(':') + 1);
}

// Strings come out without quotes and doubles without decimals; an object is reduced to its
// members' values, so x 60.0 and y 120.0 read "60, 120". Whatever else there is, such as integers
// and booleans, is serialized as JSON.
std::string TextOf(const boost::json::value& json) {
    if (const auto* text = json.if_string()) return std::string(*text);
    if (const auto* number = json.if_double()) return fmt::format("{:.0f}", *number);
    if (!json.is_object()) return serialize(json);
    std::vector<std::string> parts;
    for (const auto& member : json.get_object()) parts.push_back(TextOf(member.value()));
    return fmt::format("{}", fmt::join(parts, ", "));
}

template <class T>
std::vector<Inspected> Inspect(T& component) {
    std::vector<Inspected> fields;
    Access::OwnFields<T>([&](std::string_view name, auto member) {
        auto& value = component.*member;
        auto attributes = T::FieldAttributes();
        // Each field starts from the full attribute list of its class and keeps the entries that
        // bear its name. More than one may stay: swing keeps its slider and its space.
        std::erase_if(attributes, [&](const FieldAttribute& one) { return one.field != name; });
        fields.push_back({.name = std::string(name),
                          .type = ShortName(typeid(value)),
                          .read = [&value] { return ToJson(value); },
                          .write = [&value](const boost::json::value& json) { ReadValue(json, value); },
                          .attributes = std::move(attributes)});
    });
    return fields;
}

/// The row of a field, with what its attributes add.
class InspectorRow : public Component {
    DESCRIBE(InspectorRow, Component, FIELDS(field, value, action, low, high))

 public:
    void Show(const Inspected& shown, Component& of) {
        // Copied before the attributes are applied, because the slider's Apply reads the current
        // value through it. The closures below also use this copy, as the entry passed in may be a
        // temporary.
        inspected = shown;
        field->SetUp(shown.name, shown.type);
        value->SetReadOnly(false);
        Extensions::On(*value, Extensions::InputEvents::Ended,
                       [this](const std::string& text) { inspected.write(boost::json::value(text)); });
        // The optional parts start hidden, and the Apply overloads switch on what the field's
        // attributes ask for.
        for (auto* part : {&action->Object(), &low->Object(), &high->Object()}) part->SetActive(false);
        for (const auto& attribute : shown.attributes)
            std::visit([&](const auto& look) { Apply(look, of); }, attribute.look);
    }

 private:
    void Apply(const ButtonAttribute& look, Component& of) {
        action->Object().SetActive(true);
        action->Target()->SetColor(look.color);
        action->Object().GetBelow<Label>(Among::All)->SetText(look.methodName);
        // The operation is looked up by name once, when the row is set up. The component is held
        // as a Ref and tested on each press, so a press does nothing if either is missing.
        Extensions::On(*action, [operation = of.Type().Operation(look.methodName), of = Ref<Component>(&of)] {
            if (operation && of) operation->run(*of, {});
        });
    }
    void Apply(const FontColorAttribute& look, Component&) { field->nameText->SetColor(look.color); }
    void Apply(const MinMaxSliderAttribute& look, Component&) {
        // The text is locked because the two handles do the editing here.
        value->SetReadOnly(true);
        // The limits are starting values that the field's own value then replaces: for swing, 20
        // and 200 become 60 and 120.
        glm::vec2 ends{look.min, look.max};
        ReadValue(inspected.read(), ends);
        for (int end : {0, 1}) {
            auto& handle = end == 0 ? *low : *high;
            handle.Object().SetActive(true);
            handle.SetRange(look.min, look.max);
            handle.SetValueSilently(ends[end]);
            Extensions::On(handle, [this, end](float chosen) { MoveEnd(end, chosen); });
        }
    }
    void Apply(const ReadOnlyAttribute&, Component&) { value->SetReadOnly(true); }
    void Apply(const SafeSpaceAttribute& look, Component&) {
        auto& size = *Get<LayoutElement>();
        // Added to the least size rather than to the current preferred one, so applying it again
        // doesn't make the row grow further. For swing that is 24 more in height.
        size.SetPreferred(size.Least() + glm::vec2(0, float(look.space)));
    }

    /// No end passes the other.
    void MoveEnd(int end, float chosen) {
        // The moved end is clamped to the other one. With low at 60 and high at 120, dragging low
        // to 150 gives min(150, 120) = 120, and the field is written as (120, 120).
        const float other = end == 0 ? high->Value() : low->Value();
        const float kept = end == 0 ? std::min(chosen, other) : std::max(chosen, other);
        (end == 0 ? *low : *high).SetValueSilently(kept);
        inspected.write(ToJson(glm::vec2(low->Value(), high->Value())));
    }

    void Update() override {
        // Polling keeps the text in step with changes made elsewhere, but stops while the input
        // has the focus, or it would overwrite what is being typed.
        if (!value->IsFocused()) value->SetTextSilently(TextOf(inspected.read()));
    }

    Ref<Field> field;
    Ref<InputField> value;
    Ref<Button> action;
    Ref<Slider> low, high;
    Inspected inspected;
};
REGISTER(InspectorRow)

/// Something to inspect: it swells and shrinks.
class SampleLamp : public Component {
    DESCRIBE(SampleLamp, Component, FIELDS(title, swing, isLit, beats), OPERATIONS(Toggle))
    ATTRIBUTES({"title", FontColorAttribute(FontColorAttribute::SafeColor::Blue)},
               {"swing", MinMaxSliderAttribute(20, 200)}, {"swing", SafeSpaceAttribute(24)},
               {"isLit", ButtonAttribute("Toggle", 0.15f, 0.39f, 0.92f, 1)}, {"beats", ReadOnlyAttribute()})

 private:
    void Toggle() { isLit = !isLit; }
    void Update() override {
        // An unlit lamp has time 0, which gives the smallest size and no beats. A relit one takes
        // up the running clock again, so it can jump to any size.
        const float time = isLit ? float(Clock::Time()) : 0;
        beats = int(time / 2);
        // The factor goes from 0 to 1 and back over 2 units of time, the same span that beats
        // counts. With swing (60, 120) the size is 60 at time 0, 90 at 0.5, 120 at 1 and 60 again
        // at 2.
        Rect().SetSizeDelta(glm::vec2(glm::mix(swing.x, swing.y, 0.5f - 0.5f * std::cos(time * 3.14159f))));
        if (auto* label = Object().GetBelow<Label>()) label->SetText(title);
    }

    std::string title = "Lamp";
    glm::vec2 swing{60, 120};
    bool isLit = true;
    int beats = 0;
};
REGISTER(SampleLamp)

class SampleInspector : public Component {
    DESCRIBE(SampleInspector, Component, FIELDS(lamp, fieldRow, packetRow), OPERATIONS(Close))

 private:
    void Started() override {
        StayOverScenes(Object());
        fields.Fill(Inspect(*lamp), [this](InspectorRow& row, const Inspected& field) { row.Show(field, *lamp); });
        subscriptions.Listen<&SampleInspector::Count>(CommonServices::ClientManager().handedOut);
    }
    void Count(uint8_t, const NetPacketToClient& packet) {
        // Counts are kept by short name, so types that differ only in namespace or template
        // arguments share a row.
        ++packets[ShortName(typeid(packet))];
        hasNews = true;
    }
    void Update() override {
        // The flag is read and cleared in one step, so several packets between two frames cost a
        // single refill and a quiet frame costs none.
        if (!std::exchange(hasNews, false)) return;
        rows.Fill(packets, [](Packet& row, const auto& one) {
            row.nameText->SetText(one.first);
            row.valueText->SetText(ToText(one.second));
        });
    }
    void Close() { Object().Destroy(); }

    Ref<SampleLamp> lamp;
    Ref<InspectorRow> fieldRow;
    Ref<Packet> packetRow;

    std::map<std::string, int> packets;  // how many have come
    bool hasNews = false;
    TemplateRows<InspectorRow> fields{fieldRow};
    TemplateRows<Packet> rows{packetRow};
    Subscriptions subscriptions{this};
};
REGISTER(SampleInspector)

}  // namespace
}  // namespace client
