#pragma once

#include <map>

#include "engine/tween/tween.h"
#include "game/fight/neighbours.h"
#include "ui/widgets/icons/beast_icon.h"
#include "ui/widgets/icons/skill_icon.h"

namespace engine {
class Animator;
class Camera;
class ScrollBar;
}  // namespace engine

namespace client {

/// What stands over one fighter: its bars and buffs, numbers and marks that pop up, and the rings and arrows by which
/// the player chooses. Its own place is between the fighter's feet.
class FighterInfo : public Component {
    DESCRIBE(FighterInfo, Component,
             FIELDS(beast, panel, beastIcon, dead, skillIcon, hpScrollbar, shieldScrollbar, hitShieldLight,
                    hitShieldAnimator, hitShieldCountText, frontButton, sourceAnimator, targetAnimator,
                    COUNT(targetAnimators, 3), numberAnimator, COUNT(numberTexts, 3), crit, up, down, statusAnimator,
                    statusImage, bufferAnimator, bufferImage, bufferText, COUNT(materials, 4), bufferIconTemplate))

 public:
    using FighterPtr = std::shared_ptr<const Fighter>;

    /// Null for an empty place.
    void SetUp(FighterPtr newFighter, bool isSomeoneBehind);
    const FighterPtr& GetFighter() const { return fighter; }
    bool HasRear() const { return hasRear; }
    /// It has changed places with the one behind or before it.
    void ChangeRow(bool isSomeoneBehind);
    /// Follows the fighter on the screen, and shows only while it is in the field. Who is on his way carries no bars:
    /// they would cover those of whom he attacks.
    void Follow(const Camera& camera, glm::vec3 home);

    void SetDead(bool isDead);
    void SetHp(int value, int most, bool glides);
    void SetShield(int value, int most, bool glides);
    void SetHitShield(int value);

    void ShowNumber(int value, int style, int advantage);
    void ShowStatus(FightStatusType status) { ShowStatusMark(status).Forget(); }
    /// Calls it out over a fighter in front, then keeps its icon.
    void ShowBuffer(const std::string& iconKey, const std::string& textKey) { CallOut(iconKey, textKey).Forget(); }
    void RemoveBuffer(const std::string& iconKey);
    void ClearBuffers();

    /// An arrow over whom the player may command.
    void ActiveSource(bool value);
    /// The arrow stands still over the one whose commands are open, and leaves the others.
    void ConfirmSource(bool isCommanded);
    void ReleaseSource();
    /// How well an attack would work, from 0 to 2; 3 for a friend.
    void ShowTarget(int value);
    void HideTarget();
    void ConfirmTarget();
    void SetCommand(const std::string& skillId);
    void SetSwap();
    void HideCommand();

    /// The bar is golden while hits are blocked altogether.
    static void ColorHp(const ScrollBar& bar, bool hasHitShield);

    Ref<ButtonPlus> frontButton;

 private:
    Task<> ShowStatusMark(FightStatusType status);
    Task<> CallOut(std::string iconKey, std::string textKey);
    static Tween Glide(ScrollBar& bar, int value, int most, bool glides);

    Ref<SceneObject> beast;  ///< numbers and marks, as large for a giant as for all others
    Ref<SceneObject> panel, dead, hitShieldLight, crit, up, down;
    Ref<BeastIcon> beastIcon;
    Ref<SkillIcon> skillIcon;
    Ref<ScrollBar> hpScrollbar, shieldScrollbar;
    Ref<Animator> hitShieldAnimator, sourceAnimator, targetAnimator, numberAnimator, statusAnimator, bufferAnimator;
    std::vector<Ref<Animator>> targetAnimators;
    Ref<Label> hitShieldCountText, bufferText;
    std::vector<Ref<Label>> numberTexts;  ///< damage, healing, shield
    Ref<Image> statusImage, bufferImage, bufferIconTemplate;
    std::vector<std::string> materials;  ///< of buffs, debuffs, and two more kinds

    FighterPtr fighter;
    bool hasRear = false, hasHitShield = false, isSource = false;
    std::map<std::string, Ref<Image>> bufferIcons;  // asleep until they were called out
    Tween hpChange, shieldChange;
};

}  // namespace client
