/*
 * Shows one row of a ranking board: place, player and the values which that board has. Each
 * SetData turns the numbers of its row type into texts, keyed by the label that is to show them,
 * and passes them to Show. Show fills the shared part and hides the labels without a text, so one
 * widget serves all the row types. The place goes through RankBadge, which shows either a medal or
 * the text from PlaceText.
 */
#include "game/stages/rankings/screens/ranking_info.h"

#include "collection/player_card_data.h"
#include "core/control_bindings.h"
#include "core/time_tools.h"
#include "engine/scene/register.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "ui/widgets/as_written.h"
#include "ui/widgets/icons/player_icon.h"

namespace client {

REGISTER(RankBadge)
REGISTER(RankingInfo)

std::string PlaceText(int first, int last) {
    // The order of the checks matters. (0, 0) has no place; (1001, 5000) is open-ended and names
    // only 1001; (1500, 1500) is a single place despite the threshold; (4, 10) is a range. The
    // threshold itself still counts as a range, so (501, 1000) shows both ends.
    constexpr int openEndedRankingThreshold = 1000;
    if (first < 1 || last < 1) return Text("rank_num_03");
    if (last > openEndedRankingThreshold && first != last) return Text("rank_num_04", first);
    return first == last ? Text("rank_num_01", first) : Text("rank_num_02", first, last);
}

namespace {

std::string ScoreText(int score) {
    return Text("PP0007", score);
}

}  // namespace

void RankBadge::Show(int first, int last) {
    constexpr int medals = 3;
    // Only a single place earns a medal: (2, 2) shows rank_2.png, while the range (1, 3) and the
    // place 4 are written out. Medal and text exclude each other, so a reused badge shows nothing
    // of its last row.
    const bool hasMedal = first == last && first >= 1 && first <= medals;
    medal->Object().SetActive(hasMedal);
    rankText->Object().SetActive(!hasMedal);
    if (hasMedal)
        medal->Show("Image/rank_" + std::to_string(first) + ".png");
    else
        rankText->SetText(PlaceText(first, last));
}

void RankingInfo::SetData(const ArenaRankingData& row) {
    Show(row, {{&winText, Text("PV00022", row.win)},
               {&loseText, Text("PV00023", row.lose)},
               {&scoreText, ScoreText(row.score)}});
}
void RankingInfo::SetData(const ShurabaRankingData& row) {
    Show(row, {{&winText, Text("PV00022", row.win)},
               {&loseText, Text("PV00023", row.lose)},
               {&drawText, Text("PV00024", row.draw)},
               {&scoreText, ScoreText(row.score)}});
}
void RankingInfo::SetData(const ColosseumRankingData& row) {
    Show(row, {{&scoreText, ScoreText(row.score)}});
}
void RankingInfo::SetData(const SeasonRankingData& row) {
    // Stands for a round or time below 1, that is, a player without a record; otherwise a time of
    // 0 would appear as a date in 1970.
    constexpr const char* none = "--";
    const auto time = DateTool::TimeStampToTaipeiDateTime(row.recordTime);
    Show(row, {{&roundText, row.round < 1 ? none : std::to_string(row.round)},
               {&recordTimeText, row.recordTime < 1 ? none : time.Format("MM/dd HH:mm:ss")}});
}
void RankingInfo::SetData(const MeleeRankingData& row) {
    Show(row, {{&scoreText, ScoreText(row.score)}});
}
void RankingInfo::SetData(const TrainingCompetitionRankingData& row) {
    Show(row, {{&scoreText, Text("activity_10086", row.power)}});
}

/// Columns without a value are not there; what explains one stands beside it.
void RankingInfo::Show(const RankingData& player, const Values& values) {
    rankBadge->Show(player.rank);
    playerIcon->SetUp(player.picture, player.frame, player.guid);
    // The guid is copied into the handler, because the row behind player may be gone when the
    // click comes. onSelect is optional and runs before the card is requested.
    Extensions::On(*playerIcon->button, [this, guid = player.guid] {
        if (onSelect) onSelect();
        PlayerCardData::Request(guid);
    });
    ShowAsWritten(*nameText, player.name);
    // Labels are matched by the address of the member, the same that SetData used as key. A new
    // label must be added to this list as well, or its text is never shown. The parent is
    // switched, not the label, so that the caption beside it disappears too, and columns left from
    // another board go away.
    for (const auto* label : {&scoreText, &winText, &loseText, &drawText, &roundText, &recordTimeText}) {
        const auto value = values.find(label);
        (*label)->Object().Parent()->SetActive(value != values.end());
        if (value != values.end()) (*label)->SetText(value->second);
    }
}

}  // namespace client
