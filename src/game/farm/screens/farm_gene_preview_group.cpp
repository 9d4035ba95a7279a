/*
 * Shows an icon for each kind a pair may have, with details on a tap, and the egg in the sprite of
 * its element.
 */
#include "game/farm/screens/farm_gene_preview_group.h"

#include "data/tables/world_tables.h"
#include "engine/scene/register.h"
#include "ui/framework/ui_manager.h"

namespace client {

REGISTER(FarmGenePreviewGroup)

void FarmGenePreviewGroup::Show(Offspring young) {
    // Capped only for the icons; shown keeps the real generation, which IsBeyondLastGeneration
    // needs when the pairing starts.
    const int generation = std::min(young.generation, Table<ArgsManager>().MaxGeneration());
    icons.Fill(young.kinds, [&](BeastIcon& icon, const std::string& kind) {
        const auto child = std::make_shared<Pet>(kind, PetData::maxAbilityLevel);
        child->generation = generation;
        icon.SetPet(*child);
        icon.Object().FindDeep("SP_Beast")->SetActive(kind == young.eventKind);
        Extensions::On(*icon.button, [child] { UI().Show(UIType::BeastDetailUI, child).Forget(); });
    });
    eggItem->SetSprite(eggItemSprites[size_t(young.EggElement())]);
    shown = std::move(young);
}

}  // namespace client
