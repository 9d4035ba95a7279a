/*
 * Plays a real film through the platform's video player and follows it by its callbacks. Each
 * callback appends a word to one string, so a comparison checks at once what was told, in which
 * order and how often. Preparing and seeking take effect some frames later, so the tests step
 * until a condition holds.
 */
#include "engine/device/video.h"

#include "engine/asset/texture.h"
#include "engine/device/services.h"
#include "tests/support/engine_test.h"

namespace engine {
namespace {

class VideoTest : public EngineTest {
 protected:
    VideoTest() {
        video->onPrepared = [this] { told += "prepared "; };
        video->onEnded = [this] { told += "ended "; };
        // A failure without a text adds nothing, and a test that waits for it then fails.
        video->onFailed = [this](const std::string& error) { told += error.empty() ? "" : "failed "; };
    }

    /// Frames in which no time passes, so that only the player's own time counts.
    static bool WaitUntil(std::function<bool()> condition) {
        return StepUntil([&] {
            Step(0);
            return condition();
        });
    }
    bool Prepare() {
        video->Prepare("catalog/VideoData/OpeningAnimation.mp4");
        // Waits for the picture as well as for the word, since Brightness reads the picture
        // without checking that there is one.
        return WaitUntil([this] { return !told.empty() && video->Picture(); });
    }
    /// Of the sky, which a morning brightens.
    int Brightness() const { return video->Picture()->Pixel(20, 340).g; }

    const std::shared_ptr<Video> video = Platform<Viewers>::Get().MakeVideo();
    std::string told;
};

TEST_F(VideoTest, ShowsItsPicturesUprightAndEndsAfterTheLast) {
    ASSERT_TRUE(Prepare());
    EXPECT_EQ(video->Picture()->Width(), 640);
    EXPECT_EQ(video->PictureCount(), 96);
    const int night = Brightness();
    video->Seek(90);
    // Picture 90 of 96 shows the morning. The wait is needed because the picture may change only
    // some frames after Seek.
    EXPECT_TRUE(WaitUntil([&] { return Brightness() > night + 100; }));
    EXPECT_EQ(told, "prepared ");
    video->Play();
    EXPECT_TRUE(WaitUntil([&] { return !video->IsPlaying(); }));
    EXPECT_EQ(told, "prepared ended ");
}

TEST_F(VideoTest, EndsAlsoWhereTimeIsMovedByHand) {
    ASSERT_TRUE(Prepare());
    // A hundred seconds pass before Play, and none of them may count towards the end.
    Step(100);
    EXPECT_EQ(told, "prepared ") << "it does not play yet";
    video->Play();
    Pass(6);
    EXPECT_EQ(told, "prepared ended ");
    EXPECT_FALSE(video->IsPlaying());
}

TEST_F(VideoTest, TellsOnceThatThereIsNoFilm) {
    for (const char* file : {"catalog/VideoData/none.mp4", "catalog/TWUI.json"}) {
        told.clear();
        video->Prepare(file);
        EXPECT_TRUE(WaitUntil([&] { return !told.empty(); }));
        // One more frame, in which a second report would turn the text into "failed failed ".
        Step();
        EXPECT_EQ(told, "failed ") << file;
    }
}

}  // namespace
}  // namespace engine
