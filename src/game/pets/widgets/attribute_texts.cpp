/*
 * Turns numbers into text in one of three forms and writes them into labels, paired by index.
 */
#include "game/pets/widgets/attribute_texts.h"

#include <algorithm>

#include "engine/base/format.h"
#include "engine/ui/label.h"
#include "game/pets/fight_quality.h"

namespace client {

namespace {

std::string Write(int value, AttributeForm form) {
    switch (form) {
        case AttributeForm::Gain:
            return Format("+{0}", value);
        case AttributeForm::Rate:
            return Format("{0}%", FightQuality::Percent(value));
        case AttributeForm::Plain:
            break;
    }
    return ToText(value);
}

}  // namespace

void ShowAttributes(const std::vector<Ref<Label>>& labels, std::span<const int> values, AttributeForm form) {
    // Stops at the shorter of the two, so a caller may pass more values than labels, and surplus
    // labels keep their text.
    for (size_t i = 0; i < std::min(labels.size(), values.size()); ++i) labels[i]->SetText(Write(values[i], form));
}

}  // namespace client
