#pragma once

#include "core/subscriptions.h"
#include "engine/task/generation.h"
#include "engine/ui/template_rows.h"
#include "ui/framework/panel.h"

namespace engine {
class Animator;
class Label;
class ScrollBar;
}  // namespace engine

namespace client {

class ChallengeAccItem;
struct PetNotesData;
struct book_pet_quest;

/// How much of something is needed; stamped once the player has done it.
class MissionItemClearStamp : public Component {
    DESCRIBE(MissionItemClearStamp, Component, FIELDS(targetText, clearIcon))

 public:
    void SetData(int threshold, bool isDone);

 private:
    Ref<Label> targetText;
    Ref<SceneObject> clearIcon;
};

/// One thing to do with a kind of creature, again and again.
class MissionItem : public Component {
    DESCRIBE(MissionItem, Component, FIELDS(NAME(titleText), nowText, ROW(clearStampTemplate)))

 public:
    void SetData(const std::string& title, int done, const std::vector<int>& thresholds);

 private:
    Ref<Label> titleText, nowText;
    Ref<MissionItemClearStamp> clearStampTemplate;
    TemplateRows<MissionItemClearStamp> stamps{clearStampTemplate};
};

/// The player's research on a kind of creature, and what it earns him.
class BookNotePopupUI : public Component, public IPanel {
    DESCRIBE(BookNotePopupUI, Component,
             FIELDS(animator, ROW(missionItemTemplate), rewardProgressBar, COUNT(rewardPhaseItems, 5)),
             OPERATIONS(Close))

 public:
    /// With what is known; the server tells how far he has come by now.
    void Open(const std::string& newPetId);
    void Close() override { CloseAsync().Forget(); }
    bool IsOpen() const override { return !isClosing; }

 private:
    void Enabled() override;
    void Disabled() override { subscriptions.Clear(); }
    void OnPetNotesDataUpdated(const std::string& updatedId);

    void Refresh();
    void ShowRewards(const std::vector<const book_pet_quest*>& quests, const PetNotesData& notes);
    void CollectReward();
    Task<> CloseAsync();

    Ref<Animator> animator;
    Ref<MissionItem> missionItemTemplate;
    TemplateRows<MissionItem> missions{missionItemTemplate};
    Ref<ScrollBar> rewardProgressBar;
    std::vector<Ref<ChallengeAccItem>> rewardPhaseItems;

    std::string petId;
    bool isClosing = false;
    Generation openings{this};
    Subscriptions subscriptions{this};
};

}  // namespace client
