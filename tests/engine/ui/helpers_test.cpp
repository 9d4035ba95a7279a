/*
 * Checks two helpers that components keep as members: one loads pictures into images and gives
 * them back, the other fills a list by copying a template row. The picture tests hold a file back
 * in the catalog to choose the order of arrival, then look at what is still held in memory.
 */
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "engine/ui/owned_images.h"
#include "engine/ui/template_rows.h"
#include "tests/support/engine_test.h"
#include "tests/support/pictures.h"
#include "tests/support/screens.h"
#include "tests/support/test_catalog.h"

namespace engine {
namespace {

using testing::IsEmpty;

class Gallery : public Component {
    DESCRIBE(Gallery, Component, FIELDS(icon, line))

 public:
    Ref<Image> icon;
    Ref<Label> line;
    OwnedImages images{this};
    // Has to stay below line, since members are initialised in the order of their declaration.
    TemplateRows<Label> rows{line};
};
REGISTER(Gallery)

class HelpersTest : public EngineTest {
 protected:
    HelpersTest() {
        for (const char* name : {"a", "b"}) catalog.files[std::string(name) + ".png"] = onePixel;
    }
    // Installed before the gallery is made, again by order of declaration. The constructor's body
    // adds the files after both.
    TestCatalog& catalog = TestCatalog::Install();
    Gallery& gallery = MakeScreen<Gallery>();
};

TEST_F(HelpersTest, TheNewestPictureWinsAndAllGoBack) {
    // Held back so that the later request for b finishes first.
    catalog.Hold("a.png");
    const auto first = gallery.images.LoadAsync(gallery.icon, "a");
    const auto second = gallery.images.LoadAsync(gallery.icon, "b");
    Step();
    Step();
    EXPECT_TRUE(second.Result());
    catalog.Finish("a.png");
    Step();
    Step();
    // The older request reports false when its file arrives at last, and b stays in place.
    EXPECT_FALSE(first.Result());
    EXPECT_EQ(gallery.icon->SpriteName(), "b");
    EXPECT_EQ(Assets::Held().size(), 2u);  // the sprite and its texture
    // The owner is destroyed while this request is under way, so the picture on show and the one
    // still coming must both be released.
    gallery.images.Show(gallery.icon, "a");
    gallery.Object().DestroyNow();
    Step();
    Step();
    EXPECT_THAT(Assets::Held(), IsEmpty());
}

TEST_F(HelpersTest, ACancelledRequestLeavesAnotherForTheSamePictureAlone) {
    catalog.Hold("a.png");
    const CancelSource first;
    gallery.images.LoadAsync(gallery.icon, "a", first.Token()).Forget();
    const auto second = gallery.images.LoadAsync(gallery.icon, "a");
    // Both requests wait for the same file. Cancelling one must not stop the load that the other
    // depends on.
    first.Cancel();
    catalog.Finish("a.png");
    Step();
    EXPECT_TRUE(second.Result());
    EXPECT_EQ(gallery.icon->SpriteName(), "a");
    // Clearing releases at once: no frame passes before the check.
    gallery.images.Clear(gallery.icon);
    EXPECT_THAT(Assets::Held(), IsEmpty());
}

TEST_F(HelpersTest, RowsAreReusedAndHidden) {
    const auto show = [](Label& row, int number) { row.SetText(std::to_string(number)); };
    gallery.rows.Fill(std::vector{1, 2, 3}, show);
    // Kept to prove that the second filling writes into the same object instead of making a new
    // one.
    const Ref<Label> second = &gallery.rows[1];
    gallery.rows.Fill(std::vector{7, 8}, show);
    EXPECT_EQ(second, &gallery.rows[1]);
    EXPECT_EQ(second->Text(), "8");
    // The third row is hidden rather than destroyed, so it can still be reached by index although
    // Size counts two.
    EXPECT_FALSE(gallery.rows[2].Object().IsActive());
    EXPECT_FALSE(gallery.line->Object().IsActive());
    EXPECT_EQ(gallery.rows.Size(), 2u);
}

}  // namespace
}  // namespace engine
