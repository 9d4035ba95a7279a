/*
 * Drives the settings screen by taps, keys and direct calls on its controls, then checks what it
 * shows and what ends up in PlayerSetting, Screen or the requests to the server. Open shows the
 * screen in a mode and keeps it in the fixture, where At and Pages read it, so a test has to open
 * the screen before it looks up a path. Once a screen is closed, its reference serves no more
 * until the next Open replaces it.
 */
#include "engine/device/preferences.h"
#include "engine/device/screen.h"
#include "engine/ui/input_field.h"
#include "engine/ui/label.h"
#include "tests/support/player_state.h"
#include "tests/support/pointer.h"
#include "ui/framework/ui_manager.h"
#include "ui/system/settings/game_setting_ui.h"
#include "ui/system/settings/game_setting_ui_update.h"

namespace client {
namespace {

using Mode = GameSettingUI::EntryMode;
using Tab = GameSettingUI::TabType;

/// The settings as they stand in the catalog.
class SettingsTest : public PlayerStateTest {
 protected:
    // The tab is static and outlives the screen, so without this a test would open at the tab that
    // an earlier one left.
    SettingsTest() { GameSettingUI::lastMainEntryTab = Tab::Account; }

    GameSettingUI& Open(Mode mode) {
        const auto shown = UI().Show(UIType::LoginGameSettingUI, mode);
        EXPECT_TRUE(StepUntil([&] { return shown.IsDone(); }) && shown.Result());
        Step();
        screen = UI().GetComponent<GameSettingUI>(UIType::LoginGameSettingUI);
        return *screen;
    }
    SceneObject& At(std::string_view path) { return *screen->Object().Find(path); }
    // Joins the names in this fixed order, so a result of one name also proves that the other
    // three pages are hidden.
    std::string Pages() {
        std::string shown;
        for (const char* name : {"AccountPage", "ViewPage", "SoundPage", "GamePage"})
            if (At(name).IsActive()) shown += name;
        return shown;
    }
    /// Presses a button of the dialog that asks.
    void Answer(std::string_view name) {
        // The question may take several steps to appear, so its button is looked up only once it
        // shows.
        ASSERT_TRUE(StepUntil([] { return UI().CheckIsShowing(UIType::ConfirmMessage); }));
        Step();
        Finger().Tap(*UI().GetUI(UIType::ConfirmMessage)->Object().FindDeep(name));
        Step();
    }
    Ref<GameSettingUI> screen;
};

TEST_F(SettingsTest, OpensAtTheTabThatWasLeftAsFarAsItExists) {
    Open(Mode::Main);
    EXPECT_EQ(Pages(), "AccountPage");
    Finger().Tap(At("Tabs/Game"));
    EXPECT_EQ(Pages(), "GamePage");
    screen->Close();
    Step();
    // The remembered tab is now Game, which this mode does not have, so the screen falls back to
    // the view page.
    Open(Mode::Login);
    EXPECT_EQ(Pages(), "ViewPage");
    EXPECT_FALSE(At("Tabs/Game").IsActive());
    EXPECT_FALSE(At("Leave").IsActive());
    screen->Close();
    Step();
    // Game comes back here, so the fallback at login has not overwritten the remembered tab.
    Open(Mode::Main);
    EXPECT_EQ(Pages(), "GamePage");
    EXPECT_THAT(log.errors, testing::IsEmpty());
}

TEST_F(SettingsTest, DecliningPutsBackWhatTheGamePageChanged) {
    const struct {
        const char* answer;
        // Confirm keeps the change and Cancel undoes it, whether the question was raised by the
        // button or by the key.
        bool isByKey;
    } cases[] = {{"Confirm", false}, {"Cancel", false}, {"Cancel", true}};
    for (const auto& [answer, isByKey] : cases) {
        // Set anew in each round, because the round with Confirm leaves it false.
        PlayerSetting::Display::showSelfName.Set(true);
        Open(Mode::Main);
        Finger().Tap(At("Tabs/Game"));
        At("GamePage/Content/myNameToggles/myNameToggles2").Get<Toggle>()->SetOn(true);
        // The toggle stores its value at once, before any question, so declining has to put the
        // old one back.
        EXPECT_FALSE(PlayerSetting::Display::showSelfName());
        if (isByKey)
            Finger::Press(Key::Escape);
        else
            Finger().Tap(At("Back"));
        Answer(answer);
        // The std::string makes this compare characters and not pointers. Cancel expects the true
        // from the start of the round, Confirm the false from the toggle.
        EXPECT_EQ(PlayerSetting::Display::showSelfName(), answer == std::string("Cancel"));
        EXPECT_FALSE(screen) << "the question comes after the settings";
        EXPECT_FALSE(UI().CheckIsShowing(UIType::ConfirmMessage)) << "and only once";
    }
}

TEST_F(SettingsTest, ControlsStoreAndShowWhatIsChosen) {
    Open(Mode::Main);
    // Sets toggles without opening their tab: the account page is in front, yet paths into the
    // hidden pages are found and their toggles store.
    const auto choose = [this](const char* path) { At(path).Get<Toggle>()->SetOn(true); };
    choose("ViewPage/Content/MovingView/disable");
    EXPECT_TRUE(PlayerSetting::Display::HideUIWhenMoving());
    choose("ViewPage/Content/FrameRate/FrameRate3");
    EXPECT_EQ(PlayerSetting::Display::targetFrameRate(), 120);
    choose("GamePage/Content/petToggles/petToggles2");
    EXPECT_EQ(PlayerSetting::Display::PetViewCount(), 5);
    choose("GamePage/Content/farmToggles/farmToggles2");
    EXPECT_FALSE(PlayerSetting::Notice::FarmNoticeEnabled());
    // Halves go to the even number: 12.5 percent shows as 12 and 37.5 as 38. Both values are exact
    // as floats, so the stored volume can be compared with ==.
    for (const auto& [value, text] : {std::pair(0.125f, "12"), {0.375f, "38"}}) {
        At("SoundPage/Content/Music/Slider").Get<Slider>()->SetValue(value);
        EXPECT_EQ(At("SoundPage/Content/Music/Value").Get<Label>()->PlainText(), text);
        EXPECT_EQ(PlayerSetting::Volume::bgmVolumeChange(), value);
    }
}

TEST_F(SettingsTest, OnlyAWindowHasASizeToChoose) {
    for (const bool hasWindow : {false, true}) {
        auto display = Screen::Now();
        display.hasWindow = hasWindow;
        display.resolutions = {{1280, 720}, {1280, 1024}, {1600, 900}};
        // Set before the screen opens, so each round opens on the display it is meant to test.
        Screen::Set(display);
        Open(Mode::Main);
        EXPECT_EQ(At("ViewPage/Content/Resolution").IsSwitchedOn(), hasWindow);
        // Leaves the screen of the round with a window open for the steps after the loop.
        if (hasWindow) break;
        screen->Close();
        Step();
    }
    Finger().Tap(At("Tabs/View"));
    Finger().Tap(At("ViewPage/Content/Resolution/More"));
    Step();
    auto& sizes = *At("WindowSize/Card/Sizes").Get<Dropdown>();
    // Only the two sizes of 16:9 are listed; 1280 x 1024 is left out.
    EXPECT_THAT(sizes.Options(), testing::ElementsAre("1280 x 720", "1600 x 900"));
    // The index counts the listed sizes, so 1 is 1600 x 900. Choosing alone changes nothing: the
    // window keeps 1280 x 720 until Apply.
    sizes.SetValue(1);
    EXPECT_EQ(Screen::Now().size, glm::ivec2(1280, 720));
    Finger().Tap(At("WindowSize/Card/Apply"));
    EXPECT_EQ(Screen::Now().size, glm::ivec2(1600, 900));
    EXPECT_FALSE(At("WindowSize").IsActive());
}

TEST_F(SettingsTest, OnlyWhatThePlayerTypedIsAGiftCode) {
    Open(Mode::Main);
    auto& input = *At("AccountPage/Content/GiftCode/Input").Get<InputField>();
    const auto& redeem = At("AccountPage/Content/GiftCode/Redeem");
    // Drops what was sent up to here, so the next call returns only what redeeming sends.
    server.TakeRequests();
    Finger().Tap(redeem);
    input.SetText("  ");
    Finger().Tap(redeem);
    EXPECT_THAT(server.TakeRequests(), testing::IsEmpty());
    input.SetText("EGG-2026");
    Finger().Tap(redeem);
    EXPECT_THAT(server.TakeRequests(), testing::ElementsAre("SGiftCard(EGG-2026)"));
    // Sending empties the field, which brings its hint back.
    EXPECT_EQ(input.Text(), "");
    EXPECT_TRUE(input.Hint()->Object().IsActive());
    EXPECT_EQ(dynamic_cast<Label*>(input.Hint())->PlainText(), Text("settings00022"));
}

}  // namespace
}  // namespace client
