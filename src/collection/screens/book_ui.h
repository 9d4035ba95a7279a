#pragma once

#include <string_view>

#include "collection/book_ui_open_args.h"
#include "core/subscriptions.h"
#include "engine/task/generation.h"
#include "engine/ui/pointer.h"
#include "ui/framework/ui_base.h"

namespace engine {
class CanvasGroup;
class ClipPlayer;
class SkeletonGraphic;
class Toggle;
}  // namespace engine

namespace client {

class Bestiary;
class BookDetails;
class BookNotePopupUI;
class ButtonPlus;
class Fashiondex;
class Medaldex;

/// The player's collection book: creatures, treasures, medals and clothes, a list on the left page and one entry of it
/// on the right. It opens closed, or at the page that BookUIOpenArgs or a BestiaryType names. Its pages say what the
/// player has tapped; the book turns to it.
class BookUI : public UIBase, public ClickHandler {
    DESCRIBE(BookUI, UIBase,
             FIELDS(duration, BookSkeleton, BookAnimation, BookFlash, BookPanel, textRoot, NameTxt, CreateTimeTxt,
                    TravelTimeTxt, COUNT(coverButtons, 4), COUNT(coverNotices, 3), bookSecondPanel, COUNT(tabs, 4),
                    COUNT(tabNotices, 3), HelpBtn, COUNT(pages, 4), bestiary, medaldex, fashiondex, detailsGroup,
                    details, bookNotePopup, transitionInputBlocker),
             OPERATIONS(OpenWebUrl))

 public:
    /// A tap beside the list and the chosen entry.
    void OnPointerClick(PointerEvent& event) override;
    /// The open page may show what is on it, unless it does so already.
    void OnBookTransition();

 private:
    void InitOnceEvents() override;
    void OnShow(const Arg& obj) override;
    void OnHide() override;
    bool TryConsumeUIManagerBack() override;

    // The book itself.
    void StandClosed();
    void ShowCover();
    Task<> TurnTo(BestiaryType next, std::string movement);
    Task<> CloseBook();
    /// Returns its length.
    float Play(std::string_view movement, bool loops = false);
    void SetTurning(bool isOnItsWay);

    // What its pages show.
    std::vector<Ref<CanvasGroup>> Content() const;
    void HideContent();
    void ShowContent();
    void ShowWanted();
    void ShowPet(std::shared_ptr<Pet> pet, float fadeInSeconds);
    void Choose(const std::string& id);
    bool CancelDetail();
    void RefreshNotices();
    void OpenWebUrl();

    float duration = 0;  ///< seconds in which a page fades in
    Ref<SkeletonGraphic> BookSkeleton;
    Ref<ClipPlayer> BookAnimation;  ///< lifts the book a little while it opens, turns or closes
    Ref<SceneObject> BookFlash;
    Ref<CanvasGroup> BookPanel;  ///< the cover
    Ref<SceneObject> textRoot;
    Ref<Label> NameTxt, CreateTimeTxt, TravelTimeTxt;
    std::vector<Ref<ButtonPlus>> coverButtons;  ///< by page, as all of these
    std::vector<Ref<SceneObject>> coverNotices, tabNotices;
    Ref<CanvasGroup> bookSecondPanel;
    std::vector<Ref<Toggle>> tabs;
    Ref<ButtonPlus> HelpBtn;

    std::vector<Ref<CanvasGroup>> pages;
    Ref<Bestiary> bestiary;
    Ref<Medaldex> medaldex;
    Ref<Fashiondex> fashiondex;
    Ref<CanvasGroup> detailsGroup;
    Ref<BookDetails> details;
    Ref<BookNotePopupUI> bookNotePopup;
    Ref<SceneObject> transitionInputBlocker;  ///< takes all touches while the book turns

    BestiaryType page = BestiaryType::None;
    BookUIOpenArgs wanted;          // until its page has come
    std::string gachaPreviewBeast;  // shows although he may not have met it
    bool isTurning = false;
    Generation turns{this};
    Subscriptions subscriptions{this};
};

/// The light from a page that has turned. Its clip says when the page changes in it.
class BookFlashCtrl : public Component {
    DESCRIBE(BookFlashCtrl, Component, OPERATIONS(OnTransition, OnAnimationEnd))

 private:
    void OnTransition() { Object().GetAbove<BookUI>()->OnBookTransition(); }
    void OnAnimationEnd() { Object().SetActive(false); }
};

}  // namespace client
