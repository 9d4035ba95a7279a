/*
 * Shows parts of the farm with made-up pets and states. SampleFarmTickets builds a popup's
 * arguments from the player's own data, opens it and destroys its object without waiting.
 * SampleFarmCards stays until OnBack and fills two sets of rows, each from a template cell: one
 * with four looks of a place, one with pets built on the spot.
 */
#include "data/state/data_center.h"
#include "engine/scene/register.h"
#include "engine/ui/template_rows.h"
#include "game/farm/pet_gene.h"
#include "game/farm/screens/farm_gene_cd_ui.h"
#include "game/farm/widgets/gene_pet_info.h"
#include "game/farm/widgets/mob_item.h"
#include "game/pets/pet.h"
#include "meta/inventory/packet_data.h"
#include "ui/framework/ui_manager.h"

/// Parts of the farm that no flow opens by itself: `./play --screen SampleFarmCards`.
namespace client {
namespace {

using namespace engine;

/// Tickets for the pair in the first place of the pairing house.
class SampleFarmTickets : public Component {
    DESCRIBE(SampleFarmTickets, Component)

 private:
    void Created() override {
        constexpr const char* ticket = "IT00301";
        // The pair may be null, and the timer below then falls back to 5400. The place is index 0
        // here but 1 in bottlesIndex.
        const auto* pair = Player().petGene->PairAt(0);
        UI().Show(UIType::FarmGeneCdUI, FarmGeneCdType{.bottlesIndex = 1,
                                                       .itemGuid = ticket,
                                                       .totalCount = Player().packetData->AmountOf(ticket),
                                                       .nowTimer = pair ? pair->GetRemainingTime() : 5400})
            .Forget();
        Object().Destroy();
    }
};
REGISTER(SampleFarmTickets)

/// Places for pets, and pets on cards.
class SampleFarmCards : public Component {
    DESCRIBE(SampleFarmCards, Component, FIELDS(ROW(place), ROW(card)), OPERATIONS(OnBack))

 private:
    void Created() override {
        using enum MobItem::ItemType;
        // One cell per type, so the four looks stand side by side; only the TypeUse one carries a
        // name.
        const std::vector<MobItem::MobItemType> looks{
            {"", TypePlug}, {"beast_002", TypeUse}, {"", TypeCD}, {"", TypeLock}};
        places.Fill(looks, [](MobItem& cell, const auto& look) { cell.SetItem(look); });
        cards.Fill(std::vector{"PT00001", "PT00002", "PT00003"}, [](GenePetInfo& cell, const char* kind) {
            // The pet lives only for this call, so its fields are set before the cell gets it.
            Pet pet(kind, 1);
            pet.generation = 2;
            pet.tag = 3;
            cell.Set(pet);
        });
    }
    void OnBack() { Object().Destroy(); }

    Ref<MobItem> place;
    TemplateRows<MobItem> places{place};
    Ref<GenePetInfo> card;
    TemplateRows<GenePetInfo> cards{card};
};
REGISTER(SampleFarmCards)

}  // namespace
}  // namespace client
