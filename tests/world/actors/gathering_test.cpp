/*
 * Walks the player to a tree and away again to check that he fells it only while he is near, that
 * the damage lasts and that a felled tree grows back. The tree takes its animation from the
 * npc_data row, and CollectionMain brings player, tree and bar together.
 */
#include "world/actors/gathering.h"

#include "data/tables/rows/npc_data.h"
#include "engine/anim/animator.h"
#include "engine/ui/image.h"
#include "render/spine_md.h"
#include "tests/support/fields.h"
#include "tests/world/actors/meadow_test.h"
#include "world/actors/follow_target.h"

namespace client {
namespace {

using GatheringTest = MeadowTest;

TEST_F(GatheringTest, ThePlayerFellsATreeAndItGrowsAgain) {
    Table<npc_data>().Alter({.npc_id = "oak", .interact = "fell_001"});
    auto& oak = SceneObject::Make("oak");
    oak.GetTransform().SetPosition({20, 0, 20});
    oak.Add<BoxCollider>().SetTrigger(true);
    auto& tree = oak.Add<CollectionTree>();
    tree.npcID = "oak";
    // The scene sleeps until its fields are set, so that CollectionMain wakes up with its bar in
    // place.
    auto& scene = SceneObject::MakeAsleep("gathering", nullptr, false);
    auto& bar = SceneObject::MakeAsleep("bar", nullptr, true);
    auto& all = scene.Add<CollectionMain>();
    SetField(all, "isSingle", false);
    SetField(all, "hpBar", Ref<SceneObject>(&bar));
    SetField(all, "hpBarImage", Ref<Image>(&bar.Add<Image>()));
    scene.SetActive(true);
    ASSERT_TRUE(Comes("me", 15, 20));
    Pass(0.5);
    EXPECT_EQ(tree.Left(), 100);

    const auto isSwinging = [] { return Find("me")->spineMD->modelAnim->GetAnimator()->GetBool("fell_001"); };
    const auto walkTo = [](float x) { Find("me")->followTarget->target->SetPosition({x, 0, 20}); };
    walkTo(19.5f);
    Pass(3);
    EXPECT_TRUE(isSwinging());
    EXPECT_EQ(Find("me")->record->facing, Facing::Right);
    const float left = tree.Left();
    // The bounds are wide on purpose: he must have struck, but the tree must outlast this visit
    // for the next check.
    EXPECT_LT(left, 95);
    EXPECT_GT(left, 20);
    walkTo(15);
    Pass(2);
    EXPECT_FALSE(isSwinging());
    EXPECT_FALSE(bar.IsSwitchedOn());
    EXPECT_GT(tree.Left(), 0) << "it keeps what is left";
    EXPECT_LT(tree.Left(), 95);

    walkTo(19.5f);
    // Felling it ends the swinging even though he still stands beside it.
    ASSERT_TRUE(StepUntil([&] { return tree.Left() == 0; }));
    Pass(0.5);
    EXPECT_FALSE(isSwinging());
    EXPECT_TRUE(StepUntil([&] { return tree.Left() == 100; }));
}

}  // namespace
}  // namespace client
