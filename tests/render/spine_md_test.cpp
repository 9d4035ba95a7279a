/*
 * Checks which creature a SpineMD on a screen shows when loads overlap, fail or are dropped, and
 * what becomes of the aura around it. The fixture puts tiny files into a test catalog, which can
 * hold a file back and deliver it later, so a test decides the order of arrival. A creature is
 * told by its width: Width() is 1 or 2 for the creature of that name and 0 when nothing is drawn.
 * Two tests end by looking at Assets::Held(), to prove that creatures no longer shown give back
 * what they loaded.
 */
#include "render/spine_md.h"

#include "data/tables/game_data_manager.h"
#include "engine/anim/skeleton.h"
#include "engine/asset/assets.h"
#include "engine/render/camera.h"
#include "engine/scene/scenes.h"
#include "game/pets/beast_data.h"
#include "tests/support/engine_test.h"
#include "tests/support/log_recorder.h"
#include "tests/support/pictures.h"
#include "tests/support/test_catalog.h"

namespace client {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

/// Creatures that are as many pixels wide as their names say, and a view for a screen.
struct SpineMDTest : EngineTest {
    SpineMDTest() {
        Tables().Initialize();
        catalog.files["Art.png"] = onePixel;
        catalog.files["Art.png.json"] = R"({"sprites": {"dot": {}}})";
        // For 2, the skeleton stretches the one-pixel picture by 2, the prefab
        // BeastModel/2.prefab.json names that skeleton, and the table row leads from the id to the
        // prefab. All three must agree for Beast("2") to load.
        for (const int width : {1, 2}) {
            const auto name = std::to_string(width);
            catalog.files["SkeletonData/" + name + ".json"] =
                R"({"pictures": "Art.png", "bones": [{"name": "root"}],
                    "slots": [{"name": "body", "bone": "root", "attachment": "body"}],
                    "skins": {"default": {"body": {"body": {"picture": "dot", "scale": [)" +
                name + R"(, 1]}}}}, "animations": {"MM_idle_001": {"length": 1}}})";
            catalog.files[FileOf(name)] =
                R"({"name": "beast", "components": [{"type": "SkeletonRenderer", "skeleton": "SkeletonData/)" + name +
                R"("}]})";
            Table<beast_base>().Alter({.bt_ID = name, .pet_model = name});
        }
        // Both components are added while the object sleeps, so that neither wakes without the
        // other.
        auto& object = SceneObject::MakeAsleep("view", nullptr, true);
        graphic = &object.Add<SkeletonGraphic>();
        view = &object.Add<SpineMD>();
        object.SetActive(true);
    }

    static std::string FileOf(const std::string& name) { return "BeastModel/" + name + ".prefab.json"; }
    static std::shared_ptr<const BeastData> Beast(const std::string& id) { return std::make_shared<BeastData>(id); }
    /// Whether it ends well; false when something newer overtook it.
    template <class T>
    bool Ends(const Task<T>& load) {
        // The result is asked for only once the load is done. Errors other than a cancellation
        // pass through to the test, which the test of the missing creature relies on.
        EXPECT_TRUE(StepUntil([&] { return load.IsDone(); }));
        try {
            (void)load.Result();
            return true;
        } catch (const OperationCancelled&) {
            return false;
        }
    }
    // Measures the first two corners of the first triangle, and gives 0 without a pose or a
    // picture.
    float Width() const {
        const auto* pose = graphic->Pose();
        const auto picture = pose ? pose->Picture() : std::vector<SkeletonPose::Triangles>();
        return picture.empty() ? 0 : std::abs(picture[0].corners[1].x - picture[0].corners[0].x);
    }

    TestCatalog& catalog = TestCatalog::Install();
    Ref<SkeletonGraphic> graphic;
    Ref<SpineMD> view;
    LogRecorder log;
};

TEST_F(SpineMDTest, TheNewestCreatureShowsWhateverArrivesLast) {
    // Creature 1 is held back until 2 shows. Its late arrival has to end as cancelled and leave
    // the width at 2.
    catalog.Hold(FileOf("1"));
    const auto older = view->SetSkeletonGraphic(Beast("1"));
    EXPECT_TRUE(Ends(view->SetSkeletonGraphic(Beast("2"))));
    catalog.Finish(FileOf("1"));
    EXPECT_FALSE(Ends(older));
    EXPECT_EQ(Width(), 2);

    view->ResetData();
    EXPECT_EQ(Width(), 0);
    // What was loaded may be given back as late as the next step.
    Step();
    EXPECT_THAT(Assets::Held(), IsEmpty());
}

TEST_F(SpineMDTest, ACreatureIsPreparedWhileAnotherShows) {
    const auto preparing = view->PrepareSkeletonGraphic(Beast("1"));
    EXPECT_TRUE(Ends(view->SetSkeletonGraphic(Beast("2"))));
    // Must hold before going on, since the result is used below.
    ASSERT_TRUE(Ends(preparing));
    EXPECT_EQ(Width(), 2);
    EXPECT_TRUE(Ends(view->ApplyPreparedSkeletonGraphic(preparing.Result())));
    EXPECT_EQ(Width(), 1);
    // Applying uses the prepared creature up, so the same result cannot be applied twice.
    EXPECT_FALSE(Ends(view->ApplyPreparedSkeletonGraphic(preparing.Result()))) << "it was taken over";

    // A preparation still under way is dropped by ResetData too: it ends as cancelled and keeps
    // nothing loaded.
    const auto dropped = view->PrepareSkeletonGraphic(Beast("2"));
    view->ResetData();
    EXPECT_FALSE(Ends(dropped));
    Step();
    EXPECT_THAT(Assets::Held(), IsEmpty());
}

TEST_F(SpineMDTest, AMissingCreatureLeavesTheOneThatShows) {
    EXPECT_TRUE(Ends(view->SetSkeletonGraphic(Beast("2"))));
    catalog.files.erase(FileOf("1"));
    // The error comes out of Ends() itself. Only after a successful load may the old creature be
    // replaced, so the width stays 2.
    EXPECT_THROW(Ends(view->SetSkeletonGraphic(Beast("1"))), std::runtime_error);
    EXPECT_EQ(Width(), 2);
}

TEST_F(SpineMDTest, APlayerIsSeenOnceHeIsDressedAlsoIfHeChangesMeanwhile) {
    const auto player = std::make_shared<Character>();
    // A player's model is found by this address instead of a table row; it is the same file that
    // FileOf("1") names.
    player->AddressableName = "BeastModel/1.prefab";
    const auto showing = view->SetSkeletonGraphic(player);
    // Begun while the model is still loading and left to itself; the dressing below overtakes it.
    view->SetAvatarRenderOrder(player).Forget();
    bool wasSeenUndressed = false;
    StepUntil([&] {
        // Checked again and again until the skeleton arrives: being loaded, switched on and
        // without a skin at the same time would show him undressed. The data is tested first
        // because there is no pose without it.
        wasSeenUndressed |= graphic->Data() && graphic->IsSwitchedOn() && !graphic->Pose()->Skin();
        return graphic->Data() != nullptr;
    });
    EXPECT_TRUE(Ends(view->SetAvatarRenderOrder(player)));
    EXPECT_TRUE(Ends(showing));
    EXPECT_FALSE(wasSeenUndressed);
    EXPECT_TRUE(graphic->IsSwitchedOn());
    EXPECT_EQ(Width(), 1);
}

TEST_F(SpineMDTest, AnAuraIsFilmedOnlyWhileItsPetCanBeSeenAndGoesWithIt) {
    catalog.files["MobFX/Mob_FX_water.prefab.json"] =
        R"({"name": "water", "components": [{"type": "ParticleSystem"}]})";
    EXPECT_TRUE(Ends(view->SetSkeletonGraphic(Beast("1"))));
    const PetData pet;
    EXPECT_TRUE(Ends(view->SetServerPetMedalFx(&pet, 1, PetMedalFxDisplaySpace::RendererUI)));
    // The aura is filmed by a camera of its own, the first one found in the open scenes.
    const Ref<Camera> camera = Scenes::FindAll<Camera>().at(0);
    EXPECT_TRUE(camera->IsLive());
    view->SetPetMedalFxVisible(false);
    EXPECT_FALSE(camera->IsLive());
    view->SetPetMedalFxVisible(true);
    EXPECT_TRUE(camera->IsLive());
    view->Object().SetActive(false);
    Step();
    EXPECT_FALSE(camera->IsLive());

    // The scene changes before the view is destroyed; the camera and its canvas must still go with
    // the view. A Ref is false once its object is gone.
    Scenes::Open("next");
    view->Object().Destroy();
    Step();
    Step();
    EXPECT_FALSE(camera);
    EXPECT_EQ(Scenes::Find("PetMedalFxCanvas"), nullptr);
}

TEST_F(SpineMDTest, HiddenTwiceAndShownOnceItIsAsBefore) {
    graphic->SetAlpha(0.5f);
    view->SetSkeletonGraphicVisible(false);
    // The second call finds an alpha of 0. If it remembered that as the value to return to,
    // showing would give 0 instead of 0.5.
    view->SetSkeletonGraphicVisible(false);
    EXPECT_EQ(graphic->Alpha(), 0);
    view->SetSkeletonGraphicVisible(true);
    EXPECT_EQ(graphic->Alpha(), 0.5f);
}

}  // namespace
}  // namespace client
