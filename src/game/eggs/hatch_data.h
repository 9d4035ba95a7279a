#pragma once

#include <array>
#include <boost/json/array.hpp>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "game/eggs/training_round.h"
#include "game/pets/fight_quality.h"

namespace client {

class Pet;

/// What a training was worth, from the server.
struct TrainingSummary {
    std::string PetGuid;  ///< of the pet that came out of it
    int Power = 0, MedalId = 0, Exp = 0;
    std::vector<std::string> FableIds, SkillIds;
    std::array<int, 21> Attr21{};
    std::optional<std::array<int, 6>> SpiritBeastAttributeGains;
};

/// The content of a box in the hatchery: an egg, or the creature that came out of it and is raised there.
struct HatchData {
    enum Kind { Egg = 0, Creature = 1 };

    /// Null for the record of an empty box. Raises BadElement.
    static std::shared_ptr<HatchData> Parse(const boost::json::array& record);

    int BoxIndex = 0;  ///< from 1
    int Type = Egg;
    std::string PetId;  ///< the egg's item, or the kind of the creature
    int Generation = 0;
    int Source = 0;  ///< of an egg: not 0 when its content is known

    // Of a creature.
    std::shared_ptr<Pet> pet;
    int BookId = 0;        ///< its number in the collection book
    int InitialPower = 0;  ///< before the training
    int TrainingRound = 0, MaxTrainingRound = 0, FeedCount = 0, MaxFeedCount = 0;
    int EventId = 0;  ///< what happens while it is fed; 0 for nothing
    FightQuality BaseAttributes, TrainingAttributes;
    FightQuality FeedAttributes;        ///< what the player was shown
    FightQuality PacketFeedAttributes;  ///< the server's own sum
    std::vector<std::string> Fables;    ///< books that it took along
    std::vector<TrainingRoundResult> RoundResults;
    std::optional<TrainingEventOption> trainingEventOption;  ///< what the player has to decide
    std::optional<TrainingSummary> trainingSummary;

    int GetRemainingFeedCount() const { return std::max(0, MaxFeedCount - FeedCount); }
    /// There is nothing left to feed, or nothing to feed with.
    bool ShouldSkipFeedUi() const;
    bool IsSameTrainingEgg(const HatchData& other) const;
};

}  // namespace client
