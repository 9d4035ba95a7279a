/*
 * Runs the collection book as a whole: the closed cover, the animated way to a page, and the
 * wiring between lists, details and notes popup. TurnTo and CloseBook share turns, which tells a
 * run that it has been overtaken, and isTurning, which holds off taps, back steps and further
 * turns while the book moves. ShowContent opens the parts of a page and finally the entry that
 * OnShow left in wanted. OnHide brings an unfinished turn to its end at once.
 */
#include "collection/screens/book_ui.h"

#include "collection/book_list_data.h"
#include "collection/screens/bestiary.h"
#include "collection/screens/book_details.h"
#include "collection/screens/book_note_popup_ui.h"
#include "collection/screens/dex_items.h"
#include "collection/screens/fashiondex.h"
#include "collection/screens/medaldex.h"
#include "collection/screens/pet_detail_info.h"
#include "core/control_bindings.h"
#include "core/time_tools.h"
#include "data/state/data_center.h"
#include "engine/anim/clip_player.h"
#include "engine/anim/skeleton.h"
#include "engine/base/log.h"
#include "engine/scene/register.h"
#include "engine/task/waits.h"
#include "engine/ui/label.h"
#include "game/pets/treasure.h"
#include "net/mud_client_mgr.h"
#include "story/guide/screens/check_tutorial_lesson.h"
#include "ui/framework/content_fade.h"
#include "ui/framework/panel.h"
#include "ui/system/web_viewer_ui.h"
#include "ui/widgets/buttons/button_plus.h"

namespace client {

REGISTER(BookUI)
REGISTER(BookFlashCtrl)

void BookUI::InitOnceEvents() {
    subscriptions.Listen<&BookUI::RefreshNotices>(BookListData::changed);
    subscriptions.Listen<&BookUI::RefreshNotices>(CommonServices::ClientManager().CQuest);
    for (size_t i = 0; i < pages.size(); ++i) {
        // Page types count from 1, so index 0 is the beasts, 1 the treasures, 2 the medals and 3
        // the clothes. Cover buttons and tabs follow the same order.
        const auto type = BestiaryType(i + 1);
        Extensions::On(*coverButtons[i], [this, type] { TurnTo(type, "turn_page").Forget(); });
        Extensions::On(*tabs[i], [this, type](bool isOn) {
            // A tab reports being switched off too, and that must not turn the book back to its
            // page.
            if (isOn) TurnTo(type, "turn_page_cutscene").Forget();
        });
    }
    bestiary->tapped = [this](const std::string& id) { Choose(id); };
    medaldex->tapped = [this](const std::string& petId) { details->ShowMedals(petId); };
    fashiondex->tapped = [this](const BookAvatarData& set, const std::string& itemId) {
        details->ShowClothes(set, itemId);
    };
    details->pet->notesWanted = [this](const std::string& petId) { bookNotePopup->Open(petId); };
}

void BookUI::OnShow(const Arg& obj) {
    const auto* type = obj.As<BestiaryType>();
    const auto* args = obj.As<BookUIOpenArgs>();
    if (!type && !args && !obj.IsEmpty()) Log::Error("[BookUI] 不支援的開啟參數類型");
    wanted = args ? *args : BookUIOpenArgs{.Type = type ? *type : BestiaryType::None};
    // Set on each opening, so a preview from an earlier one does not linger.
    gachaPreviewBeast = wanted.IsFromGachaDetail && wanted.TargetPet ? wanted.TargetPet->data.Id() : "";
    // Has to come before TurnTo, which would return at once if page or isTurning were left over
    // from the last opening. Without a wanted type TurnTo does nothing and the cover stays.
    StandClosed();
    TurnTo(wanted.Type, "turn_page").Forget();
}

/// What covers the book while it turns finds it as it would have been in the end.
void BookUI::OnHide() {
    if (!isTurning) return;
    turns.End();
    // No page during a turn means that CloseBook was under way, as ShowCover has already cleared
    // it.
    if (page == BestiaryType::None) return StandClosed();
    BookPanel->Object().SetActive(false);
    // The turn may have been stopped before or after its content came up; hiding first gives both
    // cases the same start.
    HideContent();
    ShowContent();
    CanvasGroupFadeTransition::SetAlpha(Content(), 1);
    SetTurning(false);
}

// Takes one step at a time: a turn under way swallows the call, then a chosen entry is dropped,
// then an open page closes the book and leaves, and from the cover the screen is left directly.
bool BookUI::TryConsumeUIManagerBack() {
    if (isTurning || CancelDetail()) return true;
    if (page == BestiaryType::None) return TryConsumeBackWithUITransition();
    CloseBook().Forget();
    return true;
}

// ---- the book itself

void BookUI::StandClosed() {
    ShowCover();
    Play("float", true);
    SetTurning(false);
}

void BookUI::ShowCover() {
    page = BestiaryType::None;
    HideContent();
    // TurnTo has faded the cover out, so being active alone would not make it visible.
    CanvasGroupFadeTransition::SetAlpha({BookPanel}, 1);
    BookPanel->Object().SetActive(true);
    textRoot->SetActive(true);
    const int birthday = Player().birthday;
    NameTxt->SetText(Player().Name());
    CreateTimeTxt->SetText(TimeHelper::GetDateByTimestamp(birthday));
    // Counts the first day as 1: zero full days since the birthday read as day 1.
    TravelTimeTxt->SetText(Text("play_day01", TimeHelper::GetTotalDays(TimeHelper::GetUnixTimestamp() - birthday) + 1));
    RefreshNotices();
}

// Starts a movement of the book and returns its length in seconds, or 0 when the track has none to
// play.
float BookUI::Play(std::string_view movement, bool loops) {
    BookSkeleton->Begin();
    const auto play = BookSkeleton->Tracks()->Set(0, movement, loops);
    // Applies the first pose now, so the last one of the former movement is not seen for a frame.
    BookSkeleton->Advance(0);
    BookAnimation->Play();
    if (loops) BookAnimation->Stop();
    return play ? play->animation->length : 0;
}

void BookUI::SetTurning(bool isOnItsWay) {
    isTurning = isOnItsWay;
    transitionInputBlocker->SetActive(isOnItsWay);
}

Task<> BookUI::TurnTo(BestiaryType next, std::string movement) {
    // The tab of the open page ends here too, so setting the tabs in ShowContent starts no further
    // turn.
    if (next == BestiaryType::None || next == page || isTurning) co_return;
    const auto run = turns.Begin();
    const auto isCurrent = [run] { return bool(run); };
    // Set before the first wait, so OnHide knows which page to finish.
    page = next;
    SetTurning(true);
    HideContent();
    constexpr float coverSeconds = 0.3f;
    // From one page to another the cover is already off, and the turn begins without this fade.
    if (BookPanel->Object().IsActive() &&
        !co_await CanvasGroupFadeTransition::FadeCheckedAsync({BookPanel}, 0, coverSeconds, isCurrent))
        co_return;
    BookPanel->Object().SetActive(false);
    constexpr float flashSeconds = 0.35f;  // until it is brightest
    // The flash is timed back from the end: a movement of 1.2 seconds waits 0.85, lights the flash
    // and waits the other 0.35, so the content comes when the flash is brightest.
    co_await Delay(Play(movement) - flashSeconds, this);
    if (!run) co_return;
    BookFlash->SetActive(true);
    co_await Delay(flashSeconds, this);
    if (!run) co_return;
    OnBookTransition();
    constexpr int lessons = 35;  // one for each page follows
    // The second page, the treasures, checks lesson 37.
    CheckTutorialLesson::DoCheck(lessons + int(page));
    // An overtaken run leaves isTurning alone, because it now belongs to whoever took over.
    if (co_await CanvasGroupFadeTransition::FadeCheckedAsync(Content(), 1, duration, isCurrent)) SetTurning(false);
}

Task<> BookUI::CloseBook() {
    const auto run = turns.Begin();
    SetTurning(true);
    ShowCover();
    // ShowCover has switched the texts on, but they must not lie over a book that is still
    // closing.
    textRoot->SetActive(false);
    co_await Delay(Play("close_book"), this);
    // Once OnHide has ended the run, the screen is not left a second time. isTurning stays set
    // until StandClosed clears it.
    if (run) TryConsumeBackWithUITransition();
}

// ---- what its pages show

std::vector<Ref<CanvasGroup>> BookUI::Content() const {
    // The page's own panel and the two that all pages share; there has to be an open page, or the
    // index is out of range.
    return {pages[size_t(page) - 1], bookSecondPanel, detailsGroup};
}

void BookUI::OnBookTransition() {
    // The details group is on once the content is up, so a second call in the same turn changes
    // nothing.
    if (page == BestiaryType::None || detailsGroup->Object().IsSwitchedOn()) return;
    // Starts out transparent, for TurnTo to fade it in.
    CanvasGroupFadeTransition::SetAlpha(Content(), 0);
    ShowContent();
}

void BookUI::HideContent() {
    BookFlash->SetActive(false);
    for (const auto& one : pages) one->Object().SetActive(false);
    for (const auto& group : {bookSecondPanel, detailsGroup}) group->Object().SetActive(false);
    HelpBtn->Object().SetActive(false);
    bookNotePopup->Object().SetActive(false);
    bestiary->SetSelectedBeast("");
}

void BookUI::ShowContent() {
    for (const auto& group : Content()) group->Object().SetActive(true);
    HelpBtn->Object().SetActive(true);
    Extensions::SetOnly(tabs, size_t(page) - 1);
    // Switches off all details, so it has to come before ShowWanted puts one up.
    details->Open(page);
    if (page == BestiaryType::Medal) {
        medaldex->Show();
    } else if (page == BestiaryType::Cloth) {
        fashiondex->Show();
    } else {
        // Goes first, since the list reads the preview pet while it is filled.
        bestiary->SetGachaDetailPreviewBeastId(gachaPreviewBeast);
        bestiary->Show(page);
    }
    ShowWanted();
}

/// The entry for which the book was opened comes together with its page.
void BookUI::ShowWanted() {
    // Taken out whatever the page is, so the entry counts for one opening and does not come up
    // again on a later turn.
    const auto entry = std::exchange(wanted, {});
    if (entry.Type != page) return;
    // Uses the duration of the page's own fade, so that both appear together.
    if (page == BestiaryType::Beast && entry.TargetPet) ShowPet(entry.TargetPet, duration);
    if (page == BestiaryType::Treasure && entry.TargetTreasure) {
        bestiary->Focus(entry.TargetTreasure->data.Id());
        details->ShowTreasure(entry.TargetTreasure, duration);
    }
    if (page == BestiaryType::Cloth && !entry.TargetFashionItemId.empty())
        fashiondex->Choose(entry.TargetFashionItemId);
}

void BookUI::Choose(const std::string& id) {
    auto& book = *Player().BookListData;
    if (page == BestiaryType::Beast) return ShowPet(book.GetPet(id), BookDetails::quickly);
    bestiary->Focus(id);
    // The details hold on to the treasure until their fade is over, so they get a shared one of
    // their own.
    details->ShowTreasure(std::make_shared<Treasure>(*book.GetTreasureData(id)));
}

void BookUI::ShowPet(std::shared_ptr<Pet> pet, float fadeInSeconds) {
    const auto& book = *Player().BookListData;
    const auto& id = pet->data.Id();
    const auto* row = BookListData::GetBookPetByPetId(id);
    // A pet without a row in the book counts as not met.
    const bool isMet = row && book.BeastdexList.contains(row->sn);
    bestiary->SetSelectedBeast(id);
    bestiary->Focus(id);
    // Sources are hidden only for the preview pet, and only while the player has not met it.
    details->ShowPet(pet, id == gachaPreviewBeast && !isMet, fadeInSeconds);
}

bool BookUI::CancelDetail() {
    // False lets the back step go on to closing the book.
    if (!details->Cancel()) return false;
    bestiary->SetSelectedBeast("");
    return true;
}

void BookUI::OnPointerClick(PointerEvent& event) {
    if (isTurning || !event.under || event.under->IsBelow(details->Object())) return;
    // A tap on a panel such as the notes popup is no tap on the book.
    if (event.under->GetAbove<IPanel>()) return;
    const bool isOnList = event.under->GetAbove<ScrollArea>();
    const bool isUnknown = event.under->GetAbove<BeastdexItem>();  // others hear the tap themselves
    // Bare paper drops the chosen entry, a gap in a list keeps it, and a pet cell whose tap
    // arrives here drops it.
    if (!isOnList || isUnknown) CancelDetail();
}

void BookUI::RefreshNotices() {
    const auto& book = *Player().BookListData;
    // The first dot stands for new pets as well as for notes with something to tell; the clothes
    // page has no dot.
    const bool notices[] = {book.BeastdexNotice() || book.HasAnyPetNotesNotice(), book.TreasuredexNotice(),
                            book.MedeldexNotice()};
    for (size_t i = 0; i < std::size(notices); ++i)
        for (const auto& dot : {coverNotices[i], tabNotices[i]}) dot->SetActive(notices[i]);
}

void BookUI::OpenWebUrl() {
    // In the order of the page types, since the page number less one picks the address.
    constexpr WebUrlType helpPages[] = {WebUrlType::BookBeast, WebUrlType::BookTreasure, WebUrlType::BookMedal,
                                        WebUrlType::BookCloth};
    if (page != BestiaryType::None) EWebViewerUI::Emit(helpPages[size_t(page) - 1]);
}

}  // namespace client
