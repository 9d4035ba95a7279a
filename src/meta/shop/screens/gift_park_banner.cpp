/*
 * Slides through the banner pictures of packages, by timer or by arrow, with two images that swap
 * roles. Refresh loads the list and the first picture, and SlideTo brings in each later one. Both
 * begin a new run on the same Generation, so after every wait they can tell whether a newer call
 * has taken over and leave the shared state to it.
 */
#include "meta/shop/screens/gift_park_banner.h"

#include "core/control_bindings.h"
#include "data/state/data_center.h"
#include "engine/scene/register.h"
#include "engine/tween/tween.h"
#include "ui/widgets/buttons/button_plus.h"

namespace client {

REGISTER(GiftParkBanner)

namespace {

constexpr const char* turning = "Turn";

std::string PictureOf(const mall_data& pack) {
    return "BannerImage/" + pack.banner + ".png";
}

/// 1 when the next picture comes from the right, as after the last one comes the first.
int SideOf(size_t current, size_t next, size_t last) {
    // With four pictures, 3 to 0 gives 1, 0 to 3 gives -1 and 1 to 2 gives 1.
    if (current == last && next == 0) return 1;
    if (current == 0 && next == last) return -1;
    return current < next ? 1 : -1;
}

}  // namespace

void GiftParkBanner::Created() {
    Extensions::On(*arrowBtnLeft, [this] { Turn(-1); });
    Extensions::On(*arrowBtnRight, [this] { Turn(1); });
    Extensions::On(*gotoBtn, [this] {
        // The list may be empty, and then there is nothing to follow. Types count from 1 and tabs
        // from 0, so type 3 leads to tab 2.
        if (current < packs.size()) Notify(NotifyKey::GiftParkBannerClick, packs[current]->type - 1);
    });
}

void GiftParkBanner::Disabled() {
    CancelCalls(turning);
}

void GiftParkBanner::PlayLater() {
    // Cancelling first keeps a single timer and gives a new picture its full interval.
    CancelCalls(turning);
    CallLater(
        turning, autoPlayInterval, [this] { Turn(1); }, autoPlayInterval);
}

Task<> GiftParkBanner::Refresh() {
    const auto run = shows.Begin();
    packs = Player().MallData->GetBannerData();
    current = 0;
    // A slide overtaken by this refresh returns without clearing the flag, so it is cleared here;
    // otherwise Turn would stay blocked.
    isTransitioning = false;
    PutInPlace();
    // A package whose picture is missing is left out.
    while (!packs.empty()) {
        const bool isThere = co_await bannerImage1->ShowAsync(PictureOf(*packs.front()));
        // A newer run may have replaced packs during the wait, so nothing may be erased from it.
        if (!run) co_return;
        if (isThere) break;
        packs.erase(packs.begin());
    }
    Object().SetActive(!packs.empty());
    Mark(current);
    PlayLater();
}

void GiftParkBanner::PutInPlace() {
    for (const auto& image : {bannerImage1, bannerImage2}) {
        Tween::KillTarget(image->Object().Rect());
        image->Object().Rect().SetAnchoredPosition({0, 0});
    }
    bannerImage1->Object().SetActive(true);
    bannerImage2->Object().SetActive(false);
}

void GiftParkBanner::Mark(size_t marked) {
    size_t place = 0;
    dots.Fill(packs, [&](Image& mark, const auto&) { mark.Object().Find("Select")->SetActive(place++ == marked); });
    for (const auto& arrow : {arrowBtnLeft, arrowBtnRight}) arrow->Object().SetActive(packs.size() > 1);
}

void GiftParkBanner::Turn(int places) {
    // Adding the size first keeps a step back from going below zero: at 0 of 4, -1 gives (0 + 4 -
    // 1) % 4 = 3.
    if (packs.size() > 1 && !isTransitioning)
        SlideTo((current + packs.size() + size_t(places)) % packs.size()).Forget();
}

Task<> GiftParkBanner::SlideTo(size_t next) {
    const auto run = shows.Begin();
    isTransitioning = true;
    const bool isThere = co_await bannerImage2->ShowAsync(PictureOf(*packs[next]));
    if (!run) co_return;
    if (isThere) {
        Mark(next);
        auto &from = bannerImage1->Object().Rect(), &to = bannerImage2->Object().Rect();
        // For side 1 the new picture starts one width to the right while the old one leaves to the
        // left; -1 mirrors this.
        const float way = float(SideOf(current, next, packs.size() - 1)) * from.Width();
        to.SetAnchoredPosition({way, 0});
        to.Object().SetActive(true);
        TweenAnchoredPosition(from, {-way, 0}, transitionDuration).SetEase(Ease::OutQuad);
        // Both tweens take equally long, so waiting for the second is enough.
        co_await TweenAnchoredPosition(to, {0, 0}, transitionDuration).SetEase(Ease::OutQuad);
        if (!run) co_return;
        current = next;
        // After the swap bannerImage1 is again the one in sight, as PutInPlace expects when it
        // hides bannerImage2.
        std::swap(bannerImage1, bannerImage2);
    } else {
        packs.erase(packs.begin() + ptrdiff_t(next));
        // Removing an earlier entry shifts the rest down: with current 2 and entry 0 gone, the
        // same package is now at 1.
        if (next < current) --current;
    }
    PutInPlace();
    Mark(current);
    isTransitioning = false;
    PlayLater();
}

}  // namespace client
