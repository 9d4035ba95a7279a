/*
 * Checks that an interface finds the component that currently implements it in the game, and that
 * whatever lies on the shelf of templates does not count.
 */
#include "core/neighbour.h"

#include "engine/scene/register.h"
#include "engine/scene/scenes.h"
#include "tests/support/engine_test.h"

namespace client {
namespace {

using namespace engine;

struct IGreeter : Neighbour<IGreeter> {
    virtual ~IGreeter() = default;
};
class TestGreeter : public Component, public IGreeter {
    DESCRIBE(TestGreeter, Component)
};
REGISTER(TestGreeter)

struct NeighbourTest : EngineTest {};

TEST_F(NeighbourTest, OnlyWhoIsInTheGameIsFound) {
    auto& pattern = SceneObject::MakeAsleep("Greeter", &Scenes::Shelf(), false);
    pattern.Add<TestGreeter>();
    EXPECT_EQ(IGreeter::Current(), nullptr);
    auto& first = *pattern.Copy(nullptr).Get<TestGreeter>();  // reads the class's fields from an example
    EXPECT_EQ(IGreeter::Current(), &first);
    auto& second = *pattern.Copy(nullptr).Get<TestGreeter>();
    // This copy is the newest but lies on the shelf, so the one before it stays current.
    pattern.Copy(&Scenes::Shelf());
    EXPECT_EQ(IGreeter::Current(), &second);
    // When the current one goes, the earlier one that is still alive takes over again.
    second.Object().DestroyNow();
    EXPECT_EQ(IGreeter::Current(), &first);
    first.Object().DestroyNow();
    EXPECT_EQ(IGreeter::Current(), nullptr);
}

}  // namespace
}  // namespace client
