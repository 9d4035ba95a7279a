/*
 * Turns server rows into the state of four festival events and works out the shares and rates that
 * go with them. Fields are read by position, so rows are measured before they are read. Two of the
 * classes take a whole row through SetServerData and keep a flag that says whether the last one
 * counted. The other two take numbered commands and end each one they accept with a notification,
 * sent after the new values are in place. A row that is too short changes nothing but that flag.
 */
#include "story/events/event_models.h"

#include <cmath>

#include "core/subscriptions.h"
#include "data/state/notice_id.h"
#include "engine/base/array_reader.h"
#include "engine/base/format.h"
#include "engine/base/log.h"

namespace client {

namespace {

std::string JsonText(const boost::json::array& data) {
    return boost::json::serialize(data);
}

// Servers that are older than the client send less.
bool IsComplete(std::string_view event, int cmd, const boost::json::array& data, size_t expected) {
    // The expected size is a minimum: a longer row passes, and the fields beyond it are simply not
    // read.
    if (data.size() >= expected) return true;
    Log::Error("[{}] CEvent cmd={} 欄位不足：expected={}, actual={}, data={}", event, cmd, expected, data.size(),
               JsonText(data));
    return false;
}

}  // namespace

std::string CountPair::ToText() const {
    return Format("{0}/{1}", count, max);
}

bool ZongziCoalitionActivityData::SetServerData(const boost::json::array& data) {
    if (data.size() < 15) {
        Log::Error("[ZongziCoalitionActivityData] PROP_EVENT018 欄位不足，需 15 欄，實際 data={}", JsonText(data));
        return HasServerData = false;
    }
    // The order of the arguments is the order of the fields in the row: three for each side, the
    // shared maximum, then four pairs of count and maximum. That makes the 15 checked above, so a
    // new field must change both places.
    ArrayReader(data).ReadInto(North.submitCount, North.referenceCount, North.totalCount, South.submitCount,
                               South.referenceCount, South.totalCount, ServerSubmitMaxCount, Rice.count, Rice.max,
                               Ingredient.count, Ingredient.max, Leaf.count, Leaf.max, GiftPack.count, GiftPack.max);
    return HasServerData = true;
}

float ZongziCoalitionActivityData::CalculateFactionRatio(int northTotal, int southTotal) {
    // Widened before adding, because two totals that each fit an int may not fit one together: 1.5
    // billion twice is 3 billion.
    const int64_t total = int64_t(northTotal) + southTotal;
    // Totals of 300 and 100 give 0.75 for the first side. With a sum below 1 there is nothing to
    // divide by, so both sides get half.
    return total < 1 ? 0.5f : float(northTotal) / float(total);
}

// What is missing up to the reference weighs only a twentieth of what was handed in, so early
// gains count for much. With 10 handed in and a reference of 110, the gap of 100 weighs 5, and 10
// / 15 * 0.999 is about 0.666. At or above the reference the gap is 0 and the rate stays at 0.999.
// With nothing handed in it is 0.
float ZongziCoalitionActivityData::CalculateRankingRate(int submitCount, int referenceCount) {
    constexpr float gapWeight = 0.05f, top = 0.999f;
    const auto gap = std::max<int64_t>(0, int64_t(referenceCount) - submitCount);
    const float all = float(gap) * gapWeight + float(submitCount);
    return all > 0 ? float(submitCount) / all * top : 0;
}

// Takes a share, not a percentage: 0.666 becomes 66.6%, and 0.5 becomes 50% without a decimal.
std::string ZongziCoalitionActivityData::FormatPercent(float rate) {
    return Format("{0:0.#}%", rate * 100);
}

bool DishOutThePowerActivityData::SetServerData(const boost::json::array& data) {
    if (data.size() < 6) {
        Log::Error("[DishOutThePowerActivityData] PROP_EVENT020 欄位不足，需 6 欄，實際 data={}", JsonText(data));
        return hasServerData = false;
    }
    ArrayReader(data).ReadInto(drops[0].count, drops[0].max, drops[1].count, drops[1].max, drops[2].count,
                               drops[2].max);
    return hasServerData = true;
}

// The place of the id in the list is also the index into drops, so the list must keep the order in
// which SetServerData fills the pairs.
const CountPair* DishOutThePowerActivityData::TryGetProgress(const std::string& itemId) const {
    static constexpr std::array<std::string_view, 3> items = {"IT120301", "IT120302", "IT120303"};
    const auto item = std::ranges::find(items, itemId);
    return hasServerData && item != items.end() ? &drops[size_t(item - items.begin())] : nullptr;
}

void MeetingMagpieBridgeData::CEvent(int cmd, const boost::json::array& data) {
    Log::Info("[鵲橋相遇] CEvent cmd:{}, data:{}", cmd, JsonText(data));
    const ArrayReader row(data);
    // Built aside from its defaults and moved in whole at the end. Nothing of the last find can
    // linger, command 1 gets its idle state for free, and an early return leaves the present state
    // untouched.
    MeetingMagpieBridgeData next;
    switch (cmd) {
        case 1:  // nothing waits any more
            break;
        case 2: {
            if (!IsComplete("鵲橋相遇", cmd, data, 16)) return;
            row.ReadInto(next.RewardItemId, next.RewardAmount, next.Player.guid, next.PlayerName, next.Player.race,
                         next.Player.gender);
            // The six fields before these are the reward, its amount and the person, so the parts
            // begin at index 6.
            for (size_t i = 0; i < next.Player.parts.size(); ++i) next.Player.parts[i] = row.Get<std::string>(6 + i);
            next.State = ActivityState::Encounter;
            break;
        }
        case 3:
            if (!IsComplete("鵲橋相遇", cmd, data, 2)) return;
            row.ReadInto(next.RewardItemId, next.RewardAmount);
            next.State = ActivityState::GeneralReward;
            break;
        default:
            return Log::Error("[鵲橋相遇] 未處理的 CEvent：cmd={}, data={}", cmd, JsonText(data));
    }
    *this = std::move(next);
    Notify(NotifyKey::RefreshMeetingMagpieBridge);
    RefreshNotices({NoticeId::NoticeMeetingMagpieBridge});
}

// Replaces all that belongs to one question at once. Whatever the caller leaves out falls back to
// the defaults, so a countdown also clears an earlier answer, and an answer sets the countdown to
// 0.
void MoonFesData::Set(const Question& question) {
    CountdownSeconds = question.countdown;
    AnswerChoice = question.choice;
    Answer = question.answer;
    HasCurrentQuestionStarted = question.started;
    IsQuestionStartPending = question.pending;
}

void MoonFesData::CEvent(int cmd, const boost::json::array& data) {
    constexpr const char* event = "中秋猜謎";
    Log::Info("[中秋猜謎] CEvent cmd:{}, data:{}", cmd, JsonText(data));
    const ArrayReader row(data);
    switch (Command(cmd)) {
        case Command::ActivityInfo: {
            if (!IsComplete(event, cmd, data, 7)) return;
            // Both the number and the text are compared, so the answer state is dropped when
            // either changes, and survives when the same question is merely told again.
            const auto before = std::pair(CurrentQuestion, QuestionTextId);
            row.ReadInto(CurrentQuestion, QuestionTextId, TodayCorrectCount, TodayQuestionCount, TotalCorrectCount,
                         TotalQuestionCount, RewardFlag);
            if (std::pair(CurrentQuestion, QuestionTextId) != before) Set({});
            // The server tells where the player stands instead of asking the next question.
            if (std::exchange(IsQuestionStartPending, false)) HasCurrentQuestionStarted = AnswerChoice >= 0;
            break;
        }
        case Command::Countdown: {
            if (!IsComplete(event, cmd, data, 2)) return;
            int seconds;
            row.ReadInto(CurrentQuestion, seconds);
            Set({.countdown = seconds, .started = true});
            break;
        }
        case Command::AnswerResponse: {
            if (!IsComplete(event, cmd, data, 3)) return;
            int choice, answer;
            row.ReadInto(CurrentQuestion, choice, answer);
            Set({.choice = choice, .answer = answer, .started = true});
            break;
        }
        case Command::Reward:
            if (!IsComplete(event, cmd, data, 2)) return;
            // Neither of the two fields is read; the command itself is enough to mark the reward
            // as claimed.
            RewardFlag = Claimed;
            HasCurrentQuestionStarted = true;
            IsQuestionStartPending = false;
            break;
        default:
            return Log::Error("[中秋猜謎] 未處理的 CEvent：cmd={}, data={}", cmd, JsonText(data));
    }
    LastCommand = cmd;
    Notify(NotifyKey::RefreshMoonFesUI);
}

void MoonFesData::MarkQuestionStarted() {
    // Pending lasts until the server's next accepted command. A countdown confirms the start,
    // while plain activity info for the same question takes it back unless an answer is already
    // known.
    HasCurrentQuestionStarted = IsQuestionStartPending = true;
    Notify(NotifyKey::RefreshMoonFesUI);
}

}  // namespace client
