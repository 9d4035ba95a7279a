#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/record.h"
#include "engine/base/split_reader.h"

namespace engine {
struct Sprite;
}

namespace client {

using namespace engine;

/// The latest pet card: the server's short description of a pet that is not the player's.
class PetCardData {
 public:
    std::string guid, id, name;
    int state = 0, lv = 0;
    std::string ability;
    int abilityLv = 0, friendship = 0, friendshipExp = 0, reward = 0, tag = 0;
    std::string growing, skillList, valueList;

    std::vector<std::string> Growing() const { return Split(growing, ','); }
    std::vector<std::string> SkillList() const { return Split(skillList, ','); }
    /// Current HP, then MaxHp to Speed.
    std::vector<std::string> ValueList() const { return Split(valueList, ','); }

    /// Asks the server for the card of that pet. It shows once it is there, if the player is still where he asked.
    static void Request(const std::string& petGuid);
    bool IsWanted() const;
    /// Takes over a card and tells the screens, also when the card is broken; then the old one stays.
    void SetData(const boost::json::array& jData);

 private:
    DESCRIBED_AS(PetCardData, ::engine::NoBase)
    FIELDS(guid, id, name, state, lv, ability, abilityLv, friendship, friendshipExp, reward, tag, growing, skillList,
           valueList)
};

/// A value of pets as a screen names it.
struct ValueDefine {
    std::string QQID;
    std::shared_ptr<const Sprite> icon;
    RECORD(ValueDefine, QQID, icon)
};

}  // namespace client
