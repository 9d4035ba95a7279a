#pragma once

#include "core/subscriptions.h"
#include "game/feeding/traning_item_data.h"

namespace engine {
class Label;
class Toggle;
class VirtualList;
}  // namespace engine

namespace client {

class ScrollFocusController;
struct HatchData;

/// What a creature can be given, on two pages: the player's food, and the answers to what it wishes for. It remembers
/// what each creature ate last, and how each wish was answered.
class FeedMenu : public Component {
    DESCRIBE(FeedMenu, Component,
             FIELDS(COUNT(typeToggles, 2), eventNotice, COUNT(trainingTagToggles, 7), trainingTagToggleGroup,
                    eventGroup, eventDescTxt, scrollView, itemNoCount, feedScrollFocus))

 public:
    enum Page { Meals, Wishes };

    /// For another creature. A wish comes first.
    void Open(std::shared_ptr<const HatchData> newBox);
    /// What is chosen stays if there is enough of it. A new wish opens its page, which closes with it.
    void Refresh(std::shared_ptr<const HatchData> newBox);

    Page CurrentPage() const { return page; }
    /// What the player means to give, if it can be given; null for nothing. It changes with the list.
    const TraningItemData* Chosen() const;
    void DropChoice();
    /// The creature gets it now, so it is chosen again the next time.
    void RememberFood() const;

    /// The player has chosen something else, or turned the page.
    Event<> changed;

 private:
    void Created() override;
    void OnAmounts();
    void Turn(Page next);
    void Show();
    std::vector<TraningItemData> FoodInBag() const;
    std::vector<TraningItemData> Answers() const;
    bool IsChosen(const TraningItemData& item) const;
    bool CanGive(const TraningItemData& item) const;
    void Choose(const TraningItemData& item);
    /// Brings what is chosen into the middle of the list.
    void Focus(bool immediate);

    std::vector<Ref<Toggle>> typeToggles;         // the pages
    Ref<SceneObject> eventNotice;                 // on the page of wishes while there is one
    std::vector<Ref<Toggle>> trainingTagToggles;  // all food, or what feeds one attribute
    Ref<SceneObject> trainingTagToggleGroup, eventGroup;
    Ref<Label> eventDescTxt;
    Ref<VirtualList> scrollView;
    Ref<SceneObject> itemNoCount;
    Ref<ScrollFocusController> feedScrollFocus;

    std::shared_ptr<const HatchData> box;
    int wish = 0;  // the box's own may have changed since
    Page page = Meals;
    std::vector<TraningItemData> items;
    std::string food;  // that he means to give, also while it is not in sight
    int answer = 0;
    std::optional<glm::vec2> placeInFood;  // where the list of food was when he left it
    Subscriptions subscriptions{this};
};

}  // namespace client
