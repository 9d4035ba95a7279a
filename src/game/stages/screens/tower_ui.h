#pragma once

#include "core/subscriptions.h"
#include "engine/tween/tween.h"
#include "engine/ui/template_rows.h"
#include "game/stages/screens/tower_floor_info.h"
#include "ui/framework/ui_base.h"
#include "world/maps/map_side_panel.h"

namespace DataPacket {
struct CEpisodeClear;
struct CEpisodeUnlock;
}  // namespace DataPacket

namespace engine {
class CanvasGroup;
}

namespace client {

class Episode;
class StageUI;

/// A tower: its floors on top of each other, and beside them the stage of the floor that the player picks. Its argument
/// is the id of an episode.
///
/// When the player comes from the map, the floors glide from the ground up to the newest one.
class TowerUI : public UIBase, public IMapTransitionBoundaryPanel {
    DESCRIBE(TowerUI, UIBase,
             FIELDS(firstFloorSprites, floorSprites, topFloorSprites, content, firstFloorInfo, floorInfoPrefab,
                    topFloor, topFloorImage, jump, stageUI),
             OPERATIONS(Jump))

 public:
    /// Where a fight there leads back to.
    StageUI* Stage() const { return stageUI.Get(); }

    Task<> PlayMapEnterTransitionAsync(float seconds) override;
    Task<> PlayMapExitTransitionAsync(float seconds) override;
    float MapTransitionPanelRightFixedRatioX() const override { return 1; }

 private:
    using Sprites = std::vector<std::shared_ptr<const Sprite>>;

    void InitOnceEvents() override;
    void OnShow(const Arg& episodeId) override;
    void OnDisplay() override;
    bool TryConsumeUIManagerBack() override;

    void BuildFloors();
    void ShowStageUI(const std::string& stageId);
    void OnClear(const DataPacket::CEpisodeClear& packet);
    void OnUnlock(const DataPacket::CEpisodeUnlock& packet);
    void RefreshFloors();

    TowerFloorInfo& Floor(size_t index) const;
    /// Where the column stands when that floor is at the lower rim of the window.
    glm::vec2 PlaceFor(size_t index) const;
    size_t LatestFloor() const;
    void Jump();

    void ExitToBigMap();

    Sprites firstFloorSprites, floorSprites, topFloorSprites;  // by the tower's number, less 1
    Ref<RectTransform> content;
    Ref<TowerFloorInfo> firstFloorInfo, floorInfoPrefab;
    Ref<SceneObject> topFloor;
    Ref<Image> topFloorImage;
    Ref<SceneObject> jump;
    Ref<StageUI> stageUI;

    std::shared_ptr<Episode> episode;
    TemplateRows<TowerFloorInfo> upperFloors{floorInfoPrefab};
    std::vector<size_t> uncompletedFloors;  // won, but not with all stars
    size_t jumpIndex = 0;

    Tween reveal;
    Subscriptions subscriptions{this};
};

}  // namespace client
