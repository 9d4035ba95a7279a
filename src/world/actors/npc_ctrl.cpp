/*
 * Keeps two sets of actors, the residents found in the scene at the start and those the server
 * shows, and answers from them who is there and who is near. A show packet moves somebody already
 * known or starts Add, which loads a model before it enters the actor in shown. A quit packet
 * removes him at once, or after the dialogue if the player has just spoken to him. Until then his
 * guid waits in leaving, and erasing it there calls the removal off.
 */
#include "world/actors/npc_ctrl.h"

#include "app/const.h"
#include "core/common_services.h"
#include "core/string_tool.h"
#include "data/tables/rows/npc_data.h"
#include "data/tables/table.h"
#include "engine/asset/assets.h"
#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/scene/register.h"
#include "engine/scene/transform.h"
#include "engine/task/combine.h"
#include "engine/task/waits.h"
#include "net/mud_client_mgr.h"
#include "ui/framework/ui_manager.h"
#include "world/actors/character_ctrl.h"
#include "world/actors/ground_plane.h"
#include "world/actors/meeting_places.h"

namespace client {

REGISTER(NpcCtrl)

void NpcCtrl::Started() {
    // An empty oid marks who belongs to the scene, as Add gives the server's actors theirs. The
    // list is filled only here, so residents who join the scene later are not in it.
    for (auto* resident : Scenes::FindAll<NpcBase>(Among::All))
        if (resident->oid.empty()) stateNpcList.push_back(resident);
    auto& packets = CommonServices::ClientManager();
    subscriptions.Listen<&NpcCtrl::CCharShowNPC>(packets.CCharShowNPC);
    subscriptions.Listen<&NpcCtrl::CCharMove>(packets.CCharMove);
    subscriptions.Listen<&NpcCtrl::CCharQuit>(packets.CCharQuit);
    subscriptions.Listen<&NpcCtrl::RemoveAll>(NotifyKey::SYNC_RECONNECT);
}

// ---- coming

namespace {

/// The model of someone whom the server shows as that; empty when he has none of that kind.
std::string ModelOf(const npc_data& row, int npcType) {
    using enum SceneActor::ShownAs;
    const std::string& model = row.npc_model_id;
    const auto isShownAs = [npcType](std::initializer_list<int> types) {
        return std::ranges::count(types, npcType) > 0;
    };
    // Prefix and type must both fit: "NpcA" shown as Resident gives "NpcModels/NpcA.prefab", but
    // shown as Thing it gives an empty string, on which Add logs an error and stops.
    const char* folder = model.starts_with("Npc") && isShownAs({Resident, OfTheStory})            ? "NpcModels/"
                         : model.starts_with("CH") && isShownAs({Resident, Creature, OfTheStory}) ? "BeastModel/"
                         : model.starts_with("Item") && isShownAs({Thing, OfTheStory})            ? "ItemModels/"
                                                                                                  : nullptr;
    return folder ? folder + model + ".prefab" : "";
}

}  // namespace

void NpcCtrl::CCharShowNPC(const DataPacket::CCharShowNPC& packet) {
    // Calls off a removal that still waits for the end of a dialogue. It has to come before the
    // return below, or somebody shown again would vanish afterwards.
    leaving.erase(packet.guid);
    const glm::vec3 pos(packet.x, packet.y, packet.z);
    // A known guid gets no second model. Of the new packet only the position is used, and that
    // only for creatures; oid, facing and exclusive stay as they were.
    if (shown.Knows(packet.guid)) return Move(packet.guid, pos);
    const auto facing = packet.dir == 0 ? Facing::Left : Facing::Right;
    Add({packet.guid, packet.oid, packet.npcId, packet.npcType, pos, facing, packet.exclusive == 1}).Forget();
}

Task<> NpcCtrl::Add(Show show) {
    // The row is used again after the wait for the model, so it must stay valid through the load.
    const auto* row = Find<npc_data>(show.npcId);
    const auto model = row ? ModelOf(*row, show.npcType) : "";
    if (model.empty()) co_return Log::Error("[NpcCtrl] {} has no model to be shown as {}", show.npcId, show.npcType);
    const auto arrival = shown.Expect(show.guid);
    const auto made = co_await Assets::Instantiate(model, &Object(), this);
    if (!made) co_return;
    auto* actor = made->Get<SceneActor>();
    // Time has passed during the load. If the arrival no longer holds, or the model carries no
    // SceneActor, the instance is released, as nothing in shown would ever remove it.
    if (!arrival || !actor) co_return void(Assets::ReleaseInstance(made));
    shown.Add(show.guid, *actor);
    actor->guid = show.guid;
    actor->oid = show.oid;
    actor->npcID = show.npcId;
    actor->npcType = show.npcType;
    // Multiplies the scale the model came with: 0.5 and a row scale of 2 give 1.
    made->GetTransform().SetLocalScale(made->GetTransform().LocalScale() * float(row->scale));
    actor->SetPos(show.pos, true);
    actor->SetFacing(show.facing);
    // petID stays empty here, and by that PetBase knows a creature that lives in the scene.
    if (auto* pet = actor->As<PetBase>()) pet->name = Text(row->npc_name);
    if (auto* item = actor->As<ItemModel>())
        item->exclusive = show.isExclusive;
    else
        actor->CastShadow(shadow);
    // The newcomer may be nearer than the one the button is for, so the choice is made again.
    Tell(&ICharacterCtrl::FindNearNpcButton);
}

// ---- moving and leaving

/// Residents and things stay where they are.
void NpcCtrl::Move(const std::string& guid, glm::vec3 pos) {
    if (auto* pet = GetPet(guid)) pet->SetPos(pos, false);
}

void NpcCtrl::CCharMove(const DataPacket::CCharMove& packet) {
    Move(packet.guid, {packet.x, packet.y, packet.z});
}

void NpcCtrl::CCharQuit(const DataPacket::CCharQuit& packet) {
    if (IsSpokenTo(packet.guid)) return RemoveAfterDialogue(packet.guid).Forget();
    if (shown.Knows(packet.guid)) Remove(packet.guid);
}

void NpcCtrl::Remove(const std::string& guid) {
    shown.Remove(guid);
    Tell(&ICharacterCtrl::FindNearNpcButton);
}

void NpcCtrl::RemoveAll() {
    // Each waiting RemoveAfterDialogue then finds its guid gone and ends without removing anybody.
    leaving.clear();
    shown.RemoveAll([](SceneActor& one) { return !one.As<ItemModel>(); });
}

void NpcCtrl::MarkStoryNpcClicked(const std::string& guid) {
    spokenTo = guid;
    spokenToAt = Clock::Time();
}

bool NpcCtrl::IsSpokenTo(const std::string& guid) const {
    constexpr double lately = 5;
    const auto* npc = GetNpc(guid);
    // A click at second 100 covers a quit up to and including second 105. Only the latest click is
    // remembered, so speaking to somebody else ends the delay for the former one.
    return npc && npc->npcType == SceneActor::OfTheStory && guid == spokenTo && Clock::Time() - spokenToAt <= lately;
}

/// The dialogue may still be loading.
Task<> NpcCtrl::RemoveAfterDialogue(std::string guid) {
    // This object may be destroyed during the waits below, so it is reached through a Ref that is
    // tested afterwards. The guid is a copy for the same reason: the packet need not last that
    // long.
    const Ref<NpcCtrl> self = this;
    // A second quit for the same guid finds it already inserted and starts no second wait.
    if (!leaving.insert(guid).second) co_return;
    const auto isTalking = [] { return Const::Get().isDialogue; };
    // The dialogue gets a moment to begin, 0.25 when its screen already exists and 1.2 when not.
    // If none begins, he is removed without further waiting.
    if (co_await HoldsWithin(UI().GetUI(UIType::DialogueUI) ? 0.25 : 1.2, isTalking))
        co_await Until([=] { return !isTalking(); });
    // Erasing yields 0 when a show packet or RemoveAll has taken the guid out meanwhile, and then
    // nothing is removed.
    if (self && self->leaving.erase(guid)) self->Remove(guid);
}

// ---- who is there

namespace {

template <class Kind, class Actors>
std::vector<Kind*> Those(const Actors& all) {
    std::vector<Kind*> found;
    for (const auto& one : all)
        if (auto* known = one ? one->template As<Kind>() : nullptr) found.push_back(known);
    return found;
}

template <class Kind>
std::vector<Kind*> WithId(std::vector<Kind*> all, const std::string& npcID) {
    std::erase_if(all, [&](const Kind* one) { return one->npcID != npcID; });
    return all;
}

}  // namespace

NpcBase* NpcCtrl::GetNpc(const std::string& guid) const {
    auto* actor = shown.Find(guid);
    return actor ? actor->As<NpcBase>() : nullptr;
}

PetBase* NpcCtrl::GetPet(const std::string& guid) const {
    auto* actor = shown.Find(guid);
    return actor ? actor->As<PetBase>() : nullptr;
}

PetBase* NpcCtrl::GetBoss(const std::string& npcId) const {
    const auto bosses = WithId(Those<PetBase>(shown.All()), npcId);
    // Of several with that id this is the first in the order of shown, not the nearest as in
    // FindActor.
    return bosses.empty() ? nullptr : bosses.front();
}

SceneActor* NpcCtrl::FindActor(const std::string& npcId) const {
    const auto* me = CharacterCtrl::GetMePlayer();
    const auto place = me ? me->GetTransform().Position() : glm::vec3(0);
    // The server's actors come first: one of them is returned even if a scene resident with that
    // id is nearer. Hidden scene residents count here, unlike in HitStateNpc. Without a player,
    // distances are taken from the origin.
    for (const auto& all : {shown.All(), Those<SceneActor>(stateNpcList)})
        if (const auto known = NearestFirst(WithId(all, npcId), place, everywhere); !known.empty())
            return known.front();
    return nullptr;
}

// ---- who is near

std::vector<NpcBase*> NpcCtrl::HitNpcs(glm::vec3 pos, float range) const {
    return NearestFirst(Those<NpcBase>(shown.All()), pos, range);
}

std::vector<PetBase*> NpcCtrl::HitPets(glm::vec3 pos, float range) const {
    return NearestFirst(Those<PetBase>(shown.All()), pos, range);
}

std::vector<ItemModel*> NpcCtrl::HitItems(glm::vec3 pos, float range) const {
    return NearestFirst(Those<ItemModel>(shown.All()), pos, range);
}

/// The scene may hide some of them.
std::vector<NpcBase*> NpcCtrl::HitStateNpc(glm::vec3 pos, float range) const {
    auto near = NearestFirst(Those<NpcBase>(stateNpcList), pos, range);
    std::erase_if(near, [](const NpcBase* one) { return !one->Object().IsActive(); });
    return near;
}

std::vector<NpcBase*> NpcCtrl::HitStateNpcID(glm::vec3 pos, const std::string& npcID, float range) const {
    // Filtering keeps the order, so the result is still the nearest first.
    return WithId(HitStateNpc(pos, range), npcID);
}

std::vector<NpcBase*> NpcCtrl::HitServerNpcID(glm::vec3 pos, const std::string& npcID, float range) const {
    return WithId(HitNpcs(pos, range), npcID);
}

std::vector<ItemModel*> NpcCtrl::HitServerItemID(glm::vec3 pos, const std::string& npcID, float range) const {
    return WithId(HitItems(pos, range), npcID);
}

// ---- INpcCtrl

bool NpcCtrl::IsInTalkRange(const std::string& npcId) const {
    const auto* me = CharacterCtrl::GetMePlayer();
    const auto* actor = FindActor(npcId);
    // Height does not count here, but it does in the Hit searches. With a radius of 3, somebody 2
    // aside and 4 higher is in talk range, yet HitNpcs finds him about 4.5 away and leaves him
    // out.
    return me && actor && GroundDistance(me->GetTransform().Position(), actor->Position()) < me->npcTalkRadius;
}

std::optional<glm::vec3> NpcCtrl::GetApproachPos(const std::string& npcId) const {
    const auto* me = CharacterCtrl::GetMePlayer();
    if (!me) return std::nullopt;
    // May give a place for somebody of whom HasNpc says no, since the tool falls back on the
    // table.
    return NpcPositionTool::TryGetNpcApproachPos(npcId, me->GetTransform().Position(), me->npcTalkRadius);
}

void NpcCtrl::FaceToFace(const std::string& npcId) {
    if (auto* actor = FindActor(npcId)) SceneCharacterFacingTool::TryFaceToFace(*actor);
}

}  // namespace client
