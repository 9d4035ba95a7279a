#include "game/pets/pet.h"
#include "tests/support/standin_test.h"

namespace client {
namespace {

class DetailPageTest : public StandinTest {
 protected:
    DetailPageTest() : StandinTest(UIType::PetDetailUI) {
        game.Welcome(account);
        Wait(3);
    }
};

TEST_F(DetailPageTest, ClosesWhenTheServerTakesAwayWhatItShows) {
    const auto shown = account.pets[0].guid, other = account.pets[1].guid;
    UI().Show(UIType::PetDetailUI, *Player().pets.Find(shown)).Forget();
    ASSERT_TRUE(PlayUntil([] { return UI().CheckIsShowing(UIType::PetDetailUI); }));
    Wait();
    // Another pet goes first, to show that the page looks at which pet was deleted and doesn't
    // close at just any deletion.
    account.Send<DataPacket::CPetDel>(other);
    Wait();
    EXPECT_TRUE(UI().CheckIsShowing(UIType::PetDetailUI));
    account.Send<DataPacket::CPetDel>(shown);
    EXPECT_TRUE(PlayUntil([] { return !UI().CheckIsShowing(UIType::PetDetailUI); })) << "it may still load";
}

}  // namespace
}  // namespace client
