/*
 * Fills the two gift panels of the mall with the packages on sale. In GiftParkPanel a toggle turns
 * the cards to a tab, and the cards call ShowGroup to fill the items; a press on the banner takes
 * the same way through OpenTab. SpecialGiftPanel instead has fixed places chosen by package
 * number. Both listen for new mall data.
 */
#include "meta/shop/screens/gift_park_panel.h"

#include "core/control_bindings.h"
#include "data/state/data_center.h"
#include "engine/scene/register.h"
#include "engine/task/combine.h"
#include "engine/ui/label.h"
#include "meta/shop/next_reset.h"
#include "meta/shop/screens/gift_park_banner.h"
#include "ui/widgets/countdown.h"

namespace client {

REGISTER(GiftParkPanel)
REGISTER(SpecialGiftPanel)

namespace {

/// The groups of packages begin with the one of the first tab.
constexpr int firstGroup = 1, specialGroup = 6;

MallData::Packs OnSale(int group) {
    const auto& mall = *Player().MallData;
    auto packs = mall.GetMallDataByType(group);
    // A group can also hold packages that are not on sale at present; these are dropped here for
    // both panels.
    std::erase_if(packs, [&](const MallData::Pack& pack) { return !mall.IsOnSale(*pack); });
    return packs;
}

}  // namespace

// ---- GiftParkPanel

void GiftParkPanel::Created() {
    cards->show = [this](int ofTab) { return ShowGroup(ofTab); };
    for (size_t i = 0; i < toggles.size(); ++i)
        Extensions::On(*toggles[i], [this, i](bool isOn) {
            // The tab is remembered as well as shown, because Refresh opens the panel at it.
            if (isOn) cards->TurnTo(tab = int(i));
        });
    subscriptions.Listen<&GiftParkPanel::FollowBanner>(NotifyKey::GiftParkBannerClick);
    subscriptions.Listen<&GiftParkPanel::ShowNews>(NotifyKey::UpdateMallData);
}

void GiftParkPanel::OpenTab(int newTab) {
    // A tab that does not exist becomes the first. While the panel is inactive the number is just
    // kept, and Refresh applies it.
    tab = HasTab(newTab) ? newTab : 0;
    if (Object().IsActive()) toggles[size_t(tab)]->SetOn(true);
}

/// What is on sale elsewhere leads nowhere.
void GiftParkPanel::FollowBanner(int toTab) {
    if (HasTab(toTab)) OpenTab(toTab);
}

Task<> GiftParkPanel::Refresh() {
    Extensions::SetOnly(toggles, size_t(tab));
    return All({banner->Refresh(), cards->Open(tab)});
}

void GiftParkPanel::ShowNews() {
    // An inactive panel skips the news, since Refresh fills the cards anyway when it is called.
    if (Object().IsActive()) ShowGroup(cards->Shown()).Forget();
}

Task<> GiftParkPanel::ShowGroup(int ofTab) {
    // The notices of all tabs are renewed, not just that of the tab in sight. Place 0 stands for
    // group 1.
    for (size_t i = 0; i < noticeItems.size(); ++i)
        noticeItems[i]->SetActive(Player().MallData->CheckTypeNotice(firstGroup + int(i)));
    std::vector<Task<>> pictures;
    items.Fill(OnSale(firstGroup + ofTab),
               [&](GiftParkItem& item, const MallData::Pack& pack) { pictures.push_back(item.SetItem(pack)); });
    return All(std::move(pictures));
}

// ---- SpecialGiftPanel

void SpecialGiftPanel::Created() {
    subscriptions.Listen<&SpecialGiftPanel::ShowNews>(NotifyKey::UpdateMallData);
}

/// The numbers of these packages are those of their places.
Task<> SpecialGiftPanel::Refresh() {
    constexpr int large = 4;
    // At the daily reset the panel renews itself, which also sets the countdown to the next one.
    Countdown::On(*TimeText).ShowUntil(NextReset(RefreshType::Daily), [this] { ShowNews(); });
    // All places are hidden first, so one whose package is no longer on sale stays hidden.
    for (const auto& item : smallItems) item->Object().SetActive(false);
    bigItem->Object().SetActive(false);
    std::vector<Task<>> pictures;
    for (const auto& pack : OnSale(specialGroup)) {
        // Number 1 goes to place 0, and number 4 to the big item. A number of 0 wraps to a huge
        // place, so the range check below skips it like any other without a place.
        const auto place = size_t(pack->uid - 1);
        if (pack->uid != large && place >= smallItems.size()) continue;
        auto& item = pack->uid == large ? *bigItem : *smallItems[place];
        item.Object().SetActive(true);
        pictures.push_back(item.SetItem(pack));
    }
    return All(std::move(pictures));
}

}  // namespace client
