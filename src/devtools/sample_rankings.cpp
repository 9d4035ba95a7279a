/*
 * Opens two ranking screens with fixed arguments. Each component starts its screen from Created
 * without waiting for it, then destroys its own object, which serves merely as a trigger.
 */
#include "engine/scene/register.h"
#include "game/stages/fight_type.h"
#include "game/stages/rankings.h"
#include "ui/framework/ui_manager.h"

// Boards that only activities open, and what one pays, on a page of its own.
namespace client {
namespace {

class SampleTrainingRanking : public Component {
    DESCRIBE(SampleTrainingRanking, Component)

 private:
    void Created() override {
        // Three entries, each pairing a pet id with a second id, are enough to fill the board
        // without asking a server.
        const TrainingCompetitionRankingContext competition{
            .ActivityId = "EVENT103",
            .Entries = {{"PT00001", "RR30001"}, {"PT00002", "RR30002"}, {"PT00003", "RR30003"}}};
        UI().ShowNextWithUITransition(UIType::TrainingRankingUI, competition).Forget();
        Object().Destroy();
    }
};
REGISTER(SampleTrainingRanking)

class SampleRankingReward : public Component {
    DESCRIBE(SampleRankingReward, Component)

 private:
    void Created() override {
        // The fight type is the popup's whole argument, so another board's rewards can be shown by
        // changing it.
        UI().Show(UIType::RankingRewardUI, FightType::Arena).Forget();
        Object().Destroy();
    }
};
REGISTER(SampleRankingReward)

}  // namespace
}  // namespace client
