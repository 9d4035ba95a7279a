#include "story/events/screens/moon_fes_ui.h"

#include "core/control_bindings.h"
#include "data/state/data_center.h"
#include "engine/base/log.h"
#include "engine/scene/register.h"
#include "engine/ui/canvas.h"
#include "engine/ui/label.h"
#include "game/stages/fight_type.h"
#include "render/screen_person.h"
#include "story/events/activity_data.h"
#include "story/events/event_definitions.h"
#include "story/events/event_models.h"
#include "story/events/screens/moon_question.h"
#include "ui/framework/ui_manager.h"
#include "ui/widgets/countdown.h"
#include "ui/widgets/icons/item_icon.h"

namespace client {

REGISTER(MoonFesUI)

namespace {

enum Request { Cross = 0, Circle = 1, StartQuestion = 2, Claim = 3 };

void Send(int request) {
    ActivityData::SActivityReward(MoonFesData::EventId, request);
}

const MoonFesData& Quiz() {
    return *Player().moonFesData;
}

std::optional<MoonFesActivityDefinition> Definition() {
    const auto activity = Player().activityData->GetActivityById(MoonFesData::EventId);
    return activity ? MoonFesActivityDefinition::Of(*activity) : std::nullopt;
}

bool CanClaim() {
    return Quiz().IsTodayAnswered() && Quiz().RewardFlag == MoonFesData::Claimable;
}

}  // namespace

void MoonFesUI::ShowWayIn(ButtonPlus& button, Label& text) {
    const bool isDone = Quiz().IsTodayAnswered() && !CanClaim();
    button.SetInteractable(!isDone);
    text.SetText(Text(isDone ? "activity_10104" : CanClaim() ? "activity_10107" : "activity_10106"));
}

void MoonFesUI::InitOnceEvents() {
    subscriptions.Listen<&MoonFesUI::Refresh>(NotifyKey::RefreshMoonFesUI);
    subscriptions.Listen<&MoonFesUI::WaitForVerdict>(question->handedIn);
    Extensions::On(*rankBtn,
                   [] { UI().ShowNextWithUITransition(UIType::MoonFesRankingUI, FightType::MoonFestival).Forget(); });
    Extensions::On(*gotoButton, [this] { CanClaim() ? ClaimReward() : TurnToQuestions(); });
    Extensions::On(*nextButton, [this] { Quiz().IsTodayAnswered() ? ClaimReward() : AskQuestion(); });
    Extensions::On(*rewardPopupCloseButton, [this] { OnBack(); });
}

void MoonFesUI::OnShow(const Arg& mode) {
    turning.Kill();
    infoGroup->GetOrAdd<CanvasGroup>().SetAlpha(1);
    infoGroup->SetActive(true);
    question->Object().SetActive(false);
    rewardPopup->SetActive(false);
    rightBefore = rightToday = Quiz().TodayCorrectCount;

    const auto activity = Player().activityData->GetActivityById(MoonFesData::EventId);
    if (!activity) Log::Error("[MoonFesUI] 找不到 EVENT008 ActivityBase");
    Countdown::On(*leftTimeText, [](int64_t left) {
        return TimeHelper::SessionFormatTime(double(left));
    }).ShowUntil(activity ? activity->timeStampActivityEnd : 0);
    RefreshScore();
    loading.Track(question->player->Dress(Player().GetOwnedAvatarData()), "player");
    if (const auto* asked = mode.As<OpenMode>(); asked && *asked == OpenMode::ClaimReward && CanClaim()) ClaimReward();
}

/// Who has chosen before he looks elsewhere has made up his mind. Others may come back in time.
void MoonFesUI::OnHide() {
    if (question->HasChosen()) question->HandIn();
}

void MoonFesUI::OnClose() {
    question->HandIn();
}

// ---- what the server says

void MoonFesUI::Refresh() {
    if (!IsDisplayed()) return;
    RefreshScore();
    if (Quiz().IsQuestionStartPending) return;
    switch (MoonFesData::Command(Quiz().LastCommand)) {
        case MoonFesData::Command::ActivityInfo:
            // The verdict on the last question stays until the player goes on. After the last one of today he hears
            // this in place of another question.
            if (Quiz().IsTodayAnswered()) asking.Answer();
            break;
        case MoonFesData::Command::Countdown:
            asking.Answer();
            question->Show(Quiz().CurrentQuestion, Quiz().QuestionTextId);
            question->Begin(Quiz().CountdownSeconds);
            RefreshButtons();
            break;
        case MoonFesData::Command::AnswerResponse:
            OnVerdict();
            break;
        case MoonFesData::Command::Reward:
            if (claiming.Answer()) ShowReward().Forget();
            break;
    }
}

void MoonFesUI::RefreshScore() {
    const auto definition = Definition();
    scoreText->SetText(ToText(Quiz().TotalCorrectCount));
    scoreMaxText->SetText(ToText(definition ? definition->TotalQuestionCount : Quiz().TotalQuestionCount));
    rightToday = std::max(rightToday, Quiz().TodayCorrectCount);
    RefreshButtons();
}

// ---- question by question

void MoonFesUI::TurnToQuestions() {
    constexpr float PageFadeSeconds = 0.1f;
    if (turning.IsRunning()) return;
    auto& questions = question->Object().GetOrAdd<CanvasGroup>();
    turning = Tween::Sequence(this);
    turning.Append(TweenAlpha(infoGroup->GetOrAdd<CanvasGroup>(), 0, PageFadeSeconds));
    turning.AppendCallback([this, &questions] {
        infoGroup->SetActive(false);
        questions.SetAlpha(0);
        question->Object().SetActive(true);
        AskQuestion();
    });
    turning.Append(TweenAlpha(questions, 1, PageFadeSeconds));
}

/// The time begins with the server's answer. Without one he may ask again.
void MoonFesUI::AskQuestion() {
    rightBefore = Quiz().TodayCorrectCount;
    question->Show(Quiz().CurrentQuestion, Quiz().QuestionTextId);
    Ask(asking, "moon question", [] {
        Send(StartQuestion);
        Player().moonFesData->MarkQuestionStarted();
    });
}

/// The server judges whoever has not chosen, too.
void MoonFesUI::WaitForVerdict(int choice) {
    if (choice != MoonQuestion::None) Send(choice);
    Ask(answering, "moon answer", [] {});
}

void MoonFesUI::OnVerdict() {
    const bool isRight = Quiz().AnswerChoice == Quiz().Answer;
    rightToday = std::max(rightToday, rightBefore + isRight);
    question->Judge(Quiz().AnswerChoice, Quiz().Answer);
    answering.Answer();
    RefreshButtons();
}

void MoonFesUI::Ask(CoveredRequest& request, const char* name, std::function<void()> ask) {
    request.changed = [this] { RefreshButtons(); };
    request.Send({.name = name, .ask = std::move(ask), .cover = CoveredRequest::Cover::None}).Forget();
}

void MoonFesUI::RefreshButtons() {
    const bool isFree = !asking.IsPending() && !answering.IsPending() && !claiming.IsPending();
    nextButton->Object().SetActive(!question->IsRunning() && !asking.IsPending());
    const bool isClaimed = Quiz().IsTodayAnswered() && Quiz().RewardFlag == MoonFesData::Claimed;
    nextButton->SetInteractable(isFree && !isClaimed);
    nextButtonText->SetText(Text(isClaimed                  ? "activity_10104"
                                 : Quiz().IsTodayAnswered() ? "activity_10107"
                                                            : "下一題"));
    ShowWayIn(*gotoButton, *gotoButtonText);
    if (!isFree) gotoButton->SetInteractable(false);
}

// ---- the day's reward

void MoonFesUI::ClaimReward() {
    Ask(claiming, "moon reward", [] { Send(Claim); });
}

Task<> MoonFesUI::ShowReward() {
    const auto definition = Definition();
    if (!definition) co_return;
    const Ref<MoonFesUI> self(this);
    rewardCorrectCountText->SetText(ToText(rightToday));
    co_await rewardItemIcon->SetItemAsync(definition->RewardItemId, definition->RewardAmount, {.showInfoUI = true});
    if (self && IsDisplayed()) rewardPopup->SetActive(true);
}

}  // namespace client
