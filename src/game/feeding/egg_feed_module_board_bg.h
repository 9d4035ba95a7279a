#pragma once

#include "engine/ui/template_rows.h"
#include "game/training/widgets/training_board.h"

namespace client {

class StarGroup;
struct TraningItemData;

/// An attribute of a creature that is fed: its value, or how well it was born, and what food gave it.
class EggFeedModuleBoardBGItem : public TrainingUIModuleBoardBGItem {
    DESCRIBE(EggFeedModuleBoardBGItem, TrainingUIModuleBoardBGItem, FIELDS(value, stars))

 public:
    void ShowStars(int count, bool inPlaceOfValue);

 private:
    Ref<SceneObject> value;
    Ref<StarGroup> stars;
};

/// The primary attributes of a creature that is fed, with what food gave it and would give. A button shows the stars of
/// its birth in place of the values, and back.
class EggFeedModuleBoardBG : public Component {
    DESCRIBE(EggFeedModuleBoardBG, Component, FIELDS(item, typeText, subTypeText), OPERATIONS(ClickBaseAttSwitch))

 public:
    /// What came of the meals is the server's own sum, or the one that the client has counted. Null for no food.
    void Refresh(const HatchData& box, bool byServer, const TraningItemData* food);
    /// From 1 to 4, for one of the six attributes from 0.
    static int CalculateStarRating(int attribute, int baseValue);

 private:
    void ClickBaseAttSwitch();
    void ShowStars();

    Ref<EggFeedModuleBoardBGItem> item;  // what each row is a copy of
    Ref<Label> typeText, subTypeText;
    TemplateRows<EggFeedModuleBoardBGItem> rows{item};
    std::array<int, 6> ratings{};
    bool showsStars = false;
};

}  // namespace client
