/*
 * Clears the picture around one actor by switching off what draws the others, not their objects,
 * so their other components keep running. Whatever it changes is noted, and ShowAgain undoes just
 * that. The flag isOn pairs the two calls: a second Hide, even for another hero, does nothing
 * until ShowAgain.
 */
#include "world/bosses/others_hidden.h"

#include "engine/render/subject.h"
#include "engine/scene/scenes.h"
#include "world/actors/character_base.h"
#include "world/actors/character_info_manager.h"
#include "world/actors/follow_pet.h"
#include "world/actors/rainbow_cup_mark.h"
#include "world/actors/scene_actor.h"
#include "world/actors/talk_bubbles.h"

namespace client {

namespace {

void HideNames(bool isHidden) {
    if (auto* plates = CharacterInfoManager::Instance())
        plates->SetCharacterNameForceHidden(isHidden, {}, {InfoType::player, InfoType::npc, InfoType::pet});
}

}  // namespace

void OthersHidden::Hide(const SceneActor& hero) {
    if (std::exchange(isOn, true)) return;
    for (const auto* player : Scenes::FindAll<CharacterBase>()) HideBelow(player->Object());
    for (const auto* pet : Scenes::FindAll<FollowPet>()) HideBelow(pet->Object());
    for (const auto* actor : Scenes::FindAll<SceneActor>())
        if (actor != &hero && actor->spineMD) HideBelow(actor->Object());
    for (auto* mark : Scenes::FindAll<RainbowCupMark>()) {
        // Hidden by somebody else already; left out of the list, so ShowAgain doesn't reveal it.
        if (mark->IsRainbowCupEmojiForceHidden()) continue;
        mark->SetRainbowCupEmojiForceHidden(true);
        marks.push_back(mark);
    }
    for (auto* chatter : Scenes::FindAll<TalkTime>()) {
        // Both steps are needed: switching off alone would leave an open bubble in sight, and
        // hiding alone would let its timer open the next.
        chatter->HideTalk();
        SwitchOff(*chatter);
    }
    HideNames(true);
}

void OthersHidden::ShowAgain() {
    if (!std::exchange(isOn, false)) return;
    for (const auto& part : switchedOff)
        if (part) part->SwitchOn(true);
    for (const auto& mark : marks)
        if (mark) mark->SetRainbowCupEmojiForceHidden(false);
    switchedOff.clear();
    marks.clear();
    HideNames(false);
}

void OthersHidden::HideBelow(const SceneObject& someone) {
    for (auto* part : someone.GetAllBelow<Component>(Among::All))
        if (part->As<Subject>()) SwitchOff(*part);
}

void OthersHidden::SwitchOff(Component& part) {
    // What was off before stays off afterwards. It also keeps a part found twice, such as one
    // below two of the objects searched, from being noted twice.
    if (!part.IsSwitchedOn()) return;
    part.SwitchOn(false);
    switchedOff.push_back(&part);
}

}  // namespace client
