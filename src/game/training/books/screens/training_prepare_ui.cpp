/*
 * Lets the player fill a fixed number of places with books, by hand or from an earlier record, and
 * sends them off with the creature in the box. The vector chosen is the state that the rest
 * follows: Toggle changes it, and RefreshBook brings the button, the frames and the count in line
 * with it. A choice in the list comes back through whenChosen to RefreshBook. On sending, the uids
 * go into SelectFables of the player's record, from where Train and Remember read them once the
 * player has confirmed.
 */
#include "game/training/books/screens/training_prepare_ui.h"

#include <fmt/ranges.h>

#include <algorithm>

#include "core/popup_text.h"
#include "core/time_tools.h"
#include "data/state/data_center.h"
#include "data/tables/table.h"
#include "engine/scene/register.h"
#include "engine/task/combine.h"
#include "engine/ui/label.h"
#include "game/eggs/mob_egg_factory_data.h"
#include "game/pets/pet.h"
#include "game/training/beast_master_data.h"
#include "game/training/books/fable_training_data.h"
#include "game/training/books/screens/beast_master_msg.h"
#include "game/training/books/screens/book_up_item.h"
#include "game/training/books/screens/history_record_item.h"
#include "game/training/books/widgets/fable_filter_panel.h"
#include "game/training/books/widgets/fairytal_content_list.h"
#include "game/training/widgets/training_mobview.h"
#include "net/mud_server_mgr.h"
#include "ui/framework/ui_manager.h"
#include "ui/widgets/buttons/button_plus.h"

namespace client {

REGISTER(TrainingPrepareUI)

void TrainingPrepareUI::InitOnceComponents() {
    // An index means the same place in chosen and in places, so the size is set once here and
    // entries are emptied later, not erased.
    chosen.resize(size_t(Player().beastMasterData->BeastMasterBookConst));
    prophecyAcountMax->SetText(ToText(chosen.size()));
}

void TrainingPrepareUI::InitOnceEvents() {
    Extensions::On(*btnUnEquip, [this] {
        // A change by hand means that the places no longer show the applied record, so its mark
        // goes. When Toggle finds no room, nothing has changed and the mark stays.
        if (Toggle(books->Chosen(), true)) Mark(0);
    });
    books->whenChosen = [this] { RefreshBook(); };
    filterPanel->action = [this] { OnClickSearch(); };
}

void TrainingPrepareUI::OnShow(const Arg& box) {
    eggDetailSlotId = box.To<int>();
    const auto hatched = Player().mobEggFactoryData->GetHatchData(eggDetailSlotId);
    pet = hatched ? hatched->pet : nullptr;
    creature->Object().SetActive(pet != nullptr);
    if (pet) creature->RefreshUI(*hatched, false);

    // Each showing starts with no book taken along. Filling the rows from chosen gives one row for
    // each place, also for the empty ones.
    std::ranges::fill(chosen, "");
    places.Fill(chosen, [](BookUpItem& place, const std::string&) { place.Init(); });

    prophecyList = Player().beastMasterData->GetUnlockProphecyList();
    // The return value is how many books at the front are recommended. With 2, the uids at indexes
    // 0 and 1 get the mark. The set must be ready before ShowBooks, which reads it while filling
    // the covers.
    const size_t recommended = PutRecommendedFirst(prophecyList, pet.get());
    books->recommended.clear();
    for (size_t i = 0; i < recommended; ++i) books->recommended.insert(prophecyList[i].uid);
    loading.Track(books->ShowBooks(prophecyList), "books");
    // ShowBooks has already led here through whenChosen if there are books. With an empty list it
    // doesn't call back, and the button and the count would keep their old state.
    RefreshBook();
    OnShowList();
}

void TrainingPrepareUI::OnShowFilter() {
    filterPanel->Object().SetActive(true);
}

void TrainingPrepareUI::OnClickSearch() {
    // Filters the full list each time, not the books in sight, so a wider search brings books
    // back. The places keep their books even when the filter hides them.
    books->ShowBooks(FilterBooks(prophecyList, filterPanel->GetFilters())).Forget();
}

// ---- the books that go along

/// What can be done with the one that shows in full.
void TrainingPrepareUI::RefreshBook() {
    const auto& uid = books->Chosen();
    // Empty places hold empty strings, so without the first test an empty uid would count as a
    // book that goes along.
    const bool goesAlong = !uid.empty() && std::ranges::count(chosen, uid) > 0;
    btnUnEquip->SetInteractable(IsOffered(uid));
    txtUnEquip->SetText(Text(goesAlong ? "Incubate_remove" : "Incubate_pull"));
    objRecommendation->SetActive(books->recommended.contains(uid));
    for (size_t i = 0; i < chosen.size(); ++i) places[i].select->SetActive(goesAlong && chosen[i] == uid);
    for (size_t i = 0; i < records.Size(); ++i) records[i].Mark(uid);
    // Taken places are all places less the empty ones: 5 places with 3 empty strings show 2.
    prophecyAcount->SetText(ToText(chosen.size() - size_t(std::ranges::count(chosen, ""))));
}

bool TrainingPrepareUI::Toggle(const std::string& uid, bool isAnimated) {
    // Taking a book out leaves a gap and doesn't move the others. From A, B, C, removing B gives
    // A, empty, C, and the next book goes into the second place.
    auto place = std::ranges::find(chosen, uid);
    if (place != chosen.end()) {
        place->clear();
        places[size_t(place - chosen.begin())].Init();
    } else {
        place = std::ranges::find(chosen, "");
        if (place == chosen.end()) return ShowPopupText(Text("Incubate_tip02")), false;
        *place = uid;
        auto& filled = places[size_t(place - chosen.begin())];
        filled.SetData(Player().beastMasterData->GetServerToUserFableInfo(uid), books->recommended.contains(uid),
                       isAnimated);
        // The uid is held by value, since the button is tapped long after this call. Tapping a
        // place shows its book in full and doesn't remove it.
        Extensions::On(*filled.button, [this, uid] { books->Choose(uid); });
    }
    RefreshBook();
    return true;
}

// ---- what went along earlier

void TrainingPrepareUI::ShowHistory(bool isShown) {
    for (const auto& part : {historyGroup, historyTextGroup, allListBtn}) part->SetActive(isShown);
    for (const auto& part : {itemGroup, filterTarget, historyBtn}) part->SetActive(!isShown);
}

void TrainingPrepareUI::OnShowRecord() {
    ShowHistory(true);
    auto shown = FableTrainingDataManager::Get().GetRecords(CommonServices::myGuid());
    // Pairs compare the pin first and the time second, in descending order. A pinned record of
    // time 5 comes before a pinned one of time 3, and both before an unpinned one of time 9.
    std::ranges::stable_sort(shown, std::greater(),
                             [](const auto& record) { return std::pair(record.isPinned, record.timestamp); });
    records.Fill(shown, [this](HistoryRecordItem& row, const auto& record) { ShowRecord(row, record); });
    recordMaxText->SetText(ToText(FableTrainingDataManager::maxRecordCount));
    recordAmount = int(std::ranges::count(shown, true, &FableTrainingRecord::isPinned));
    recordAmountText->SetText(ToText(recordAmount));
}

void TrainingPrepareUI::ShowRecord(HistoryRecordItem& row, const FableTrainingRecord& record) {
    // A book that is still on offer is chosen by uid and so shows at its present level. The other
    // overload takes the row from the record.
    row.bookTapped = [this](const user_fable_info& book) {
        if (IsOffered(book.uid))
            books->Choose(book.uid);
        else
            books->Choose(book);  // as it was then
    };
    row.SetData(record);
    row.Mark(books->Chosen());
    // The record is captured by value because the sorted list is local to OnShowRecord and is gone
    // when the button is tapped.
    Extensions::On(*row.button, [this, record] { Apply(record); });
    Extensions::On(*row.pinButton, [this, &row, petId = record.beastId] { TogglePin(row, petId); });
}

void TrainingPrepareUI::TogglePin(HistoryRecordItem& row, const std::string& petId) {
    // The pin sign in the row serves as the present state, and the new state is its opposite. The
    // rows keep their order until the records are opened again.
    const bool isPinned = !row.target->IsSwitchedOn();
    FableTrainingDataManager::Get().SetPinned(CommonServices::myGuid(), petId, isPinned);
    row.target->SetActive(isPinned);
    recordAmount += isPinned ? 1 : -1;
    recordAmountText->SetText(ToText(recordAmount));
}

/// The books at the levels that they have now, in place of those that were chosen.
void TrainingPrepareUI::Apply(const FableTrainingRecord& record) {
    // Goes over a copy, because Toggle empties the entries of chosen, and uid would otherwise
    // refer to the very string being cleared.
    for (const auto& uid : std::vector(chosen))
        if (!uid.empty()) Toggle(uid, false);
    Mark(record.timestamp);
    for (const auto& id : record.Books()) {
        // The id in the record only leads to the uid. Toggle then looks up the player's own row
        // for it, which has the present level. Books that are unknown or not on offer are left
        // out, and the rest move up.
        const auto* book = Find<user_fable_info>(id);
        if (!book || !IsOffered(book->uid)) continue;
        books->Choose(book->uid);
        Toggle(book->uid, false);
    }
}

bool TrainingPrepareUI::IsOffered(const std::string& uid) const {
    return std::ranges::count(prophecyList, uid, &user_fable_info::uid) > 0;
}

void TrainingPrepareUI::Mark(int64_t timestamp) {
    for (size_t i = 0; i < records.Size(); ++i) records[i].mark->SetActive(records[i].timestamp == timestamp);
}

// ---- the training

/// Shows what goes along, and asks.
void TrainingPrepareUI::OnSend() {
    // The server gets only real uids, in the order of the places: A, empty, C becomes A, C. The
    // copy leaves the gaps in chosen as they are.
    auto going = chosen;
    std::erase(going, "");
    Player().beastMasterData->SelectFables = going;
    // The question may outlast this screen, so its answer goes through a Ref that is tested first.
    const BeastMasterMSGArgs question{[screen = Ref<TrainingPrepareUI>(this)] {
        if (screen) screen->Train();
    }};
    UI().Show(UIType::BeastMasterMSG, question).Forget();
}

void TrainingPrepareUI::Train() {
    enum { BeginTraining = 9 };
    // The callbacks carry the number itself and don't reach back into this screen, which
    // ShowTraining closes.
    const int box = eggDetailSlotId;
    training
        .Send({.name = "training of box " + std::to_string(box),
               .before = [] { UI().Close(UIType::BeastMasterMSG); },
               .ask = {CommonServices::ServerManager().SEggHatch, int(BeginTraining), box,
                       Values(Player().beastMasterData->SelectFables)},
               .answer = Reply(MobEggFactoryData::trainingStarted, box),
               .opens = [box] { return ShowTraining(box); }})
        .Forget();
    Remember();
}

void TrainingPrepareUI::Remember() const {
    const auto& master = *Player().beastMasterData;
    // A record needs both a creature and at least one book.
    if (!pet || master.SelectFables.empty()) return;
    std::vector<std::string> ids;
    // Keeps the id of the player's present row, not the uid, as Apply looks the rows up by id. The
    // ids are joined by underscores into one string.
    for (const auto& uid : master.SelectFables) ids.push_back(master.GetServerToUserFableInfo(uid).id);
    FableTrainingDataManager::Get().AddRecord(CommonServices::myGuid(), fmt::format("{}", fmt::join(ids, "_")),
                                              pet->data.Id(), DateTool::GetNowTimeStamp());
}

/// In the place of this screen, so that the way back leads to the hatchery.
Task<> TrainingPrepareUI::ShowTraining(int box) {
    UI().Close(UIType::TrainingPrepareUI);
    return WithoutResult(UI().ShowNextReadyForTransition(UIType::NewTrainingUI, box));
}

}  // namespace client
