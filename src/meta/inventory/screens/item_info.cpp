/*
 * Fills the pages about one item through a common set of parts. ItemInfoParts holds references to
 * the widgets of its page, so Show and Clear work on the page's own members and the three classes
 * differ just in how they are opened, emptied and closed.
 */
#include "meta/inventory/screens/item_info.h"

#include "core/string_tool.h"
#include "engine/base/split_reader.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "meta/inventory/screens/owned_count.h"

namespace client {

REGISTER(InfoPage)
REGISTER(ItemInfoPage)
REGISTER(LinkInfoPage)

namespace {

bool IsSuit(const ItemBase& item) {
    // Relies on the order of the enum: a category placed between these two counts as a suit.
    return item.category >= ItemCategory::AVA_HAT && item.category <= ItemCategory::AVA_EAR;
}

}  // namespace

void ItemInfoParts::Show(const ItemBase& item, bool showsSources, const std::function<void()>& left) const {
    // A suit's picture lies elsewhere, so the icon must not load its usual one; the next line
    // shows the suit's instead.
    icon->SetItem(item.gid, 0, {.isAutoLoadIcon = !IsSuit(item)});
    if (IsSuit(item)) icon->icon->Show("SuitIcon/" + item.cid);
    icon->SetRarity(item.rank);
    title->SetText(item.name);
    if (secondTitle) secondTitle->SetText(item.name);
    description->SetText(item.desc);
    OwnedCount::On(*owned).Show(item);
    ShowSources(sources, sourceButtons, showsSources ? item.src : "", left);
}

void ItemInfoParts::Clear() const {
    icon->SetEmpty(false);
    icon->SetRarity(0);
    for (const auto& label : {title, secondTitle, description})
        if (label) label->SetText({});
    owned->Object().SetActive(false);
    if (sources) sources->SetActive(false);
    sourceButtons.Clear();
}

void InfoPage::OnShow(const ItemBase& item, bool showsSources) {
    parts.Show(item, showsSources);
    Object().SetActive(true);
}

void ItemInfoPage::Show(const ItemBase& item) {
    parts.Show(item, true);
    Object().SetActive(true);
}

void ItemInfoPage::SetEmpty() {
    parts.Clear();
    Object().SetActive(true);
}

void LinkInfoPage::OnShow(const Arg& obj) {
    // The popup may be gone by the time a source button runs this, so the reference is tested
    // first.
    const auto close = [self = Ref<LinkInfoPage>(this)] {
        if (self) self->Close();
    };
    if (const auto* base = obj.As<ItemBase>())
        parts.Show(*base, true, close);
    else if (const auto* item = obj.As<Item>())
        parts.Show(ItemBase(item->data.Id()), true, close);
    else if (const auto* id = obj.As<std::string>())
        parts.Show(ItemBase(*id), true, close);
    else
        Close();
}

}  // namespace client
