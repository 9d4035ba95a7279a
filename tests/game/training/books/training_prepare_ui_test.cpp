/*
 * Takes the training screen from choosing books to the server's confirmation. The fixture feeds in
 * the creature, the books and one earlier record before it opens the screen, since these are what
 * the screen shows. Begin then sends and confirms the choice, and the tests compare the one
 * request that results. The screen stays open until the server has answered, and only then closes.
 */
#include "engine/device/device.h"
#include "game/eggs/mob_egg_factory_data.h"
#include "game/training/books/fable_training_data.h"
#include "tests/support/player_state.h"
#include "tests/support/pointer.h"

namespace client {
namespace {

using boost::json::array;
using testing::ElementsAre;

/// A creature in box 2, two books, and room for one of them.
class TrainingPrepareTest : public PlayerStateTest {
 protected:
    TrainingPrepareTest() {
        Device::SetSavedFiles(folder);
        array creature = {2, "PT00002", 0, 10, 0, 5, 0, 1, 900, "SK100001", "0", "0", "0"};
        for (int i = 0; i < 21; ++i) creature.push_back(i < 6 ? 200 : 0);
        Receive<DataPacket::CEggHatch>(3, {1, 1, 1});
        Receive<DataPacket::CEggHatch>(1, Rows({creature}));
        Receive<DataPacket::CBeastMaster>(7, {1});
        Receive<DataPacket::CBeastMaster>(4, {"FT00001", 1, "FT00002", 2});
        // Each part is a book's uid and its level: FT00009 at level 9, FT00002 and FT00001 at
        // level 1.
        FableTrainingDataManager::Get().AddRecord("", "FT000099_FT000021_FT000011", "PT00005", 100);
        EXPECT_TRUE(UI().Show(UIType::TrainingPrepareUI, 2).IsDone() || Shows(UIType::TrainingPrepareUI));
        Step();
        server.TakeRequests();
    }
    ~TrainingPrepareTest() override { std::filesystem::remove_all(folder); }

    void Begin() {
        Finger().Tap("OnSend");
        ASSERT_TRUE(Shows(UIType::BeastMasterMSG));
        Step();
        // The second tap comes at once, and must not send a second request.
        for (int tap = 0; tap < 2; ++tap) Finger().Tap("Begin");
    }
    std::vector<std::string> Requests() {
        std::vector<std::string> sent;
        // Taking the requests also empties the list, so the predicate keeps what it took for the
        // caller.
        EXPECT_TRUE(StepUntil([&] { return !(sent = server.TakeRequests()).empty(); }));
        return sent;
    }

    std::filesystem::path folder = std::filesystem::temp_directory_path() / ("prepare-" + std::to_string(getpid()));
};

TEST_F(TrainingPrepareTest, TheChosenBooksGoAlongOnce) {
    Finger().Tap("Take");
    Finger().Tap("Take");
    // Three taps, but there is room for one book: FT00001 goes along and the later taps add
    // nothing.
    Finger().Tap("Take");
    Begin();
    EXPECT_THAT(Requests(), ElementsAre("SEggHatch(9, 2, [\"FT00001\"])"));
    EXPECT_TRUE(UI().CheckIsShowing(UIType::TrainingPrepareUI)) << "it waits for the server";
    Receive<DataPacket::CEggHatch>(14, {2, 10, 5});
    Receive<DataPacket::CEggHatch>(5, {2, array{"FT00001"}});
    EXPECT_TRUE(StepUntil([] { return !UI().CheckIsShowing(UIType::TrainingPrepareUI); }));
    EXPECT_FALSE(UI().CheckIsShowing(UIType::BeastMasterMSG));
    const auto& records = FableTrainingDataManager::Get().GetRecords("");
    // One record is from the fixture, the other from this training: FT00001 at level 1, saved as
    // "FT000011".
    ASSERT_EQ(records.size(), 2u);
    EXPECT_EQ(records.back().beastId, "PT00002");
    EXPECT_EQ(records.back().fableId, "FT000011");
}

TEST_F(TrainingPrepareTest, AnEarlierChoiceIsTakenAsFarAsThereIsRoom) {
    Finger().Tap("Take");
    Finger().Tap("OnShowRecord");
    Step();
    Finger().Tap("Time");
    Begin();
    // The record replaces the FT00001 taken by hand. The player has no FT00009, so FT00002 gets
    // the only place, although it is now at level 2, and FT00001 finds no room.
    EXPECT_THAT(Requests(), ElementsAre("SEggHatch(9, 2, [\"FT00002\"])"));
}

}  // namespace
}  // namespace client
