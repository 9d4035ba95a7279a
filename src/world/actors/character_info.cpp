/*
 * Shows one name plate and keeps it over its target on the screen. The setters store what the
 * plate is about, and LateUpdate places it and decides by distance whether the name shows. All
 * switching of name and title ends in ShowParts, which weighs distance, forced hiding and the
 * player's settings together.
 */
#include "world/actors/character_info.h"

#include <glm/geometric.hpp>

#include "core/settings/player_setting.h"
#include "core/string_tool.h"
#include "data/state/player_data.h"
#include "data/tables/rows/title_data.h"
#include "data/tables/table.h"
#include "engine/anim/clip_player.h"
#include "engine/asset/borrow.h"
#include "engine/base/log.h"
#include "engine/render/camera.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/register.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "ui/framework/neighbours.h"

namespace client {

REGISTER(CharacterInfo)

void CharacterInfo::Created() {
    characterName->SetColor(color);
    characterName->SetTags(false);  // players choose their names
    ShowParts(true);
}

void CharacterInfo::SetTargetName(InfoType type, const std::string& name, Ref<Transform> newTarget, bool isOwn) {
    infoType = type;
    target = newTarget;
    isMe = isOwn;
    SetName(name);
}

void CharacterInfo::SetName(const std::string& name) {
    characterName->SetText(name);
}

void CharacterInfo::SetForceHideName(bool hides) {
    // Stored as well as applied, because LateUpdate calls ShowParts again and would otherwise
    // bring the name back.
    forceHideName = hides;
    ShowParts(!hides);
}

void CharacterInfo::SetFlag(FlagType flag) {
    if (flags) flags->SetActive(flag != FlagType::None);
}

void CharacterInfo::SetTitle(int titleId) {
    if (IFight::IsOn()) return;
    // Set before the clip is asked for, since SetAnimaionClip compares against it after its wait.
    currentTitleId = titleId;
    if (titleId > 0) {
        titleIcon->Show(PlayerData::TitleAddress(titleId));
        SetAnimaionClip(titleId).Forget();
    }
    // Passes on the name's present state, so that a new title does not bring back a name hidden
    // for its distance.
    ShowParts(characterName->Object().IsSwitchedOn());
}

/// Each title moves in its own way.
Task<> CharacterInfo::SetAnimaionClip(int titleId) {
    const CancelToken alive = Token();
    const auto* row = Find<title_data>(titleId);
    if (!row) co_return;  // which is told where its picture is looked for
    if (IsInvalid(row->title_animation))
        co_return Log::Error("[CharacterInfo] 頭銜資料的 title_animation 為空，id:{}", titleId);
    const auto clip = co_await Borrow<AnimationClip>("IconTitle/" + row->title_animation + ".anim");
    // While title 5 loads, title 7 may be set; the clip of 5 then finds 7 here and is dropped. The
    // token is asked first, because the plate itself may be gone and its members with it.
    if (!alive.IsCancelled() && currentTitleId == titleId) titleAnimator->Play(clip);
}

void CharacterInfo::LateUpdate() {
    if (!followWorldTarget) return ShowParts(true);
    const auto* camera = Camera::Main();
    if (!camera || !target) return;
    FollowTarget();
    // Measured from the camera, not from the player: with 100, a name shows at 99 and is hidden at
    // 100.
    ShowParts(glm::distance(target->Position(), camera->GetTransform().Position()) < viewDistance);
}

void CharacterInfo::FollowTarget() {
    const auto* parent = Object().Parent();
    const auto* space = parent ? parent->RectOrNull() : nullptr;
    if (!space) return;
    // The offset lifts only the plates of things; all others sit exactly at their target.
    const auto above = infoType == InfoType::item ? offset : glm::vec3(0);
    const auto seen = Camera::Main()->ToScreen(target->Position() + above);
    const auto place = ScreenToLocal(*space, seen);
    constexpr glm::vec3 outOfSight(-99999, -99999, 0);  // who stands behind the camera
    if (place) Rect().SetLocalPosition(seen.z > 0 ? glm::vec3(*place, 0) : outOfSight);
}

Rectangle CharacterInfo::Area() const {
    const auto& space = Object().Parent()->GetTransform();
    const auto line = characterName->Rect().BoundsIn(space), sign = title->Rect().BoundsIn(space);
    // Uses the width of the text instead of its box, around the box's centre: a text 80 wide
    // centred at 200 covers 160 to 240. A hidden name has width 0.
    const float width = characterName->Object().IsActive() ? characterName->PreferredSize().x : 0;
    const Rectangle text{line.Center().x - width / 2, line.y, width, line.height};
    if (!title->IsActive()) return text;
    return Rectangle::Between(glm::min(text.LowerLeft(), sign.LowerLeft()),
                              glm::max(text.UpperRight(), sign.UpperRight()));
}

/// By the player's own settings, which are for names of players and pets.
bool CharacterInfo::IsNameWanted() const {
    using Display = PlayerSetting::Display;
    if (infoType == InfoType::pet) return Display::showPetName() != 0;
    return infoType != InfoType::player || (isMe ? Display::showSelfName() : Display::showOtherName());
}

void CharacterInfo::ShowParts(bool isNear) {
    characterName->Object().SetActive(isNear && !forceHideName && IsNameWanted());
    // Neither distance nor the name settings touch the title, so it can stand without a name.
    title->SetActive(currentTitleId > 0 && !forceHideName);
}

}  // namespace client
