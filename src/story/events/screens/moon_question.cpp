/*
 * Handles one true-or-false question: its text, the two toggles, the clock and the reaction of the
 * player's figure. Show prepares it, Begin opens the toggles and starts the time, and HandIn
 * closes them and reports the choice through handedIn. Judge can be reached twice, from the local
 * table and then from the server, and shows the same result only once.
 */
#include "story/events/screens/moon_question.h"

#include "core/control_bindings.h"
#include "data/tables/rows/interaction.h"
#include "data/tables/rows/quiz_bank.h"
#include "data/tables/table.h"
#include "engine/base/log.h"
#include "engine/scene/register.h"
#include "engine/ui/control.h"
#include "engine/ui/label.h"
#include "render/screen_person.h"
#include "ui/widgets/countdown.h"

namespace client {

REGISTER(MoonQuestion)

void MoonQuestion::Created() {
    const auto offer = [this](const Ref<Toggle>& toggle, int offered) {
        Extensions::On(*toggle, [this, toggle, offered](bool isOn) {
            isOn ? Choose(offered) : toggle->SetOnSilently(choice == offered);  // a second tap takes nothing back
        });
    };
    offer(correctAnswerToggle, Circle);
    offer(wrongAnswerToggle, Cross);
}

void MoonQuestion::Show(int number, const std::string& textId) {
    // Only another text id drops the choice. This comes before Clear, which sets the toggles from
    // it.
    if (std::exchange(shown, textId) != textId) choice = None;
    Clear();
    const auto rows = Rows<quiz_bank>([&](const quiz_bank& row) { return row.qz_des == textId; });
    if (rows.empty()) Log::Error("[MoonFesUI] quiz_bank 找不到題庫 QQ：{}", textId);
    // None means that HandIn leaves the judging to the server.
    rightAnswer = rows.empty() ? None : rows.front()->qz_ans;
    questNumText->SetText(Text("activity_10038", number));
    questContentText->SetText(Text(textId));
}

void MoonQuestion::Clear() {
    StopClock();
    // Forgotten for each showing, or the same pair on the next question would be taken for a
    // repeat and not shown.
    judged = {None, None};
    // The list is in the order of Choice, Cross 0 and Circle 1. None becomes a huge index as
    // size_t, so neither toggle is on.
    Extensions::SetOnly({wrongAnswerToggle, correctAnswerToggle}, size_t(choice));
    correctObj->SetActive(false);
    wrongObj->SetActive(false);
    player->HideProps();
    player->Act("idle", true);
}

// ---- while the time runs

void MoonQuestion::Begin(int seconds) {
    constexpr int MaxDisplayedCountdownSeconds = 9;
    // Set before the check for seconds, because HandIn returns at once when the clock is not
    // running.
    isRunning = true;
    if (seconds <= 0) return HandIn();
    LetAnswer(true);
    Countdown::On(*countDownText, [](int64_t left) {
        // The answer is handed in when the shown time ends: 5 seconds stay 5, but 15 become 9.
        return std::to_string(left);
    }).ShowFor(std::min(seconds, MaxDisplayedCountdownSeconds), [this] { HandIn(); });
}

void MoonQuestion::StopClock() {
    isRunning = false;
    LetAnswer(false);
    // There is no Countdown on the label until Begin has run for the first time.
    if (auto* clock = countDownText->Get<Countdown>()) clock->Stop();
    countDownText->SetText("0");
}

void MoonQuestion::LetAnswer(bool can) {
    correctAnswerToggle->SetInteractable(can);
    wrongAnswerToggle->SetInteractable(can);
}

void MoonQuestion::Choose(int newChoice) {
    constexpr int CircleInteractionId = 19, CrossInteractionId = 20;
    choice = newChoice;
    Extensions::SetOnly({wrongAnswerToggle, correctAnswerToggle}, size_t(choice));
    const auto* sign = Find<interaction>(choice == Circle ? CircleInteractionId : CrossInteractionId);
    // The choice stands even without a row for the sign; only the placard is missing.
    if (!sign) return Log::Error("[MoonFesUI] interaction 找不到舉牌動作：{}", choice);
    player->HoldPlacard(sign->interact_ID);
}

// ---- afterwards

void MoonQuestion::HandIn() {
    if (!isRunning) return;
    // Clears isRunning first, so a second call cannot report the answer again.
    StopClock();
    const int chosen = choice;
    if (chosen != None && rightAnswer != None) Judge(chosen, rightAnswer);
    handedIn(chosen);
}

void MoonQuestion::Judge(int given, int answer) {
    StopClock();
    // The server's verdict usually repeats the local one and ends here, so the figure does not act
    // twice; a different verdict is shown anew.
    if (std::exchange(judged, {given, answer}) == std::pair(given, answer)) return;
    const bool isRight = given != Abandoned && given == answer;
    Extensions::SetOnly({wrongAnswerToggle, correctAnswerToggle}, size_t(given));
    player->HideProps();
    correctObj->SetActive(isRight);
    wrongObj->SetActive(!isRight);
    player->ActOnce(isRight ? "happy" : "sad");
}

}  // namespace client
