#pragma once

#include "core/neighbour.h"
#include "core/service.h"
#include "core/subscriptions.h"
#include "net/packets/fight_messages.h"

namespace client {

struct FightData;

/// What arrives before a fight can begin or go on.
enum class FightNews { Stage, Side, Condition, Hp, CommanderSkill, Versus, Mobs, Pets, Reward };

/// Leads through a fight and plays it.
struct IFightController : Neighbour<IFightController> {
    virtual void CombatStart() = 0;
    virtual void CombatEnd(bool won) = 0;
    virtual void RoundStart(int round) = 0;
    virtual void RoundEnd(int round) = 0;
    virtual void ActionEnd(int location) = 0;
    virtual void CommandEnd(int location) = 0;
    virtual void WaveEnd(int wave) = 0;
    /// The time to choose is over.
    virtual void Fight() = 0;

    virtual void Arrived(FightNews news) = 0;
    virtual void SetSkillCount(int location, std::array<int, 2> counts) = 0;
    virtual void UpdateCommanderEnergy() = 0;
    virtual void UpdateBossSkill() = 0;
    virtual void UpdateScore() = 0;
};

/// Hears of fights from the server: keeps what it says in the fight's data and tells the controller.
class FightManager : public ServiceBase {
 public:
    void Initialize() override;
    void Release() override { subscriptions.Clear(); }

 private:
    void CFight(const DataPacket::CFight& packet);
    void CFightInfo(const DataPacket::CFightInfo& packet);
    void CFightMob(const DataPacket::CFightMob& packet);
    void CFightParty(const DataPacket::CFightParty& packet);
    void CFightEvent(const DataPacket::CFightEvent& packet);
    void CFightReward(const DataPacket::CFightReward& packet);

    void SetStage(const std::string& stageId);
    void SetVersus(const boost::json::array& data);

    Subscriptions subscriptions{this};
};

}  // namespace client
