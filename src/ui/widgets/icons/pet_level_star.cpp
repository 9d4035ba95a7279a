/*
 * Lights a row of stars by level. isShow decides whether a level shows at all, so SetSpiritLevel
 * sets it before it calls SetLevelStar.
 */
#include "ui/widgets/icons/pet_level_star.h"

#include "data/state/data_center.h"
#include "engine/base/log.h"
#include "engine/scene/register.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/image.h"
#include "game/pets/pet.h"
#include "game/pets/pet_spirit.h"

namespace client {

REGISTER(PetLevelStar)

void PetLevelStar::SetEmpty() {
    Object().SetActive(false);
}

std::shared_ptr<const Sprite> PetLevelStar::GetImage(int color) const {
    // A negative colour becomes a huge size_t, so this one comparison covers both ends of the
    // range.
    return size_t(color) < colorGroup.size() ? colorGroup[size_t(color)] : nullptr;
}

void PetLevelStar::SetLevelStar(int level) {
    if (!isShow) return SetEmpty();
    // A level out of range is only logged; the display goes on with it.
    if (level > PetSpiritData::maxLevel) Log::Error("幻獸星數超過設定值 : {}", level);
    if (level < 0) Log::Error("幻獸星數小於設定值 : {}", level);
    const auto lit = PetSpiritData::GetStarDisplayState(level);
    for (int i = 0; i < int(stars.size()); ++i) {
        const auto& star = stars[size_t(i)];
        star->Object().SetActive(true);
        // With a filledStarCount of 2, stars 0 and 1 get the colour and star 2 the gray sprite.
        star->SetSprite(GetImage(i < lit.filledStarCount ? lit.filledSpriteIndex : Gray));
    }
    Object().SetActive(true);
}

void PetLevelStar::SetSpiritLevel(const Pet& pet) {
    const auto* spirit = Player().petSpirits.Find(pet.data.Id());
    isShow = true;
    // A kind without a stored spirit counts as level 0.
    SetLevelStar(spirit ? (*spirit)->level : 0);
}

}  // namespace client
