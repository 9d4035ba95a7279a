/*
 * Checks when a sound counts as playing, with a clock that moves only by hand. Silence builds
 * sound files in memory, so their length follows from the sample count, and HandTime then carries
 * the clock just short of the end and past it.
 */
#include "engine/device/audio.h"

#include "engine/base/clock.h"
#include "engine/scene/scene_object.h"
#include "tests/support/engine_test.h"

namespace engine {
namespace {

/// A sound file of silence, with so many samples of a byte at 8,000 a second.
std::string Silence(uint32_t samples) {
    // The dots stand for zero bytes, which would end the literal early. The two size fields are
    // filled in below.
    std::string file = "RIFF....WAVEfmt \x10...\x01.\x01.\x40\x1f..\x40\x1f..\x01.\x08.data....";
    std::replace(file.begin() + 16, file.end(), '.', '\0');
    const auto put = [&](size_t at, uint32_t value) { std::memcpy(&file[at], &value, 4); };
    // The size at 4 counts what follows the first 8 bytes: 36 bytes of header and the samples.
    put(4, 36 + samples);
    put(40, samples);
    // Samples of one byte are unsigned, so silence is the middle value 0x80 and not 0.
    return file + std::string(samples, '\x80');
}

struct HandTime : TimeSource {
    // Static, because the clock owns the object and the tests have no pointer to it.
    static inline double seconds = 0;
    double SteadySeconds() override { return seconds; }
    int64_t UnixMilliseconds() override { return 0; }
    int ZoneOffset(int64_t) override { return 0; }
};

struct AudioTest : EngineTest {
    AudioTest() { Clock::SetSource(std::make_unique<HandTime>()); }
    AudioSource& source = SceneObject::Make("Sound").Add<AudioSource>();
};

TEST_F(AudioTest, EndsByTheProgramsClock) {
    source.clip = AudioClip::Read("short", Silence(12000));
    ASSERT_TRUE(source.clip);
    EXPECT_FLOAT_EQ(source.clip->Length(), 1.5f);
    source.Play();
    // The clip lasts 12000 / 8000 = 1.5 seconds: 1.4 is still within it, 1.6 is past it.
    HandTime::seconds += 1.4;
    EXPECT_TRUE(source.IsPlaying());
    HandTime::seconds += 0.2;
    EXPECT_FALSE(source.IsPlaying());

    source.SetLoops(true);
    source.Play();
    HandTime::seconds += 1000;
    EXPECT_TRUE(source.IsPlaying());
    source.Object().SetActive(false);
    EXPECT_FALSE(source.IsPlaying());
}

TEST_F(AudioTest, LongSoundsPlayTooAndGarbageDoesNot) {
    source.Play();
    EXPECT_FALSE(source.IsPlaying()) << "without a clip";
    source.clip = AudioClip::Read("long", Silence(96000));
    ASSERT_TRUE(source.clip);
    EXPECT_FLOAT_EQ(source.clip->Length(), 12);
    source.Play();
    EXPECT_TRUE(source.IsPlaying());
    // The last one is cut at 30 bytes, within the header of 44.
    for (const auto& bytes : {std::string(), std::string("no sound"), Silence(100).substr(0, 30)})
        EXPECT_FALSE(AudioClip::Read("garbage", bytes));
}

}  // namespace
}  // namespace engine
