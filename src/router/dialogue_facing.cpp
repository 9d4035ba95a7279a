/*
 * Shows a dialogue with an NPC and has the two face each other. Without a pending SGoto this
 * happens at once. During one, the rest is handed to the facility entry as its answer: it waits
 * for the dialogue, switches the scene objects on, and then waits for one of the candidates to
 * appear.
 */
#include "core/string_tool.h"
#include "data/tables/rows/dialogue_square.h"
#include "data/tables/table.h"
#include "engine/base/log.h"
#include "engine/task/combine.h"
#include "engine/task/waits.h"
#include "router/neighbours.h"
#include "router/pending_sgoto.h"
#include "router/ui_arguments.h"
#include "story/dialogue/dialogue_packet.h"
#include "ui/framework/neighbours.h"
#include "ui/framework/ui_manager.h"

namespace client {

namespace {

/// Whom a dialogue may be with, the likeliest first.
using Candidates = std::vector<std::string>;

/// Of a dialogue in the square.
std::string SpeakerOf(const std::string& dialogueId) {
    const auto* row = dialogueId.starts_with("DS") ? Find<dialogue_square>(dialogueId) : nullptr;
    return row && row->speaker_name.starts_with("NC") ? row->speaker_name : std::string();
}

/// The first of them who is there; empty when nobody is.
std::string FindTarget(const Candidates& candidates) {
    const auto* npcs = INpcCtrl::Current();
    if (!npcs) return {};
    const auto found = std::ranges::find_if(candidates, [npcs](const auto& id) { return npcs->HasNpc(id); });
    return found == candidates.end() ? std::string() : *found;
}

void Face(const std::string& dialogueId, const Candidates& candidates) {
    // Having nobody to face is no error; only named candidates who are all absent are logged.
    if (candidates.empty() || !INpcCtrl::Current()) return;
    const auto npc = FindTarget(candidates);
    if (!npc.empty()) return INpcCtrl::Current()->FaceToFace(npc);
    Log::Error("[對話面向] 找不到目標 NPC。dialogue:{}, candidates:{}", dialogueId, fmt::join(candidates, "/"));
}

/// The server has moved the player: the scene may still be filling.
Task<> FaceWhenSceneReady(std::string dialogueId, Candidates candidates) {
    constexpr double DialogueFacingReadyTimeoutSeconds = 3;
    const auto isThere = [candidates] { return !FindTarget(candidates).empty(); };
    // The scene is asked again until one candidate is there. After three seconds it is logged and
    // the dialogue goes on without facing.
    if (!co_await HoldsWithin(DialogueFacingReadyTimeoutSeconds, isThere, &Clock::UnscaledTime))
        co_return Log::Error("[對話面向] SGoto 等待場景角色逾時。dialogue:{}, candidates:{}", dialogueId,
                             fmt::join(candidates, "/"));
    co_await NextFrame();  // until he has his place
    Face(dialogueId, candidates);
}

}  // namespace

void SystemUiManager::ShowNpcDialogue(DialoguePacket packet, const Arguments& args) {
    // Taken before the packet is moved away below.
    const std::string id = packet.arg;
    Candidates candidates;
    // The order is the priority: the caller's argument, the speaker in the table, then the NPC of
    // the pending trip. Invalid ids and repeats are dropped, so the same NPC from two places is
    // listed once.
    for (const auto& npc : {ArgumentOf(args, "npc"), SpeakerOf(id), pendingSgoto ? pendingSgoto->npcId : ""})
        if (IsValid(npc) && std::ranges::count(candidates, npc) == 0) candidates.push_back(npc);

    if (!pendingSgoto) Face(id, candidates);
    const bool hasBackground = packet.dialogueMode == DialoguePacket::AvgMode;
    const auto dialogue = hasBackground ? UI().ShowNext(UIType::DialogueUI, std::move(packet))
                                        : UI().Show(UIType::DialogueUI, std::move(packet));
    if (!pendingSgoto) return;
    // Captures nothing and takes parameters instead: those live in the coroutine's own frame,
    // while captures would go with the lambda object at the first chance.
    const auto complete = [](Task<bool> dialogue, std::string id, Candidates candidates) -> Task<> {
        co_await dialogue;
        co_await WaitUntilUiShowing(UIType::DialogueUI);
        Tell(&ISceneObjects::SetSceneObjRootActiveForUITransition, true);
        co_await FaceWhenSceneReady(id, candidates);
    };
    // The dialogue has already been asked for above; the answer only waits for it and finishes the
    // scene.
    facilityEntry.Answer([=] { return complete(dialogue, id, candidates); });
}

}  // namespace client
