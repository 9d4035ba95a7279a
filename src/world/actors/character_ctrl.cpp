/*
 * Keeps the players of a scene as the server tells of them. What a show or a move says goes into
 * charCaches first, whether the player is drawn or not, and from there to his character if there
 * is one. AddPlayer turns an entry into a character over several waits, so the handlers here look
 * for IsReady before they move one or change his company. The display settings go through the same
 * entries again, which lets players vanish and return without a new packet. Update runs beside all
 * this and steers only the player's own character.
 */
#include "world/actors/character_ctrl.h"

#include "app/const.h"
#include "app/current_scene.h"
#include "app/move_hold.h"
#include "core/common_services.h"
#include "core/ground.h"
#include "core/settings/player_setting.h"
#include "core/string_tool.h"
#include "data/state/data_center.h"
#include "engine/base/array_reader.h"
#include "engine/base/log.h"
#include "engine/scene/register.h"
#include "engine/scene/transform.h"
#include "engine/task/waits.h"
#include "game/pets/beast_data.h"
#include "net/mud_client_mgr.h"
#include "router/neighbours.h"
#include "world/actors/character_info_manager.h"
#include "world/actors/follow_target.h"
#include "world/actors/ground_plane.h"
#include "world/actors/neighbours.h"
#include "world/actors/season_record.h"

namespace client {

REGISTER(CharacterCtrl)

namespace {

template <class Packet>
glm::vec3 PlaceOf(const Packet& packet) {
    return {packet.x, packet.y, packet.z};
}

bool IsMe(const std::string& guid) {
    return guid == CommonServices::myGuid();
}

/// The player comes in what he wears. What others wear, the server tells next.
void WearOwn(Character& me) {
    const auto& own = *Player().character;
    me.UpdateModeAvatar(me.race, me.gender, own.GetAvatarPartIds());
    me.defaultHair = own.defaultHair;
}

void Read(const DataPacket::CCharShow& packet, Character& into) {
    into.oid = packet.oid;
    into.guid = packet.guid;
    into.name = packet.gid;
    into.race = packet.race;
    into.gender = packet.gender;
    into.picture = packet.Picture();
    into.frame = packet.Frame();
    into.title = packet.title;
    into.status = packet.flag;
    into.position = PlaceOf(packet);
    // Only 0 is left; every other value faces right.
    into.facing = packet.dir == 0 ? Facing::Left : Facing::Right;
    into.UpdateModelInfo();
}

}  // namespace

void CharacterCtrl::Started() {
    auto& packets = CommonServices::ClientManager();
    subscriptions.Listen<&CharacterCtrl::CCharMove>(packets.CCharMove);
    subscriptions.Listen<&CharacterCtrl::CCharShow>(packets.CCharShow);
    subscriptions.Listen<&CharacterCtrl::CCharQuit>(packets.CCharQuit);
    subscriptions.Listen<&CharacterCtrl::CCharForceMove>(packets.CCharForceMove);
    subscriptions.Listen<&CharacterCtrl::CCAvatarList>(packets.CAvatarList);
    subscriptions.Listen<&CharacterCtrl::CAvatarChange>(packets.CAvatarChange);
    subscriptions.Listen<&CharacterCtrl::CAvatarWear>(packets.CAvatarWear);
    subscriptions.Listen<&CharacterCtrl::CAvatarUnload>(packets.CAvatarUnload);
    subscriptions.Listen<&CharacterCtrl::CAnimation>(packets.CAnimation);
    subscriptions.Listen<&CharacterCtrl::CNavigation>(packets.CNavigation);
    // Both notices empty the cache as well as the scene, so nobody returns through a display
    // setting, only by being shown again.
    subscriptions.Listen<&CharacterCtrl::RemoveAll>(NotifyKey::SYNC_RECONNECT);
    subscriptions.Listen<&CharacterCtrl::RemoveAll>(NotifyKey::CloseAllCharacter);
    using Display = PlayerSetting::Display;
    subscriptions.Listen<&CharacterCtrl::RefreshCharShow>(Display::characterViewCount.changed);
    subscriptions.Listen<&CharacterCtrl::RefreshCompany>(Display::PetViewCountChanged());
    subscriptions.Listen<&CharacterCtrl::RefreshLooks>(Display::showWeaponAvatar.changed);
}

/// The goal may have been set by anyone, at any time. Who has none looks around, since others walk.
void CharacterCtrl::Update() {
    constexpr float arrived = 0.1f;
    const auto& world = Const::Get();
    const auto* me = GetMePlayer();
    // The short circuit leaves this null when he may not move or does not stand there yet, so
    // below this check `me` can be used without asking again.
    auto* feet = CanMove() && me ? ITouchCtrl::Current() : nullptr;
    if (!feet) return;
    // An automatic walk counts as a goal even on the spot. Without one only the distance over the
    // ground decides: 0.5 away he still walks, 0.05 away he has arrived and looks for someone to
    // talk to.
    const bool hasGoal = world.autoWalk != AutoWalkMode::none ||
                         GroundDistance(me->GetTransform().Position(), world.aiTargetPos) > arrived;
    // Both branches of a conditional need one type, so the cast drops whatever NavigationMove
    // returns.
    hasGoal ? void(feet->NavigationMove(world.aiTargetPos)) : FindNearNpcButton();
}

// ---- coming

/// Of those who follow him, as many as the player wants to see.
std::vector<std::string> CharacterCtrl::CharCache::Company() const {
    const auto most = size_t(PlayerSetting::Display::PetViewCount());
    std::vector<std::string> models;
    // Starts at 1, since the first entry is his own shape and not a follower. Invalid entries
    // don't use up the limit: with a limit of 2 and the third of four entries invalid, the second
    // and the fourth walk along.
    for (size_t i = 1; i < pets.size() && models.size() < most; ++i)
        if (IsValid(pets[i])) models.push_back(PetData(pets[i]).ModelKey());
    return models;
}

void CharacterCtrl::CCharShow(const DataPacket::CCharShow& packet) {
    // Stands before the hub check, so that the player's new name is taken over in the hub too,
    // where nothing else of the packet is used.
    if (IsMe(packet.guid)) Player().TryApplyPendingRenameName(packet.gid);
    if (IsInHub()) return;
    CheckSeasonRecord();
    Log::Info(" >>>>> 實際處理更新角色 {}, pos: {},{},{} ", packet.guid, packet.x, packet.y, packet.z);
    // Makes an entry for a newcomer and reuses that of someone known, whose Character is then
    // overwritten in place.
    auto& shown = charCaches[packet.guid];
    Read(packet, *shown.character);
    shown.pets = ArrayReader(packet.PetList()).All<std::string>();
    if (characters.Knows(packet.guid)) {
        MovePlayer(packet.guid, PlaceOf(packet), false);
        auto* character = characters.Find(packet.guid);
        // Someone known may still be on his way. AddPlayer then places him and gives him his
        // company once he is dressed.
        if (!character || !character->IsReady()) return;
        character->TakeAlong(shown.Company()).Forget();
        if (character->isMe) PlaceMe(*character);
    } else if (IsDrawn(shown)) {
        // Has to come before AddPlayer, which hands this same Character to SetChar to be dressed.
        if (IsMe(packet.guid)) WearOwn(*shown.character);
        AddPlayer(shown).Forget();
    }
}

/// The player may want to see few others: then only those with pets.
bool CharacterCtrl::IsDrawn(const CharCache& shown) const {
    // Settings 1 and 2 hide others who have no valid pet; any other value draws everyone. The
    // player himself is drawn under each of them.
    const int setting = PlayerSetting::Display::characterViewCount();
    const bool hasPets = std::ranges::any_of(shown.pets, [](const auto& pet) { return IsValid(pet); });
    return hasPets || (setting != 1 && setting != 2) || IsMe(shown.character->guid);
}

// Removes characters but leaves their entries in charCaches, from which they are added again once
// the setting allows it.
void CharacterCtrl::RefreshCharShow() {
    for (const auto& [guid, shown] : charCaches) {
        if (!shown.pets.empty()) continue;
        if (!IsDrawn(shown))
            characters.Remove(guid);
        else if (!characters.Knows(guid))
            AddPlayer(shown).Forget();
    }
}

// Whoever is still dressing is passed over: AddPlayer asks Company() at its end, and that reads
// the setting anew.
void CharacterCtrl::RefreshCompany() {
    for (const auto& [guid, shown] : charCaches)
        if (auto* character = characters.Find(guid); character && character->IsReady())
            character->TakeAlong(shown.Company()).Forget();
}

// Takes the entry by value, because it may be erased from charCaches during a wait. The Character
// behind the pointer stays shared, so a position that arrives meanwhile is seen here, while the
// pets are those of the moment of the call.
Task<> CharacterCtrl::AddPlayer(CharCache shown) {
    if (IFight::IsOn()) co_return;
    const auto& guid = shown.character->guid;
    // Expected before the first wait and asked after each one before going on, since he may have
    // been removed in between.
    const auto arrival = characters.Expect(guid);
    if (!Object().IsActive()) co_await Until([this] { return Object().IsActive(); }, this);  // behind a screen
    if (!arrival) co_return;
    const Ref<CharacterBase> character = characterPrefab->Object().Copy(&Object()).Get<CharacterBase>();
    // Added before he is dressed, so that others can find and remove him meanwhile; IsReady tells
    // them that he is not done.
    characters.Add(guid, *character);
    character->Object().SetActive(true);
    co_await character->SetChar(shown.character);
    if (!arrival) co_return;
    if (!character->IsReady()) co_return characters.Remove(guid);  // so that he may be shown again
    if (character->isMe) PlaceMe(*character);
    character->TakeAlong(shown.Company()).Forget();
    if (!shown.pets.empty() && IsValid(shown.pets[0])) character->TurnInto(PetData(shown.pets[0]).ModelKey()).Forget();
}

/// Also where the server has taken him, and shows him anew.
void CharacterCtrl::PlaceMe(CharacterBase& me) {
    // Both callers have checked IsReady before they come here, and followTarget is used without
    // another check.
    CommonServices::mainSceneState() = MainSceneState::None;
    me.followTarget->RemoveWalkableVFX();
    me.ResetFollowTargetPos(me.record->position);
    Tell(&IFollowCamera::Follow, me.cameraTarget);
}

// Builds from the player's own data the entry that CCharShow would have made, then takes the same
// way through AddPlayer.
Task<> CharacterCtrl::AddSinglePlayer() {
    const auto& own = *Player().character;
    auto& shown = charCaches[own.guid];
    *shown.character = Character(own.guid, own.name, own.race, own.gender);
    shown.character->UpdateModelInfo();
    WearOwn(*shown.character);
    co_await AddPlayer(shown);
    // AddPlayer can end without a character, as in a fight or when he does not get ready, hence
    // the check.
    if (auto* me = GetMePlayer()) me->isSingle = true;
}

// ---- moving and leaving

void CharacterCtrl::MovePlayer(const std::string& guid, glm::vec3 pos, bool safeMove) {
    const auto shown = charCaches.find(guid);
    if (shown == charCaches.end()) return;
    // Kept even when he is not drawn or not ready, so that he appears later at his last place and
    // not at the one where he was first shown.
    shown->second.character->position = pos;
    auto* character = characters.Find(guid);
    if (!character || !character->IsReady()) return;
    // Only others have their place changed by RandSpineZ; the player himself goes exactly where he
    // is told.
    character->MoveTo(character->isMe ? pos : VectorExtension::RandSpineZ(pos), safeMove);
}

/// The player's own character walks as he wants.
void CharacterCtrl::CCharMove(const DataPacket::CCharMove& packet) {
    if (!IsMe(packet.guid)) MovePlayer(packet.guid, PlaceOf(packet), false);
}

void CharacterCtrl::CCharForceMove(const DataPacket::CCharForceMove& packet) {
    // Unlike CCharMove, this moves the player's own character too.
    MovePlayer(packet.guid, PlaceOf(packet), true);
}

void CharacterCtrl::CCharQuit(const DataPacket::CCharQuit& packet) {
    charCaches.erase(packet.guid);
    characters.Remove(packet.guid);
}

void CharacterCtrl::RemoveAll() {
    charCaches.clear();
    characters.RemoveAll();
}

void CharacterCtrl::RemoveOthers() {
    // Runs before the entries are erased, because it needs their guids to reach those who have no
    // character yet.
    for (const auto& [guid, shown] : charCaches)
        if (!IsMe(guid)) characters.Remove(guid);  // also who still waits behind a screen
    std::erase_if(charCaches, [](const auto& shown) { return !IsMe(shown.first); });
    // Catches others who stand in the scene without an entry. The guid is copied, since Guid()
    // refers into the record of the very character that is being removed.
    for (const auto* other : GetPlayerBasesSnapshot(false)) characters.Remove(std::string(other->Guid()));
}

void CharacterCtrl::RemoveOrphanedPlates() {
    // With true, only plates whose target is gone are taken away.
    if (auto* plates = CharacterInfoManager::Instance()) plates->RemoveAll(true);
}

}  // namespace client
