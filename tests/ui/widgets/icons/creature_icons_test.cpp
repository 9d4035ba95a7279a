/*
 * Tests the icons and panels of pets, beasts, players and skills against small tables and a
 * catalog that can hold back single pictures. A test asks a widget to show something, lets time
 * pass with Load and then reads the sprite names. Names of several images are joined into one
 * string, so an image without a picture adds nothing and a leftover shows up at once. Holding a
 * picture and finishing it late checks that an older request cannot overwrite a newer one.
 */
#include "core/string_manager.h"
#include "data/tables/rows/picture_data.h"
#include "tests/support/fields.h"
#include "tests/support/log_recorder.h"
#include "tests/support/pointer.h"
#include "tests/ui/widgets/icons/icon_test.h"
#include "ui/widgets/icons/beast_icon.h"
#include "ui/widgets/icons/comn_ui_get_mob.h"
#include "ui/widgets/icons/player_icon.h"
#include "ui/widgets/icons/skill_icon.h"
#include "ui/widgets/icons/skill_info.h"

namespace client {
namespace {

using testing::IsEmpty;

class CreatureIconsTest : public IconTest {
 protected:
    CreatureIconsTest() {
        // SK1 has rank 3, whose frame is comn_icon_a. Id, picture and name share one string, so a
        // sprite name tells which skill is shown.
        for (const auto& [id, rank] : {std::pair("SK1", 3), {"SK2", 5}}) {
            skill_base_active rules;
            rules.skill_id = id;
            rules.skill_rank = rank;
            rules.usage_counts = 4;
            Table<skill_base_active>().Alter(rules);
            skill_active_info looks;
            looks.skill_id = looks.skill_icon = looks.skill_name = id;
            Table<skill_active_info>().Alter(looks);
        }
    }
};

TEST_F(CreatureIconsTest, NewestCreatureWinsWithAllItsMarks) {
    auto& icon = MakeScreen<BeastIcon>();
    Pet pet("PT1", 3);
    pet.guid = "own";
    pet.tag = 1;
    // The first picture stays on its way until Finish, which comes after BT2 has been asked for
    // and loaded.
    catalog.Hold("BeastIcon/BT1.png");
    icon.SetPet(pet, true);
    EXPECT_EQ(icon.guid, "own");
    EXPECT_EQ(icon.abilityText->Text(), "3");
    icon.SetBeast("BT2");
    Load();
    catalog.Finish("BeastIcon/BT1.png");
    Load();
    // Just "BT2" means that the frame and the badge of the pet are gone as well, not only its
    // picture.
    EXPECT_EQ(Seen(icon.icon) + Seen(icon.rarityImage) + Seen(icon.tagImage), "BT2");
    EXPECT_FALSE(icon.abilityObj->IsSwitchedOn());

    icon.SetPet(pet);
    Load();
    // Rank 3 gives the frame comn_icon_a and the pet's tag 1 the badge tag_a002.
    EXPECT_EQ(Seen(icon.icon) + Seen(icon.rarityImage) + Seen(icon.tagImage), "BT1comn_icon_atag_a002");
    icon.SetEgg(pet);
    Load();
    EXPECT_EQ(Seen(icon.icon), "Red_Egg");
    icon.SetEmpty(true);
    Load();
    EXPECT_EQ(Seen(icon.icon) + Seen(icon.rarityImage), "icon_empty");
    EXPECT_EQ(icon.element, 0);
    // Emptying the icon resets the element but leaves the last id in place.
    EXPECT_EQ(icon.id, "PT1");

    icon.Object().DestroyNow();
    Load();
    // A destroyed icon must have given back all the pictures it took, those of replaced requests
    // included.
    EXPECT_THAT(Assets::Held(), IsEmpty());
}

TEST_F(CreatureIconsTest, RequirementsOutsideTheirRangeChangeNothing) {
    auto& icon = MakeScreen<BeastIcon>();
    icon.SetBeast("BT1");
    Load();
    // Each pair breaks one bound: element 4 and 0 with a good rarity, then rarity 6 and 0 with a
    // good element.
    for (const auto& [element, rarity] : {std::pair(4, 1), {0, 1}, {1, 6}, {1, 0}}) {
        const auto asked = icon.SetRequirementAsync(element, rarity);
        // The call itself returns normally; the exception comes out when the result is taken.
        EXPECT_THROW(asked.Result(), std::out_of_range);
    }
    EXPECT_EQ(Seen(icon.icon), "BT1");
    icon.SetRequirementAsync(2, 3).Forget();
    Load();
    EXPECT_EQ(Seen(icon.icon) + Seen(icon.rarityImage), "icon_empty_2comn_icon_a");
}

TEST_F(CreatureIconsTest, StarsFollowTheLevelOnceTheyAreWanted) {
    auto& strip = MakeScreen<PetLevelStar>();
    std::vector<std::shared_ptr<const Sprite>> colors;
    // The first sprite is the unlit star, the other five are the colours in rising order.
    for (const char* name : {"-", "g", "b", "p", "o", "r"})
        colors.push_back(std::make_shared<Sprite>(Sprite{.name = name}));
    SetField(strip, "colorGroup", colors);
    // A level alone does not bring up the strip; isShow has to be set first.
    strip.SetLevelStar(5);
    EXPECT_FALSE(strip.Object().IsSwitchedOn());
    strip.isShow = true;
    const LogRecorder log;
    // Three stars share a colour before the next one begins. Level 7 is two full colours and one
    // star more, so one star has the third colour, "p", and the others are unlit. Level 15 fills
    // the last colour; 16 is shown as 15 and -1 as 0.
    for (const auto& [level, expected] :
         {std::pair(0, "---"), {1, "g--"}, {3, "ggg"}, {7, "p--"}, {15, "rrr"}, {16, "rrr"}, {-1, "---"}}) {
        strip.SetLevelStar(level);
        std::string seen;
        // Only the stars have names of one letter, so other pictures in the strip are passed over.
        for (const auto* star : strip.Object().GetAllBelow<Image>())
            if (star->SpriteName().size() == 1) seen += star->SpriteName();
        EXPECT_EQ(seen, expected) << level;
    }
    // One error each for 16 and -1, the levels outside 0 to 15.
    EXPECT_EQ(log.errors.size(), 2u);
}

TEST_F(CreatureIconsTest, NewCreaturesShowAsManyIconsAsThereAre) {
    // The template of the icon comes from the real file here, so the tap below meets the layout
    // that the game uses.
    catalog.TakeFromDisk("UI/Widgets/BeastIcon.json");
    auto& screen = MakeScreen<ComnUIGetMob>();
    screen.Init();
    const auto shown = [&](const Arg& pets) {
        screen.Show(pets);
        Load();
        std::string pictures;
        for (const auto* icon : screen.Object().GetAllBelow<BeastIcon>()) pictures += Seen(icon->icon);
        return pictures;
    };
    EXPECT_EQ(shown(std::vector{PetData("PT1"), PetData("PT2")}), "BT1BT2");
    // A shorter list after a longer one must not leave the second icon's picture behind.
    EXPECT_EQ(shown(std::vector{PetData("PT2")}), "BT2");
    int taps = 0;
    auto& icon = *screen.Object().GetBelow<BeastIcon>();
    icon.button->clicked.Add([&] { ++taps; });
    Finger().Tap(icon.Object());
    EXPECT_EQ(taps, 1) << "all of an icon is its button";
    // An argument that is no list of pets shows nothing instead of failing.
    EXPECT_EQ(shown("no list"), "");
}

TEST_F(CreatureIconsTest, PortraitAndFrameComeFromTheirTables) {
    auto& icon = MakeScreen<PlayerIcon>();
    // Only picture 7 has a row; 8 has none, so the frame stays without a sprite.
    Table<picture_data>().Alter({.picture_id = 7, .picture_icon = "face"});
    catalog.files["CharIcon/face.png"] = onePixel;
    icon.SetUp(7, 8, "guid");
    Load();
    EXPECT_EQ(Seen(icon.Object().FindDeep<Image>("picture")), "face");
    EXPECT_EQ(Seen(icon.Object().FindDeep<Image>("frame")), "");
}

TEST_F(CreatureIconsTest, SkillThatStaysKeepsItsPicture) {
    auto& icon = MakeScreen<SkillIcon>();
    icon.SetSkill("SK1", true);
    Load();
    EXPECT_EQ(Seen(icon.icon) + Seen(icon.rarityImage), "SK1comn_icon_a");
    EXPECT_EQ(icon.usageCountText->Text(), "4");
    // Asking again for the skill already shown must neither read a file nor blank the picture,
    // which is why no Load comes before the next checks.
    const auto reads = catalog.reads.size();
    icon.SetSkill("SK1");
    EXPECT_EQ(Seen(icon.icon), "SK1");
    EXPECT_EQ(catalog.reads.size(), reads);
    EXPECT_FALSE(icon.nameText->Object().IsActive());

    icon.SetSwap();
    Load();
    EXPECT_EQ(Seen(icon.icon) + Seen(icon.rarityImage), "icon_sk_switch");
    // An unknown skill clears the picture at once, without waiting for a load.
    icon.SetSkill("no such skill");
    EXPECT_EQ(Seen(icon.icon), "");
    icon.SetSkillPoolTag(3.14159);
    EXPECT_EQ(icon.chanceText->Text(), "3.14");
}

TEST_F(CreatureIconsTest, SkillPanelIsFilledBeforeItWasEverActive) {
    skill_active_info looks;
    looks.skill_id = looks.skill_icon = looks.skill_name = "SK1";
    looks.skill_tags = "ST000001";
    Table<skill_active_info>().Alter(looks);
    const auto made = BuildTemplate("SkillInfo", WritePanel(TypeOf<SkillInfo>())).Result();
    // A sleeping parent keeps the panel from waking, so ShowPetDetail has to work on labels that
    // have not been active yet.
    auto& page = SceneObject::MakeAsleep("Page", &TestCanvas(), true);
    auto& panel = *made->Make(&page).Get<SkillInfo>();
    auto& chip = SceneObject::Make("Chip", &panel.Object());
    chip.Add<Image>();
    auto& tag = SceneObject::Make("Text", &chip).Add<Label>();
    // The tag label is made by hand and linked before the panel is filled, as filling writes to
    // it.
    SetField(panel, "tagTexts", std::vector<Ref<Label>>{&tag});
    panel.ShowPetDetail("SK1", true);
    Load();
    page.SetActive(true);
    panel.SetSkillPoolTag(30);
    EXPECT_EQ(tag.Text(), "*ST000001");
    // Labels must not stay transparent after being filled while asleep.
    for (const auto* label : panel.Object().GetAllBelow<Label>()) EXPECT_GT(label->Alpha(), 0) << label->Place();
}

TEST_F(CreatureIconsTest, SkillPanelAppearsWithThePicturesOfTheLastOneAskedFor) {
    auto& panel = MakeScreen<SkillInfo>();
    panel.Object().SetActive(false);
    // The range picture of SK2 is held as well, so the panel has to wait for more than the skill's
    // icon.
    const std::string lastPicture = SkillData("SK2").RangeKey();
    catalog.Hold("SkillIcon/SK1.png");
    catalog.Hold(lastPicture);
    panel.ShowPetDetail("SK1", true);
    Load();
    EXPECT_FALSE(panel.Object().IsActive());
    panel.ShowPetDetail("SK2", true);
    Load();
    // SK1 is replaced, but SK2 still lacks its range picture, so the panel stays hidden rather
    // than appear half filled.
    EXPECT_FALSE(panel.Object().IsActive());
    catalog.Finish(lastPicture);
    Load();
    EXPECT_TRUE(panel.Object().IsActive());
    // The picture of the replaced request arrives last and must change neither the icon nor the
    // id.
    catalog.Finish("SkillIcon/SK1.png");
    Load();
    EXPECT_EQ(Seen(panel.icon), "SK2");
    EXPECT_EQ(panel.id, "SK2");

    panel.Set(CommanderSkill("none"), false);
    EXPECT_FALSE(panel.Object().IsActive());
    // Cancelled before Load lets its pictures arrive, the request must not bring up the panel
    // later.
    panel.ShowPetRandom();
    panel.CancelPendingDisplay();
    Load();
    EXPECT_FALSE(panel.Object().IsActive());
}

}  // namespace
}  // namespace client
