/*
 * Draws what hovers over one fighter: bars, buff icons, numbers, and the marks for choosing. SetUp
 * binds the card to a fighter or, with null, switches it off, and Follow then keeps it over the
 * model each frame. Bars either jump or glide, and a new glide replaces the one still running.
 * Buff icons are kept by key, and callouts wait between steps, so they must reckon with an icon
 * being removed meanwhile.
 */
#include "game/fight/screens/fighter_info.h"

#include <algorithm>

#include "engine/anim/animator.h"
#include "engine/render/camera.h"
#include "engine/scene/register.h"
#include "engine/task/waits.h"
#include "engine/ui/canvas.h"
#include "engine/ui/slider.h"
#include "game/fight/fighter.h"
#include "render/spine_md.h"
#include "ui/widgets/localized_components.h"

namespace client {

REGISTER(FighterInfo)

namespace {

constexpr double calloutSeconds = 0.5;

/// Which of the looks the name of a buff has. What ails a fighter has odd numbers, for the most part.
size_t MaterialOf(const std::string& textKey) {
    // Skips the first two characters and reads the rest as a number. The min keeps substr from
    // throwing on shorter keys, and a key without a number counts as 0, which gets look 0. So 17
    // gets look 1 and 20 gets look 0.
    const int number = ToNumber<int>(textKey.substr(std::min<size_t>(2, textKey.size()))).value_or(0);
    if (number == 8) return 2;
    if (number == 9) return 3;
    const bool isAilment = (number >= 1 && number <= 5) || number == 7 || (number >= 10 && number <= 13) ||
                           (number >= 15 && number <= 53 && number % 2 == 1);
    return isAilment ? 1 : 0;
}

std::string AddressOf(FightStatusType status) {
    constexpr const char* names[] = {"Immobile", "immunity", "status_failed", "resist", "No Damage",
                                     "miss",     "dodge",    "flinch",        "dispel"};
    // Status 1 is the first name. Status 0 wraps to a huge index and, like one beyond the list,
    // gives an empty address.
    const auto index = size_t(status) - 1;
    return index < std::size(names) ? Format("FightIcon/TX_{0}.png", names[index]) : "";
}

}  // namespace

void FighterInfo::SetUp(FighterPtr newFighter, bool isSomeoneBehind) {
    // Compared before the new fighter is stored; setting up the same one again keeps its buff
    // icons.
    if (newFighter != fighter) ClearBuffers();
    fighter = std::move(newFighter);
    HideTarget();
    ActiveSource(false);
    if (!fighter) return Object().SetActive(false);
    ChangeRow(isSomeoneBehind);
    // Follow scales the whole card by the fighter's size, and this undoes it for the beast: size 2
    // gives 0.5 here and 1 in all.
    beast->GetTransform().SetLocalScale(glm::vec3(1 / fighter->size));
    beastIcon->SetBeast(fighter->data->beastBase->bt_ID);
    SetDead(fighter->IsDead());
    // No gliding, because the bars may still show the values of the previous fighter.
    SetHp(fighter->fightQuality.Hp, fighter->fightQuality.MaxHp, false);
    SetShield(fighter->shield, fighter->maxShield, false);
    if (fighter->hitShield > 0 || hasHitShield) SetHitShield(fighter->hitShield);
}

// Needs a fighter, so SetUp calls it only after the null check. Any command shown belongs to the
// old row and is hidden.
void FighterInfo::ChangeRow(bool isSomeoneBehind) {
    hasRear = isSomeoneBehind;
    frontButton->Object().SetActive(fighter->IsShownInFront());
    HideCommand();
}

void FighterInfo::Follow(const Camera& camera, glm::vec3 home) {
    const auto* model = fighter ? fighter->model.Get() : nullptr;
    const bool isThere = model && model->Object().IsActive();
    // Touches the object only when the state really changes, as this runs every frame.
    if (Object().IsSwitchedOn() != isThere) Object().SetActive(isThere);
    if (!isThere) return;
    const auto onCanvas = [&, &canvas = Object().Parent()->Rect()](glm::vec3 place) {
        return ScreenToLocal(canvas, camera.ToScreen(place)).value_or(glm::vec2(0));
    };
    constexpr float unitsOfCanvas = 100, aside = 0.8f;
    const auto feet = model->GetTransform().Position();
    const auto place = onCanvas(feet);
    // Measures how tall one unit of the world looks at the feet. If it covers 80 units of the
    // canvas, nearness is 0.8, and a fighter of size 1.5 gets a card scaled by 1.2.
    const float nearness = (onCanvas(feet + glm::vec3(0, 1, 0)).y - place.y) / unitsOfCanvas;
    Rect().SetLocalPosition({place, 0});
    Rect().SetLocalScale(glm::vec3(nearness * fighter->size));
    // The panel is hidden while the fighter is 0.8 or more away from its place, as when it moves
    // out to strike.
    panel->SetActive(glm::distance(feet, home) < aside);
}

// ---- bars

void FighterInfo::SetDead(bool isDead) {
    dead->SetActive(isDead);
    hpScrollbar->Object().SetActive(!isDead);
}

Tween FighterInfo::Glide(ScrollBar& bar, int value, int most, bool glides) {
    constexpr float seconds = 0.5f;
    // Stays between empty and full even if the value is below zero or above the maximum; without a
    // maximum the bar is empty.
    const float size = most > 0 ? std::clamp(float(value) / float(most), 0.0f, 1.0f) : 0;
    if (glides) return TweenValue<float>(&bar, bar.Size(), size, seconds, [&bar](float now) { bar.SetSize(now); });
    bar.SetSize(size);
    return {};
}

void FighterInfo::SetHp(int value, int most, bool glides) {
    // The running glide is stopped first, or both would write to the same bar.
    hpChange.Kill();
    hpChange = Glide(*hpScrollbar, value, most, glides);
}

void FighterInfo::SetShield(int value, int most, bool glides) {
    auto& bar = shieldScrollbar->Object();
    // An earlier glide to zero would otherwise still hide the bar at its end, even if the shield
    // has been filled again.
    shieldChange.Kill();
    if (!glides || value > 0) bar.SetActive(value > 0);
    shieldChange = Glide(*shieldScrollbar, value, most, glides);
    // A shield that runs out stays visible until its bar has emptied; without gliding it was
    // hidden above.
    if (glides && value <= 0) shieldChange.OnComplete([&bar] { bar.SetActive(false); });
}

void FighterInfo::SetHitShield(int value) {
    const bool isThere = value > 0;
    hitShieldCountText->SetText(ToText(value));
    // The number changes with each hit, but colour, light and animation only when the hit shield
    // appears or is gone.
    if (isThere == hasHitShield) return;
    hasHitShield = isThere;
    ColorHp(*hpScrollbar, isThere);
    hitShieldLight->SetActive(isThere);
    hitShieldAnimator->SetTrigger(isThere ? "Start" : "Out");
}

void FighterInfo::ColorHp(const ScrollBar& bar, bool hasHitShield) {
    if (auto* fill = bar.Handle()->Get<Image>())
        fill->SetColor(hasHitShield ? Color::Hex(0xE6AF3D) : Color::Hex(0xACDE7B));
}

// ---- what pops up

void FighterInfo::ShowNumber(int value, int style, int advantage) {
    struct Look {
        size_t text;
        const char* trigger;
    };
    // Indexed by style: the first number picks the text, the word the animation. The first two
    // styles share the red text. A style outside the list shows no number, though the marks above
    // are set by then.
    constexpr Look looks[] = {{0, "Red"}, {0, "Red"}, {1, "Green"}, {2, "Blue"}};
    constexpr float criticalSize = 1.4f;
    const bool isCritical = style == BloodRecord::CriticalDamage;
    crit->SetActive(isCritical);
    up->SetActive(advantage == 1);
    down->SetActive(advantage == 2);
    if (style < 0 || size_t(style) >= std::size(looks)) return;
    const auto& look = looks[style];
    // Only gains need a sign added: 25 becomes "+25", while -40 brings its own.
    numberTexts[look.text]->SetText((value > 0 ? "+" : "") + ToText(value));
    numberTexts[look.text]->Rect().SetLocalScale(glm::vec3(isCritical ? criticalSize : 1));
    numberAnimator->SetTrigger(look.trigger);
    numberAnimator->Advance(0);  // together with all else that the hit brings
}

Task<> FighterInfo::ShowStatusMark(FightStatusType status) {
    // The animation starts only once the picture is there; if it can't be shown, nothing plays.
    if (co_await statusImage->ShowAsync(AddressOf(status))) statusAnimator->SetTrigger("Buff_On");
}

Task<> FighterInfo::CallOut(std::string iconKey, std::string textKey) {
    // Creates an empty entry for a new key. A key that is already known reuses its icon, so the
    // same buff never gets two.
    auto& icon = bufferIcons[iconKey];
    if (!icon) {
        auto& pattern = bufferIconTemplate->Object();
        icon = pattern.Copy(pattern.Parent()).Get<Image>();
        icon->Show(iconKey);
    }
    const auto kept = icon;  // it may be over before it was called out
    // Only a fighter shown in front has its buff called out by name; for the others the icon
    // appears without the wait.
    if (fighter && fighter->IsShownInFront()) {
        bufferText->SetText(Text(textKey));
        Extensions::TMPMaterial(*bufferText, materials[MaterialOf(textKey)]);
        co_await bufferImage->ShowAsync(iconKey);
        bufferAnimator->SetTrigger("Buff_On");
        co_await Delay(calloutSeconds, this);
    }
    if (kept) kept->Object().SetActive(true);
}

void FighterInfo::RemoveBuffer(const std::string& iconKey) {
    // Takes the entry out of the map before destroying the icon; an unknown key does nothing.
    const auto icon = bufferIcons.extract(iconKey);
    if (icon && icon.mapped()) icon.mapped()->Object().Destroy();
}

void FighterInfo::ClearBuffers() {
    for (const auto& [key, icon] : std::exchange(bufferIcons, {}))
        if (icon) icon->Object().Destroy();
}

// ---- choosing

void FighterInfo::ActiveSource(bool value) {
    // Remembered so that ReleaseSource can bring the mark back after a menu has closed.
    isSource = value;
    ReleaseSource();
}

// While commands are open, only the commanded fighter keeps its mark, even if others could be
// chosen too.
void FighterInfo::ConfirmSource(bool isCommanded) {
    sourceAnimator->Object().SetActive(isCommanded);
    sourceAnimator->SetBool("Stop", isCommanded);
}

void FighterInfo::ReleaseSource() {
    sourceAnimator->SetBool("Stop", false);
    sourceAnimator->Object().SetActive(isSource);
}

void FighterInfo::ShowTarget(int value) {
    HideTarget();
    // A value that fits the list picks its own ring, such as 0 for the first; anything else, such
    // as -1, gets the general mark.
    const bool isAttack = value >= 0 && size_t(value) < targetAnimators.size();
    (isAttack ? targetAnimators[size_t(value)] : targetAnimator)->Object().SetActive(true);
}

void FighterInfo::HideTarget() {
    // Drops the delayed hide left by ConfirmTarget, which would otherwise take away a mark shown
    // since.
    CancelCalls("HideTarget");
    targetAnimator->Object().SetActive(false);
    for (const auto& ring : targetAnimators) ring->Object().SetActive(false);
}

void FighterInfo::ConfirmTarget() {
    // Clears the rings and any earlier delayed hide before a new one is scheduled, so the
    // confirmation gets its full half second.
    HideTarget();
    targetAnimator->Object().SetActive(true);
    targetAnimator->SetTrigger("Select");
    CallLater("HideTarget", calloutSeconds, [this] { HideTarget(); });
}

void FighterInfo::SetCommand(const std::string& skillId) {
    skillIcon->SetSkill(skillId, false, false);
    skillIcon->Object().SetActive(true);
}

void FighterInfo::SetSwap() {
    skillIcon->SetSwap();
    skillIcon->Object().SetActive(true);
}

void FighterInfo::HideCommand() {
    skillIcon->Object().SetActive(false);
}

}  // namespace client
