/*
 * Shows a creature, an egg or an empty slot as one icon. A request for new content goes through
 * Describe, which stores guid and element and hides the old marks; it then switches on the marks
 * it needs and gives ShowPictures the addresses for all four images. Power and selection therefore
 * have to be set after the request, as the next one hides them again. The order number, ban,
 * facing and grey are not reset by it.
 */
#include "ui/widgets/icons/beast_icon.h"

#include <cmath>

#include "core/color_tool.h"
#include "core/string_tool.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "ui/widgets/icons/icon_addresses.h"

namespace client {

REGISTER(BeastIcon)

namespace {

std::string EmptySlot(int element) {
    return "Image/icon_empty_" + std::to_string(element) + ".png";
}

std::string FrameOf(const Pet& pet) {
    return IconAddresses::RarityFrame(pet.data.Rarity());
}

}  // namespace

void BeastIcon::Reset() {
    HideMarks();
    ShowPictures({}).Forget();
}

void BeastIcon::HideMarks() {
    plus->SwitchOn(false);
    Select(false);
    valueText->Object().SetActive(false);
    abilityObj->SetActive(false);
    if (petLevelStar) petLevelStar->SetEmpty();
}

void BeastIcon::Describe(std::string newGuid, int newElement) {
    HideMarks();
    guid = std::move(newGuid);
    element = newElement;
}

// An address left out goes on as an empty one, so the frame, strategy or tag of an earlier request
// is replaced too.
Task<> BeastIcon::ShowPictures(std::string picture, std::string frame, std::string strategy, std::string tag) {
    return Image::ShowAll({{icon, picture}, {rarityImage, frame}, {strategyImage, strategy}, {tagImage, tag}});
}

// ---- slots

Task<> BeastIcon::SetEmptyAsync(bool canAdd) {
    Describe({}, 0);
    plus->SwitchOn(canAdd);
    return ShowPictures(IconAddresses::emptySlot);
}

Task<> BeastIcon::SetEmptyAsync(const Pet& pet) {
    Describe({}, int(pet.data.Element()));
    ShowStars(pet.level);
    return ShowPictures(EmptySlot(element), FrameOf(pet), pet.data.StrategyIconKey());
}

Task<> BeastIcon::SetRequirementAsync(int requirementElement, int requirementRarity) {
    // Both checks come before Describe, so a refused request leaves the icon as it was. Element 2
    // with rarity 5 passes and gives Image/icon_empty_2.png under Image/comn_icon_ss.png.
    if (requirementElement < 1 || requirementElement > 3)
        throw std::out_of_range(Format("幻獸需求屬性超出空圖範圍: {0}", requirementElement));
    if (requirementRarity < 1 || requirementRarity > 5)
        throw std::out_of_range(Format("幻獸需求稀有度超出圖片範圍: {0}", requirementRarity));
    Describe({}, requirementElement);
    id.clear();
    co_await ShowPictures(EmptySlot(element), IconAddresses::RarityFrame(requirementRarity));
}

// ---- creatures

Task<> BeastIcon::SetBeastAsync(const std::string& newId, const std::string& newGuid, bool isShowStrategy) {
    const BeastData beast(newId);
    Describe(newGuid, int(beast.Element()));
    id = newId;
    if (!beast.beastBase) return ShowPictures({});
    return ShowPictures(beast.IconKey(), {}, isShowStrategy ? beast.StrategyIconKey() : std::string());
}

Task<> BeastIcon::SetPetDisplayAsync(const std::string& petId) {
    Pet pet;
    pet.data = PetData(petId, PetData::maxAbilityLevel);
    pet.abilityLevel = PetData::maxAbilityLevel;
    // The local pet ends with this function. That works because SetPetAsync is no coroutine: it
    // reads the pet before it returns and passes strings on by value.
    return SetPetAsync(pet, false);
}

Task<> BeastIcon::SetPetAsync(const Pet& pet, bool isShowAbility) {
    Describe(pet.guid, int(pet.data.Element()));
    id = pet.data.Id();
    // For a pet that fails the check, guid, id and element are already stored, while the marks
    // stay hidden.
    if (!pet.data.Check()) return ShowPictures({});
    abilityObj->SetActive(isShowAbility);
    abilityText->SetText(std::to_string(pet.abilityLevel));
    if (generationText) generationText->SetText(Text("pet_generation01", pet.generation));
    ShowStars(pet.level);
    return ShowPictures(pet.data.IconKey(), FrameOf(pet), pet.data.StrategyIconKey(), IconAddresses::TagBadge(pet.tag));
}

void BeastIcon::SetEgg(const Pet& pet) {
    // Passing the icon's own guid keeps it through Describe.
    Describe(guid, int(pet.data.Element()));
    ShowStars(pet.level);
    ShowPictures(IconAddresses::Egg(int(pet.data.Element())), FrameOf(pet)).Forget();
}

// ---- single marks

Task<> BeastIcon::SetTagAsync(int tag) {
    co_await tagImage->ShowAsync(IconAddresses::TagBadge(tag));
}

void BeastIcon::SetOrder(int order) {
    orderText->Object().Parent()->SetActive(order > 0);
    if (order > 0) orderText->SetText(std::to_string(order));
}

void BeastIcon::ShowPower(int power) {
    valueText->SetText(std::to_string(power));
    valueText->Object().SetActive(true);
}

void BeastIcon::SetFacing(Facing facing) {
    auto& place = icon->GetTransform();
    auto scale = place.LocalScale();
    // The size comes from the old scale and the sign from the facing alone, so repeated calls do
    // not flip it back: -0.8 turned Right gives 0.8, and again 0.8.
    scale.x = std::abs(scale.x) * float(facing);
    place.SetLocalScale(scale);
}

void BeastIcon::SetGrey(bool isGrey) {
    const auto material = isGrey ? ColorTool::ColorManager().GrayScaleMaterial : nullptr;
    for (auto* image : Object().GetAllBelow<Image>(Among::All)) image->SetMaterial(material);
}

void BeastIcon::ShowStars(int level) {
    if (petLevelStar) petLevelStar->SetLevelStar(level);
}

void BeastIcon::ShowLevelStar(int level) {
    // Has to come first, since SetLevelStar hides the stars while isShow is false.
    if (petLevelStar) petLevelStar->isShow = true;
    ShowStars(level);
}

}  // namespace client
