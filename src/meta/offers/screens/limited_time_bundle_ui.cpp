/*
 * Shows bundles of packs that end after a time, either a single one or a list to choose from. The
 * bundle's number and the pack's index are the shared state: the toggles and list entries change
 * them and call ShowOffer, which draws the title, tags, picture, contents and countdown from both.
 * Refresh runs at each showing and on each bundle message, and makes sure that the number still
 * exists before anything is drawn.
 */
#include "meta/offers/screens/limited_time_bundle_ui.h"

#include "core/control_bindings.h"
#include "data/state/data_center.h"
#include "engine/scene/register.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "net/mud_client_mgr.h"
#include "ui/framework/ui_manager.h"
#include "ui/widgets/countdown.h"
#include "ui/widgets/icons/item_icon.h"

namespace client {

REGISTER(BundleOptionInfo)
REGISTER(LimitedTimeBundleUI)

void BundleOptionInfo::SetUp(const Bundle& bundle) {
    for (const auto& label : {nameText, nameSelectedText}) label->SetText(Text(bundle.name));
    Countdown::On(*countdownText, &Bundle::TimeLeftText).ShowFor(bundle.end.SecondsLeft());
}

void LimitedTimeBundleUI::InitOnceEvents() {
    subscriptions.Listen<&LimitedTimeBundleUI::Refresh>(CommonServices::ClientManager().CTimeBundle);
    for (size_t i = 0; i < toggles.size(); ++i)
        Extensions::On(*toggles[i], [this, i](bool isOn) {
            if (!isOn) return;
            index = i;
            ShowOffer();
        });
}

void LimitedTimeBundleUI::OnShow(const Arg& bundleNumber) {
    // No argument means the list; a number means that one bundle.
    isListMode = bundleNumber.IsEmpty();
    number = bundleNumber.To<int>();
    toggleGroup->SetActive(isListMode);
    // index is kept from the last showing, so the page opens on the pack that was looked at
    // before.
    Extensions::SetOnly(toggles, index);
    Refresh();
}

/// The server may have taken the offer back, or sold one of its packs.
void LimitedTimeBundleUI::Refresh() {
    const auto& bundles = Player().bundles->All();
    // In the list, a bundle that is gone gives way to the first one left. With none left, or when
    // a single bundle is gone, the next line closes the page.
    if (isListMode && !bundles.IsEmpty() && !bundles.Contains(number)) number = bundles.begin()->first;
    if (!bundles.Contains(number)) return Close();
    if (isListMode) ShowList();
    ShowOffer();
}

void LimitedTimeBundleUI::ShowList() {
    entries.Fill(Player().bundles->All(), [this](BundleOptionInfo& entry, const auto& numbered) {
        const auto& [id, bundle] = numbered;
        entry.SetUp(*bundle);
        // Set silently, so that filling the list does not count as a choice by the player.
        entry.toggle->SetOnSilently(id == number);
        Extensions::On(*entry.toggle, [this, chosen = id](bool isOn) {
            if (!isOn) return;
            number = chosen;
            ShowOffer();
        });
    });
}

void LimitedTimeBundleUI::ShowOffer() {
    const auto* known = Player().bundles->All().Find(number);
    // A toggle can call this when the bundle is no longer there; what was drawn then stays.
    if (!known) return;
    const auto& bundle = **known;
    titleText->SetText(Text(bundle.name));
    for (size_t i = 0; i < tagTexts.size(); ++i) {
        // at() throws if a bundle has fewer options than there are tag labels.
        const auto& tag = bundle.options.at(i).product->gift_tag;
        tagTexts[i]->SetText(Text(tag));
        tagTexts[i]->Object().Parent()->SetActive(IsValid(tag));
    }
    const auto& option = bundle.options[index];
    npcImage->Show(option.IconKey());
    SetContents(option);
    Countdown::On(*countdownText, &Bundle::TimeLeftText).ShowFor(bundle.end.SecondsLeft(), [this] {
        // Only a page opened for one bundle closes when the time runs out; the list stays open.
        if (!isListMode) Close();
    });
}

void LimitedTimeBundleUI::SetContents(const Bundle::Option& option) {
    const bool isSoldOut = option.amount == -1;
    soldOut->SetActive(isSoldOut);
    std::vector<Item> things;
    // Joins the items of all rewards into one row: rewards of two items and one item make three
    // icons. A sold-out pack shows none.
    if (!isSoldOut)
        for (const auto& reward : option.rewards) std::ranges::copy(reward.items, std::back_inserter(things));
    itemIcons.Fill(things, [](ItemIcon& icon, const Item& thing) {
        icon.SetItem(thing);
        Extensions::On(*icon.button, [id = thing.data.Id()] {
            UI().Show(UIType::LinkInfoPage, std::make_shared<ItemBase>(id)).Forget();
        });
    });
}

}  // namespace client
