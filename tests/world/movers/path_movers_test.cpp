/*
 * Lets the path movers run over a square of four points and records the order in which they reach
 * them. Make builds a mover with its fields already set, and Visited steps the scene and turns
 * positions into point numbers. The follower test instead moves a leader by hand and compares
 * where the two end up.
 */
#include "world/movers/path_movers.h"

#include "engine/scene/transform.h"
#include "tests/support/engine_test.h"
#include "tests/support/fields.h"

namespace client {
namespace {

struct PathMoversTest : EngineTest {
    static Ref<Transform> Place(glm::vec3 place) {
        auto& made = SceneObject::Make("place").GetTransform();
        made.SetPosition(place);
        return &made;
    }
    template <class Mover, class Set>
    static Mover& Make(Set set) {
        // The object sleeps until its fields are set, so the mover never wakes with an empty path
        // that was meant to be filled.
        auto& object = SceneObject::MakeAsleep("mover", nullptr, false);
        auto& mover = object.Add<Mover>();
        set(mover);
        object.SetActive(true);
        return mover;
    }
    /// The points that it comes to, one after the other.
    std::vector<int> Visited(const Component& mover, size_t count) {
        std::vector<int> visited;
        // The frame limit keeps a mover that stops early from hanging the test; the list then just
        // comes out shorter.
        for (int frame = 0; frame < 3000 && visited.size() < count; ++frame) {
            Step();
            for (int i = 0; i < int(points.size()); ++i)
                if (glm::distance(mover.GetTransform().Position(), points[size_t(i)]->Position()) < 0.25f &&
                    (visited.empty() || visited.back() != i))
                    visited.push_back(i);
        }
        return visited;
    }

    std::vector<Ref<Transform>> points{Place({0, 0, 0}), Place({4, 0, 0}), Place({4, 0, 4}), Place({0, 0, 4})};
};

TEST_F(PathMoversTest, TheLastPointClosesTheCircle) {
    const auto& around = Make<MoveObj>([this](MoveObj& mover) { SetField(mover, "pathNode", points); });
    // Point 3 is never reached: after point 2 the mover turns back to point 0.
    EXPECT_THAT(Visited(around, 7), testing::ElementsAre(0, 1, 2, 0, 1, 2, 0));
    const auto& straight = Make<MoveObj>([this](MoveObj& mover) {
        SetField(mover, "pathNode", points);
        SetField(mover, "useLoopMove", false);
    });
    // Without the loop the points between are skipped, and the way leads from the first straight
    // to the last.
    EXPECT_THAT(Visited(straight, 2), testing::ElementsAre(0, 3));
    const auto& runner = Make<PathMove>([this](PathMove& mover) {
        SetField(mover, "paths", points);
        SetField(mover, "moveSpeed", 0.1f);
    });
    // This mover does reach point 3, but its next round begins at point 1 and not at point 0.
    EXPECT_THAT(Visited(runner, 6), testing::ElementsAre(0, 1, 2, 3, 1, 2));
    Make<MoveObj>([](MoveObj&) {});
    Make<PathMove>([](PathMove&) {});
    Step();  // they have nowhere to go
}

TEST_F(PathMoversTest, AFollowerGoesWhereItsLeaderWasThreeSecondsAgo) {
    auto& leader = Make<PathTarget>([](PathTarget&) {});
    const auto& follower = Make<PathTarget>([&](PathTarget& mover) {
        SetField(mover, "prePathTarget", Ref<PathTarget>(&leader));
        SetField(mover, "usePrePos", true);
    });
    for (int i = 0; i < 100; ++i) {
        // The leader gains 0.1 in each step of about 0.1 seconds, so it moves at 1 per second. It
        // ends at 9.9 and was near 6.9 three seconds before.
        leader.GetTransform().SetPosition({float(i) * 0.1f, 0, 0});
        Step(0.1001);
    }
    EXPECT_NEAR(follower.GetTransform().Position().x, 9.9 - 3, 0.6);
}

}  // namespace
}  // namespace client
