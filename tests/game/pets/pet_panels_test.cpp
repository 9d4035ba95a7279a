#include "data/tables/rows/pet_intimacy.h"
#include "engine/anim/animator.h"
#include "engine/ui/input_field.h"
#include "engine/ui/label.h"
#include "game/pets/pet.h"
#include "game/pets/screens/pet_ability_info.h"
#include "game/pets/screens/pet_edit_name_info.h"
#include "game/pets/screens/pet_feed_info.h"
#include "game/pets/screens/pet_intimacy_info.h"
#include "tests/support/player_state.h"
#include "tests/support/pointer.h"
#include "tests/support/screens.h"
#include "ui/widgets/buttons/count_adjust.h"
#include "ui/widgets/icons/item_icon.h"

namespace client {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class PetPanelsTest : public PlayerStateTest {
 protected:
    PetPanelsTest() {
        for (const char* guid : {"a", "b"}) AddPet(guid, "PT00001", 100);
        Own("IT00500", 7);
    }
    // The pet must exist, as the result of the search is used without a check.
    const Pet& PetOf(const char* guid) { return **Player().pets.Find(guid); }
    void Own(const char* id, int amount) {
        DataPacket::CMaterialUpdate update;
        update.guid = id;
        update.amount = amount;
        Receive(update);
    }
    // Casts the value to the type that the packet declares for it, so one helper serves packets
    // with fields of different width. Property 1 of the short packet is the intimacy level,
    // property 2 of the byte packet the ability level.
    template <class Packet>
    void Tell(const char* guid, int16_t property, int value) {
        Packet packet;
        packet.guid = guid;
        packet.propId = property;
        packet.value = decltype(packet.value)(value);
        Receive(packet);
    }
    template <class Panel>
    static std::string Read(const Panel& panel, const char* label) {
        return panel.Object().template FindDeep<Label>(label)->Text();
    }
};

TEST_F(PetPanelsTest, FeedsAsMuchAsIsUsefulAndWaitsForTheAnswer) {
    auto& panel = MakeScreen<PetFeedInfo>();
    panel.Show(PetOf("a"));
    Step();
    const auto& count = *panel.Object().GetBelow<CountAdjust>(Among::All);
    EXPECT_FALSE(count.Object().IsActive()) << "nothing is chosen yet";
    const auto choose = [&] { Finger().Tap(panel.Object().GetBelow<FeedItemInfo>()->itemIcon->button->Object()); };
    choose();
    ASSERT_TRUE(count.Object().IsActive());
    EXPECT_EQ(Read(panel, "addIntimacyExpText"), "+30");
    panel.Object().GetBelow<CountAdjust>()->Max();
    // News of some other item must not reset the number just chosen.
    Own("IT110000", 1);  // no food
    EXPECT_EQ(count.Count(), 7);
    // Drops earlier requests, so that what is compared below comes from the two taps alone.
    server.TakeRequests();

    auto* feed = panel.Object().FindDeep<Button>("feedButton");
    Finger().Tap("Feed");
    Finger().Tap("Feed");
    EXPECT_THAT(server.TakeRequests(), ElementsAre(R"(SUse(IT00500, 7, ["a"]))")) << "a second tap feeds nothing more";
    EXPECT_FALSE(feed->IsInteractable());
    // The new amount of the food counts as the answer: it frees the button and sets the number
    // back to 1.
    Own("IT00500", 2);
    EXPECT_TRUE(feed->IsInteractable());
    EXPECT_EQ(count.Count(), 1);

    Finger().Tap("Feed");
    panel.Hide();
    // A closed panel must not go on waiting for this answer after it is shown again.
    Own("IT00500", 1);
    panel.Show(PetOf("a"));
    choose();
    EXPECT_TRUE(feed->IsInteractable()) << "the answer has come while it was closed";

    Tell<DataPacket::CObjPropShort>("a", 1, 10);
    EXPECT_EQ(Read(panel, "intimacyLevelText"), "10");
    EXPECT_FALSE(feed->Object().IsActive() && feed->IsInteractable()) << "it cannot grow any fonder";
}

TEST_F(PetPanelsTest, OnlyTheFedPetIsGlad) {
    auto& panel = MakeScreen<PetFeedInfo>();
    panel.Show(PetOf("a"));
    // The search includes inactive objects, because the animation is switched off until a level is
    // gained.
    const auto* joy = &panel.Object().GetBelow<Animator>(Among::All)->Object();
    Tell<DataPacket::CObjPropShort>("b", 1, 2);
    EXPECT_FALSE(joy->IsActive());
    Tell<DataPacket::CObjPropShort>("a", 1, 2);
    EXPECT_TRUE(joy->IsActive());
    EXPECT_TRUE(StepUntil([&] { return !joy->IsActive(); })) << "it calms down by itself";
    // Starts the joy again and closes at once, so it is still playing when the panel turns to the
    // other pet.
    Tell<DataPacket::CObjPropShort>("a", 1, 3);
    panel.Hide();
    panel.Show(PetOf("b"));
    EXPECT_FALSE(joy->IsActive()) << "the joy of the pet before";
}

TEST_F(PetPanelsTest, ANameHasNoSymbols) {
    auto& panel = MakeScreen<PetEditNameInfo>();
    panel.Show(PetOf("a"));
    auto& field = *panel.Object().GetBelow<InputField>();
    // A space and a hyphen are refused before anything is sent, whereas the underscore and digit
    // below pass along with Chinese characters.
    for (const char* refused : {"小 火", "a-b"}) {
        field.SetText(refused);
        Finger().Tap("Rename");
        EXPECT_THAT(server.TakeRequests(), IsEmpty()) << refused;
    }
    field.SetText("小火_1");
    Finger().Tap("Rename");
    EXPECT_THAT(server.TakeRequests(), ElementsAre("SPetNickname(a, 小火_1)"));
    EXPECT_FALSE(panel.Object().IsActive());
}

TEST_F(PetPanelsTest, AnAbilityRisesOnceForEachPayment) {
    const auto medicine = PetOf("a").data.AbilityItemId();
    // The amount stays at 3 throughout, so whether the button works depends on the answer and the
    // level, not on running out.
    Own(medicine.c_str(), 3);
    auto& panel = MakeScreen<PetAbilityInfo>();
    panel.Show(PetOf("a"));
    auto* raise = panel.Object().FindDeep<Button>("confirmUpgradeAbilityButton");
    raise->clicked.bindings = {{&panel, "UpgradeAbility", {}}};  // as its asset does
    EXPECT_TRUE(raise->IsInteractable());
    Finger().Tap(raise->Object());
    EXPECT_THAT(server.TakeRequests(), ElementsAre("SPetAbilityLv(a)"));
    EXPECT_FALSE(raise->IsInteractable()) << "before the server has answered";
    Tell<DataPacket::CObjPropByte>("a", 2, 2);
    EXPECT_EQ(Read(panel, "nowAbilityLevelText"), "2");
    EXPECT_EQ(Read(panel, "nextAbilityLevelText"), "3");
    EXPECT_TRUE(raise->IsInteractable());
    Finger().Tap(raise->Object());
    panel.Close();
    // The level is the answer here. It arrives after Close, and the next Show must not find the
    // button still waiting.
    Tell<DataPacket::CObjPropByte>("a", 2, 3);
    panel.Show(PetOf("a"));
    EXPECT_TRUE(raise->IsInteractable()) << "the answer has come while it was closed";
    // Level 5 is the highest, so there is no next level to name or to pay for.
    Tell<DataPacket::CObjPropByte>("a", 2, 5);
    EXPECT_EQ(Read(panel, "nextAbilityLevelText"), "");
    EXPECT_FALSE(raise->IsInteractable()) << "there is no higher level";
}

TEST_F(PetPanelsTest, TellsWhichGiftsOfIntimacyAreStillLocked) {
    // Copies the row and changes only its gift, so the other columns stay as the tables have them.
    const auto level = [](int number, int grant, int value) {
        pet_intimacy row = *Find<pet_intimacy>(number);
        row.add_attribute = grant;
        row.add_value = value;
        Table<pet_intimacy>().Alter(row);
    };
    level(1, 7, 0);
    level(3, 3, 12);
    auto& panel = MakeScreen<PetIntimacyInfo>();
    panel.SetUp(PetOf("a"));
    const auto lines = panel.Object().GetAllBelow<IntimacyLevelInfo>();
    // Only levels with a gift get a line, so lines[1] is level 3 and not level 2. The pet hasn't
    // reached that level, hence the lock.
    ASSERT_EQ(lines.size(), 2u);
    EXPECT_EQ(Read(*lines[1], "descriptionText"), Text("PU000023") + " +12");
    EXPECT_FALSE(lines[0]->Object().FindDeep("locked")->IsSwitchedOn());
    EXPECT_TRUE(lines[1]->Object().FindDeep("locked")->IsSwitchedOn());
}

}  // namespace
}  // namespace client
