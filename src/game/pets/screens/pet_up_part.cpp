/*
 * Gathers what the awakening screen needs to know of one kind of pet into a single snapshot that
 * nobody changes afterwards. Of finds the player's entry for the kind, then looks up bonuses,
 * requirement and egg for its star, and throws at the first thing that is missing, so no
 * half-filled snapshot gets out. A new star needs a new snapshot.
 */
#include "game/pets/screens/pet_up_part.h"

#include "collection/book_list_data.h"
#include "data/state/data_center.h"
#include "data/tables/item_tables.h"
#include "engine/scene/register.h"
#include "game/pets/pet.h"

namespace client {

REGISTER(PetUpPart)

namespace {

/// Each kind has one egg.
std::string EggOf(const std::string& petId) {
    auto eggs = Table<ItemDataManager>().GetItemsByCategory(ItemCategory::PetEgg);
    std::erase_if(eggs, [&](const item_data* egg) { return egg->IT_ATTR01 != petId; });
    if (eggs.size() != 1)
        throw std::runtime_error(Format("[PetUpUI] 靈獸必須對應唯一幻獸蛋：petId={0}, count={1}", petId, eggs.size()));
    return eggs.front()->IT_ID;
}

}  // namespace

std::shared_ptr<const PetUpKind> PetUpKind::Of(const std::string& petId) {
    const auto* owned = Player().petSpirits.Find(petId);
    if (!owned) throw std::runtime_error("[PetUpUI] 選取靈獸缺少 CSoulBeastAdd 資料：petId=" + petId);
    const PetSpirit& spirit = **owned;
    // All lookups below use the clamped star, so a level above maxLevel counts as maxLevel and a
    // negative one as 0.
    PetUpKind kind{.pet = Player().BookListData->GetPet(petId),
                   .spirit = spirit.data,
                   .star = std::clamp(spirit.level, 0, PetSpiritData::maxLevel),
                   .intimacy = {spirit.intimacyLv, spirit.intimacyExp}};

    const int element = int(kind.pet->data.Element());
    if (element < 1 || element > 3)
        throw std::runtime_error(
            Format("[PetUpUI] 幻獸元素超出 RoleGroup 背景範圍：petId={0}, element={1}", petId, element));
    const auto bonuses = kind.spirit.TryGetCumulativeAttributeBonuses(kind.star);
    if (!bonuses)
        throw std::runtime_error(
            Format("[PetUpUI] StateGroup 覺醒加成準備失敗：petId={0}, star={1}", petId, kind.star));
    auto requirement = kind.spirit.TryGetAwakeningRequirement(kind.star);
    if (!requirement)
        throw std::runtime_error(Format("[PetUpUI] 覺醒素材準備失敗：petId={0}, star={1}", petId, kind.star));

    kind.bonuses = *bonuses;
    kind.requirement = std::move(*requirement);
    // A kind with no egg ahead skips the search, which would throw if the item table had none for
    // it. Its eggId stays empty, and PetUpRole then hides the egg group.
    if (PetSpiritData::GetRemainingStarsForEgg(kind.star) > 0) kind.eggId = EggOf(petId);
    return std::make_shared<const PetUpKind>(std::move(kind));
}

}  // namespace client
