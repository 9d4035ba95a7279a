/*
 * Checks that a canvas draws its picture anew when something on it changes, and keeps it
 * otherwise. The revision of the picture is the measure: a test lets Step settle the scene, notes
 * the revisions, changes one thing and compares. Canvases that the change does not concern must
 * keep their number, since a needless redraw would go unnoticed on the screen. The last test
 * checks instead that a layout closes a gap within one step.
 */
#include "engine/ui/canvas.h"

#include "engine/scene/rect_transform.h"
#include "engine/ui/image.h"
#include "engine/ui/layout.h"
#include "tests/support/engine_test.h"

namespace engine {
namespace {

class CanvasTest : public EngineTest {
 protected:
    /// An object with a canvas that has an image and a group of two.
    static SceneObject& Make(const char* name) {
        // The object is made asleep so that it has its canvas before it wakes and gets children.
        auto& canvas = SceneObject::MakeAsleep(name, nullptr, true);
        canvas.Add<Canvas>();
        canvas.SetActive(true);
        MakeImage("image", canvas);
        auto& group = SceneObject::Make("group", &canvas);
        group.Add<CanvasGroup>();
        MakeImage("first", group);
        MakeImage("second", group);
        return canvas;
    }
    static SceneObject& MakeImage(const char* name, SceneObject& parent) {
        auto& object = SceneObject::Make(name, &parent);
        object.Add<Image>();
        return object;
    }
    static uint64_t Revision(const SceneObject& canvas) { return canvas.Get<Canvas>()->Picture().Revision(); }
};

TEST_F(CanvasTest, DrawsAnewWhatChangedAndNothingElse) {
    auto& canvas = Make("canvas");
    auto& other = Make("other");
    auto& image = *canvas.Find("image");
    auto& group = *canvas.Find("group");
    auto& around = SceneObject::MakeAsleep("around", nullptr, true);
    // The changes build on one another and must keep their order: the image taken away is the one
    // added before it, and "around" can only show and fade the canvas after it has become its
    // parent.
    const std::pair<const char*, std::function<void()>> changes[] = {
        {"an image moves",
         [&] {
             image.Rect().SetAnchoredPosition({5, 5});
         }},
        {"a component is switched off", [&] { image.Get<Image>()->SwitchOn(false); }},
        {"a component is added", [&] { group.Add<Image>(); }},
        {"a component is taken away", [&] { group.Get<Image>()->Destroy(); }},
        {"a group fades", [&] { group.Get<CanvasGroup>()->SetAlpha(0.5f); }},
        {"a mask cuts", [&] { group.Add<Mask>(); }},
        {"the order changes", [&] { group.Find("first")->SetIndex(1); }},
        {"an object is hidden", [&] { group.Find("first")->SetActive(false); }},
        {"an object is destroyed", [&] { group.Find("second")->Destroy(); }},
        {"an inner canvas draws itself", [&] { group.Add<Canvas>().SetSortsItself(true); }},
        {"the whole comes below another object", [&] { canvas.SetParent(&around); }},
        {"that is shown", [&] { around.SetActive(true); }},
        {"and fades", [&] { around.Add<CanvasGroup>().SetAlpha(0.5f); }},
        {"an image comes from elsewhere", [&] { MakeImage("guest", around).SetParent(&canvas); }},
    };
    for (const auto& [name, change] : changes) {
        // The first step lets the change of the last round settle; the second one must then leave
        // the revision alone, or the comparison after the change would prove nothing.
        Step();
        const auto before = Revision(canvas), others = Revision(other);
        Step();
        EXPECT_EQ(Revision(canvas), before) << "before " << name;
        change();
        Step();
        EXPECT_NE(Revision(canvas), before) << name;
        EXPECT_EQ(Revision(other), others) << name;
    }
}

TEST_F(CanvasTest, WhatMovesOnACanvasThatSortsItselfLeavesTheOthersAlone) {
    auto& canvas = Make("canvas");
    auto& inner = *canvas.Find("group");
    // From here on the group and "beside" have pictures of their own, so a move inside one must
    // not touch the outer canvas or its neighbor.
    inner.Add<Canvas>().SetSortsItself(true);
    auto& beside = SceneObject::Make("beside", &canvas);
    beside.Add<Canvas>().SetSortsItself(true);
    MakeImage("still", beside);
    Step();
    const auto outer = Revision(canvas), moved = Revision(inner), still = Revision(beside);
    inner.Find("first")->Rect().SetAnchoredPosition({5, 5});
    Step();
    EXPECT_EQ(Revision(canvas), outer);
    EXPECT_EQ(Revision(beside), still);
    EXPECT_NE(Revision(inner), moved);

    // No step follows, so asking for the picture has to notice the change by itself.
    canvas.Add<CanvasGroup>().SetAlpha(0.5f);
    EXPECT_NE(Revision(beside), still) << "it fades with what is around it";
    const auto alone = Revision(canvas);
    inner.Get<Canvas>()->SwitchOn(false);
    EXPECT_NE(Revision(canvas), alone) << "its pictures belong to the outer one now";
}

TEST_F(CanvasTest, RowsCloseUpInTheFrameThatDestroysOne) {
    auto& canvas = Make("canvas");
    auto& row = *canvas.Find("group");
    row.Add<LineLayout>();
    Step();
    // The second child is kept by reference, since its index becomes 0 once the first is gone.
    auto& second = row.Child(1).Rect();
    const float before = second.AnchoredPosition().x;
    row.Child(0).Destroy();
    Step();
    // It moves left by 100, the room that the first one took.
    EXPECT_EQ(second.AnchoredPosition().x, before - 100);
}

}  // namespace
}  // namespace engine
