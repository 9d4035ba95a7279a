/*
 * Shows the player's current storylines as cards in a panel that slides aside. A storyline packet
 * makes the group refresh each card, and a card takes its quest from the shared storyline data,
 * then sets its texts, reward and animations. A tap on an unfinished card asks the server what to
 * do; on a finished one it leads to handing the quest in, after anything that it unlocks has been
 * presented. Giving up only sends a request, and the card waits for the next packet.
 */
#include "story/quests/screens/quest_following_group.h"

#include "app/current_scene.h"
#include "core/popup_text.h"
#include "core/scene_extensions.h"
#include "data/state/data_center.h"
#include "data/state/neighbours.h"
#include "data/state/unlock_data.h"
#include "engine/anim/animator.h"
#include "engine/base/format.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "engine/ui/scroll_area.h"
#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"
#include "story/quests/storyline_group.h"
#include "ui/widgets/buttons/button_plus.h"
#include "ui/widgets/icons/beast_icon.h"
#include "ui/widgets/icons/item_icon.h"

namespace client {

REGISTER(QuestFollowing)
REGISTER(QuestFollowingGroup)

namespace {

enum { AskWhatToDo = 1, GiveUp = 3 };

void Send(int cmd, const GuideQuestData& quest) {
    CommonServices::ServerManager().SStoryline.SendData(cmd, {quest.GuestId});
}

/// By that trigger into that state, unless it plays already.
void Lead(Animator& animator, const char* trigger, const char* state) {
    // Setting the trigger again would restart or queue a state that is already playing.
    if (animator.IsLive() && animator.IsIn(state)) return;
    // A trigger left from an earlier call could otherwise still pull the animator into another
    // state later.
    for (const auto& other : animator.Parameters(ParameterKind::Trigger)) animator.ResetTrigger(other);
    animator.SetTrigger(trigger);
}

}  // namespace

// ---- one storyline

void QuestFollowing::Created() {
    Extensions::On(*btnClear, [this] { OnBtnClear(); });
    Extensions::On(*btnQuit, [this] { OnBtnQuit(); });
    subscriptions.Listen<&QuestFollowing::OnStartDropdown>(NotifyKey::OnStartDropdown);
    subscriptions.Listen<&QuestFollowing::OnCancelDropdown>(NotifyKey::OnCancelDropdown);
}

void QuestFollowing::Refresh() {
    // When the storyline has no data, the card keeps the quest it had.
    if (const auto next = Player().storylineGroup->GetStoryLineData(storylineType)) quest = next;
    const bool isMain = storylineType == int(StorylineType::Main), isEnd = quest && quest->IsStorylineMianEnd();
    // The main storyline stays visible after its end, while other cards vanish. A card that never
    // had a quest is hidden, and the rest of the method needs one.
    Object().SetActive(quest && (isMain || !isEnd));
    if (!quest) return;

    const bool isComplete = quest->IsComplete();
    title->SetText(quest->Title);
    // Progress reads like "Desc (2/5)"; at the end of the storyline there is nothing to count.
    content->SetText(isEnd ? quest->Desc : Format("{0} ({1}/{2})", quest->Desc, quest->Current, quest->Target));
    clear->SetActive(isComplete);
    btnQuit->Object().SetActive(quest->GivpUp && !isComplete);
    ShowReward();
    Move();
}

void QuestFollowing::ShowReward() {
    // Without a reward both icons go off. Otherwise exactly one is on, so a card reused for
    // another quest does not keep the old icon.
    const bool hasReward = !quest->IsStorylineMianEnd() && IsValid(quest->Guid);
    beastIcon->Object().SetActive(hasReward && quest->IsPet);
    itemIcon->Object().SetActive(hasReward && !quest->IsPet);
    if (!hasReward) return;
    if (quest->IsPet)
        beastIcon->SetPet(Pet(quest->Guid, PetData::maxAbilityLevel));
    else
        itemIcon->SetItem(quest->Guid, quest->Amount);
}

// Needs a quest. The end is tested before completion, so a finished storyline rests instead of
// inviting a tap.
void QuestFollowing::Move() {
    const bool isEnd = quest->IsStorylineMianEnd();
    DrawAttention(!isEnd && Player().storylineGroup->IsCheckAllComplete());
    if (isEnd)
        Lead(*questGroupAnimator, "off", "Quest_BG_FX_00");
    else if (quest->IsComplete())
        Lead(*questGroupAnimator, "end", "Quest_BG_FX_02");
    else
        Lead(*questGroupAnimator, "on", "Quest_BG_FX_01");
}

void QuestFollowing::DrawAttention(bool on) {
    on ? Lead(*hintAnimator, "new", "Quest_New_01") : Lead(*hintAnimator, "off", "Quest_New_00");
}

void QuestFollowing::OnCancelDropdown() {
    // Puts the animations back to what the quest's state asks for; before the first data there is
    // no quest.
    if (quest) Move();
}

void QuestFollowing::OnBtnClear() {
    if (!quest) return;
    if (quest->Current < quest->Target) {
        Lead(*questGroupAnimator, "off", "Quest_BG_FX_00");
        // The handler keeps the tapped quest itself, so a Refresh in between cannot make it ask
        // about another one.
        return AskFor("story " + quest->GuestId, [asked = quest] { Send(AskWhatToDo, *asked); });
    }
    auto& lines = *Player().storylineGroup;
    // Further taps on a quest that was handed in do nothing.
    if (lines.IsHandedIn(quest->GuestId)) return;
    // What it opens is presented first; the last of that asks the server to go on.
    auto& unlock = *Player().unlockData;
    // A quest that opens something is queued under its own id. One that opens nothing is handed in
    // at once, but only if no presentation is waiting; otherwise this tap just moves the waiting
    // ones along below.
    if (!unlock.GetUnlockInfo(quest->GuestId).empty())
        unlock.EnqueueUnlockAni(quest->GuestId, quest->GuestId);
    else if (!unlock.HasUnlockAni())
        lines.HandIn(quest->GuestId);
    // With an empty queue the hand-in above was all there was to do.
    if (!unlock.HasUnlockAni()) return;
    if (IsInHub())
        unlock.ResumeUnlockAni();  // nothing lies over the card, so what came before may have failed to load
    else
        ShowPopupText(InLanguage("回到村莊後繼續", "This goes on in the village"));
}

void QuestFollowing::OnBtnQuit() {
    // The card is not changed here.
    if (quest) Send(GiveUp, *quest);
}

// ---- all of them

void QuestFollowingGroup::Created() {
    auto& packets = CommonServices::ClientManager();
    // Both packets refresh all the cards, whichever storyline they concern.
    subscriptions.Listen<&QuestFollowingGroup::Refresh>(packets.CStoryline);
    subscriptions.Listen<&QuestFollowingGroup::Refresh>(packets.CStorylineUpdate);
    Extensions::On(*flap, [this] { OnMove(); });
}

void QuestFollowingGroup::Refresh() {
    bool hasOtherLines = false;
    for (const auto& line : {questFollowingMain, questFollowingSubOne, questFollowingSubTwo, questFollowingSubThree,
                             questFollowingActivity}) {
        // Compared with the state after Refresh, so only a card that appears or vanishes scrolls
        // the list to the top. Progress from 2/5 to 3/5 leaves the player's scroll position alone.
        const bool wasThere = line->Object().IsSwitchedOn();
        line->Refresh();
        hasOtherLines |= line->Object().IsSwitchedOn() != wasThere;
    }
    if (hasOtherLines) Extensions::ScrollToTop(*scrollRect);
}

void QuestFollowingGroup::OnMove() {
    constexpr float seconds = 0.5f;
    isAside = !isAside;
    // Off until the slide ends, so that a second tap cannot start an opposite slide half way.
    flap->SetInteractable(false);
    auto& panel = *rectQuestFollowingGroup;
    // A panel 400 wide goes to x -400 when put aside and back to 0 when opened; its height on the
    // screen is kept.
    const glm::vec2 to(isAside ? -panel.Width() : 0, panel.AnchoredPosition().y);
    TweenAnchoredPosition(panel, to, seconds).OnEnded([this] {
        // The side was switched before the slide began, so the arrow turns to match the place now
        // reached.
        arrow->SetLocalScale({isAside ? -1 : 1, 1, 1});
        flap->SetInteractable(true);
    });
}

}  // namespace client
