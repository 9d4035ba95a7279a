#pragma once

#include <array>
#include <map>
#include <optional>

#include "engine/asset/sprite.h"
#include "engine/scene/component.h"
#include "engine/task/task.h"
#include "engine/tween/tween.h"
#include "game/fight/fight_buffer.h"
#include "game/fight/fight_data.h"
#include "game/pets/fight_quality.h"
#include "game/pets/skill.h"
#include "game/pets/treasure.h"

namespace client {

class SpineMD;

/// One who fights: how it stands, what it is about to do, and its model in the scene, which goes when the fighter does.
class Fighter : public std::enable_shared_from_this<Fighter> {
 public:
    static constexpr int laneCount = 3, frontCount = 6;

    /// Seen by a player on that side.
    Fighter(std::shared_ptr<FighterData> of, int playerSide);
    ~Fighter() { Dispose(); }
    Fighter(const Fighter&) = delete;

    const std::shared_ptr<FighterData> data;
    std::string name;  ///< a text id
    AbilityData abilityData;
    FightQuality fightQuality;  ///< Hp and MaxHp are those of this fight
    SkillSlots skills;
    int maxSkill = Pet::maxSkill;  ///< how many slots it has
    std::optional<Treasure> treasure;
    float size = 1;  ///< of its model; bosses are large

    int side = 1;      ///< 1 the player's, 2 the others'
    int location = 0;  ///< where the player sees it: his own at 1 to 3 and 7 to 9. The server's is in the data
    bool IsOurs() const { return side == 1; }
    bool IsShownInFront() const { return location <= frontCount; }
    bool IsDead() const { return fightQuality.Hp <= 0; }
    bool HasTreasure() const { return treasure.has_value(); }
    /// Changes places with the one behind or before it.
    void ChangeRow();
    /// Where someone of the other row stands in the same lane.
    static int OtherRow(int location) { return (location + frontCount - 1) % (2 * frontCount) + 1; }

    // ---- what it does: a slot of its skills, or one of the commands beyond them, and at whom, by the server's
    // locations
    int command = 1, target = 0;
    const Skill* CurrentSkill() const;

    // ---- how it stands
    int shield = 0, maxShield = 0, hitShield = 0;
    std::map<std::string, FightBuffer> fightBuffers;  ///< by their ids
    double nextBufferTime = 0;                        ///< when another one may be called out over it

    // ---- how far its round has come
    bool isSkip = false;        ///< it cannot act
    bool isCommandEnd = false;  ///< the server has its command
    bool isActionEnd = false;   ///< the server has resolved it
    bool isHit = false;         ///< it reacts to a hit
    int lastReaction = 0;

    // ---- what shows it
    struct SkillLooks {
        std::shared_ptr<const Sprite> icon;
        Ref<SceneObject> useEffect, hitEffect, flyEffect;  ///< asleep, to be copied; null where the skill has none
    };
    std::vector<SkillLooks> skillLooks;  ///< by slot, from 0
    Ref<SceneObject> rebirthEffect;
    Ref<SpineMD> model;

    /// Its model, asleep and turned towards the others. A stand-in takes the place of one that cannot be had.
    Task<> LoadModel(Ref<SceneObject> parent, CancelToken token);
    /// The icons and effects of its skills.
    Task<> LoadAssets(CancelToken token);
    /// However it moves meanwhile.
    Task<> MoveTo(glm::vec3 place, CancelToken token);
    void TurnAround();
    void Shake(float seconds, float strength, int shakes);
    /// Where effects begin and land on it: "ROOT", "CENTER", "ATK", "MOVE". Null when the model has no such place.
    Transform* PointOf(std::string_view name) const;
    /// A glow over the one that is looked at.
    void SetSelected(bool isSelected);

    /// Takes everything of it out of the scene.
    void Dispose();
    bool IsDisposed() const { return isDisposed; }

 private:
    Task<Ref<SceneObject>> LoadEffect(std::string key, CancelToken token);

    bool isDisposed = false;
    Tween glow, shaking;
};
using FighterPtr = std::shared_ptr<Fighter>;

/// A live copy of an effect that is asleep; it goes by itself when it has played. Null for none.
SceneObject* CloneEffect(const Ref<SceneObject>& effect, Transform* at);

/// Turns an effect that flies to where it goes.
class ObjectRotator : public Component {
    DESCRIBE(ObjectRotator, Component)

 public:
    void SetRotation(glm::vec3 direction);
};

}  // namespace client
