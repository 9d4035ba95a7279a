#pragma once

#include <boost/json/array.hpp>
#include <map>
#include <string>
#include <vector>

#include "data/tables/rows/skill_base_active.h"
#include "standin/player.h"

namespace standin {

/// One who fights. Places go from 1 to 12: three in front on the left, three on the right, then those behind them.
struct Unit {
    static constexpr int frontCount = 6;
    enum Value { Health, Attack, Defence, MagicAttack, MagicDefence, Speed, valueCount };
    struct Use {
        const client::skill_base_active* skill;
        int left;
    };

    std::string id;
    int place = 0, level = 1;
    std::array<int, valueCount> values{};
    int health = 0, shield = 0, element = 0;
    std::vector<Use> skills;
    const client::skill_base_active* ultimate = nullptr;  ///< of a boss, who uses it every few rounds
    static constexpr int ultimateRound = 3, ultimateCommand = 7;
    std::map<int, int> states;  ///< what a skill has left on it, and for how many rounds

    int command = 1, target = 0;  ///< a skill by its slot, or the place behind

    static Unit Of(const Pet& pet, int place);
    static Unit Enemy(const std::string& id, int place, int level);
    bool IsRight() const { return (place - 1) % frontCount >= 3; }
    bool IsInFront() const { return place <= frontCount; }
    bool CanFight() const { return health > 0 && IsInFront(); }
    int Now(Value value) const;
};

/// The rolls of a fight: who strikes first, how hard, and what comes of it.
class FightRules {
 public:
    static constexpr int swapCommand = 6;

    std::map<int, Unit> units;  ///< by their places

    /// What happens, as the client is to show it.
    std::vector<boost::json::array> events;

    void Round();
    /// The commander of that side helps his own.
    void UseCommander(const std::string& skillId, bool right);
    /// For those whom nobody commands.
    void ChooseFor(Unit& unit) const;
    std::vector<Unit*> Fighting(bool right);
    bool HasFallen(bool right) { return Fighting(right).empty(); }
    /// What those who fight have left together.
    int HealthOf(bool right);

 private:
    void Act(Unit& by);
    void UseSkill(const Unit& by, const client::skill_base_active& skill);
    void Swap(int place);
    std::vector<Unit*> TargetsOf(const Unit& by, const client::skill_base_active& skill);
    void LeaveState(int state, Unit& on);
    void EndRound(Unit& unit);
};

}  // namespace standin
