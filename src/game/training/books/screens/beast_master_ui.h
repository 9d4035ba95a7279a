#pragma once

#include "core/subscriptions.h"
#include "data/tables/rows/user_fable_info.h"
#include "engine/task/generation.h"
#include "router/ui_arguments.h"
#include "ui/framework/ui_base.h"

namespace DataPacket {
struct CBeastMaster;
}

namespace engine {
class ScrollBar;
class Toggle;
}  // namespace engine

namespace client {

class BlessList;
class FableFilterPanel;
class FairytalContentList;
class PlayerIcon;
class TokenInfo;

/// The player as a beast master: his level and his points, and the books and blessings that they buy. Its argument may
/// be the page to begin with, a FairytaleType.
class BeastMasterUI : public UIBase {
    DESCRIBE(BeastMasterUI, UIBase,
             FIELDS(playerIcon, playerLv, playerExp, playerNowMaxExp, scrollbar, beastMasterPoints,
                    beastMasterSeasonPoints, nestKeyInfo, COUNT(tabs, 3), COUNT(notices, 3), books, blessings,
                    filterTarget, filterPanel, seasonText, normalSubObj, seasonSubObj, seasonStartTimeText,
                    seasonEndTimeText, seasonCycle, seasonCyclePoint, seasonCyclePointMax, seasonCycleScrollbar),
             OPERATIONS(OnShowFilter, ShowResetPointMessage, OpenWebUrl))

 private:
    void InitOnceEvents() override;
    void OnShow(const Arg& page) override;
    bool UseDefaultBackTransition() const override { return true; }

    // ---- the player
    void RefreshPlayer();
    void RefreshNotices();
    void RefreshSeason();
    void UpdateSeasonCycle();
    void ShowResetPointMessage();
    void OpenWebUrl();

    // ---- what he learns
    Task<> SwitchTo(FairytaleType page);
    /// Over when the pictures in sight are there, or known to be missing.
    Task<> ShowContent();
    Task<> ShowBooks(std::vector<user_fable_info> shown);
    void OnShowFilter();
    void OnClickSearch();
    void OnBeastMaster(const DataPacket::CBeastMaster& packet);
    void OnPoints();

    Ref<PlayerIcon> playerIcon;
    Ref<Label> playerLv, playerExp, playerNowMaxExp, beastMasterPoints, beastMasterSeasonPoints;
    Ref<ScrollBar> scrollbar;
    Ref<TokenInfo> nestKeyInfo;  // tickets that give back the points

    // By FairytaleType. Normal and season's books share a section.
    std::vector<Ref<engine::Toggle>> tabs;
    std::vector<Ref<SceneObject>> notices;
    Ref<FairytalContentList> books;
    Ref<BlessList> blessings;
    Ref<SceneObject> filterTarget;
    Ref<FableFilterPanel> filterPanel;

    Ref<Label> seasonText, seasonStartTimeText, seasonEndTimeText;
    std::vector<Ref<SceneObject>> normalSubObj, seasonSubObj;
    Ref<SceneObject> seasonCycle;  // what comes back from the last season
    Ref<Label> seasonCyclePoint, seasonCyclePointMax;
    Ref<ScrollBar> seasonCycleScrollbar;

    FairytaleType fairytalType = FairytaleType::Prophecy;
    Generation switches{this};
    Subscriptions subscriptions{this};
};

}  // namespace client
