/*
 * Puts together ten fixed results, five pets and five items, and hands them to the GachaRootUI
 * screen as one reveal. SamplePet and SampleItem each set only the fields of their own kind, so
 * the others keep their defaults.
 */
#include "engine/scene/register.h"
#include "game/pets/pet.h"
#include "meta/shop/screens/gacha_root_ui.h"
#include "ui/framework/ui_manager.h"

/// What a wish brings, of each kind and rarity: `./play --screen SampleWishes`.
namespace client {
namespace {

GachaResultData SamplePet(const char* id, bool isNew = false) {
    return {.pet = std::make_shared<Pet>(id, PetData::maxAbilityLevel), .isNew = isNew};
}

GachaResultData SampleItem(const char* id, int amount, const char* becomes = "") {
    return {.item = ItemBase::Make(id, amount), .pool_indemnify = becomes};
}

class SampleWishes : public Component {
    DESCRIBE(SampleWishes, Component)

 private:
    void Created() override {
        const GachaReveal reveal{
            Find<wishing_pool_data>("POOL01"),
            {SamplePet("PT00005", true), SamplePet("PT00004"), SampleItem("AT21006", 1, "IT00002"),
             SamplePet("PT00003", true), SampleItem("IT00002", 1000), SamplePet("PT00002"), SampleItem("IT10034", 1),
             SampleItem("AT25003", 1), SamplePet("PT00001"), SampleItem("IT00500", 2)}};
        UI().Show(UIType::GachaRootUI, reveal).Forget();
        // The reveal has been handed over by now, so this object has no more to do and goes.
        Object().Destroy();
    }
};
REGISTER(SampleWishes)

}  // namespace
}  // namespace client
