#pragma once

#include <bitset>
#include <functional>
#include <map>
#include <vector>

#include "core/service.h"
#include "core/subscriptions.h"
#include "engine/base/ordered_map.h"
#include "engine/task/cancellation.h"
#include "game/fight/fight_manager.h"
#include "game/fight/fighter.h"
#include "game/fight/neighbours.h"
#include "ui/framework/neighbours.h"

namespace DataPacket {
struct CEpisodeClear;
struct CEpisodeUnlock;
}  // namespace DataPacket

namespace client {

/// Leads through a fight: puts the fighters on the field, takes the player's commands, and plays what the server has
/// rolled. One for the whole run. Fighters are named by the server's locations unless it says otherwise.
///
///     CombatStart → the fight's scene → Initialize
///     → SetUp → ShowInfo → ShowFighters → Perform ⇄ Command … → Result → End
///         ↑_______________ Transition _______________|
///
/// The server's messages set the flow while a step waits. Whatever ends a fight early goes through Stop.
class FightController : public ServiceBase, public IFightController, public IFight {
 public:
    enum class Flow { Initialize, SetUp, ShowInfo, ShowFighters, Command, Perform, Transition, Result, End };
    /// Commands beyond the skills of a fighter.
    static constexpr int commanderCommand = 5, swapCommand = 6;

    static FightController& Get() { return ServiceInstance::Default().GetService<FightController>(); }
    ~FightController() override { fight.Cancel(); }
    void Release() override { Stop(); }

    // ---- the fight and its steps (fight_controller.cpp)

    /// From the fight's scene, with field and overlay in place: until this fight is over.
    Task<> Run();
    /// Ends the fight wherever it is, and takes its fighters off the field.
    void Stop();
    /// Of the fight that began last; cancelled when it ends early.
    CancelToken Token() const { return fight.Token(); }
    Flow GetFlow() const { return flow; }

    /// Null where nobody stands.
    FighterPtr GetFighter(int location) const;
    /// By where the player sees it.
    FighterPtr GetFighterAt(int shownLocation) const;
    /// Lets the one glow whose commands are open; 0 for none.
    void SelectFighter(int location);
    bool IsVersus() const { return isVersus; }

    // What the server says.
    void CombatStart() override;
    void CombatEnd(bool won) override;
    void RoundStart(int round) override;
    void RoundEnd(int round) override;
    void ActionEnd(int location) override;
    void CommandEnd(int location) override;
    void WaveEnd(int wave) override;
    void Arrived(FightNews news) override { arrived.set(size_t(news)); }
    void SetSkillCount(int location, std::array<int, 2> counts) override;
    void UpdateCommanderEnergy() override;
    void UpdateBossSkill() override;
    void UpdateScore() override;

    // ---- what the player commands (fight_commands.cpp)

    /// A tap on a fighter: opens its commands, or makes it the target of whose commands are open.
    void CheckAction(int location);
    /// For the one whose commands are open: a slot of its skills, or swapCommand.
    void SetCommand(int command);
    void SwitchCommanderCommand();
    /// The time to choose is over, by the server or the player.
    void Fight() override;
    void ChangeAuto(bool isOn);
    bool IsAutoPlay() const { return isAutoPlay; }

    // ---- the result, and the ways out (fight_result.cpp)

    /// The player came from a screen, to which it leads back; else from the world.
    bool IsStageBattle() const { return isStageBattle; }
    void ComesFromScreen() override { isStageBattle = true; }
    int Round() const override { return nowRound; }
    bool TakeVictory() override { return std::exchange(isVictory, false); }
    /// To where the player came from.
    void BackToSquare() override;
    void BackToMap();
    /// To the stage screen, for another try or the next stage.
    void Again();
    void Next();
    /// Takes the buff that is chosen.
    void Choose();
    /// The result has been there for long enough.
    void Quit() { Leave(true); }
    /// Asks whether to give up.
    void CheckQuit();
    /// The back key: asks during a fight, and leaves its result.
    void GoBack();

 private:
    static FightData& Data();

    /// Once field and overlay are there, until everything has arrived.
    Task<> Prepare(CancelToken token);
    Task<> SetUp(CancelToken token);
    Task<> ShowInfo(CancelToken token);
    Task<> ShowBanner(CancelToken token);
    Task<> ShowFighters(CancelToken token);
    Task<> Command(CancelToken token);
    Task<> Perform(CancelToken token);
    Task<> Transition(CancelToken token);
    Task<> ShowResult(CancelToken token);
    Task<> RunFlow(CancelToken token);
    /// To the next step, unless the server has set another one meanwhile.
    void GoOn(Flow from, Flow to) {
        if (flow == from) flow = to;
    }
    bool HasArrived(FightNews news) const { return arrived.test(size_t(news)); }

    bool HasTriesLeft() const;
    void ShowProgress();
    void ShowBoss();
    Task<> AddFighters(CancelToken token);
    Task<> AddFighter(std::shared_ptr<FighterData> unit, CancelToken token);
    void RemoveFighter(int location);
    /// In the order in which they came.
    std::vector<FighterPtr> FightersWhere(const std::function<bool(const Fighter&)>& fits) const;
    /// The front rows: the player's, and both.
    std::vector<FighterPtr> Ours() const;
    std::vector<FighterPtr> Boths() const;
    /// Null when he has none.
    const CommanderSkill* OwnCommanderSkill() const;

    // ---- commands
    void ActiveSources(bool active);
    void ResetCommands();
    /// By where the player sees them, how well the fighter's command would work; 3 for his own side.
    std::map<int, int> GetTargets(const Fighter& fighter, SkillTarget kind) const;
    void AssignFighter(const FighterPtr& fighter);
    void CancelFighter();
    void SetTarget(const Fighter& fighter);
    void AutoSetTarget();
    void SendCommands();
    void SetCommanderSkill();
    /// Tells the server that everything has been shown.
    void NextStep();

    // ---- playing what the server has rolled (fight_replay.cpp)
    Task<> Play(FightEvent event, CancelToken token);
    Task<> Appear(FighterPtr fighter, double delay, CancelToken token);
    static void ShowStatus(const Fighter& fighter, FightStatusType status);
    static void ShowValues(const Fighter& fighter, const BloodRecord& record);
    /// Who was dead and has health again rises.
    void SetBlood(Fighter& fighter, const BloodRecord& record);
    void ChangeShield(Fighter& fighter, const BloodRecord& record);
    static void ChangeHitShield(Fighter& fighter, int hits);
    void Dead(Fighter& fighter);
    Task<> Swap(FighterPtr front, CancelToken token);
    void ChangeBuffers(const FighterPtr& fighter, const FightEvent& event, CancelToken token);
    /// One after the other.
    Task<> ShowBuffer(FighterPtr fighter, std::string id, bool isNew, CancelToken token);
    void ChangeWeather(const std::string& id);
    Task<> UseCommanderSkill(std::string id, CancelToken token);

    // ---- the movements of a skill (fight_skills.cpp)
    struct Activation;
    using ActivationPtr = std::shared_ptr<Activation>;
    Task<> ActivateSkill(FightEvent event, FighterPtr attacker, CancelToken token);
    /// Runs there, strikes, and comes back.
    Task<> Strike(ActivationPtr skill, CancelToken token);
    /// From its own place.
    Task<> Cast(ActivationPtr skill, CancelToken token);
    Task<> Shoot(ActivationPtr skill, int round, CancelToken token);
    /// Those of one round of hits.
    std::vector<FighterPtr> TargetsOf(const Activation& skill, int round) const;
    void Hit(Activation& skill, int round, CancelToken token);
    /// To damage.
    Task<> React(FighterPtr fighter, CancelToken token);

    // ---- results
    Task<> ShowStageResult(CancelToken token);
    void RecordBattleStageInitialClear();
    void UpdateNextButton(const DataPacket::CEpisodeUnlock& packet);
    void UpdateCurrentEpisodeClear(const DataPacket::CEpisodeClear& packet);
    Task<> GiveUpIfSure();
    void TakeBackQuestion();
    /// The next stage begins by itself.
    bool StartsNext() const;
    static void CloseDetails();
    void Leave(bool mayEnterNext);
    void ReturnToWorld();
    void ReturnToMap();
    void ReturnToScreen(bool startsNext);

    CancelSource fight;
    Task<> banner;  // as long as it shows
    Flow flow = Flow::End;
    std::bitset<9> arrived;  // by FightNews
    OrderedMap<int, FighterPtr> fighters;
    std::map<std::string, CommanderSkill> commanderSkills;  // of both sides
    int nowWave = 1, nowRound = 0;
    bool isStageBattle = false, hasMap = false, canAgain = false, isVersus = false, isRealTime = false;
    std::string entry;  // the scene that the player came from

    FighterPtr nowFighter;  // whose commands are open
    std::map<int, int> optionalTargets;
    bool isAutoPlay = false, isTimeout = false, hasUsedCommanderSkill = false;

    Task<bool> quitQuestion;  // whether to give up
    bool isChoosing = false;  // a buff
    bool isVictory = false, hasNext = false;
    std::optional<bool> wasBattleStageClearBeforeFight;  // nothing before the first wave
    bool hasCurrentEpisodeLastStageClearPacket = false;

    Subscriptions subscriptions{this};
};

}  // namespace client
