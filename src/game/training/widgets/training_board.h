#pragma once

#include <optional>
#include <span>

#include "engine/base/color.h"
#include "engine/ui/template_rows.h"
#include "game/eggs/hatch_data.h"

namespace engine {
class Label;
}

namespace client {

using namespace engine;

enum class TrainingUIModuleBoardBGTextColorMode {
    Default,  ///< as it is drawn
    White,
    Positive,
    Negative
};

/// An attribute, its value, and what was gained.
class TrainingUIModuleBoardBGItem : public Component {
    DESCRIBE(TrainingUIModuleBoardBGItem, Component, FIELDS(titleText, valueText, OPTIONAL(weightedText)))

 public:
    using ColorMode = TrainingUIModuleBoardBGTextColorMode;

    void SetTitle(const std::string& title);
    void SetValue(const std::string& value, ColorMode color);
    /// Hidden when it is empty.
    void SetWeightedValue(const std::string& gain, ColorMode color);

 private:
    Ref<Label> titleText, valueText, weightedText;
    std::optional<Color> defaultValueColor, defaultWeightedColor;
};

enum class TrainingUIModuleBoardBGDisplayMode {
    Auto,                  ///< what the training has changed
    BaseAttributes,        ///< what it was born with
    FinalTotalAttributes,  ///< all that it has now, and what it gained
    MobPanelAttributes     ///< the same, without rates that it did not gain
};

/// The attributes of a creature that is trained.
class TrainingUIModuleBoardBG : public Component {
    DESCRIBE(TrainingUIModuleBoardBG, Component, FIELDS(item, OPTIONAL(typeText), OPTIONAL(subTypeText)))

 public:
    using DisplayMode = TrainingUIModuleBoardBGDisplayMode;
    void RefreshUI(const HatchData& box, DisplayMode mode = DisplayMode::Auto);
    /// The row of one of the first six attributes, by the server's id; null for others.
    RectTransform* RowOf(int attribute) const;

 private:
    Ref<TrainingUIModuleBoardBGItem> item;  // what each row is a copy of
    Ref<Label> typeText, subTypeText;

    TemplateRows<TrainingUIModuleBoardBGItem> rows{item};
    // What the training had changed when it was last shown; from there the values count on.
    int shownBox = 0;
    std::array<int, 21> shownGains{};
};

}  // namespace client
