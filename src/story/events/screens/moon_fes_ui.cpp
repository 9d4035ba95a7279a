/*
 * Runs the day's quiz against the server: an information page, the questions one after another,
 * and the reward. AskQuestion sends for a question, and the countdown that comes back makes
 * Refresh start MoonQuestion's clock. When that ends, handedIn leads to WaitForVerdict, and the
 * server's verdict returns through Refresh to OnVerdict. The three requests share RefreshButtons,
 * which locks the buttons while one of them is pending. What the server last said is read from the
 * player's moonFesData, so each step checks LastCommand and the pending flag before it acts.
 */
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

// Cross and Circle have the same numbers as in MoonQuestion::Choice, so a choice is sent as it is.
// The 2 that Choice calls Abandoned is never handed in, so it cannot be mistaken for
// StartQuestion.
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

/// Not what it has told before the next question was asked for.
Reply Tells(MoonFesData::Command news) {
    const auto isIt = [](int command) { return Quiz().LastCommand == command && !Quiz().IsQuestionStartPending; };
    return {NotifyKey::RefreshMoonFesUI, isIt, int(news)};
}

/// The next question, or after the last one of today how the player stands.
Reply GoesOn() {
    const auto isOver = [] {
        // ActivityInfo alone is not enough, since it counts as an answer only when no question is
        // left for today.
        return MoonFesData::Command(Quiz().LastCommand) == MoonFesData::Command::ActivityInfo &&
               Quiz().IsTodayAnswered();
    };
    return Tells(MoonFesData::Command::Countdown).Or({NotifyKey::RefreshMoonFesUI, isOver});
}

bool CanClaim() {
    return Quiz().IsTodayAnswered() && Quiz().RewardFlag == MoonFesData::Claimable;
}

}  // namespace

void MoonFesUI::Open() {
    // ClaimReward is only a wish here; OnShow asks CanClaim again before it sends anything.
    const auto mode = Quiz().IsTodayAnswered() ? OpenMode::ClaimReward : OpenMode::Info;
    UI().ShowNextWithUITransition(UIType::MoonFesUI, mode).Forget();
}

void MoonFesUI::ShowWayIn(ButtonPlus& button, Label& text) {
    // Three states: questions left gives activity_10106, a reward waiting gives activity_10107,
    // and answered with nothing to claim gives activity_10104 with the button locked.
    const bool isDone = Quiz().IsTodayAnswered() && !CanClaim();
    button.SetInteractable(!isDone);
    text.SetText(Text(isDone ? "activity_10104" : CanClaim() ? "activity_10107" : "activity_10106"));
}

void MoonFesUI::InitOnceEvents() {
    subscriptions.Listen<&MoonFesUI::Refresh>(NotifyKey::RefreshMoonFesUI);
    subscriptions.Listen<&MoonFesUI::WaitForVerdict>(question->handedIn);
    // A request that starts or ends changes which buttons may be pressed, so all three redraw
    // them.
    for (auto* request : {&asking, &answering, &claiming}) request->changed = [this] { RefreshButtons(); };
    claiming.answered = [this] { ShowReward().Forget(); };
    Extensions::On(*rankBtn,
                   [] { UI().ShowNextWithUITransition(UIType::MoonFesRankingUI, FightType::MoonFestival).Forget(); });
    Extensions::On(*gotoButton, [this] { CanClaim() ? ClaimReward() : TurnToQuestions(); });
    Extensions::On(*nextButton, [this] { Quiz().IsTodayAnswered() ? ClaimReward() : AskQuestion(); });
    Extensions::On(*rewardPopupCloseButton, [this] { OnBack(); });
}

void MoonFesUI::OnShow(const Arg& mode) {
    // A page turn left from the last showing would otherwise still hide the information and ask
    // for a question. The alpha is restored because that turn fades it to 0.
    turning.Kill();
    infoGroup->GetOrAdd<CanvasGroup>().SetAlpha(1);
    infoGroup->SetActive(true);
    question->Object().SetActive(false);
    rewardPopup->SetActive(false);
    // Set outright, since rightToday otherwise only rises and would carry over an earlier day's
    // count.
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
    // Does nothing if OnHide has already handed in, because the clock no longer runs then.
    question->HandIn();
}

// ---- what the server says

void MoonFesUI::Refresh() {
    if (!IsDisplayed()) return;
    RefreshScore();
    // While a new question is awaited, LastCommand may still be the old verdict, which must not be
    // drawn over the question just shown.
    if (Quiz().IsQuestionStartPending) return;
    // The verdict on the last question stays until the player goes on.
    const auto news = MoonFesData::Command(Quiz().LastCommand);
    if (news == MoonFesData::Command::AnswerResponse) OnVerdict();
    if (news != MoonFesData::Command::Countdown) return;
    // Show stops the clock and Begin starts it, so the order matters. A choice already made for
    // the same text id is kept. The buttons come last, as the next button depends on IsRunning.
    question->Show(Quiz().CurrentQuestion, Quiz().QuestionTextId);
    question->Begin(Quiz().CountdownSeconds);
    RefreshButtons();
}

void MoonFesUI::RefreshScore() {
    const auto definition = Definition();
    scoreText->SetText(ToText(Quiz().TotalCorrectCount));
    // Without a definition the quiz's own total stands in.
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
    // The pages change places between the two fades, when the first is invisible; the second gets
    // alpha 0 before it is activated, so it does not flash up.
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
    // Taken before the question is sent for, as the base to which OnVerdict adds.
    rightBefore = Quiz().TodayCorrectCount;
    question->Show(Quiz().CurrentQuestion, Quiz().QuestionTextId);
    const auto ask = [] {
        Send(StartQuestion);
        Player().moonFesData->MarkQuestionStarted();
    };
    asking.Ask("moon question", ask, GoesOn()).Forget();
}

/// The server judges whoever has not chosen, too.
void MoonFesUI::WaitForVerdict(int choice) {
    // With no choice an empty question is passed, so nothing is sent and only the verdict is
    // awaited.
    const auto handIn = choice == MoonQuestion::None ? Question() : Question(&Send, choice);
    answering.Ask("moon answer", handIn, Tells(MoonFesData::Command::AnswerResponse)).Forget();
}

void MoonFesUI::OnVerdict() {
    const bool isRight = Quiz().AnswerChoice == Quiz().Answer;
    // Adds to rightBefore and not to rightToday, so a verdict handled twice counts once. With 3
    // right before, a right answer gives 4 each time, even while the server's count still says 3.
    rightToday = std::max(rightToday, rightBefore + isRight);
    question->Judge(Quiz().AnswerChoice, Quiz().Answer);
    RefreshButtons();
}

void MoonFesUI::RefreshButtons() {
    const bool isFree = !asking.IsPending() && !answering.IsPending() && !claiming.IsPending();
    // Hidden while the time runs or a question is on its way; while an answer or a claim is
    // pending it remains visible but locked.
    nextButton->Object().SetActive(!question->IsRunning() && !asking.IsPending());
    const bool isClaimed = Quiz().IsTodayAnswered() && Quiz().RewardFlag == MoonFesData::Claimed;
    nextButton->SetInteractable(isFree && !isClaimed);
    nextButtonText->SetText(Text(isClaimed                  ? "activity_10104"
                                 : Quiz().IsTodayAnswered() ? "activity_10107"
                                                            : "下一題"));
    ShowWayIn(*gotoButton, *gotoButtonText);
    // Must follow ShowWayIn, which sets the same button by the state of the day alone.
    if (!isFree) gotoButton->SetInteractable(false);
}

// ---- the day's reward

void MoonFesUI::ClaimReward() {
    claiming.Ask("moon reward", {&Send, int(Claim)}, Tells(MoonFesData::Command::Reward)).Forget();
}

Task<> MoonFesUI::ShowReward() {
    const auto definition = Definition();
    if (!definition) co_return;
    // The screen may be gone or hidden by the time the icon has loaded, so self is tested before
    // any member is used again. The popup opens only after the icon is ready.
    const Ref<MoonFesUI> self(this);
    rewardCorrectCountText->SetText(ToText(rightToday));
    co_await rewardItemIcon->SetItemAsync(definition->RewardItemId, definition->RewardAmount, {.showInfoUI = true});
    if (self && IsDisplayed()) rewardPopup->SetActive(true);
}

}  // namespace client
