#pragma once

#include "engine/scene/component.h"
#include "engine/ui/template_rows.h"

namespace engine {
class Label;
}

namespace client {

using namespace engine;

class TrainingUIModuleBoardBGItem;
struct HatchData;
struct TraningItemData;

/// The primary attributes of a creature that is fed, with what food gave it and would give.
class EggFeedModuleBoardBG : public Component {
    DESCRIBE(EggFeedModuleBoardBG, Component, FIELDS(item, typeText, subTypeText))

 public:
    /// Null for no food.
    void Refresh(const HatchData& box, const TraningItemData* food);

 private:
    Ref<TrainingUIModuleBoardBGItem> item;  // what each row is a copy of
    Ref<Label> typeText, subTypeText;
    TemplateRows<TrainingUIModuleBoardBGItem> rows{item};
};

}  // namespace client
