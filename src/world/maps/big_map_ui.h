#pragma once

#include "core/subscriptions.h"
#include "engine/tween/tween.h"
#include "ui/framework/ui_base.h"
#include "world/maps/map_side_panel.h"

namespace engine {
class CanvasGroup;
class Image;
class Label;
struct Sprite;
}  // namespace engine

namespace client {

class ButtonPlus;
class MapBase;
class NoticeItem;
class TokenInfo;

enum class MapType;

/// The world map: title, buttons and counters around one of the maps, which it opens and closes. Its argument is a
/// MapArgs. The player does not walk meanwhile.
class BigMapUI : public UIBase, public IBigMap {
    DESCRIBE(BigMapUI, UIBase,
             FIELDS(TITLE(title), controls, btnClose, optionGroup, optionTexts, optionImages, spriteLight, spriteGray,
                    locked, loadingTransition, dayNight, msgGroup, resourceTicketInfos, questButton, questNoticeItem),
             OPERATIONS(SelectOption, OpenWebUrl))

 public:
    void ShowControls(bool on) override;

    // ---- for the map

    /// The second option is not to be had yet.
    void DisplayLocked(bool isLocked);
    /// Marks the first or the second as chosen.
    void SetOption(int index);
    /// What resources can still be won today, while their map is open.
    void RefreshResourceTicketGroups();

    ButtonPlus* GuideBackButton() const { return btnClose.Get(); }

 private:
    void InitOnceEvents() override;
    void OnShow(const Arg& args) override;
    void OnDisplay() override;
    void OnHide() override;
    void OnClose() override;
    bool TryConsumeUIManagerBack() override;

    Task<> OpenMap(UIType map);
    void CloseMap();
    /// Null until it is built.
    MapBase* Map() const;
    void ShowExtras();
    void SelectOption(int index);
    Task<> CoverUntilLoaded();
    void OpenWebUrl();

    Ref<Label> title;
    Ref<CanvasGroup> controls;
    Ref<ButtonPlus> btnClose;
    Ref<SceneObject> optionGroup;
    std::vector<Ref<Label>> optionTexts;
    std::vector<Ref<Image>> optionImages;
    std::shared_ptr<const Sprite> spriteLight, spriteGray;  ///< of the chosen option, and of the other
    Ref<SceneObject> locked;
    Ref<CanvasGroup> loadingTransition;  ///< lies over the map while pictures of another option load
    Ref<SceneObject> dayNight;           ///< until day or night falls
    Ref<SceneObject> msgGroup;           ///< there is no room for another egg
    std::vector<Ref<TokenInfo>> resourceTicketInfos;
    Ref<ButtonPlus> questButton;
    Ref<NoticeItem> questNoticeItem;

    MapType mapType{};
    int option = 0;
    Tween fade;
};

}  // namespace client
