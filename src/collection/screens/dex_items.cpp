/*
 * Fills the cells of the collection book for one kind of pet or treasure. The caller says whether
 * the kind is known, and that alone decides between full display and grey.
 */
#include "collection/screens/dex_items.h"

#include "core/color_tool.h"
#include "core/string_tool.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "game/pets/pet.h"
#include "game/pets/treasure.h"
#include "notices/notice_item.h"
#include "ui/widgets/icons/beast_icon.h"
#include "ui/widgets/icons/item_icon.h"

namespace client {

REGISTER(BeastdexItem)
REGISTER(TreasuredexItem)

void BeastdexItem::SetData(const Pet& pet, bool isKnown) {
    Object().SetName(pet.data.Id());
    if (isKnown) {
        beastIcon->SetPet(pet);
    } else {
        beastIcon->SetEmpty(pet);
        // Rarity and strategy would give away an unknown pet, so both images get an empty key.
        for (const auto& secret : {beastIcon->rarityImage, beastIcon->strategyImage}) secret->Show({});
    }
    beastIcon->SetGrey(!isKnown);
    beastIcon->button->SwitchOn(isKnown);  // a tap on an unknown one is one on the page
    NameTxt->SetText(isKnown ? Text(pet.data.Name()) : "");
    // A cell can be filled again for another pet; the former registration has to go first.
    noticeItem->DeregisterNotice();
    noticeItem->RegisterNotice({{NoticeId::NoticePetNotes, pet.data.Id()}});
}

void TreasuredexItem::SetData(const TreasureData& kind, bool isKnown) {
    Object().SetName(kind.Id());
    // The book shows kinds, so the icon gets a Treasure made from the kind alone.
    itemIcon->SetTreasure(Treasure(kind), false);
    itemIcon->icon->SetMaterial(isKnown ? nullptr : ColorTool::ColorManager().GrayScaleMaterial);
    nameText->SetText(Text(kind.Name()));
}

}  // namespace client
