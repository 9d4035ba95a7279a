#pragma once

#include <map>

#include "engine/ui/template_rows.h"

namespace engine {
class Label;
}

namespace client {

using namespace engine;

class BuffIcon;
class ItemIcon;
class ScrollFocusController;

/// What pets on the farm can find: now, and once the player has come a chapter further. Beside it, what waits for him
/// already.
class IdleInComeSelectItemPage : public Component {
    DESCRIBE(IdleInComeSelectItemPage, Component,
             FIELDS(stageTitleName, stageTitleNameText, btnPrePage, btnNextgPage, itemScrollFocus, ROW(buffIcon),
                    unclaimedScrollFocus, ROW(itemIcon)),
             OPERATIONS(BtnPrePage, BtnNextPage))

 public:
    /// How much the chosen pets add to an item: 0 to 3 arrows, by its id.
    using Arrows = std::map<std::string, int>;

    /// Shows the player's newest chapter.
    void Open();
    /// Forgets what waited, until the server tells of it anew.
    void ForgetUnclaimedRewards();
    void Refresh(Arrows newArrows);

 private:
    void BtnPrePage() { TurnTo(false); }
    void BtnNextPage() { TurnTo(true); }
    void TurnTo(bool toNextChapter);
    void RefreshItemList();
    void RefreshUnclaimedRewardList();

    Ref<Label> stageTitleName, stageTitleNameText;
    Ref<SceneObject> btnPrePage, btnNextgPage;
    Ref<ScrollFocusController> itemScrollFocus, unclaimedScrollFocus;
    Ref<BuffIcon> buffIcon;
    Ref<ItemIcon> itemIcon;

    std::string episodeID;
    Arrows arrows;
    TemplateRows<BuffIcon> items{buffIcon};
    TemplateRows<ItemIcon> unclaimed{itemIcon};
};

}  // namespace client
