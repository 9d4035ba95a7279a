/*
 * Lets the audio controller play sounds from a catalog in memory and counts the players that exist
 * and those that sound. Each sound asset names the same generated wave of half a second, so a test
 * can tell by arithmetic when it has to be over. Time moves only through Pass, which drives the
 * installed clock and the scene together. Since the catalog can hold an asset back, music can also
 * be stopped while it is still loading.
 */
#include "core/audio_ctrl.h"
#include "core/control_bindings.h"
#include "core/settings/player_setting.h"
#include "tests/support/engine_test.h"
#include "tests/support/stepped_time.h"
#include "tests/support/test_catalog.h"
#include "ui/widgets/buttons/button_plus.h"

namespace client {
namespace {

/// Half a second of silence.
std::string Silence() {
    // One byte for each sample, so 8000 bytes make a second and 4000 make half of one.
    constexpr uint32_t rate = 8000, bytes = rate / 2;
    std::string wave = "RIFF....WAVEfmt ";
    // Writes the lowest byte first, as the format wants: 8000 is 0x1F40 and becomes 40 1F 00 00.
    const auto put = [&](uint32_t value, int size) {
        for (int i = 0; i < size; ++i) wave += char(value >> (8 * i) & 255);
    };
    // The format block: 16 bytes long, plain PCM, one channel, the sample rate, the bytes per
    // second (the same number here), one byte per frame, 8 bits per sample.
    put(16, 4), put(1, 2), put(1, 2), put(rate, 4), put(rate, 4), put(1, 2), put(8, 2);
    wave += "data";
    put(bytes, 4);
    // Samples of 8 bits are unsigned, so silence lies at 128 and not at 0.
    wave.append(bytes, char(128));
    // The dots give way to the length only now that it is known: 44 bytes of header and 4000 of
    // sound, less the first 8, make 4036.
    for (int i = 0; i < 4; ++i) wave[size_t(4 + i)] = char((wave.size() - 8) >> (8 * i) & 255);
    return wave;
}

class SoundsTest : public EngineTest {
 protected:
    SoundsTest() {
        time.Install();
        for (const char* id : {"1001", "20001", "20003"}) {
            catalog.files[std::string("Audio/") + id + ".json"] =
                R"({"components": [{"type": "AudioSource", "clip": "Audio/silence.wav"}, {"type": "AudioPlay"}]})";
        }
        catalog.files["Audio/silence.wav"] = Silence();
        PlayerSetting::Volume::Init();
    }
    // The second step takes no time and lets the scene deal with what the first one brought about.
    void Pass(double seconds) {
        time.Pass(seconds);
        Step(seconds);
        Step(0);
    }
    // Counts only what is playing; a player that exists but is silent shows up in FindAll alone.
    int Sounding() const {
        int count = 0;
        for (const auto* sound : Scenes::FindAll<AudioPlay>()) count += sound->IsPlaying();
        return count;
    }
    SteppedTime time;
    TestCatalog& catalog = TestCatalog::Install();
    AudioCtrl& audio = AudioCtrl::GetInstance();
};

TEST_F(SoundsTest, ASoundClosesAtItsEndWhateverTheTimeScale) {
    audio.Play("20001");
    Pass(0);
    EXPECT_EQ(Sounding(), 1);
    // Game time stands still from here, yet the sound must end: it is still there after 0.3
    // seconds and over after 0.6.
    Clock::SetScale(0);
    Pass(0.3);
    EXPECT_EQ(Scenes::FindAll<AudioPlay>().size(), 1u);
    Pass(0.3);
    Pass(0.1);
    EXPECT_TRUE(Scenes::FindAll<AudioPlay>().empty());
    EXPECT_TRUE(Assets::Held().empty());
}

TEST_F(SoundsTest, AButtonBoundByAnAssetIsHeardOnceEvenIfWhatItCallsPlaysASound) {
    auto& button = SceneObject::MakeAsleep("Button", nullptr, true).Add<ButtonPlus>();
    // The button is still asleep, so the binding is in place before it wakes.
    button.clicked.bindings = {{.operation = "Show"}};
    bool playsItself = false;
    button.clicked.Add([&] {
        if (playsItself) Extensions::PlaySound(ButtonClickSoundType::Common);
    });
    button.Object().SetActive(true);
    for (const bool plays : {false, true}) {
        playsItself = plays;
        button.Click();
        Pass(0.1);
        EXPECT_EQ(Sounding(), 1);
        // With the 0.1 before it this makes 0.7 seconds, so the first click has died away before
        // the second round counts.
        Pass(0.6);
        Pass(0.1);
    }
}

TEST_F(SoundsTest, MusicIsKeptOnceAndObeysItsSwitch) {
    audio.Play("1001", true, AudioType::BGM);
    audio.Play("1001", true, AudioType::BGM);
    Pass(0.1);
    EXPECT_EQ(Scenes::FindAll<AudioPlay>().size(), 1u);
    EXPECT_EQ(Sounding(), 1);
    // The switch has to silence running music at once, as no time passes before the count.
    PlayerSetting::Volume::BgmVolume.Set(false);
    EXPECT_EQ(Sounding(), 0);
    audio.Play("1001", true, AudioType::BGM);
    Pass(0.1);
    EXPECT_EQ(Sounding(), 0);
    PlayerSetting::Volume::BgmVolume.Set(true);
    audio.Play("1001", true, AudioType::BGM);
    EXPECT_EQ(Sounding(), 1);
    audio.Close("1001");
    Pass(0.1);
    EXPECT_TRUE(Scenes::FindAll<AudioPlay>().empty());
}

TEST_F(SoundsTest, MusicThatStillLoadsCanBeStopped) {
    // Starts music whose asset is held back, runs the given stop, and only then lets the asset
    // arrive. The result is how much sounds after that.
    const auto playSlowly = [&](auto stop) {
        catalog.Hold("Audio/1001.json");
        audio.Play("1001", true, AudioType::BGM);
        Pass(0.1);
        stop();
        catalog.Finish("Audio/1001.json");
        Pass(0.1);
        return Sounding();
    };
    EXPECT_EQ(playSlowly([&] { audio.StopAll(); }), 0);
    EXPECT_EQ(playSlowly([&] { audio.Stop("1001"); }), 0);
    EXPECT_EQ(playSlowly([&] { PlayerSetting::Volume::BgmVolume.Set(false); }), 0);
    // The case before left the switch off, which would silence the next one too.
    PlayerSetting::Volume::BgmVolume.Set(true);
    // Without any stop the music is heard, which proves that the zeros above come from stopping.
    EXPECT_EQ(playSlowly([] {}), 1);
}

TEST_F(SoundsTest, BindingAgainReplacesTheCallbackAndKeepsTheSound) {
    int clicks = 0;
    auto& button = SceneObject::Make("button").Add<Button>();
    // Were this callback kept, the click would count 101.
    Extensions::On(button, [&] { clicks += 100; });
    Extensions::On(button, [&] { ++clicks; });
    button.Click();
    Pass(0);
    EXPECT_EQ(clicks, 1);
    EXPECT_EQ(Sounding(), 1);
}

}  // namespace
}  // namespace client
