#pragma once

#include <vector>

#include "core/subscriptions.h"
#include "ui/framework/ui_base.h"

namespace engine {
class Toggle;
}

namespace client {

class NoticeItem;
class UnlockIconAnimation;

/// The map of the plaza, with a button for each of its places. The player walks to the one that he chooses, or flies
/// there while his switch for that is on.
class MiniMapUI : public UIBase {
    DESCRIBE(MiniMapUI, UIBase,
             FIELDS(flyTicketToggle, playerMark, incubatorRedDot, resonanceInstituteRedDot, unlimitedHealthBoss1RedDot,
                    unlimitedHealthBoss2RedDot, sharedHealthBoss, farmRedDot, rainbowCup, resourceNotice,
                    beastMasterNotice, shurabaNotice, arenaNotice, worldBoss1TimesNotice, worldBoss2TimesNotice),
             OPERATIONS(ChangeSceneTagPos, GoToSeason, OnActiveTeleportChanged))

 private:
    void InitOnceComponents() override;
    void InitOnceEvents() override;
    void OnShow(const Arg&) override;

    /// To the place of that name, which closes the map.
    void ChangeSceneTagPos(const std::string& tagName);
    void GoToSeason();
    void OnActiveTeleportChanged(bool isOn);

    void ShowWhereHeIs();
    /// What the server marks at a place, by its number in MiniMap.
    void ShowFlag(int place, int flag);
    template <int place>
    void OnFlag(int flag) {
        ShowFlag(place, flag);
    }

    Ref<Toggle> flyTicketToggle;
    Ref<RectTransform> playerMark;  // on a rectangle that stands for the whole area
    Ref<SceneObject> incubatorRedDot, resonanceInstituteRedDot, farmRedDot;
    Ref<SceneObject> unlimitedHealthBoss1RedDot, unlimitedHealthBoss2RedDot;  // one of them at a time
    Ref<SceneObject> sharedHealthBoss;
    Ref<SceneObject> rainbowCup;  // until the player has gone there, each day
    Ref<NoticeItem> resourceNotice, beastMasterNotice, shurabaNotice, arenaNotice, worldBoss1TimesNotice,
        worldBoss2TimesNotice;

    std::vector<Ref<UnlockIconAnimation>> locks;
    Subscriptions subscriptions{this};
};

}  // namespace client
