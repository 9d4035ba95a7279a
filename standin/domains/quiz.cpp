/*
 * Runs a quiz in which a question is asked, judged and followed by the next until the day's three
 * are through and the reward can be claimed. The player's Quiz holds where he stands, and TellQuiz
 * sends it at login and after a verdict. AskQuestion starts the clock by setting end; Judge,
 * called by an answer or by the timer, stops it.
 */
#include "data/tables/rows/activity_group.h"
#include "data/tables/rows/quiz_bank.h"
#include "engine/base/split_reader.h"
#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"
#include "standin/domains.h"
#include "standin/domains/quests.h"
#include "standin/game.h"
#include "standin/tables.h"

// The quiz of the moon festival: three questions a day, and mooncakes for whoever has seen all of them.
namespace standin {

using namespace DataPacket;
using boost::json::array;

namespace {

enum Message { Info = 1, Countdown, Verdict, Reward };
// The numbers matter, as Judge compares them with qz_ans; None is what the timer passes when no
// answer came.
enum Choice { Cross, Circle, None };
enum RewardState { NotEarned, Claimable, Claimed };
constexpr const char* festival = "EVENT008";
constexpr int questionsADay = 3, questionsInAll = 30;

struct Quiz {
    int question = 1;  // of today
    int rightToday = 0, right = 0;
    RewardState reward = NotEarned;
    int end = 0;  // of the time for the question; 0 before it is asked
};

// Questions count from 1 and rows from 0, so question 1 is row 0; at throws if the table is too
// short.
const client::quiz_bank& QuestionOf(const Quiz& quiz) {
    return Table<client::quiz_bank>().at(size_t(quiz.question - 1));
}

void TellQuiz(Player& player) {
    if (Table<client::quiz_bank>().empty()) return;  // in tests with tables of their own
    const auto& quiz = player.Of<Quiz>();
    player.Send<CEvent>(festival, Info,
                        array{quiz.question, QuestionOf(quiz).qz_des, quiz.rightToday, questionsADay, quiz.right,
                              questionsInAll, int(quiz.reward)});
}

void Judge(Player& player, int choice) {
    constexpr int days = 91, rightAnswers = 92;
    auto& quiz = player.Of<Quiz>();
    // No question is running: an answer that comes unasked or twice ends here.
    if (quiz.end == 0) return;
    quiz.end = 0;
    const int answer = QuestionOf(quiz).qz_ans;
    player.Send<CEvent>(festival, Verdict, array{quiz.question, choice, answer});
    if (choice == answer) {
        ++quiz.rightToday;
        ++quiz.right;
        CountQuests(player, Deed::Event, {rightAnswers});
    }
    if (quiz.question < questionsADay) {
        ++quiz.question;
    } else {
        quiz.reward = Claimable;
        CountQuests(player, Deed::Event, {days});
    }
    TellQuiz(player);
}

/// Asked again, it tells what is left of the time.
void AskQuestion(Player& player) {
    constexpr int seconds = 9, patience = 4;  // an answer may be late
    auto& quiz = player.Of<Quiz>();
    if (quiz.reward != NotEarned) return TellQuiz(player);
    if (quiz.end == 0) {
        quiz.end = Now() + seconds;
        // Fires after 13 seconds. If the player has moved on, the number differs and nothing
        // happens; the third question keeps its number once answered, and there Judge returns
        // because end is 0.
        player.After(seconds + patience, [asked = quiz.question](Player& player) {
            if (player.Of<Quiz>().question == asked) Judge(player, None);
        });
    }
    // Asked again after 5 seconds, this sends 4; during the patience it sends 0.
    player.Send<CEvent>(festival, Countdown, array{quiz.question, std::max(0, quiz.end - Now())});
}

void ClaimReward(Player& player) {
    const auto* activity = Find(&client::activity_group::activity_id, std::string(festival));
    auto& quiz = player.Of<Quiz>();
    if (quiz.reward != Claimable) return;
    quiz.reward = Claimed;
    const engine::SplitReader coefficient(activity->activity_coefficient, ',');
    // Parts count from 0, so the item is the fifth and its amount the sixth.
    const auto& item = coefficient.Text(4);
    const int amount = coefficient.Number(5);
    player.Give(item, amount);
    player.Send<CEvent>(festival, Reward, array{item, amount});
}

}  // namespace

void AddQuiz(Game& game) {
    game.AtBirth([](Player& player) {
        if (player.IsSettled()) player.Of<Quiz>() = {.question = 2, .rightToday = 1, .right = 14};
    });
    game.AtLogin(TellQuiz);
    game.On<SEvent>(festival, [](Player& player, const SEvent& request) {
        // Claim is 3. Other numbers are answers: 1 is Circle and the rest Cross, so None cannot
        // come from a request.
        enum { Start = 2, Claim };
        if (request.n == Start)
            AskQuestion(player);
        else if (request.n == Claim)
            ClaimReward(player);
        else
            Judge(player, request.n == Circle ? Circle : Cross);
    });
}

}  // namespace standin
