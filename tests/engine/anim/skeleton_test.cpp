/*
 * Checks skeletons from their file to the screen: loading and its errors, poses, looks, tracks
 * that play animations over time, and the two components that show them. Most tests share one
 * small figure whose bones and keys give results that can be worked out by hand. A pose is judged
 * by where a bone ends up or by how wide the drawn part is, and tracks by the order of what they
 * report. Later tests let an animator lead the tracks, read back drawn pixels and pack a look into
 * one texture.
 */
#include "engine/anim/skeleton.h"

#include <glm/gtc/matrix_transform.hpp>

#include "engine/anim/animator.h"
#include "engine/asset/texture.h"
#include "engine/device/screen.h"
#include "engine/device/window.h"
#include "engine/render/renderer.h"
#include "engine/render/view.h"
#include "engine/scene/transform.h"
#include "tests/support/engine_test.h"
#include "tests/support/log_recorder.h"
#include "tests/support/pictures.h"
#include "tests/support/test_catalog.h"

namespace engine {
namespace {

using glm::vec2;

// The angles go through sines and cosines, so places are compared with a tolerance.
MATCHER_P2(IsAt, x, y, "") {
    return glm::distance(arg, vec2(x, y)) < 0.001f;
}

struct SkeletonTest : EngineTest {
    // The arm stands at (10, 0) turned by 90 degrees, which puts the hand, 4 further along the
    // arm, at (10, 4). The slot "hand" has index 0 and "hat" index 1. The hat's slot names no
    // attachment, so even a look that has a hat does not show it.
    static constexpr auto person = R"({
        "pictures": "Art/Person.png",
        "bones": [{"name": "root"}, {"name": "arm", "parent": "root", "position": [10, 0], "angle": 90},
                  {"name": "hand", "parent": "arm", "position": [4, 0]}],
        "slots": [{"name": "hand", "bone": "hand", "attachment": "bare"}, {"name": "hat", "bone": "root"}],
        "skins": {
            "default": {"hand": {"bare": {"picture": "dot"}, "fist": {"picture": "dot", "scale": [3, 3]}}},
            "gloves": {"hand": {"bare": {"picture": "dot", "scale": [5, 5]}}, "hat": {"hat": {"picture": "dot"}}} },
        "animations": {
            "wave": {"length": 1, "bones": {"arm": {"angle": [[0, 0], [1, 90]]}},
                     "events": [{"at": 0, "name": "up"}, {"at": 1, "name": "down", "number": 2}]},
            "step": {"length": 1, "bones": {"root": {"position": [[0, 0, 0, "step"], [0.5, 8, 0, "smooth"], [1, 0, 0]]}}},
            "box": {"length": 0.5, "slots": {"hand": {"attachment": [[0, "fist"]], "color": [[0, "#FF0000"]]}}} } })";

    SkeletonTest() {
        catalog.files["Art/Person.json"] = person;
        catalog.files["Art/Person.png"] = onePixel;
        catalog.files["Art/Person.png.json"] = R"({"sprites": {"dot": {}}})";
    }

    std::shared_ptr<const SkeletonData> Load(const std::string& address = "Art/Person") {
        const auto loading = Assets::Load<SkeletonData>(address);
        StepUntil([&] { return loading.IsDone(); });
        return loading.Result();
    }

    /// How wide the part in the back shows.
    static float Width(const SkeletonPose& pose) {
        const auto picture = pose.Picture();
        if (picture.empty()) return 0;
        const auto& corners = picture[0].corners;
        return glm::distance(corners[0], corners[1]);
    }

    TestCatalog& catalog = TestCatalog::Install();
};

TEST_F(SkeletonTest, HoldsItsPicturesUntilItIsGivenBack) {
    auto data = Load();
    ASSERT_TRUE(data);
    EXPECT_EQ(data->Slot("hat"), 1);
    EXPECT_EQ(data->Slot("tail"), -1);
    EXPECT_EQ(data->textures.size(), 1u);
    // The test asked for one asset but three are held, as the skeleton brings others along. Giving
    // back the skeleton must let go of them too.
    EXPECT_EQ(Assets::Held().size(), 3u);
    Assets::Release(data);
    data = nullptr;
    EXPECT_THAT(Assets::Held(), testing::IsEmpty());
}

TEST_F(SkeletonTest, TellsWhatIsWrongWithAFile) {
    // Each file must fail as a whole with one line that names the culprit. In the third, the
    // parent "b" does exist but is listed after its child, which is not allowed. In the last, a
    // triangle uses corner 1 where only corner 0 is given.
    const std::pair<const char*, const char*> cases[] = {
        {"[", "incomplete"},
        {R"({"bones": 3})", "bones"},
        {R"({"bones": [{"name": "a", "parent": "b"}, {"name": "b"}]})", "\"b\""},
        {R"({"slots": [{"name": "s", "bone": "gone"}]})", "\"gone\""},
        {R"({"bones": [{"name": "a"}], "animations": {"x": {"bones": {"a": {"weight": [[0, 1]]}}}}})", "weight"},
        {R"({"bones": [{"name": "a"}], "slots": [{"name": "s", "bone": "a"}], "animations":
             {"x": {"slots": {"s": {"color": [[0, "loud"]]}}}}})",
         "loud"},
        {R"({"pictures": "Art/Person.png", "bones": [{"name": "a"}], "slots": [{"name": "s", "bone": "a"}], "skins":
             {"x": {"s": {"dot": {"corners": [[0, 0]], "uvs": [[0, 0]], "triangles": [0, 0, 1]}}}}})",
         "lacks a corner"},
    };
    for (const auto& [file, reason] : cases) {
        const LogRecorder log;
        catalog.files["Art/Broken.json"] = file;
        EXPECT_FALSE(Load("Art/Broken")) << file;
        ASSERT_EQ(log.lines.size(), 1u) << file;
        EXPECT_THAT(log.lines[0], testing::HasSubstr(reason));
        EXPECT_THAT(Assets::Held(), testing::IsEmpty());
    }
}

TEST_F(SkeletonTest, AStandInMovesWhereNobodyHasDrawnAnything) {
    const LogRecorder log;
    EXPECT_FALSE(Load("Art/Gone"));
    for (const auto* ending : {".json", ".png", ".png.json"})
        catalog.TakeFromDisk(std::string("SkeletonData/StandIn") + ending);
    const auto data = Load("Art/Gone");
    ASSERT_TRUE(data);
    EXPECT_EQ(log.lines.size(), 2u);
    for (const auto* walk : {"MM_walk_001", "Walk"}) EXPECT_EQ(data->Animation(walk)->length, 0.6f);
    const auto any = data->Animation("whatever_003");
    ASSERT_TRUE(any);
    EXPECT_EQ(any->name, "whatever_003");
    EXPECT_GT(any->length, 0);
}

TEST_F(SkeletonTest, BonesCarryEachOther) {
    SkeletonPose pose(Load());
    EXPECT_THAT(*pose.BonePosition("hand"), IsAt(10, 4));
    EXPECT_FALSE(pose.BonePosition("tail"));
    // Keys are added to the bone's own angle: 90 + 90 turns the arm to 180 degrees, and the hand
    // lies at 10 - 4 = 6.
    pose.Apply(*pose.Data().Animation("wave"), 1);
    EXPECT_THAT(*pose.BonePosition("hand"), IsAt(6, 0));
    // The pose's scale and position apply to the whole figure: mirrored, 6 becomes -6, and 100 - 6
    // is 94.
    pose.scale = {-1, 1};
    pose.position = {100, 0};
    EXPECT_THAT(*pose.BonePosition("hand"), IsAt(94, 0));
    pose.Reset();
    // Looped, 2.5 seconds are 0.5 into the animation, where the key's angle is 45. Half the weight
    // leaves 22.5, added to the arm's 90. The mirroring and the position of before are still in
    // force, so Reset only concerns the bones and slots.
    pose.Apply(*pose.Data().Animation("wave"), 2.5f, true, 0.5f);
    EXPECT_THAT(*pose.BonePosition("arm"), IsAt(90, 0));
    const float angle = glm::radians(90 + 45 / 2.f);
    EXPECT_THAT(*pose.BonePosition("hand"), IsAt(90 - 4 * std::cos(angle), 4 * std::sin(angle)));
}

TEST_F(SkeletonTest, KeysLeadToEachOtherInTheirOwnWay) {
    SkeletonPose pose(Load());
    // The first key holds its value until the next one is reached, so 0.49 still gives 0. The
    // second eases out: 0.625 is a quarter of the way, where 3 * 0.25² - 2 * 0.25³ = 0.15625, and
    // 8 * (1 - 0.15625) = 6.75. Times after the end give the last key.
    for (const auto& [time, x] : {std::pair(0.49f, 0.f), {0.5f, 8.f}, {0.625f, 6.75f}, {0.75f, 4.f}, {2.f, 0.f}}) {
        pose.Apply(*pose.Data().Animation("step"), time);
        EXPECT_THAT(*pose.BonePosition("root"), IsAt(x, 0));
    }
}

TEST_F(SkeletonTest, LooksArePutTogether) {
    const auto data = Load();
    SkeletonPose pose(data);
    EXPECT_FLOAT_EQ(Width(pose), 1);
    SkeletonSkin own;
    own.Add(*data->Skin("gloves"));
    // The pose gets a copy, so changing `own` below does not reach the look it wears.
    pose.SetSkin(std::make_shared<SkeletonSkin>(own));
    EXPECT_FLOAT_EQ(Width(pose), 5);

    pose.Apply(*data->Animation("box"), 0);
    EXPECT_FLOAT_EQ(Width(pose), 3) << "what a look lacks is as in the default one";
    // Removing an entry is different from never having had it: the slot then stays empty and does
    // not fall back to the default look.
    own.Remove(0);
    pose.Reset();
    pose.SetSkin(std::make_shared<SkeletonSkin>(own));
    EXPECT_FLOAT_EQ(Width(pose), 0) << "unless it was taken off";
    pose.SetAttachment(0, nullptr);
    EXPECT_FLOAT_EQ(Width(pose), 0);
    pose.SetSkin(nullptr);
    EXPECT_FLOAT_EQ(Width(pose), 0) << "what code took off stays off";
    // Gives the slot back to the skeleton's own setup, which undoes the attachment that code had
    // taken off.
    pose.ResetSlot(0);
    EXPECT_FLOAT_EQ(Width(pose), 1);
}

TEST_F(SkeletonTest, TracksTellWhatHappensInOrder) {
    SkeletonTracks tracks(Load());
    std::string seen;
    // `completed` reports each finished run, so a looping play reports it again and again. `ended`
    // reports that the play has left its track, whether it was finished or not.
    const auto follow = [&](const SkeletonTracks::PlayPtr& play, const std::string& name) {
        play->completed.Add([&seen, name] { seen += name + " through, "; });
        play->ended.Add([&seen, name] { seen += name + " ended, "; });
    };
    tracks.raised.Add([&](const SkeletonPlay&, const SkeletonEvent& event) { seen += event.name + ", "; });
    EXPECT_FALSE(tracks.Set(0, "gone", false));
    follow(tracks.Set(0, "step", false), "step");
    tracks.Advance(0.5f);
    const auto wave = tracks.Set(0, "wave", true);
    follow(wave, "wave");
    EXPECT_EQ(std::exchange(seen, ""), "step ended, ");
    // Starting at 0, 1.5 seconds pass the first event, the end of the run with its event, and the
    // beginning of the second run. The event at 0 is raised by advancing, not by Set.
    tracks.Advance(1.5f);
    EXPECT_EQ(std::exchange(seen, ""), "up, down, wave through, up, ");
    // The delay counts from the end of the run under way. The wave is at 1.5, that run ends at 2,
    // and so the box begins at 2.25. After 0.7 and 0.15 more the wave would be at 2.35, which
    // leaves the box at 0.1.
    follow(tracks.Add(0, "box", false, 0.25f), "box");
    tracks.Advance(0.7f);
    EXPECT_EQ(std::exchange(seen, ""), "down, wave through, up, ");
    tracks.Advance(0.15f);
    EXPECT_EQ(std::exchange(seen, ""), "wave ended, ");
    EXPECT_NEAR(tracks.Current(0)->time, 0.1f, 1e-5);
    // A play that does not loop is through once and then stays on its track, without `ended`,
    // until something replaces or clears it.
    tracks.Advance(10);
    tracks.Advance(10);
    EXPECT_EQ(std::exchange(seen, ""), "box through, ");
    follow(tracks.Add(0, "wave", false), "last");
    tracks.Clear();
    EXPECT_EQ(seen, "box ended, last ended, ");
    EXPECT_FALSE(tracks.Current(0));
}

TEST_F(SkeletonTest, AListenerMayBeginAnotherAnimation) {
    SkeletonTracks tracks(Load());
    tracks.Set(0, "wave", true)->completed.Add([&] { tracks.Set(0, "step", false); });
    // The wave is through after 1 second, and its listener replaces it during the advance. The 4
    // seconds left over must not go to the new play.
    tracks.Advance(5);
    EXPECT_EQ(tracks.Current(0)->animation->name, "step");
    EXPECT_EQ(tracks.Current(0)->time, 0);
}

TEST_F(SkeletonTest, CrossesOverFromOneAnimationToTheNext) {
    auto& shown = SceneObject::Make("Person").Add<SkeletonRenderer>();
    shown.SetData(Load());
    auto& tracks = *shown.Tracks();
    tracks.Set(0, "step", false)->time = 0.5f;
    shown.Advance(0);
    EXPECT_THAT(*shown.Pose()->BonePosition("root"), IsAt(8, 0));
    // Stops the old animation at 8, so the change below comes from the mixing alone. After a
    // quarter of the mixing time 8 * 0.75 = 6 is left, since "wave" does not move the root.
    tracks.Current(0)->speed = 0;
    tracks.Set(0, "wave", false)->mixSeconds = 1;
    shown.Advance(0.25f);
    EXPECT_THAT(*shown.Pose()->BonePosition("root"), IsAt(6, 0));
    // A higher track lays its attachment over the lower one. Clearing it must bring back the
    // attachment from before.
    tracks.Set(1, "box", false);
    shown.Advance(1);
    EXPECT_THAT(*shown.Pose()->BonePosition("root"), IsAt(0, 0));
    EXPECT_FLOAT_EQ(Width(*shown.Pose()), 3);
    tracks.Clear(1);
    shown.Advance(0);
    EXPECT_FLOAT_EQ(Width(*shown.Pose()), 1);
}

/// In the world and on a canvas.
template <class View>
struct LedSkeletonTest : SkeletonTest {};
using Views = testing::Types<SkeletonRenderer, SkeletonGraphic>;
TYPED_TEST_SUITE(LedSkeletonTest, Views);

TYPED_TEST(LedSkeletonTest, AnAnimatorLeadsTheOneOnItsObject) {
    auto machine = std::make_shared<StateMachine>();
    machine->parameters["go"] = ParameterKind::Trigger;
    // The clips carry only names and lengths; the skeleton plays its own animation of the same
    // name. "Blink" names one that it does not have.
    machine->states = {{.name = "Rest", .clip = {.name = "wave", .length = 1, .loops = true}},
                       {.name = "Go", .speed = 2, .clip = {.name = "step", .length = 1}},
                       {.name = "Blink", .clip = {.name = "none of the skeleton's", .length = 0.1f}}};
    machine->fromAny = {{"Go", {{"go", AnimationCondition::Differs, 0}}}};
    auto& object = SceneObject::Make("Person");
    auto& shown = object.Add<TypeParam>();
    auto& animator = object.Add<Animator>();
    animator.SetMachine(machine);
    // The base class depends on the template parameter, so its members are found only through
    // `this`.
    shown.SetData(this->Load());
    const auto now = [&] { return shown.Tracks()->Current(0); };
    this->Step(0.25);
    EXPECT_EQ(now()->animation->name, "wave");
    this->Pass(1.25);
    EXPECT_NEAR(now()->time, animator.Time(), 0.001);
    animator.SetTrigger("go");
    this->Step(0.3);
    EXPECT_EQ(now()->animation->name, "step");
    // The state's speed of 2 counts for the skeleton, too: 0.3 seconds are 0.6 of the animation.
    EXPECT_NEAR(now()->time, 0.6, 0.001);
    const auto first = now();
    animator.SetTrigger("go");
    this->Step(0.1);
    EXPECT_NE(now(), first) << "entered again, it begins anew";

    animator.Play("Blink");
    // The unknown clip of "Blink" must leave alone what code has set, which runs by its own time:
    // 0.2 + 0.3.
    const auto chosen = shown.Tracks()->Set(0, "wave", false);
    this->Step(0.2);
    this->Step(0.3);
    EXPECT_EQ(now(), chosen);
    EXPECT_NEAR(chosen->time, 0.5, 0.001) << "it is led only by clips that it knows";
}

TEST_F(SkeletonTest, IsDrawnAnewOnlyWhileItMoves) {
    auto& shown = SceneObject::Make("Person").Add<SkeletonRenderer>();
    EXPECT_EQ(shown.PictureFrom({}), nullptr);
    shown.SetData(Load());
    // Steps once and then takes the number that changes with each new picture.
    const auto revision = [&] {
        Step();
        return shown.PictureFrom({})->Revision();
    };
    const auto first = revision();
    EXPECT_EQ(revision(), first);
    const auto play = shown.Tracks()->Set(0, "wave", false);
    const auto moving = revision();
    EXPECT_NE(moving, first);
    EXPECT_NE(revision(), moving);
    // Goes beyond the animation's 1 second, so that the next picture is the last one needed.
    Step(2);
    const auto last = revision();
    EXPECT_EQ(revision(), last);
    // A change made directly to the pose must be noticed without any animation.
    shown.Pose()->position.x = 5;
    EXPECT_NE(revision(), last);
}

TEST_F(SkeletonTest, NothingShowsThroughOneThatFades) {
    Window::Open({.title = "test", .width = 64, .height = 32, .isUnseen = true});
    Screen::Set({.size = {64, 32}});
    catalog.files["Art/Two.json"] = R"({"pictures": "Art/Person.png", "bones": [{"name": "root"}],
        "slots": [{"name": "back", "bone": "root", "attachment": "dot", "color": "#FF0000"},
                  {"name": "front", "bone": "root", "attachment": "dot", "color": "#00FF00"}],
        "skins": {"default": {"back": {"dot": {"scale": [8, 8]}}, "front": {"dot": {"scale": [4, 8]}}}}})";
    auto& shown = SceneObject::Make("Two").Add<SkeletonGraphic>();
    shown.SetData(Load("Art/Two"));
    DrawList list;
    list.Begin();
    list.SetSpace(glm::translate(glm::mat4(1), {20, 10, 0}));
    // The figure fades as a whole. Where green covers red the result is half of green on black; if
    // each part were blended by itself, red would remain as (64, 128, 0).
    list.SetAlpha(0.5f);
    shown.Draw(list);
    Renderer::Show({.canvases = {&list}});
    const auto seen = Renderer::ReadScreen();
    EXPECT_EQ(seen->Pixel(20, 10), Color32(0, 128, 0));
    // Around x = 20 the red part reaches from 16 to 24 and the green one from 18 to 22, so 17
    // shows red alone and 15 nothing.
    EXPECT_EQ(seen->Pixel(17, 10), Color32(128, 0, 0));
    EXPECT_EQ(seen->Pixel(15, 10), Color32(0, 0, 0));
    // The screen is shared by all tests, so its settings are put back.
    Screen::Set({});
}

TEST_F(SkeletonTest, TemplatesAndCopiesBeginAsTheySay) {
    catalog.files["Person.json"] = R"({"name": "Person", "components": [
        {"type": "SkeletonRenderer", "skeleton": "Art/Person", "skin": "gloves", "animation": "wave"}]})";
    const auto making = Assets::Instantiate("Person", nullptr);
    ASSERT_TRUE(StepUntil([&] { return making.IsDone(); }));
    // The copy must begin with the same look and animation as the object it was made from.
    for (const auto* person : {making.Result().Get(), &making.Result()->Copy(nullptr)}) {
        const auto* shown = person->Get<SkeletonRenderer>();
        ASSERT_TRUE(shown->Tracks() && shown->Tracks()->Current(0));
        EXPECT_TRUE(shown->Tracks()->Current(0)->loops);
        EXPECT_FLOAT_EQ(Width(*shown->Pose()), 5);
    }
}

TEST_F(SkeletonTest, PacksALookIntoOnePictureOfTheAllowedSize) {
    for (const auto* ending : {".json", ".png", ".png.json"})
        catalog.TakeFromDisk(std::string("SkeletonData/StandIn") + ending);
    const auto data = Load("SkeletonData/StandIn");
    // Takes the color at a relative place within a part, from its first corner towards the
    // opposite one. The same spot can so be compared although it lies elsewhere in the packed
    // texture.
    const auto looksAs = [](const SkeletonPose::Triangles& part, vec2 place) {
        const vec2 uv = part.uvs[0] + (part.uvs[2] - part.uvs[0]) * place;
        return part.texture->Pixel(int(uv.x * float(part.texture->Width())), int(uv.y * float(part.texture->Height())));
    };
    for (const int size : {1024, 128}) {
        const auto packed = PackSkin(*data->Skin("default"), "packed", size, 2);
        EXPECT_LE(std::max(packed.texture->Width(), packed.texture->Height()), size);
        SkeletonPose before(data), after(data);
        after.SetSkin(packed.skin);
        const auto expected = before.Picture(), picture = after.Picture();
        ASSERT_EQ(picture.size(), expected.size());
        for (size_t i = 0; i < picture.size(); ++i) {
            EXPECT_EQ(picture[i].texture, packed.texture);
            // Packing may change the texture's resolution but not the size at which a part is
            // drawn.
            EXPECT_EQ(picture[i].corners, expected[i].corners);
            for (const vec2 place : {vec2(0.5f, 0.4f), vec2(0.02f, 0.98f)}) {
                const Color packedColor = looksAs(picture[i], place), ownColor = looksAs(expected[i], place);
                const float difference = std::abs(packedColor.g - ownColor.g) + std::abs(packedColor.a - ownColor.a);
                // With 1024 the packed colors have to be exactly the same; the tighter limit of
                // 128 may cost some detail.
                EXPECT_LE(difference, size == 1024 ? 0 : 0.15f) << i << " of " << size;
            }
        }
    }
}

}  // namespace
}  // namespace engine
