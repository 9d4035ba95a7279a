#pragma once

#include "core/subscriptions.h"
#include "data/tables/rows/user_fable_info.h"
#include "engine/ui/template_rows.h"
#include "ui/framework/covered_request.h"
#include "ui/framework/ui_base.h"

namespace client {

class BookUpItem;
class ButtonPlus;
class FableFilterPanel;
class FairytalContentList;
class HistoryRecordItem;
class Pet;
class TrainingUIModuleMobview;
struct FableTrainingRecord;

/// Here the player chooses the books that go along into a training, and begins it. Its argument is the number of the
/// hatchery's box.
class TrainingPrepareUI : public UIBase {
    DESCRIBE(TrainingPrepareUI, UIBase,
             FIELDS(creature, prophecyAcount, prophecyAcountMax, ROW(prophecyObj), books, btnUnEquip, txtUnEquip,
                    objRecommendation, itemGroup, historyGroup, ROW(cloneHistoryItem), historyTextGroup,
                    recordAmountText, recordMaxText, historyBtn, allListBtn, filterTarget, filterPanel),
             OPERATIONS(OnSend, OnShowRecord, OnShowList, OnShowFilter))

 private:
    void InitOnceComponents() override;
    void InitOnceEvents() override;
    void OnShow(const Arg& box) override;
    bool UseDefaultBackTransition() const override { return true; }

    void OnShowList() { ShowHistory(false); }
    void OnShowFilter();
    void OnClickSearch();
    void RefreshBook();

    // ---- the books that go along
    /// Into the first empty place, or out again. False when there is no room.
    bool Toggle(const std::string& uid, bool isAnimated);

    // ---- what went along earlier
    void OnShowRecord();
    void ShowHistory(bool isShown);
    void ShowRecord(HistoryRecordItem& row, const FableTrainingRecord& record);
    void TogglePin(HistoryRecordItem& row, const std::string& petId);
    void Apply(const FableTrainingRecord& record);
    /// He may take it along today, too.
    bool IsOffered(const std::string& uid) const;
    /// The record that the places show; 0 for none.
    void Mark(int64_t timestamp);

    // ---- the training
    void OnSend();
    void Train();
    void Remember() const;
    static Task<> ShowTraining(int box);

    Ref<TrainingUIModuleMobview> creature;
    Ref<Label> prophecyAcount, prophecyAcountMax;
    Ref<BookUpItem> prophecyObj;
    TemplateRows<BookUpItem> places{prophecyObj};
    Ref<FairytalContentList> books;
    Ref<ButtonPlus> btnUnEquip;
    Ref<Label> txtUnEquip;
    Ref<SceneObject> objRecommendation;  // says that the book suits the creature

    Ref<SceneObject> itemGroup, historyGroup, historyTextGroup, historyBtn, allListBtn, filterTarget;
    Ref<HistoryRecordItem> cloneHistoryItem;
    TemplateRows<HistoryRecordItem> records{cloneHistoryItem};
    Ref<Label> recordAmountText, recordMaxText;
    int recordAmount = 0;  // of those that are pinned
    Ref<FableFilterPanel> filterPanel;

    int eggDetailSlotId = 0;
    std::shared_ptr<Pet> pet;                   // in that box; null when there is none
    std::vector<user_fable_info> prophecyList;  // all that he may take
    std::vector<std::string> chosen;            // by place, by uid; empty for a place with none
    CoveredRequest training{this};
    Subscriptions subscriptions{this};
};

}  // namespace client
