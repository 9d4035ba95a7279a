/*
 * Fills one row per attribute with a title, a value and, in some modes, the gain in brackets.
 * RefreshUI builds the totals, picks the attributes worth a row, and then writes them through the
 * row's setters. In Auto mode the value is the training's gain, which counts on from what the
 * board last showed for the same box. The board remembers that box and its gains between
 * refreshes.
 */
#include "game/training/widgets/training_board.h"

#include <algorithm>
#include <cmath>

#include "engine/scene/rect_transform.h"
#include "engine/scene/register.h"
#include "engine/tween/tween.h"
#include "engine/ui/label.h"
#include "game/eggs/attribute_value_provider.h"
#include "game/training/training_texts.h"

namespace client {

REGISTER(TrainingUIModuleBoardBGItem)
REGISTER(TrainingUIModuleBoardBG)

// ---- a row

namespace {

using ColorMode = TrainingUIModuleBoardBGTextColorMode;
using Mode = TrainingUIModuleBoardBGDisplayMode;

void Write(Label& label, const std::string& text, ColorMode mode, std::optional<Color>& drawn) {
    // Read once, before the first SetColor, or Default would bring back a colour that an earlier
    // call had set.
    if (!drawn) drawn = label.GetColor();
    label.SetText(text);
    // In the order of the enum's values, because the mode is the index.
    const Color colors[] = {*drawn, Color::white, ColorOfChange(1), ColorOfChange(-1)};
    label.SetColor(colors[size_t(mode)]);
}

ColorMode ColorOf(int change) {
    return change > 0 ? ColorMode::Positive : change < 0 ? ColorMode::Negative : ColorMode::White;
}

std::string ValueText(size_t index, int value) {
    return AttributeValue(int(index) + firstAttribute, value);
}
std::string GainText(size_t index, int gain) {
    return (gain > 0 ? "+" : "") + ValueText(index, gain);
}

void CountUp(TrainingUIModuleBoardBGItem& row, size_t index, int from, int to) {
    const auto show = [&row, index](float gain) {
        const int now = int(std::lround(gain));
        row.SetValue(GainText(index, now), ColorOf(now));
    };
    // Nothing to count, so the text is set at once and no tween starts.
    if (from == to) return show(float(to));
    TweenValue<float>(&row, float(from), float(to), 0.4f, show);
}

}  // namespace

void TrainingUIModuleBoardBGItem::SetTitle(const std::string& title) {
    titleText->SetText(title);
}

void TrainingUIModuleBoardBGItem::SetValue(const std::string& value, ColorMode color) {
    Write(*valueText, value, color, defaultValueColor);
}

void TrainingUIModuleBoardBGItem::SetWeightedValue(const std::string& gain, ColorMode color) {
    if (!weightedText) return;
    weightedText->Object().SetActive(!gain.empty());
    Write(*weightedText, gain, color, defaultWeightedColor);
}

// ---- the board

void TrainingUIModuleBoardBG::RefreshUI(const HatchData& box, Mode mode) {
    using namespace AttributeValueProvider;
    const All trained = BuildTrainingAttributeTotals21(box);
    // Left at zero in these two modes, which keeps the bracketed gain hidden.
    const All gains =
        mode == Mode::Auto || mode == Mode::BaseAttributes ? All{} : BuildTrainingAndFeedAttributeTotals21(box);
    const All values =
        mode == Mode::BaseAttributes ? BuildBaseAttributeTotals21(box) : BuildTotalAttributeTotals21(box);

    constexpr size_t primary = 6;
    std::vector<size_t> attributes;
    // The first six attributes always get a row. The rates may be left out: Auto asks whether
    // training changed them, MobPanelAttributes whether training or food did.
    for (size_t i = 0; i < values.size(); ++i)
        if (i < primary || mode == Mode::BaseAttributes || mode == Mode::FinalTotalAttributes ||
            (mode == Mode::Auto ? trained : gains)[i] != 0)
            attributes.push_back(i);

    // Taken before shownGains is overwritten. If the same box had 10 and now has 15, the row
    // counts from 10 to 15; for another box both ends are equal and nothing moves.
    const All before = box.BoxIndex == std::exchange(shownBox, box.BoxIndex) ? shownGains : trained;
    shownGains = trained;
    rows.Fill(attributes, [&](TrainingUIModuleBoardBGItem& row, size_t i) {
        row.SetTitle(AttributeName(int(i) + firstAttribute));
        // A count still running from an earlier refresh would write over the new value.
        Tween::KillTarget(row);
        if (mode == Mode::Auto) {
            CountUp(row, i, before[i], trained[i]);
            row.SetWeightedValue("", ColorMode::Default);
        } else {
            row.SetValue(ValueText(i, values[i]), ColorMode::White);
            row.SetWeightedValue(gains[i] ? "(" + GainText(i, gains[i]) + ")" : "", ColorOf(gains[i]));
        }
    });
    const auto creature = CreatureOf(box);
    if (typeText) typeText->SetText(creature.GetTypeText());
    if (subTypeText) subTypeText->SetText(Text(creature.SubType()));
}

RectTransform* TrainingUIModuleBoardBG::RowOf(int attribute) const {
    const int row = attribute - firstAttribute;
    // Row numbers match attributes only here, since the first six are never filtered out; id 2 is
    // row 0.
    return row >= 0 && row < 6 && row < int(rows.Size()) ? &rows[size_t(row)].Rect() : nullptr;
}

}  // namespace client
