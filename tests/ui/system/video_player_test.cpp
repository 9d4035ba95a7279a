/*
 * Tests the film screen and the film object of a scene against a platform whose videos do nothing
 * by themselves. The test keeps the last video made and calls its onPrepared and onEnded by hand,
 * so it decides when a film is ready or over. What the screen's callback finds is gathered in a
 * string, which shows both how often it ran and whether the screen was still open.
 */
#include "engine/asset/assets.h"
#include "engine/asset/disk_catalog.h"
#include "engine/device/services.h"
#include "engine/device/video.h"
#include "engine/ui/image.h"
#include "tests/support/engine_test.h"
#include "tests/support/screens.h"
#include "ui/framework/ui_manager.h"
#include "ui/system/video_player_ui.h"

namespace client {
namespace {

/// A platform whose films run as the test says.
struct Films : Viewers {
    struct Film : Video {
        void Prepare(const std::string&) override { isPrepared = true; }
        void Play() override { isPlaying = true; }
        void Pause() override { isPlaying = false; }
        void Seek(int64_t place) override { heldAt = place; }
        int64_t PictureCount() const override { return 90; }
        bool isPrepared = false, isPlaying = false;
        // Stays at -1 as long as nobody seeks, which tells a film that was never held from one
        // held at picture 0.
        int64_t heldAt = -1;
    };
    // Shares the video with the caller, so the test sees the very one that the screen uses.
    std::shared_ptr<Video> MakeVideo() override { return last = std::make_shared<Film>(); }
    std::shared_ptr<Film> last;
};

class VideoPlayerTest : public EngineTest {
 protected:
    VideoPlayerTest() { Assets::Install(std::make_unique<DiskCatalog>("catalog")); }
    // The platform is shared by the whole process, so the films are taken back before the next
    // test.
    ~VideoPlayerTest() override { Platform<Viewers>::Lend(nullptr); }

    VideoPlayerUI& Open(bool holdsLastPicture) {
        const auto shown =
            UI().Show(UIType::VideoPlayerUI,
                      VideoPlayerDefine{"film", [this] { heard += IsOpen() ? "open " : "closed "; }, holdsLastPicture});
        EXPECT_TRUE(StepUntil([&] { return shown.IsDone(); }) && shown.Result());
        return *UI().GetComponent<VideoPlayerUI>(UIType::VideoPlayerUI);
    }
    static bool IsOpen() { return UI().CheckIsShowing(UIType::VideoPlayerUI); }
    std::string heard;
};

TEST_F(VideoPlayerTest, EndsOnceHoweverOftenItIsSkipped) {
    const auto films = std::make_shared<Films>();
    Platform<Viewers>::Lend(films);
    for (const bool holds : {true, false}) {
        auto& screen = Open(holds);
        ASSERT_TRUE(StepUntil([&] { return films->last->isPrepared; }));
        const auto ready = screen.WaitUntilPreparedAsync();
        Step();
        // A step alone does not complete the wait; only the platform's onPrepared does.
        EXPECT_FALSE(ready.IsDone());
        films->last->onPrepared();
        EXPECT_TRUE(StepUntil([&] { return ready.IsDone(); }));
        // The end and two skips make three reasons to finish, yet each round may add only one word
        // to heard.
        films->last->onEnded();
        screen.OnSkip();
        screen.OnSkip();
        Step();
        // A film that holds its last picture seeks to 89, the last of 90 counted from 0. The other
        // never seeks.
        EXPECT_EQ(films->last->heldAt, holds ? 89 : -1);
    }
    // The holding film calls back with its screen still open, the other after it has closed.
    EXPECT_EQ(heard, "open closed ");
}

TEST_F(VideoPlayerTest, FilmInASceneRunsByItselfWhileItIsShown) {
    const auto films = std::make_shared<Films>();
    Platform<Viewers>::Lend(films);
    auto& object = SceneObject::MakeAsleep("Film", &TestCanvas(), true);
    object.Add<Image>();
    object.Add<VideoPlayer>();
    object.Add<VideoController>();
    object.SetActive(true);
    // No video exists until the object has woken and asked for one, hence the check for null.
    ASSERT_TRUE(StepUntil([&] { return films->last && films->last->isPrepared; }));
    films->last->onPrepared();
    EXPECT_TRUE(films->last->isPlaying);
    object.SetActive(false);
    EXPECT_FALSE(films->last->isPlaying);
    object.SetActive(true);
    EXPECT_TRUE(films->last->isPlaying);
}

TEST_F(VideoPlayerTest, TheBackKeySkipsTheFilm) {
    Open(false);
    UI().TryHandleEscape();
    EXPECT_EQ(heard, "closed ");
}

TEST_F(VideoPlayerTest, FilmThatCannotPlayLetsItsCallerGoOn) {
    // No films are lent here. The wait still has to complete, and the screen closes although it
    // was asked to hold the last picture, so nobody waits forever.
    const auto ready = Open(true).WaitUntilPreparedAsync();
    EXPECT_TRUE(StepUntil([&] { return ready.IsDone() && !heard.empty(); }));
    EXPECT_EQ(heard, "closed ");
}

}  // namespace
}  // namespace client
