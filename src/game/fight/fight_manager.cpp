/*
 * Turns the server's fight packets into changes of the player's FightData and then tells the
 * IFightController what has come. Initialize subscribes a handler to each of six packet kinds, and
 * Release drops them again. The order of packets matters: CombatStart resets the data, the mob and
 * party packets fill the places of the field, and the hp commands write to the fighters found
 * there. Events are merely queued here; FightController::Perform plays them and clears the queue.
 */
#include "game/fight/fight_manager.h"

#include "core/common_services.h"
#include "data/state/data_center.h"
#include "engine/base/array_reader.h"
#include "engine/base/format.h"
#include "game/fight/fight_data.h"
#include "game/stages/contests.h"
#include "net/mud_client_mgr.h"
#include "world/maps/scene_data_manager.h"

namespace client {

namespace {

// Dereferences without a check, so the player's fightData must exist before the first packet is
// handled.
FightData& Data() {
    return *Player().fightData;
}

constexpr int locations = 12;

// Places run from 1 to 12. emplace leaves a taken place as it was, and the failed insert becomes
// an exception, so two fighters can't silently share a place.
void Put(const std::shared_ptr<FighterData>& fighter) {
    if (fighter->location < 1 || fighter->location > locations)
        throw std::out_of_range(Format("the field has no place {0}", fighter->location));
    if (!Data().fieldUnits.emplace(fighter->location, fighter).second)
        throw std::invalid_argument(Format("place {0} of the field is taken", fighter->location));
}

// An object of item ids and amounts.
void AddRewards(std::vector<Item>& rewards, const ArrayReader& row, size_t index) {
    // An index past the end, or an entry that is no object, adds nothing, so a shorter reward row
    // is fine. Items are appended to what the list already holds.
    const auto* items = index < row.Size() ? row.At(index).if_object() : nullptr;
    if (!items) return;
    for (const auto& [id, amount] : *items) {
        int count = 0;
        // An amount that can't be read as a number drops that item and the rest go on. An object
        // {"a": 3, "b": 5} adds two items.
        if (ReadValue(amount, count)) rewards.emplace_back(std::string(id), count);
    }
}

}  // namespace

void FightManager::Initialize() {
    auto& packets = CommonServices::ClientManager();
    subscriptions.Listen<&FightManager::CFight>(packets.CFight);
    subscriptions.Listen<&FightManager::CFightInfo>(packets.CFightInfo);
    subscriptions.Listen<&FightManager::CFightMob>(packets.CFightMob);
    subscriptions.Listen<&FightManager::CFightParty>(packets.CFightParty);
    subscriptions.Listen<&FightManager::CFightEvent>(packets.CFightEvent);
    subscriptions.Listen<&FightManager::CFightReward>(packets.CFightReward);
}

void FightManager::CFight(const DataPacket::CFight& packet) {
    const int value = packet.value;
    switch (CFightCmd(packet.cmd)) {
        case CFightCmd::CombatStart:
            Data().Reset();
            // The type is written after Reset, so the reset cannot wipe it, and both are done
            // before the controller hears of the start.
            Data().type = FightType(value);
            return Tell(&IFightController::CombatStart);
        case CFightCmd::CombatEnd:
            // A value of 1 means victory; any other counts as defeat.
            return Tell(&IFightController::CombatEnd, value == 1);
        case CFightCmd::RoundStart:
            return Tell(&IFightController::RoundStart, value);
        case CFightCmd::RoundEnd:
            return Tell(&IFightController::RoundEnd, value);
        case CFightCmd::ActionEnd:
            return Tell(&IFightController::ActionEnd, value);
        case CFightCmd::CommandEnd:
            return Tell(&IFightController::CommandEnd, value);
        case CFightCmd::WaveEnd:
            return Tell(&IFightController::WaveEnd, value);
        case CFightCmd::RoundFight:
            return Tell(&IFightController::Fight);
        case CFightCmd::PlotDemo:
        case CFightCmd::Watch:
            return;
    }
    throw std::out_of_range(Format("CFight has no command {0}", packet.cmd));
}

void FightManager::CFightInfo(const DataPacket::CFightInfo& packet) {
    constexpr int firstEnemy = 4, lastEnemy = 6;
    auto& fight = Data();
    const ArrayReader row(packet.data);
    const auto arrived = [](FightNews news) { Tell(&IFightController::Arrived, news); };
    switch (CFightInfoCmd(packet.cmd)) {
        case CFightInfoCmd::SetStage:
            SetStage(row.Get<std::string>(0));
            return arrived(FightNews::Stage);
        case CFightInfoCmd::SetSide:
            row.ReadInto(fight.side);
            return arrived(FightNews::Side);
        case CFightInfoCmd::SetCondition:
            row.ReadInto(fight.countdown, fight.totalWave, fight.maxRound);
            return arrived(FightNews::Condition);
        case CFightInfoCmd::SetHp:
            // The row holds twelve hp values and then twelve maxima, so place 3 reads entries 2
            // and 14. Empty places are passed over, which means the fighters must have been put on
            // the field before this command.
            for (auto& [location, fighter] : fight.fieldUnits) {
                fighter->hp = row.Get<int>(size_t(location - 1));
                fighter->maxHp = row.Get<int>(size_t(location - 1 + locations));
            }
            return arrived(FightNews::Hp);
        case CFightInfoCmd::SetSkillCount:
            // The counts are handed straight to the controller and not kept in the fight's data:
            // entry 0 is the location, entries 1 and 2 are its two counts.
            return Tell(&IFightController::SetSkillCount, row.Get<int>(0),
                        std::array{row.Get<int>(1), row.Get<int>(2)});
        case CFightInfoCmd::SetEnemyHp:
            // Here the row begins at the first enemy place: 4 reads entry 0 and 6 reads entry 2.
            // One number serves as both hp and maxHp, so these enemies stand at full health.
            for (auto& [location, fighter] : fight.fieldUnits)
                if (location >= firstEnemy && location <= lastEnemy)
                    fighter->hp = fighter->maxHp = row.Get<int>(size_t(location - firstEnemy));
            return arrived(FightNews::Hp);
        case CFightInfoCmd::SetCommanderEnergy:
            row.ReadInto(fight.commanderEnergy);
            return Tell(&IFightController::UpdateCommanderEnergy);
        case CFightInfoCmd::SetCommanderSkill:
            row.ReadInto(fight.commanderSkillIds[0], fight.commanderSkillIds[1]);
            return arrived(FightNews::CommanderSkill);
        case CFightInfoCmd::SetVersus:
            SetVersus(packet.data);
            return arrived(FightNews::Versus);
        case CFightInfoCmd::SetMedalAbility:
            return;
        case CFightInfoCmd::SetBossSkill: {
            // Read before anything is stored, so if this read throws, nextAttackLoc and
            // bossNextSkill keep their former values together.
            const auto skill = row.Get<std::string>(2);
            row.ReadInto(fight.nextAttackLoc);
            fight.bossNextSkill = skill;
            return Tell(&IFightController::UpdateBossSkill);
        }
        case CFightInfoCmd::AccumulatedPoints:
            row.ReadInto(fight.Score);
            return Tell(&IFightController::UpdateScore);
    }
    throw std::out_of_range(Format("CFightInfo has no command {0}", packet.cmd));
}

void FightManager::SetStage(const std::string& stageId) {
    auto& stage = Data().stage;
    stage = Player().GetStage(stageId);
    // When the player has no stage of this id, one is made from the id alone, so the lines below
    // and later readers don't meet a null stage.
    if (!stage) stage = std::make_shared<Stage>(stageId);
    stage->SetEffects();
    SceneDataManager::LoadScene(stage->data->fight_bg_id_steam, true);
}

void FightManager::SetVersus(const boost::json::array& data) {
    // A player takes 16 entries: guid, name, four numbers, then the parts of the look from offset
    // 6. The second player therefore starts at entry 16 and his parts at 22.
    constexpr size_t playerSize = 16;
    const ArrayReader row(data);
    std::array<FightPlayerData, 2> players;
    for (size_t i = 0; i < players.size(); ++i) {
        auto& [guid, name, picture, frame, look] = players[i];
        size_t next = i * playerSize;
        look.guid = guid = row.Get<std::string>(next++);
        name = row.Get<std::string>(next++);
        for (int* value : {&picture, &frame, &look.race, &look.gender}) *value = row.Get<int>(next++);
        for (auto& part : look.parts) part = row.Get<std::string>(next++);
    }
    // The pair is filled aside and moved in whole, so a read that throws halfway leaves the former
    // players in place.
    Data().players = std::move(players);
}

void FightManager::CFightMob(const DataPacket::CFightMob& packet) {
    auto& waves = Data().waveEnemyUnits;
    waves.clear();
    const ArrayReader row(packet.mobData);
    // The outer row has one entry per wave, and a wave is a list of fighters given as id, location
    // and level.
    for (size_t wave = 0; wave < row.Size(); ++wave) {
        waves.emplace_back();
        const auto fighters = row.Array(wave);
        for (size_t i = 0; i < fighters.Size(); ++i) {
            std::string id;
            int location, level;
            fighters.Array(i).ReadInto(id, location, level);
            waves.back().push_back(std::make_shared<FighterData>(id, location, level));
            // The first wave goes onto the field at once, while later ones just wait in
            // waveEnemyUnits. Field and wave share the same object, so hp set through fieldUnits
            // shows in both.
            if (wave == 0) Put(waves.back().back());
        }
    }
    Tell(&IFightController::Arrived, FightNews::Mobs);
}

void FightManager::CFightParty(const DataPacket::CFightParty& packet) {
    auto& fighters = Data().playerUnits;
    fighters.clear();
    const ArrayReader row(packet.petAndGemData);
    for (size_t i = 0; i < row.Size(); ++i) {
        fighters.push_back(std::make_shared<FighterData>(row.Array(i).Json()));
        // Enemies and party share one map of places, so a party member sent to a place that an
        // enemy holds makes Put throw.
        Put(fighters.back());
    }
    Tell(&IFightController::Arrived, FightNews::Pets);
}

void FightManager::CFightEvent(const DataPacket::CFightEvent& packet) {
    // No news is told for an event. Perform checks the size of the queue anew at every step, so
    // one that comes during the replay is still played.
    Data().events.emplace_back(packet.data);
}

void FightManager::CFightReward(const DataPacket::CFightReward& packet) {
    auto& fight = Data();
    const ArrayReader row(packet.data);
    row.ReadInto(fight.uiType);
    // The kind in entry 0 decides how the rest of the row is read: item objects and missions, a
    // list of buffs to choose from, or a settlement.
    if (fight.uiType == FightData::StageResult) {
        AddRewards(fight.firstRewards, row, 1);
        AddRewards(fight.repeatRewards, row, 2);
        AddRewards(fight.missionRewards, row, 3);
        // The completed missions are an optional fifth entry, and they need a stage to be written
        // to.
        if (row.Size() > 4 && fight.stage) fight.stage->missionsCompleted = row.Array(4).All<int>();
    } else if (fight.uiType == FightData::BuffChoice) {
        fight.stageRewards = row.Array(1).All<int>();
    } else if (fight.uiType == FightData::IslandResult) {
        Player().meleeData->SetSettlement(row.Array(1).Json());
    }
    // Told last, because ShowResult waits for this news and then reads the lists filled above.
    Tell(&IFightController::Arrived, FightNews::Reward);
}

}  // namespace client
