#include "story/quests/screens/quest_following_group.h"

#include "core/scene_extensions.h"
#include "data/state/data_center.h"
#include "data/state/unlock_data.h"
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

}  // namespace

// ---- one storyline

void QuestFollowing::Created() {
    Extensions::On(*btnClear, [this] { OnBtnClear(); });
    Extensions::On(*btnQuit, [this] { OnBtnQuit(); });
}

void QuestFollowing::Refresh() {
    const auto& lines = *Player().storylineGroup;
    const auto quest = lines.GetStoryLineData(storylineType);
    const bool isMain = storylineType == int(StorylineType::Main), isEnd = quest && quest->IsStorylineMianEnd();
    Object().SetActive(quest && (isMain || !isEnd));
    if (!quest) return;

    const bool isComplete = quest->IsComplete();
    title->SetText(quest->Title);
    content->SetText(isEnd ? quest->Desc : Format("{0} ({1}/{2})", quest->Desc, quest->Current, quest->Target));
    clear->SetActive(isComplete);
    hint->SetActive(isComplete);
    btnQuit->Object().SetActive(quest->GivpUp && !isComplete);
    ShowReward(*quest);
}

void QuestFollowing::ShowReward(const GuideQuestData& quest) {
    const bool isEnd = quest.IsStorylineMianEnd();
    beastIcon->Object().SetActive(!isEnd && quest.IsPet);
    itemIcon->Object().SetActive(!isEnd && !quest.IsPet);
    if (isEnd) return;
    if (quest.IsPet)
        beastIcon->SetPet(Pet(quest.Guid, PetData::maxAbilityLevel));
    else
        itemIcon->SetItem(quest.Guid, quest.Amount);
}

void QuestFollowing::OnBtnClear() {
    auto& lines = *Player().storylineGroup;
    const auto quest = lines.GetStoryLineData(storylineType);
    if (!quest) return;
    if (!quest->IsComplete()) return Send(AskWhatToDo, *quest);
    if (lines.IsHandedIn(quest->GuestId)) return;
    // What it opens is presented first; the last of that asks the server to go on.
    auto& unlock = *Player().unlockData;
    if (!unlock.GetUnlockInfo(quest->GuestId).empty())
        unlock.EnqueueUnlockAni(quest->GuestId, quest->GuestId);
    else if (!unlock.HasUnlockAni())
        lines.HandIn(quest->GuestId);
}

void QuestFollowing::OnBtnQuit() {
    if (const auto quest = Player().storylineGroup->GetStoryLineData(storylineType)) Send(GiveUp, *quest);
}

// ---- all of them

void QuestFollowingGroup::Created() {
    auto& packets = CommonServices::ClientManager();
    subscriptions.Listen<&QuestFollowingGroup::Refresh>(packets.CStoryline);
    subscriptions.Listen<&QuestFollowingGroup::Refresh>(packets.CStorylineUpdate);
    Extensions::On(*flap, [this] { OnMove(); });
}

void QuestFollowingGroup::Refresh() {
    bool hasOtherLines = false;
    for (const auto& line : {questFollowingMain, questFollowingSubOne, questFollowingSubTwo, questFollowingSubThree,
                             questFollowingActivity}) {
        const bool wasThere = line->Object().IsSwitchedOn();
        line->Refresh();
        hasOtherLines |= line->Object().IsSwitchedOn() != wasThere;
    }
    if (hasOtherLines) Extensions::ScrollToTop(*scrollRect);
}

void QuestFollowingGroup::OnMove() {
    constexpr float seconds = 0.5f;
    isAside = !isAside;
    flap->SetInteractable(false);
    auto& panel = *rectQuestFollowingGroup;
    const glm::vec2 to(isAside ? -panel.Width() : 0, panel.AnchoredPosition().y);
    TweenAnchoredPosition(panel, to, seconds).OnEnded([this] {
        arrow->SetLocalScale({isAside ? -1 : 1, 1, 1});
        flap->SetInteractable(true);
    });
}

}  // namespace client
