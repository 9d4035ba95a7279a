#pragma once

#include <map>

#include "engine/scene/component.h"
#include "game/stages/rankings.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace client {

using namespace engine;

class PlayerIcon;

/// A place on a board in words, or several; 0 for who is not on it.
std::string PlaceText(int first, int last);
inline std::string PlaceText(int rank) {
    return PlaceText(rank, rank);
}

/// A place on a board, or several: a medal for each of the first three, else words.
class RankBadge : public Component {
    DESCRIBE(RankBadge, Component, FIELDS(medal, rankText))

 public:
    /// 0 for who is not on the board.
    void Show(int rank) { Show(rank, rank); }
    void Show(int first, int last);

 private:
    Ref<Image> medal;
    Ref<Label> rankText;
};

/// One player on a board. A tap on the portrait tells more of him.
class RankingInfo : public Component {
    DESCRIBE(RankingInfo, Component,
             FIELDS(rankBadge, playerIcon, NAME(nameText), scoreText, winText, loseText, drawText, roundText,
                    recordTimeText))

 public:
    void SetData(const ArenaRankingData& row);
    void SetData(const ShurabaRankingData& row);
    void SetData(const ColosseumRankingData& row);
    void SetData(const SeasonRankingData& row);
    void SetData(const MeleeRankingData& row);
    void SetData(const TrainingCompetitionRankingData& row);

    /// Called before the server is asked for that player.
    std::function<void()> onSelect;

 private:
    using Values = std::map<const Ref<Label>*, std::string>;
    void Show(const RankingData& player, const Values& values);

    Ref<RankBadge> rankBadge;
    Ref<PlayerIcon> playerIcon;
    Ref<Label> nameText, scoreText, winText, loseText, drawText, roundText, recordTimeText;
};

}  // namespace client
