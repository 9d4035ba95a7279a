/*
 * Fills the panel that describes one fighter, with a row of heads for choosing another. Show
 * refreshes the heads, settles on a location and hands over to ChangeFighter, which a tap on a
 * head reaches as well. ChangeFighter stores the fighter, and the methods that draw bars, buffs
 * and abilities all read it from there, so they must not run before it is set. The panel shows the
 * state at that moment and does not follow later changes.
 */
#include "game/fight/screens/fighter_buffer_info.h"

#include "core/control_bindings.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "game/fight/fight_controller.h"
#include "game/fight/screens/fighter_info.h"
#include "ui/framework/ui_manager.h"

namespace client {

REGISTER(BufferInfo)
REGISTER(LocationInfo)
REGISTER(FighterBufferInfo)

void BufferInfo::SetUp(const FightBuffer& buffer, const std::string& iconKey, Color badge) {
    const auto& look = buffer.data;
    iconImage->Show(iconKey);
    nameText->SetText(Text(look.Name()));
    countImage->SetColor(badge);
    countText->SetText(ToText(buffer.count));
    // The parent goes with the number, so a buff without rounds left shows no round mark at all.
    roundText->Object().Parent()->SetActive(buffer.round > 0);
    roundText->SetText(ToText(buffer.round));
    descriptionText->SetText(look.Value() ? Text(look.Description(), *look.Value()) : Text(look.Description()));
}

void LocationInfo::SetUp(const Fighter* fighter) {
    // An empty place keeps its head, but it cannot be chosen.
    toggle->SetInteractable(fighter);
    dead->SetActive(fighter && fighter->IsDead());
    if (fighter)
        beastIcon->SetBeast(fighter->data->beastBase->bt_ID);
    else
        beastIcon->SetEmpty(false);
}

void FighterBufferInfo::Created() {
    for (size_t i = 0; i < locationInfos.size(); ++i)
        Extensions::On(*locationInfos[i]->toggle, [this, location = int(i) + 1](bool isOn) {
            // Switching a head off is ignored; only the one switched on matters.
            if (isOn) ChangeFighter(location);
        });
}

void FighterBufferInfo::Show(int location) {
    const auto& fight = FightController::Get();
    constexpr int theirRear = 9;  // only players have one
    for (int i = 0; i < int(locationInfos.size()); ++i) {
        const auto there = fight.GetFighterAt(i + 1);
        locationInfos[size_t(i)]->SetUp(there.get());
        // Places 1 to 9 are there in every fight, 10 to 12 only in a versus fight.
        locationInfos[size_t(i)]->Object().SetActive(i < theirRear || fight.IsVersus());
        // Runs after the head is set up and only while no location is chosen, so 0 turns into the
        // first occupied place and a given location stays untouched.
        if (there && location == 0) location = i + 1;
    }
    // Nobody is on the field, so the panel does not open.
    if (location == 0) return;
    Object().SetActive(true);
    // Set silently and followed by a direct call, so the fighter is drawn once, even if this head
    // was already on.
    locationInfos.at(size_t(location - 1))->toggle->SetOnSilently(true);
    ChangeFighter(location);
}

void FighterBufferInfo::ChangeFighter(int location) {
    fighter = FightController::Get().GetFighterAt(location);
    if (!fighter) return;
    nameText->SetText(Text(fighter->name));
    beastIcon->SetBeast(fighter->data->beastBase->bt_ID);
    beastIcon->SetFacing(fighter->IsOurs() ? BeastIcon::Facing::Right : BeastIcon::Facing::Left);
    ShowBars();
    ShowBuffers();
    ShowAbilities();
}

void FighterBufferInfo::ShowBars() {
    const auto show = [](const Ref<ScrollBar>& bar, const Ref<Label>& now, const Ref<Label>& most, int value, int max) {
        // A fighter without a maximum, such as one with no shield, gets an empty bar and no
        // division by zero.
        bar->SetSize(max > 0 ? float(value) / float(max) : 0);
        now->SetText(ToText(value));
        most->SetText(ToText(max));
    };
    show(hpScrollbar, hpText, maxHpText, fighter->fightQuality.Hp, fighter->fightQuality.MaxHp);
    shieldGroup->SetActive(fighter->maxShield > 0);
    show(shieldScrollbar, shieldText, maxShieldText, fighter->shield, fighter->maxShield);

    const bool hasHitShield = fighter->hitShield > 0;
    hitShieldLight->SetActive(hasHitShield);
    hitShieldGroup->SetActive(hasHitShield);
    hitShieldText->SetText(ToText(fighter->hitShield));
    FighterInfo::ColorHp(*hpScrollbar, hasHitShield);
}

void FighterBufferInfo::ShowBuffers() {
    // The list is emptied before the new rows go in, so rows of the previous fighter never mix
    // with these.
    for (const auto& row : std::exchange(bufferInfos, {})) row->Destroy();
    struct Counts {
        int buffs = 0, debuffs = 0;
    };
    std::vector<Counts> counts(groups.size());
    for (const auto& [id, buffer] : fighter->fightBuffers) {
        const auto& look = buffer.data;
        // Sources count from 1. A missing look or source 0 gives -1, which as size_t is huge and
        // fails the range check below together with sources beyond the last group.
        const auto source = size_t(look ? look.Source() - 1 : -1);
        if (source >= groups.size() || !look.CanAddShow()) continue;
        const bool isBuff = buffer.type == FightBuffer::Buff;
        const bool isDebuff = buffer.type == FightBuffer::Debuff || buffer.type == FightBuffer::LastingDebuff;
        // One row per icon, and the counts go up with it: a buff with two icons makes two rows and
        // adds 2.
        for (size_t i = 0; i < look.Icons().size(); ++i) {
            counts[source].buffs += isBuff;
            counts[source].debuffs += isDebuff;
            auto& row = bufferTemplate->Object().Copy(groups[source].Get());
            row.Get<BufferInfo>()->SetUp(buffer, look.IconKey(i), badgeColors[isBuff ? 0 : 1]);
            row.SetActive(true);
            bufferInfos.emplace_back(&row);
        }
    }
    for (size_t i = 0; i < counts.size(); ++i) {
        buffTexts[i]->SetText(ToText(counts[i].buffs));
        debuffTexts[i]->SetText(ToText(counts[i].debuffs));
        emptyTips[i]->SetActive(counts[i].buffs + counts[i].debuffs == 0);
    }
}

void FighterBufferInfo::ShowAbilities() {
    // The tips before these belong to the groups that ShowBuffers fills.
    const auto &noAbility = emptyTips[4], &noTreasure = emptyTips[5];
    const auto& ability = fighter->abilityData;
    petAbilityInfo->Object().SetActive(bool(ability));
    if (ability) petAbilityInfo->SetUp(ability);
    noAbility->SetActive(!ability);

    const auto& treasure = fighter->treasure;
    noTreasure->SetActive(!treasure);
    itemIcon->Object().SetActive(treasure.has_value());
    treasureNameText->SetText(treasure ? Text(treasure->data.Name()) : "");
    if (treasure) itemIcon->SetTreasure(*treasure, false);
    for (size_t i = 0; i < treasureAbilityInfos.size(); ++i) {
        // A treasure may have fewer abilities than there are places, or a gap among them; both
        // leave the place hidden. The level is read by the same index.
        const bool isThere = treasure && i < treasure->data.abilities.size() && treasure->data.abilities[i];
        treasureAbilityInfos[i]->Object().SetActive(isThere);
        if (isThere) treasureAbilityInfos[i]->SetUp(treasure->data.abilities[i], treasure->abilityLevels[i]);
    }

    for (size_t i = 0; i < skillInfos.size(); ++i) {
        // Skills are keyed from 1, so place 0 shows skill 1.
        const auto skill = fighter->skills.find(int(i) + 1);
        if (skill == fighter->skills.end())
            skillInfos[i]->Hide();
        else
            skillInfos[i]->ShowPetDetail(skill->second.data.Id(), true);
    }
}

void FighterBufferInfo::ShowBeastDetail() {
    if (fighter) UI().Show(UIType::BeastDetailUI, fighter).Forget();
}

}  // namespace client
