/*
 * Shows how far the player has come with one pet: a line of stamps for each kind of mission, and a
 * row of reward phases for what is completed. Open draws what is already known and asks the server
 * for the current notes; when those are announced for the same pet, Refresh draws everything
 * again. Claiming only sends a request. Closing plays an animation first, and openings lets a new
 * Open call off the switching off at its end.
 */
#include "collection/screens/book_note_popup_ui.h"

#include "collection/book_list_data.h"
#include "core/number_tools.h"
#include "core/string_tool.h"
#include "data/state/data_center.h"
#include "engine/anim/animator.h"
#include "engine/base/split_reader.h"
#include "engine/scene/register.h"
#include "engine/task/waits.h"
#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "game/pets/pet.h"
#include "meta/inventory/item_list.h"
#include "net/mud_server_mgr.h"
#include "story/quests/quest_data.h"
#include "story/quests/widgets/challenge_acc_item.h"

namespace client {

REGISTER(MissionItemClearStamp)
REGISTER(MissionItem)
REGISTER(BookNotePopupUI)

void MissionItemClearStamp::SetData(int threshold, bool isDone) {
    targetText->SetText(ToText(threshold));
    clearIcon->SetActive(isDone);
}

void MissionItem::SetData(const std::string& title, int done, const std::vector<int>& thresholds) {
    titleText->SetText(title);
    nowText->SetText(ToText(done));
    stamps.Fill(thresholds,
                [done](MissionItemClearStamp& stamp, int threshold) { stamp.SetData(threshold, threshold <= done); });
}

void BookNotePopupUI::Open(const std::string& newPetId) {
    petId = newPetId;
    // A closing animation may still be running; without this its end would switch off the popup
    // just opened.
    openings.End();
    isClosing = false;
    Object().SetActive(true);
    animator->Play("booknotepopup_in");
    Refresh();
    CommonServices::ServerManager().SClick.SendData("ui_pet_notes", petId);
}

void BookNotePopupUI::Enabled() {
    subscriptions.Listen<&BookNotePopupUI::OnPetNotesDataUpdated>(NotifyKey::RefreshPetNotesData);
}

void BookNotePopupUI::OnPetNotesDataUpdated(const std::string& updatedId) {
    // Notes of a pet looked at earlier may arrive late and do not concern what is shown now.
    if (updatedId == petId) Refresh();
}

void BookNotePopupUI::Refresh() {
    // Lasts beyond the call, so quests can refer to it when the pet has no row; the popup then has
    // neither missions nor rewards.
    static const std::vector<const book_pet_quest*> none;
    auto& book = *Player().BookListData;
    const auto* row = BookListData::GetBookPetByPetId(petId);
    if (!row) Log::Error("[BookNotePopupUI] 找不到 book_pet：{}", petId);
    const auto& quests = row ? BookListData::GetPetQuestList(*row) : none;
    const auto* known = book.GetPetNotesData(petId);
    const PetNotesData notes = known ? *known : PetNotesData();

    struct Mission {
        const book_pet_quest* quest;
        int done;
    };
    // Pairs each kind of quest with its own count from the notes.
    std::vector<Mission> shown{{BookListData::NotesQuestOf(quests, BookListData::Training), notes.TrainCount},
                               {BookListData::NotesQuestOf(quests, BookListData::Medals), notes.MedalCount},
                               {BookListData::NotesQuestOf(quests, BookListData::Skills), notes.SkillCount}};
    // A pet need not have all three kinds; those without a quest go, as the lines below read the
    // quest unchecked.
    std::erase_if(shown, [](const Mission& mission) { return !mission.quest; });
    const auto name = Text(book.GetPet(petId)->data.Name());
    missions.Fill(shown, [&](MissionItem& line, const Mission& mission) {
        line.SetData(Text(mission.quest->pet_quest_desc, name), mission.done,
                     BookListData::ParsePetNotesIntList(mission.quest->type_detail));
    });
    ShowRewards(quests, notes);
}

void BookNotePopupUI::ShowRewards(const std::vector<const book_pet_quest*>& quests, const PetNotesData& notes) {
    const auto* quest = BookListData::NotesQuestOf(quests, BookListData::Rewards);
    // Without a rewards quest there are no milestones, and the loop below hides all phases.
    const auto milestones = quest ? BookListData::ParsePetNotesIntList(quest->type_detail) : std::vector<int>();
    const SplitReader rewards(quest ? quest->reward : "", ',');
    const int done = BookListData::CalculateCompletedPetNotesCount(quests, notes);
    rewardProgressBar->SetSize(MathUtility::CalculateSegmentedProgress(done, milestones));
    for (size_t i = 0; i < rewardPhaseItems.size(); ++i) {
        auto& phase = *rewardPhaseItems[i];
        // Phases and milestones go by the same index: with three milestones the first three phases
        // show and the rest are hidden.
        phase.Object().SetActive(i < milestones.size());
        if (i >= milestones.size()) continue;
        const auto gifts = Reward(rewards.Text(i)).items;
        // Claimed is asked first, since a claimed phase has usually been reached as well. With 4
        // done and milestones 2, 4 and 6, of which the first is claimed, the phases are Claimed,
        // Complete and Open.
        const int state = notes.RewardClaimed[i]  ? QuestItem::Claimed
                          : done >= milestones[i] ? QuestItem::Complete
                                                  : QuestItem::Open;
        phase.claim = [this] { CollectReward(); };
        phase
            .InitAsync("", milestones[i], state, gifts.empty() ? "" : gifts[0].data.Id(),
                       gifts.empty() ? 0 : gifts[0].amount)
            .Forget();
    }
}

/// The server gives all that he has reached.
void BookNotePopupUI::CollectReward() {
    constexpr int notesReward = 7;
    // Only the pet is named, not the phase that was tapped. The phases keep their state until a
    // later Refresh draws them.
    CommonServices::ServerManager().SReward.SendData(notesReward, {petId});
}

Task<> BookNotePopupUI::CloseAsync() {
    // A second Close during the animation does nothing; the flag stays set until the next Open.
    if (std::exchange(isClosing, true)) co_return;
    const auto run = openings.Begin();
    animator->Play("booknotepopup_out");
    co_await Delay(animator->Length(), this);
    // Open ends this run, so a popup opened again during the delay stays.
    if (run) Object().SetActive(false);
}

}  // namespace client
