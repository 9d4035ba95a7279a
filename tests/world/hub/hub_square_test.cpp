/*
 * Checks the pet on the hub's square: the leader of the team is the one shown even if models
 * arrive out of order, and a pet that is lifted stays in reach and lands again. The fixture loads
 * the page through a catalog that can hold back a chosen file. Tests change the leader with Lead,
 * wait until the page is ready, and then look at the pet's object.
 */
#include "engine/anim/skeleton.h"
#include "engine/asset/borrow.h"
#include "engine/asset/texture.h"
#include "engine/device/screen.h"
#include "tests/support/player_state.h"
#include "tests/support/pointer.h"
#include "tests/support/screens.h"
#include "world/hub/hub_pages.h"
#include "world/hub/hub_pet.h"

namespace client {
namespace {

using testing::AllOf;
using testing::Ge;
using testing::HasSubstr;
using testing::Le;

/// The hub's square, with the first pet of the player's team.
struct HubSquareTest : PlayerStateTest {
    HubSquareTest() {
        Receive<DataPacket::CPetParty>(int(CPetPartyCmd::LoadTeamUse), {1, 1});
        AddPet("otter", "PT00001", 100);
        AddPet("fox", "PT00002", 100);
        const auto loading = Borrow<Template>("UI/Widgets/MainGameUICenterPage");
        EXPECT_TRUE(StepUntil([&] { return loading.IsDone(); }));
        square = loading.Result()->Make(&TestCanvas()).Get<MainGameUICenterPage>();
        square->Object().SetActive(true);
        pet = square->Object().FindDeep("Beast");
    }

    // Sends a team with the given pet in the first place and "0", an empty place, in the others.
    // Lead("0") therefore leaves the team without a leader.
    void Lead(const std::string& guid) {
        boost::json::array team{1, guid};
        for (int i = 0; i < 12; ++i) team.emplace_back("0");
        team.emplace_back("");
        Receive<DataPacket::CPetParty>(int(CPetPartyCmd::LoadTeam), team);
    }
    bool GetsReady() {
        return StepUntil([&] { return square->IsReady(); });
    }
    // The first texture's name tells which model is shown, for the object itself is the same for
    // every pet.
    std::string ShownPet() const { return pet->Get<SkeletonGraphic>()->Data()->textures[0]->Name(); }

    TestCatalog& catalog = SmallWorld::InstallWithTroubles();
    Ref<MainGameUICenterPage> square;
    Ref<SceneObject> pet;
};

TEST_F(HubSquareTest, WhoLeadsTheTeamIsThereWhateverArrivesLast) {
    EXPECT_TRUE(GetsReady());
    EXPECT_FALSE(pet->IsActive()) << "nobody leads it";

    const std::string late = "BeastModel/CH_m00001.prefab.json";
    catalog.Hold(late);
    // The otter's model is held back while the fox's arrives. When it comes at last, it must not
    // replace the fox.
    Lead("otter");
    Lead("fox");
    EXPECT_TRUE(GetsReady());
    catalog.Finish(late);
    Pass(0.1);
    EXPECT_THAT(ShownPet(), HasSubstr("m00002"));

    catalog.Hold(late);
    Lead("otter");
    // The same race with nobody as the later choice: the late model must not bring the pet back.
    Lead("0");
    catalog.Finish(late);
    Pass(0.1);
    EXPECT_FALSE(pet->IsActive());
}

TEST_F(HubSquareTest, ALiftedPetStaysInReachAndComesDownAgain) {
    Lead("fox");
    ASSERT_TRUE(GetsReady());
    Step();
    // Measured in the space of the pet's parent, so that it can be compared with the pet's local
    // position.
    const auto ground = square->Object().FindDeep("BeastWalkArea")->Rect().BoundsIn(pet->Parent()->GetTransform());
    const auto place = [&] { return glm::vec2(pet->GetTransform().LocalPosition()); };
    const auto isOnGround = [&] { return place().y <= ground.Top() + 0.01f; };

    Finger finger;
    finger.Down(Finger::PlaceOf(*pet));
    ASSERT_TRUE(square->Pet().IsHeld());
    finger.Move({Screen::Width(), Screen::Height()});
    EXPECT_NEAR(place().x, ground.Right(), 0.1);
    // The finger is in the top right corner, but the pet stops at the ground's right edge and at
    // 78 percent of the height of 720. Counted from the middle, that is 561.6 - 360 = 201.6.
    EXPECT_NEAR(place().y, 0.78f * 720 - 360, 0.1);
    finger.Up({Screen::Width(), Screen::Height()});
    EXPECT_FALSE(isOnGround());
    // 0.3 seconds are within the fall of 0.5, and 0.6 are past it.
    Step(0.3);
    EXPECT_FALSE(isOnGround()) << "it falls for half a second";
    Step(0.3);
    EXPECT_TRUE(isOnGround());

    finger.Down(Finger::PlaceOf(*pet));
    finger.Move({Screen::Width() / 2, Screen::Height()});
    // The page goes off while the finger still holds the pet, and no release follows. Coming back
    // has to put it down by itself.
    square->Object().SetActive(false);
    square->Object().SetActive(true);
    ASSERT_TRUE(GetsReady());
    EXPECT_TRUE(isOnGround()) << "the page was left meanwhile";
}

}  // namespace
}  // namespace client
