/*
 * Changes what the right page shows. Each Show method wraps its entry in a Prepare, and TurnTo
 * takes it through fading out, preparing, filling and fading in. Open sets page, the index into
 * both details and emptyPages, so it has to be called before an entry of another page is shown.
 * TurnTo and FadeToEmpty each begin a new run of turns, which keeps a slow load from replacing a
 * later choice.
 */
#include "collection/screens/book_details.h"

#include "collection/screens/book_treasure_info.h"
#include "collection/screens/fashion_detail_page.h"
#include "collection/screens/medal_page.h"
#include "collection/screens/pet_detail_info.h"
#include "engine/base/log.h"
#include "engine/scene/register.h"
#include "ui/framework/content_fade.h"

namespace client {

REGISTER(BookDetails)

namespace {

using Fade = CanvasGroupFadeTransition;

/// For what needs no loading.
Task<std::function<void()>> Ready(std::function<void()> fill) {
    // Lets treasures and clothes take the same way through TurnTo as pets and medals, which do
    // load.
    co_return fill;
}

}  // namespace

void BookDetails::Open(BestiaryType newPage) {
    // A fade still under way for the former page must not go on with its entry.
    turns.End();
    // Page types count from 1, so Treasure, the second, becomes index 1.
    page = size_t(newPage) - 1;
    // A FadeToEmpty that was cut short may have left its empty page half transparent.
    Fade::SetAlpha(emptyPages, 1);
    for (const auto& detail : details) detail->Object().SetActive(false);
    for (size_t i = 0; i < emptyPages.size(); ++i) emptyPages[i]->Object().SetActive(i == page);
}

// ---- an entry

void BookDetails::ShowPet(std::shared_ptr<Pet> shown, bool hidesSources, float fadeInSeconds) {
    TurnTo([=, this] { return PreparePet(shown, hidesSources); }, fadeInSeconds).Forget();
}

Task<BookDetails::Fill> BookDetails::PreparePet(std::shared_ptr<Pet> shown, bool hidesSources) {
    // Nothing on the page is written until the returned Fill runs in Apply.
    const auto next = co_await pet->Prepare(shown);
    co_return [this, next, hidesSources] { pet->Show(next, hidesSources); };
}

void BookDetails::ShowTreasure(std::shared_ptr<Treasure> shown, float fadeInSeconds) {
    TurnTo([=, this] { return Ready([=, this] { treasure->Show(*shown); }); }, fadeInSeconds).Forget();
}

void BookDetails::ShowMedals(const std::string& petId) {
    TurnTo([=, this] { return PrepareMedals(petId); }, quickly).Forget();
}

// Takes the id by value, since the caller's string may be gone once the model is loaded.
Task<BookDetails::Fill> BookDetails::PrepareMedals(std::string petId) {
    const auto model = co_await medals->Prepare(petId);
    co_return [this, petId, model] { medals->Show(petId, model); };
}

void BookDetails::ShowClothes(const BookAvatarData& set, const std::string& itemId, float fadeInSeconds) {
    // The set is copied into the lambdas, because the caller's reference need not last until the
    // fill.
    TurnTo([=, this] { return Ready([=, this] { clothes->Show(set, itemId); }); }, fadeInSeconds).Forget();
}

// ---- turning to it, and back

Task<bool> BookDetails::Apply(Fill fill) {
    details.at(page)->Object().SetActive(true);
    // Should this throw, the empty page has not been switched off yet, and TurnTo logs the error
    // and fades back to it.
    fill();
    emptyPages.at(page)->Object().SetActive(false);
    co_return true;
}

Task<> BookDetails::TurnTo(Prepare prepare, float fadeInSeconds) {
    const auto run = turns.Begin();
    const auto detail = details.at(page);
    bool isShown = false;
    try {
        isShown = co_await PreparedContentFadeTransition<Fill>::Run(
            {.current = detail->Object().IsActive() ? Fade::Groups{detail} : Fade::Groups{},
             .target = {detail},
             .prepare = std::move(prepare),
             .apply = [this](Fill fill) { return Apply(std::move(fill)); },
             .isActive = [run] { return bool(run); },
             .beforeFadeOut = [this] { SetGlow(false); },
             .afterFadeIn = [this] { SetGlow(true); },
             .fadeOutSeconds = quickly,
             .fadeInSeconds = fadeInSeconds});
    } catch (const std::exception& error) {
        Log::Error("[BookDetails] {}", error.what());
    }
    // Only the latest turn tidies up. When a later choice has taken over, the page belongs to that
    // one; when this one failed, the empty page returns.
    if (run && !isShown) co_await FadeToEmpty();
}

bool BookDetails::Cancel() {
    if (page >= details.size() || !details[page]->Object().IsActive()) return false;
    FadeToEmpty().Forget();
    return true;
}

Task<> BookDetails::FadeToEmpty() {
    // Overtakes a TurnTo that is still loading, so its entry no longer appears.
    const auto run = turns.Begin();
    const auto isCurrent = [run] { return bool(run); };
    const auto detail = details.at(page), empty = emptyPages.at(page);
    SetGlow(false);
    // Overtaken by a new choice: the detail is now in use there and must stay on.
    if (!co_await Fade::FadeCheckedAsync({detail}, 0, quickly, isCurrent)) co_return;
    detail->Object().SetActive(false);
    // Made transparent before it is switched on, so it does not flash up at full strength.
    Fade::SetAlpha({empty}, 0);
    empty->Object().SetActive(true);
    co_await Fade::FadeCheckedAsync({empty}, 1, quickly, isCurrent);
}

void BookDetails::SetGlow(bool isVisible) const {
    // Does nothing on the other pages, so the fades can call it without asking which one is open.
    if (page == size_t(BestiaryType::Medal) - 1) medals->SetGlow(isVisible);
}

}  // namespace client
