/*
 * Checks SpineMD on the player's own model in the world: the things he holds up, the mounts he
 * rides and the aura of his pet. The prefab and its controllers come from disk, while skeletons
 * and effects are tiny files made here. Tests read the outcome from named children, their skins
 * and the number of particle systems below the model. Holding files back lets an older request
 * arrive after a newer one, which must win.
 */
#include "engine/anim/animator.h"
#include "engine/anim/skeleton.h"
#include "engine/asset/template.h"
#include "engine/base/record.h"
#include "engine/render/particles.h"
#include "engine/scene/transform.h"
#include "game/pets/beast_data.h"
#include "render/spine_md.h"
#include "tests/support/engine_test.h"
#include "tests/support/pictures.h"
#include "tests/support/test_catalog.h"

namespace client {
namespace {

/// The player's own model without any pictures but one.
struct SpineMDWorldTest : EngineTest {
    SpineMDWorldTest() {
        for (const auto* file : {"Character/Person.json", "Controller/HG_Controller.json", "Controller/Mount.json",
                                 "Controller/Lookup.json", "Controller/Placard.json"})
            catalog.TakeFromDisk(file);
        catalog.files["Art.png"] = onePixel;
        catalog.files["Art.png.json"] = R"({"sprites": {"dot": {}}})";
        // There is no ridepet_003_f: that mount has no front part, and the mount test counts on
        // it.
        for (const std::string name :
             {"Player", "Lookup", "Placard", "ridepet_001_b", "ridepet_001_f", "ridepet_003_b"})
            catalog.files["SkeletonData/" + name + ".json"] = R"({"pictures": "Art.png",
                "bones": [{"name": "body", "position": [0, 200]}],
                "slots": [{"name": "body", "bone": "body", "attachment": "body"}],
                "skins": {"default": {"body": {"body": {"picture": "dot", "scale": [20, 20]}}}, "one": {}, "two": {}},
                "animations": {"MM_idle_001": {"length": 1}}})";
        // One particle system to an effect, so that Effects() counts effects.
        for (const auto* effect : {"MountVFX/Mount_emerge", "MountVFX/ridepet_001_fx", "MountVFX/ridepet_003_fx",
                                   "MobFX/Mob_FX_water", "MobFX/Mob_FX_fire"})
            catalog.files[std::string(effect) + ".prefab.json"] =
                R"({"name": "effect", "components": [{"type": "ParticleSystem"}]})";
        const auto loading = Assets::Instantiate("Character/Person", nullptr);
        StepUntil([&] { return loading.IsDone(); });
        model = loading.Result()->Get<SpineMD>();
        model->mainChar = std::make_shared<Character>();
    }

    // Result() throws if the task failed or was cancelled. Requests passed here must therefore end
    // quietly even when a newer one has overtaken them.
    void Finish(const Task<>& task) {
        EXPECT_TRUE(StepUntil([&] { return task.IsDone(); }));
        task.Result();
        Pass(0.1);
    }
    bool Shows(const char* child) const { return model->Object().Find(child)->IsActive(); }
    std::string SkinOf(const char* child) const {
        return model->Object().Find(child)->Get<SkeletonRenderer>()->Pose()->Skin()->name;
    }
    int Effects() const { return int(model->Object().GetAllBelow<ParticleSystem>().size()); }

    TestCatalog& catalog = TestCatalog::Install();
    Ref<SpineMD> model;
};

TEST_F(SpineMDWorldTest, WhatHeLooksUpAtGoesWhenHeWalks) {
    // This number picks the skin: 2 gives "two".
    model->mainChar->actionIndex = 2;
    model->PlayTriggerAnim("lookup", {}, {});
    EXPECT_EQ(SkinOf("Lookup"), "two");
    EXPECT_TRUE(model->IsEmotion());
    // Mirrored before the sign appears, so the sign has to take the direction over when it is put
    // up.
    model->WorldSkeleton()->Pose()->scale.x = -1;
    model->PlayTriggerAnim("placard", {}, {});
    EXPECT_FALSE(Shows("Lookup"));
    EXPECT_EQ(SkinOf("Placard"), "one");
    EXPECT_LT(model->placardMecanim->Pose()->scale.x, 0) << "the sign looks where he does";
    // The sign and the emotion end at once, within the call; the animator needs a step to reach
    // its new state.
    model->PlayWalk(true, false);
    EXPECT_FALSE(Shows("Placard"));
    EXPECT_FALSE(model->IsEmotion());
    Step();
    EXPECT_EQ(model->modelAnim->GetAnimator()->State(), "Walk1");
}

TEST_F(SpineMDWorldTest, TheNewestMountIsTheOneThatStays) {
    // Both the body and the trail of the first mount are held back, so it can finish only after
    // the second one is complete.
    catalog.Hold("SkeletonData/ridepet_001_b.json");
    catalog.Hold("MountVFX/ridepet_001_fx.prefab.json");
    const auto older = model->SetMount(MountType::ridepet_001);
    Finish(model->SetMount(MountType::ridepet_003));
    catalog.Finish("SkeletonData/ridepet_001_b.json");
    catalog.Finish("MountVFX/ridepet_001_fx.prefab.json");
    Finish(older);
    EXPECT_TRUE(Shows("Mount_Back"));
    EXPECT_FALSE(model->Object().Find("Mount_Front")->Get<SkeletonRenderer>()->Data()) << "this one has none";
    // A trail left behind by the first mount would make it 3.
    EXPECT_EQ(Effects(), 2) << "its trail, and the puff";

    // Nothing is held back this time: getting off right after mounting has to win as well.
    const auto late = model->SetMount(MountType::ridepet_001);
    Finish(model->SetMount(MountType::none));
    Finish(late);
    // Long enough for the puff to burn out; one more step lets it be removed.
    Step(4);
    Step();
    EXPECT_FALSE(Shows("Mount_Back"));
    EXPECT_EQ(Effects(), 0);
}

TEST_F(SpineMDWorldTest, AnAuraLiesOneStepBehindThePet) {
    const PetData pet;
    // The aura for 1 needs this file and the one for 2 does not, so the newer request finishes
    // first and the older one must not add a second effect.
    catalog.Hold("MobFX/Mob_FX_water.prefab.json");
    const auto older = model->SetServerPetMedalFx(&pet, 1, PetMedalFxDisplaySpace::World);
    Finish(model->SetServerPetMedalFx(&pet, 2, PetMedalFxDisplaySpace::World));
    catalog.Finish("MobFX/Mob_FX_water.prefab.json");
    Finish(older);
    const auto parts = model->Object().GetAllBelow<ParticleSystem>();
    ASSERT_EQ(parts.size(), 1);
    EXPECT_EQ(parts[0]->sortingOrder, model->WorldSkeleton()->sortingOrder - 1);
    // A quarter of the way from 0.55 up to 2: 0.55 + 1.45 / 4 = 0.9125.
    EXPECT_NEAR(parts[0]->GetTransform().LocalPosition().y, 0.55 + (2 - 0.55) / 4, 0.01);

    model->SetPetMedalFxVisible(false);
    EXPECT_EQ(Effects(), 0);
    // With 0 there is no aura. Showing it again must not bring back the one that was hidden
    // before.
    Finish(model->SetServerPetMedalFx(&pet, 0, PetMedalFxDisplaySpace::World));
    model->SetPetMedalFxVisible(true);
    EXPECT_EQ(Effects(), 0);
}

}  // namespace
}  // namespace client
