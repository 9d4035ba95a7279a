/*
 * Checks how an image shows pictures that load over several frames: which request wins, what is
 * drawn meanwhile, and when the picture is given back. The fixture offers two one-pixel files and
 * a single image on the test canvas. Holding a file in the catalog keeps its request open until
 * the test finishes it, and the held assets tell whether anything was left behind.
 */
#include "engine/ui/image.h"

#include "engine/ui/control.h"
#include "tests/support/engine_test.h"
#include "tests/support/fields.h"
#include "tests/support/pictures.h"
#include "tests/support/pointer.h"
#include "tests/support/screens.h"
#include "tests/support/test_catalog.h"

namespace engine {
namespace {

using testing::IsEmpty;

class ImageTest : public EngineTest {
 protected:
    ImageTest() {
        for (const char* name : {"a", "b"}) catalog.files[std::string(name) + ".png"] = onePixel;
    }
    static Image& MakeImage() { return SceneObject::Make("icon", &TestCanvas()).Add<Image>(); }
    // The fixture's image is what stands on the canvas, so any vertices at all mean that it is
    // drawn.
    bool IsDrawn() const { return !TestCanvas().Get<Canvas>()->Picture().Vertices().empty(); }

    TestCatalog& catalog = TestCatalog::Install();
    Image& icon = MakeImage();
};

TEST_F(ImageTest, TheNewestRequestWinsWhateverArrivesFirst) {
    // An image that was never given a picture draws a plain rectangle. Once one is asked for, it
    // draws nothing until the picture arrives.
    EXPECT_TRUE(IsDrawn());
    catalog.Hold("a.png");
    const auto first = icon.ShowAsync("a"), second = icon.ShowAsync("b");
    EXPECT_FALSE(IsDrawn()) << "a plain rectangle in place of the picture";
    EXPECT_TRUE(StepUntil([&] { return second.IsDone(); }));
    EXPECT_TRUE(second.Result());
    catalog.Finish("a.png");
    EXPECT_TRUE(StepUntil([&] { return first.IsDone(); }));
    EXPECT_FALSE(first.Result());
    EXPECT_EQ(icon.SpriteName(), "b");
    EXPECT_TRUE(IsDrawn());

    // The request is overtaken by SetSprite before a frame passes. Its picture must neither appear
    // later nor stay in memory.
    icon.Show("a");
    icon.SetSprite(nullptr);
    EXPECT_TRUE(StepUntil([&] { return Assets::Held().empty(); }));
    EXPECT_FALSE(icon.GetSprite()) << "whoever sets a sprite is the newest too";
    icon.Show("");
    EXPECT_FALSE(IsDrawn());
    // What isn't drawn can't be tapped either.
    EXPECT_THAT(Canvas::HitsAt(Finger::PlaceOf(icon.Object())), IsEmpty());
}

TEST_F(ImageTest, APictureInMemoryShowsAtOnce) {
    icon.Show("a");
    EXPECT_TRUE(StepUntil([&] { return icon.GetSprite() != nullptr; }));
    // Later calls for a picture in memory must not raise this count, and they have to show it
    // without a frame passing.
    const auto reads = catalog.reads.size();
    icon.Show("a");
    EXPECT_EQ(icon.SpriteName(), "a") << "it stays in sight";
    auto& other = MakeImage();
    other.Show("a");
    EXPECT_EQ(other.SpriteName(), "a");
    EXPECT_EQ(catalog.reads.size(), reads);
}

TEST_F(ImageTest, AllPicturesGoBackWithTheirImages) {
    // The page is never woken, so its image has to give the picture back without ever having been
    // active.
    auto& page = SceneObject::MakeAsleep("page", &TestCanvas(), true);
    auto& neverSeen = SceneObject::Make("icon", &page).Add<Image>();
    neverSeen.Show("a");
    EXPECT_TRUE(StepUntil([&] { return neverSeen.GetSprite() != nullptr; }));
    auto& copy = *neverSeen.Object().Copy(&TestCanvas()).Get<Image>();
    // The copy must hold the picture in its own right, or it would lose its sprite along with the
    // original.
    page.DestroyNow();
    EXPECT_EQ(copy.SpriteName(), "a");
    EXPECT_FALSE(Assets::Held().empty()) << "a copy holds the picture too";
    copy.Object().Destroy();
    catalog.Hold("b.png");
    icon.Show("b");
    Step();
    // The image goes while its file is still held back, so the picture arrives with nobody to show
    // it and must be released all the same.
    icon.Object().Destroy();
    Step();
    catalog.Finish("b.png");
    EXPECT_TRUE(StepUntil([] { return Assets::Held().empty(); }));
}

TEST_F(ImageTest, APictureMayFadeIn) {
    // The second argument is the length of the fade. Two steps of 0.3 leave it part of the way,
    // with alpha strictly between 0 and 255.
    icon.Show("a", 1);
    EXPECT_TRUE(StepUntil([&] { return icon.GetSprite() != nullptr; }));
    const auto alpha = [] { return int(TestCanvas().Get<Canvas>()->Picture().Vertices()[0].color.a); };
    Step(0.3);
    Step(0.3);
    EXPECT_GT(alpha(), 0);
    EXPECT_LT(alpha(), 255);
    // Ending the tween early must leave the picture fully opaque, not at the alpha it had reached.
    Tween::KillTarget(icon);
    EXPECT_EQ(alpha(), 255) << "stays faint for good";
}

TEST_F(ImageTest, APressedButtonGetsItsNewestPictureBack) {
    auto& button = icon.Object().Add<Button>();
    ControlLook look;
    look.pressedSprite = std::make_shared<Sprite>(Sprite{.name = "pressed"});
    SetField(button, "look", look);
    // This picture arrives after the button was added, so releasing must bring back what the image
    // showed just before the press.
    icon.Show("a");
    EXPECT_TRUE(StepUntil([&] { return icon.GetSprite() != nullptr; }));
    Finger finger;
    finger.Down(Finger::PlaceOf(icon.Object()));
    EXPECT_EQ(icon.SpriteName(), "pressed");
    finger.Up(Finger::PlaceOf(icon.Object()));
    EXPECT_EQ(icon.SpriteName(), "a");
}

}  // namespace
}  // namespace engine
