#pragma once

#include "core/subscriptions.h"
#include "engine/ui/template_rows.h"
#include "ui/framework/neighbours.h"
#include "ui/framework/ui_base.h"

namespace DataPacket {
struct CPropShort;
struct CStoryline;
}  // namespace DataPacket

namespace engine {
class Image;
}

namespace client {

class ButtonPlus;
class ChatGroup;
class HubFeatures;
class HubMenu;
class MainFeatureState;
class PlayerIcon;
class TokenInfo;
enum class PlotGuideTargetId;
struct BuffData;

/// Something that strengthens the player for a while.
class MainUIBuffItem : public Component {
    DESCRIBE(MainUIBuffItem, Component, FIELDS(icon))

 public:
    void SetData(const BuffData& buff);

 private:
    Ref<Image> icon;
};

/// What lies around the village and around the plaza: who plays and what he owns, and the ways to everything else. The
/// rest of it are components beside this one: HubFeatures, HubMenu, HubNotices, HubOffers and HubHints.
class MainUI : public UIBase, public IMainUI {
    DESCRIBE(MainUI, UIBase,
             FIELDS(OPTIONAL(mainFeatureState), OPTIONAL(tabGroup), playerIcon, coinInfo, mobiInfo, buffItemTemplate,
                    versionText, _btnMob, _btnGacha, _btnPetUp, chatGroup))

 public:
    void OnEscape() override;
    bool IsBlockingGameKeyboardInput() const override;
    /// The wheel belongs to the menu or the chat, not to the camera.
    bool IsBlockingSceneWheelInput() const;

 protected:
    void InitOnceComponents() override;
    void InitOnceEvents() override;
    void OnShow(const Arg&) override;
    void Enabled() override;
    void Update() override;

    /// Keys that open something; only while keys steer the game.
    virtual void HandleKeys();
    /// True when something of its own was to be closed first.
    virtual bool TryHandleActionEscape() { return false; }
    virtual void RefreshMainTopBar();
    /// The locks over what is not open yet.
    virtual void RefreshUnlockIconAnimations();

    /// What the guide can point at here; null for anything else.
    ButtonPlus* GuideButton(PlotGuideTargetId target) const;

    HubFeatures& Features() const;
    HubMenu& Menu() const;

 private:
    void OnProperty(const DataPacket::CPropShort& packet);
    void OnStoryline(const DataPacket::CStoryline& packet);
    void OnStorylineUpdate();
    void RefreshPictureAndFrame();
    void RefreshBuff();

    Ref<MainFeatureState> mainFeatureState;
    Ref<SceneObject> tabGroup;
    Ref<PlayerIcon> playerIcon;
    Ref<TokenInfo> coinInfo, mobiInfo;
    Ref<MainUIBuffItem> buffItemTemplate;
    Ref<Label> versionText;
    Ref<ButtonPlus> _btnMob, _btnGacha, _btnPetUp;
    Ref<ChatGroup> chatGroup;

    TemplateRows<MainUIBuffItem> buffs{buffItemTemplate};
    Subscriptions subscriptions{this};
};

}  // namespace client
