/*
 * Carries a treasure filter from its TreasureFilterInfo into two rows of toggles when shown, and
 * back when closed. Without that argument both steps do nothing.
 */
#include "ui/widgets/filters/treasure_filter_ui.h"

#include "engine/scene/register.h"
#include "ui/widgets/filters/filter_parts.h"

namespace client {

using namespace FilterParts;

REGISTER(TreasureFilterUI)

void TreasureFilterUI::InitOnceComponents() {
    MakeChoice(Object(), typeToggles);
    MakeChoice(Object(), rarityToggles);
}

void TreasureFilterUI::OnShow(const Arg& obj) {
    treasureFilterInfo = obj.As<TreasureFilterInfo>();
    if (!treasureFilterInfo) return;
    Choose(typeToggles, treasureFilterInfo->treasureFilter.type);
    Choose(rarityToggles, treasureFilterInfo->treasureFilter.rarity);
}

void TreasureFilterUI::OnClose() {
    if (!treasureFilterInfo) return;
    auto& filter = treasureFilterInfo->treasureFilter;
    // Both old values are read before `filter` is overwritten, so a row with nothing chosen keeps
    // its own. Refresh follows on each close, even if the choice is the same.
    filter = {Chosen(typeToggles, filter.type), Chosen(rarityToggles, filter.rarity)};
    treasureFilterInfo->Refresh();
}

}  // namespace client
