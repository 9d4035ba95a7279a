/*
 * Checks that the loaders for assets, objects and components give back what they hold: after a
 * cancel, after a replacement that fails and after a copy is destroyed. Assets::Held lists what is
 * still in use, so an empty list means nothing leaked.
 */
#include "app/assets/object_loader.h"

#include "engine/asset/sprite.h"
#include "engine/scene/scenes.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "tests/support/engine_test.h"
#include "tests/support/pictures.h"
#include "tests/support/test_catalog.h"

namespace client {
namespace {

using testing::IsEmpty;

class ObjectLoaderTest : public EngineTest {
 protected:
    ObjectLoaderTest() {
        // catalog is a member and so is set up before this body runs.
        catalog.files["egg.png"] = onePixel;
        catalog.files["Panel.json"] = R"({"name": "Panel", "rect": {}, "components": [{"type": "Label"}]})";
    }
    TestCatalog& catalog = TestCatalog::Install();
    const CancelSource cancel;
};

TEST_F(ObjectLoaderTest, WhatIsCancelledArrivesForNobody) {
    catalog.Hold("egg.png");
    catalog.Hold("Panel.json");
    const auto sprite = ObjectLoader<Sprite>::Load("egg", cancel.Token());
    const auto panel = GameObjectLoader::Load("Panel", nullptr, cancel.Token());
    const auto label = ComponentLoader<Label>::LoadComponent("Panel", nullptr, cancel.Token());
    Step();
    cancel.Cancel();
    // Cancelled loads of a sprite or an object yield null, while the component loader throws.
    EXPECT_FALSE(sprite.Result());
    EXPECT_FALSE(panel.Result());
    EXPECT_THROW(label.Result(), OperationCancelled);

    // The files arrive only after the cancel, and still no Panel may appear in the scene.
    catalog.Finish("egg.png");
    catalog.Finish("Panel.json");
    Step();
    EXPECT_FALSE(Scenes::Find("Panel"));
    EXPECT_TRUE(StepUntil([] { return Assets::Held().empty(); }));  // the picture may still be unpacked
}

TEST_F(ObjectLoaderTest, TheOldAssetGoesBackEvenWhenTheNewOneIsMissing) {
    auto first = ObjectLoader<Sprite>::Load("egg");
    ASSERT_TRUE(StepUntil([&] { return first.IsDone(); }));
    const auto second = ObjectLoader<Sprite>::Replace(first.Result(), "missing");
    // Drops the test's own task, so that its result cannot be what keeps the old sprite held.
    first = {};
    Pass(0.05);
    EXPECT_FALSE(second.Result());
    EXPECT_THAT(Assets::Held(), IsEmpty());
}

TEST_F(ObjectLoaderTest, ACopyHoldsItsSourceUntilItIsDestroyed) {
    const auto label = ComponentLoader<Label>::LoadComponent("Panel", nullptr);
    const auto other = ComponentLoader<Image>::LoadComponent("Panel", nullptr);
    Step();
    EXPECT_FALSE(other.Result());  // a copy without the component is of no use
    // Both loads asked for a Panel, so a single Label shows that the copy without an Image was
    // removed.
    EXPECT_EQ(Scenes::FindAll<Label>().size(), 1u);
    EXPECT_EQ(Assets::Held().size(), 1u);
    label.Result()->Object().Destroy();
    Step();
    EXPECT_THAT(Assets::Held(), IsEmpty());
}

}  // namespace
}  // namespace client
