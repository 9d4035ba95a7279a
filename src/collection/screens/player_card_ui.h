/*
 * Declares the screen that shows a player's card on two pages, one of them the avatar page. The
 * card data sits in a shared constant object, and isSelf tells whether the card belongs to the
 * player himself, which also decides whether the plot guide finds this screen active. The private
 * methods serve the operations named in DESCRIBE and the changes of name, looks and clothes.
 */
#pragma once

#include "core/subscriptions.h"
#include "engine/task/generation.h"
#include "ui/framework/plot_guide.h"
#include "ui/framework/ui_base.h"

namespace engine {
class CanvasGroup;
}

namespace client {

class ButtonPlus;
class FrameChoicePopup;
class NoticeItem;
class PlayerCardInfo;
class PlayerNamePopUI;
class ScreenPerson;
class Wardrobe;
struct PlayerCardData;

/// Somebody's card. On his own the player changes his name and his looks, and turns it over to his wardrobe.
class PlayerCardUI : public UIBase, public IPlotGuideHub {
    DESCRIBE(PlayerCardUI, UIBase,
             FIELDS(COUNT(pages, 2), info, playerCardAvatar, wardrobe, clothObj, outfitsBtn, backToCard, clothNotice,
                    titleEditBtn, playerEditorBtn, playerNamePopUI, frameChoicePopup),
             OPERATIONS(CopyGuid, ShowPlayerNamePopUI, ShowFrameChoicePopup, OpenWebUrl))

 public:
    // Both conditions must hold, so somebody else's card gives false even while it is open.
    bool IsPlotGuideActive() const override { return isSelf && Object().IsActive(); }
    Control* PlotGuideControl(PlotGuideTargetId target) const override;

 private:
    // The values are indexes into pages, so PlayerCard must stay 0 and PlayerAvatar 1, in the
    // order of the two entries that DESCRIBE counts.
    enum Page { PlayerCard, PlayerAvatar };

    void InitOnceEvents() override;
    void OnShow(const Arg& obj) override;
    bool UseDefaultBackTransition() const override { return true; }

    Task<> Greet();
    void AllowChanges();
    void OnRenamed();
    void OnLooksChanged();
    void OnClothesChanged();

    void ShowPage(Page page);
    Task<> TurnTo(Page next);

    void CopyGuid();
    void ShowPlayerNamePopUI();
    void ShowFrameChoicePopup();
    void OpenWebUrl();
    void OnClickGuildName();

    std::vector<Ref<CanvasGroup>> pages;  ///< by Page
    Ref<PlayerCardInfo> info;
    Ref<ScreenPerson> playerCardAvatar;
    Ref<Wardrobe> wardrobe;
    Ref<ButtonPlus> clothObj, backToCard;  ///< turn the card over, and back
    Ref<ButtonPlus> outfitsBtn;            ///< leads to a page about them
    Ref<NoticeItem> clothNotice;
    Ref<ButtonPlus> titleEditBtn, playerEditorBtn;
    Ref<PlayerNamePopUI> playerNamePopUI;
    Ref<FrameChoicePopup> frameChoicePopup;

    // Null until a card is set; through this pointer the data can be read but not changed.
    std::shared_ptr<const PlayerCardData> card;
    bool isSelf = false;
    Page shown = PlayerCard;
    Generation turns{this};
    bool hasCheckedLesson = false;
    Subscriptions subscriptions{this};
};

}  // namespace client
