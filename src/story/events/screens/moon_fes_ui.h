#pragma once

#include "core/subscriptions.h"
#include "engine/tween/tween.h"
#include "ui/framework/covered_request.h"
#include "ui/framework/ui_base.h"

namespace engine {
class Button;
}

namespace client {

class ButtonPlus;
class ItemIcon;
class MoonQuestion;

/// The quiz of the moon festival: how it goes, then today's questions one by one, and the day's reward.
class MoonFesUI : public UIBase {
    DESCRIBE(MoonFesUI, UIBase,
             FIELDS(leftTimeText, scoreText, scoreMaxText, rankBtn, infoGroup, gotoButton, gotoButtonText, question,
                    nextButton, nextButtonText, rewardPopup, rewardPopupCloseButton, rewardCorrectCountText,
                    rewardItemIcon))

 public:
    enum class OpenMode { Info, ClaimReward };

    /// With today's questions, or with the reward for them.
    static void Open();
    /// The way to today's questions, then to the reward for them; both only once a day.
    static void ShowWayIn(ButtonPlus& button, Label& text);

 private:
    void InitOnceEvents() override;
    void OnShow(const Arg& mode) override;
    void OnHide() override;
    void OnClose() override;
    bool UseDefaultBackTransition() const override { return true; }

    void Refresh();
    void RefreshScore();
    void TurnToQuestions();
    void AskQuestion();
    void WaitForVerdict(int choice);
    void OnVerdict();
    void ClaimReward();
    Task<> ShowReward();
    void RefreshButtons();

    Ref<Label> leftTimeText, scoreText, scoreMaxText;
    Ref<ButtonPlus> rankBtn;

    Ref<SceneObject> infoGroup;
    Ref<ButtonPlus> gotoButton;
    Ref<Label> gotoButtonText;

    Ref<MoonQuestion> question;
    Ref<ButtonPlus> nextButton;  // to the next question, or to the reward
    Ref<Label> nextButtonText;

    Ref<SceneObject> rewardPopup;
    Ref<Button> rewardPopupCloseButton;
    Ref<Label> rewardCorrectCountText;
    Ref<ItemIcon> rewardItemIcon;

    // The last verdict may come before the server's count does.
    int rightBefore = 0, rightToday = 0;

    Tween turning;
    CoveredRequest asking{this}, answering{this}, claiming{this};
    Subscriptions subscriptions{this};
};

}  // namespace client
