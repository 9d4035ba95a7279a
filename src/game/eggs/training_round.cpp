/*
 * Turns the server's JSON records about training into typed values: what a round brought, and the
 * choices it waits for. Element 0 tells the kind; each kind then checks the number of elements and
 * reads the rest by position into a variant. A record that doesn't fit raises an exception with
 * its JSON in the message, and since this happens inside the constructors, no half-read object is
 * left behind.
 */
#include "game/eggs/training_round.h"

#include "engine/base/array_reader.h"

namespace client {

using namespace engine;

namespace {

[[noreturn]] void Refuse(const char* what, const ArrayReader& row) {
    throw BadElement(std::string(what) + ": " + boost::json::serialize(row.Json()));
}

// Pairs of an id and a value up to the end; nothing happens where either is 0.
std::vector<AttrChange> ParseAttrChanges(const ArrayReader& row, size_t start) {
    std::vector<AttrChange> changes;
    // Steps by pairs and leaves out a lone last element. The values 2, 50, 3, 0 give a single
    // change, 50 for attribute 2.
    for (size_t i = start; i + 1 < row.Size(); i += 2)
        if (const AttrChange change{row.Get<int>(i), row.Get<int>(i + 1)}; change.AttrId && change.AttrValue)
            changes.push_back(change);
    return changes;
}

SmallEventResult ReadSmallEvent(const ArrayReader& row) {
    // Kind, event and fortune take three elements and each pair two, so the size is odd. At least
    // one pair is needed: 5 and 7 pass, 6 is refused.
    if (row.Size() < 5 || row.Size() % 2 == 0) Refuse("回合結果 SmallEvent 參數數量錯誤", row);
    return {row.Get<std::string>(1), row.Get<int>(2), ParseAttrChanges(row, 3)};
}

// Older servers leave the power out. The number of elements and the place of the result tell which it is.
BattleCheckResult ReadBattleCheck(const ArrayReader& row) {
    const auto isResult = [&](size_t index) {
        // The fallback of -1 lies outside the range from NoBattle to Won, so it can't pass for a
        // result.
        const int value = row.Get<int>(index, -1);
        return value >= BattleCheckResult::NoBattle && value <= BattleCheckResult::Won;
    };
    if (row.Size() < 8) Refuse("回合結果 BattleCheck 參數數量錯誤", row);
    // Six elements stand before the pairs without the power, seven with it, so the size is even or
    // odd. A record of 8 has its result at 5 and a pair from 6; one of 9 has the power at 5, the
    // result at 6 and a pair from 7.
    const bool isEven = row.Size() % 2 == 0;
    // The size alone doesn't prove the layout, so the value at the expected place has to be a
    // possible result as well.
    if (!isResult(isEven ? 5 : 6)) Refuse("BattleCheck 欄位排列無法識別", row);
    return {row.Get<std::string>(1),
            row.Get<std::string>(2),
            row.Get<std::string>(3),
            row.Get<std::string>(4),
            isEven ? 0 : row.Get<int>(5),
            row.Get<int>(isEven ? 5 : 6),
            ParseAttrChanges(row, isEven ? 6 : 7)};
}

void NeedSize(const ArrayReader& row, size_t size) {
    if (row.Size() != size) Refuse("參數數量錯誤", row);
}

}  // namespace

TrainingRoundResult::TrainingRoundResult(int round, const boost::json::array& record) : RoundIndex(round) {
    // The numbers are the server's, counted up from 1, so a new kind may not be put in between.
    enum { SmallEvent = 1, BattleCheck, SkillEvent, ValueEvent, MedalEvent };
    const ArrayReader row(record);
    switch (row.Get<int>(0)) {
        case SmallEvent:
            Event = ReadSmallEvent(row);
            break;
        case BattleCheck:
            Event = ReadBattleCheck(row);
            break;
        case SkillEvent:
            NeedSize(row, 4);
            Event = SkillEventResult{row.Get<std::string>(1), row.Get<std::string>(2), row.Get<std::string>(3)};
            break;
        case ValueEvent:
            NeedSize(row, 4);
            Event = ValueEventResult{row.Get<std::string>(1), {row.Get<int>(2), row.Get<int>(3)}};
            break;
        case MedalEvent:
            NeedSize(row, 3);
            Event = MedalEventResult{row.Get<std::string>(1), row.Get<int>(2)};
            break;
        default:
            Refuse("未知的回合結果類型", row);
    }
}

TrainingEventOption::TrainingEventOption(const boost::json::array& record) {
    // Numbered apart from the kinds of results: a battle check is 1 here and 2 there.
    enum { BattleCheck = 1, SkillEvent, ValueOrMedalEvent };
    const ArrayReader row(record);
    switch (row.Get<int>(0)) {
        case BattleCheck:
            NeedSize(row, 7);
            Option = BattleCheckOption{row.Get<std::string>(1), row.Get<std::string>(2), row.Get<std::string>(3),
                                       row.Get<std::string>(4), row.Get<int>(5),         row.Get<int>(6)};
            break;
        case SkillEvent: {
            NeedSize(row, 7);
            SkillEventOption option;
            // Each choice takes two elements after the kind: choice 0 reads 1 and 2, choice 2
            // reads 5 and 6, which makes the seven.
            for (size_t i = 0; i < option.Choices.size(); ++i)
                option.Choices[i] = {row.Get<std::string>(1 + 2 * i), row.Get<std::string>(2 + 2 * i)};
            Option = option;
            break;
        }
        case ValueOrMedalEvent: {
            NeedSize(row, 10);
            ValueOrMedalOption option;
            // Three elements each: the last choice reads 7, 8 and 9, the end of the ten.
            for (size_t i = 0; i < option.Choices.size(); ++i)
                option.Choices[i] = {row.Get<std::string>(1 + 3 * i),
                                     {row.Get<int>(2 + 3 * i), row.Get<int>(3 + 3 * i)}};
            Option = option;
            break;
        }
        default:
            Refuse("未知的培訓選項類型", row);
    }
}

}  // namespace client
