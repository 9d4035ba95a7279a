/*
 * Checks how assets are loaded, shared and given back, and how templates and scenes become
 * objects. Files are put into a test catalog, and loads finish only as the engine is stepped. Each
 * successful load counts as one hold that needs its own release, so many tests end by looking at
 * what is still held. A small component with fields of many kinds shows whether a template filled
 * it correctly, and its list of notes shows which operations were called and when. Errors are
 * judged by the lines in the log.
 */
#include "engine/asset/assets.h"

#include "engine/asset/disk_catalog.h"
#include "engine/asset/scene_loader.h"
#include "engine/asset/sprite.h"
#include "engine/asset/template.h"
#include "engine/base/curve.h"
#include "engine/render/material.h"
#include "engine/scene/binding.h"
#include "engine/scene/layers.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/register.h"
#include "engine/scene/scenes.h"
#include "engine/ui/image.h"
#include "tests/support/engine_test.h"
#include "tests/support/log_recorder.h"
#include "tests/support/test_catalog.h"

namespace engine {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

enum class Mood { Calm, Angry };
ENUM_NAMES(Mood, Calm, Angry)

struct Slot {
    Ref<SceneObject> node;
    int price = 0;
    RECORD(Slot, node, price)
};

// Has one field for each kind of value that the templates below fill, and operations with an int,
// with nothing, with a reference and with a type that takes no plain constant.
class Shop : public Component {
    DESCRIBE(Shop, Component, FIELDS(title, mood, slots, friends, icon, byName, clicked, fade, seenBy),
             OPERATIONS(Buy, Close, Greet, Take))

 public:
    std::string title;
    Mood mood = Mood::Calm;
    std::vector<Slot> slots;
    Ref<Shop> friends[2];
    std::shared_ptr<const TextAsset> icon;
    std::map<std::string, Ref<Shop>> byName;
    // The event knows its owner, which lets an error in a listener be logged with the class and
    // the object's name.
    BoundEvent<int> clicked{this};
    FloatCurve fade;
    LayerMask seenBy;
    std::vector<std::string> seen;

    void Buy(int count) { seen.push_back(fmt::format("buy {}", count)); }
    void Close() { seen.push_back("close"); }
    void Greet(Ref<Shop> other) { other->seen.push_back("greeted by " + title); }
    void Take(const Arg&) {}

 private:
    // Notes whether the second reference was already set on waking. "alone" would mean that the
    // component woke before its fields were complete.
    void Created() override { seen.push_back(title + (friends[1] ? " ready" : " alone")); }
};
REGISTER(Shop)

const AssetLoader spoilt{"Spoilt", [](std::string) -> Task<AnyAsset> {
                             // The co_return below makes the lambda a coroutine, so the error is
                             // raised inside its task and not in the call that starts it.
                             if (true) throw std::runtime_error("spoilt");
                             co_return nullptr;
                         }};

class AssetsTest : public EngineTest {
 protected:
    TestCatalog& catalog = TestCatalog::Install();

    template <class T>
    std::shared_ptr<const T> Load(const std::string& address) {
        const auto loading = Assets::Load<T>(address);
        // Even an asset that is already in memory is not there at once: callers may rely on
        // getting it by waiting.
        EXPECT_FALSE(loading.IsDone());
        EXPECT_TRUE(StepUntil([&] { return loading.IsDone(); }));
        return loading.Result();
    }
};

TEST_F(AssetsTest, EveryLoadIsHeldUntilItIsGivenBack) {
    catalog.files["a"] = "text";
    const auto first = Load<TextAsset>("a"), second = Load<TextAsset>("a");
    EXPECT_EQ(first, second);
    // The second load shares the first one's asset without reading the file again, but adds a hold
    // of its own.
    EXPECT_EQ(catalog.reads.size(), 1u);
    EXPECT_THAT(Assets::Held(), ElementsAre("TextAsset a x2"));
    EXPECT_TRUE(Assets::Release(first));
    EXPECT_TRUE(Assets::Release(first));
    // Two loads allow two releases. A third one, null, or an object that no load returned is
    // refused and changes nothing.
    EXPECT_FALSE(Assets::Release(first));
    EXPECT_FALSE(Assets::Release(nullptr));
    EXPECT_FALSE(Assets::Release(std::make_shared<TextAsset>()));
    EXPECT_THAT(Assets::Held(), IsEmpty());
    LogRecorder log;
    EXPECT_EQ(Load<TextAsset>("none"), nullptr);
    EXPECT_EQ(log.lines.size(), 1u);
}

TEST_F(AssetsTest, AnAssetGivenBackAndAskedForAgainLeavesOtherOwnersTheirs) {
    catalog.files["a"] = "text";
    // The lambda is gone after this statement while its coroutine still waits, so it must capture
    // nothing.
    const auto again = []() -> Task<AnyAsset> {
        Assets::Release(co_await Assets::Load<TextAsset>("a"));
        co_return co_await Assets::Load<TextAsset>("a");
    }();
    const auto other = Assets::Load<TextAsset>("a");  // waits for the same load, and has its turn after the release
    Pass(0.05);
    // Three loads were made and one given back, so one hold is left for each of the two owners.
    // Further releases must fail and not take a hold away from somebody else.
    EXPECT_TRUE(Assets::Release(again.Result()));
    EXPECT_TRUE(Assets::Release(other.Result()));
    EXPECT_FALSE(Assets::Release(again.Result()));
    EXPECT_FALSE(Assets::Release(other.Result()));
    EXPECT_THAT(Assets::Held(), IsEmpty());
}

TEST_F(AssetsTest, AnErrorOfALoaderStopsNobodyWhoWaits) {
    LogRecorder log;
    const auto loading = Assets::LoadAny("Spoilt", "a");
    Step();
    // Whoever waits gets null, and the log names the loader, the address and the error.
    EXPECT_EQ(loading.Result(), nullptr);
    EXPECT_THAT(log.lines, ElementsAre("Spoilt a: spoilt"));
}

TEST_F(AssetsTest, APartOfASheetStaysInsideItsPicture) {
    catalog.TakeFromDisk("Panel/round12.png");
    catalog.files["Panel/round12.png.json"] =
        R"({"sprites": {"corner": {"rectangle": [0, 2, 4, 5]}, "beyond": {"rectangle": [0, 2, 4, 500]}}})";
    const auto corner = Load<Sprite>("Panel/round12.png[corner]");
    ASSERT_TRUE(corner);
    EXPECT_EQ(corner->rectangle, (Rectangle{0, 2, 4, 5}));
    for (const char* wrong : {"beyond", "unknown"}) {
        LogRecorder log;
        const auto none = Load<Sprite>(fmt::format("Panel/round12.png[{}]", wrong));
        EXPECT_EQ(none, nullptr) << wrong;
        EXPECT_EQ(log.lines.size(), 1u) << wrong;
    }
    Assets::Release(corner);
    EXPECT_THAT(Assets::Held(), ElementsAre("Texture Panel/round12.png x1"));  // as long as the sprite is shown
}

TEST_F(AssetsTest, AHundredLoadsInARowDoNotTakeAHundredFrames) {
    if (std::getenv("SLOW_LOADS")) GTEST_SKIP() << "on a slow phone they do";
    for (int i = 0; i < 100; ++i) catalog.files[std::to_string(i)] = "x";
    const auto all = []() -> Task<> {
        for (int i = 0; i < 100; ++i) Assets::Release(co_await Assets::Load<TextAsset>(std::to_string(i)));
    }();
    // Half as many frames as loads: a load that is waited for must be able to finish in the frame
    // in which it was begun.
    for (int frame = 0; frame < 50; ++frame) Step();
    EXPECT_TRUE(all.IsDone());
}

TEST_F(AssetsTest, ATemplateIsWholeBeforeItWakes) {
    catalog.files["icon"] = "picture";
    catalog.files["Shop.json"] =
        R"({"name": "Shop", "rect": {"anchorMin": [0, 0], "anchorMax": [1, 1], "sizeDelta": [0, 0]},
        "components": [{"type": "Shop", "title": "main", "mood": "Angry", "icon": "icon", "friends": ["Side", "."],
            "slots": [{"node": "Side", "price": 5}], "byName": {"side": "Side"}, "fade": [{"at": 0, "value": 1}, {"at": 2, "value": 0}], "seenBy": ["pet"],
            "clicked": [{"operation": "Buy"}, {"operation": "Buy", "constant": 7}, {"target": "Side", "operation": "Close"},
                        {"operation": "Greet", "constant": "Side"}]}],
        "children": [{"name": "Side", "components": [{"type": "Shop", "title": "side"}]},
                     {"name": "Hidden", "active": false, "tag": "TargetGoal", "layer": "pet"}]})";
    const auto making = Assets::Instantiate("Shop", nullptr);
    StepUntil([&] { return making.IsDone(); });
    const auto made = making.Result();
    ASSERT_TRUE(made);
    auto& shop = *made->Get<Shop>();
    auto& side = *made->Find("Side")->Get<Shop>();
    EXPECT_THAT(shop.seen, ElementsAre("main ready"));
    EXPECT_EQ(shop.icon->text, "picture");
    EXPECT_EQ(shop.friends[0], &side);
    EXPECT_EQ(shop.slots[0].node, made->Find("Side"));
    EXPECT_EQ(shop.byName["side"], &side);
    // The curve falls from 1 to 0 within 2 seconds, so at 0.5 it has lost a quarter.
    EXPECT_FLOAT_EQ(shop.fade.At(0.5f), 0.75f);
    EXPECT_EQ(shop.seenBy, MaskOf({"pet"}));
    EXPECT_EQ(made->Find("Hidden")->Tag(), "TargetGoal");
    // Drops the note that the side shop made on waking, so that only calls of the event are left.
    side.seen.clear();
    shop.clicked.Add(&Shop::Close, &shop);
    // The template's calls come first, in their order, then the listener added by code. "Buy"
    // without a constant gets the event's 3, the other its own 7.
    shop.clicked(3);
    // Removes only what code has added; the calls from the template stay, as the second round
    // shows.
    shop.clicked.RemoveListeners();
    shop.clicked(4);
    EXPECT_THAT(shop.seen, ElementsAre("main ready", "buy 3", "buy 7", "close", "buy 4", "buy 7"));
    EXPECT_THAT(side.seen, ElementsAre("close", "greeted by main", "close", "greeted by main"));
    // With the object gone, the template and the icon it uses have to be given back as well.
    made->Destroy();
    Step();
    EXPECT_THAT(Assets::Held(), IsEmpty());
}

TEST_F(AssetsTest, WhatIsWrongInATemplateCostsOneLineEach) {
    // These two contain each other, which would never end; the loader has to notice it, as it must
    // for a template that contains itself.
    catalog.files["Ring.json"] = R"({"children": [{"template": "Ring2"}]})";
    catalog.files["Ring2.json"] = R"({"name": "inner", "children": [{"template": "Ring"}]})";
    const struct {
        const char *file, *line;
    } cases[] = {
        {R"({"name":)", "Bad: incomplete JSON"},
        {R"([])", "Bad: .: a node is an object"},
        {R"({"components": [{"type": "Nothing"}]})", "unknown component class Nothing"},
        {R"({"components": [{"type": "Shop", "colour": 1}]})", "Shop.colour: no such field"},
        {R"({"components": [{"type": "Shop", "mood": "Odd"}]})", "Shop.mood: a value that does not fit"},
        {R"({"components": [{"type": "Shop", "icon": "gone"}]})", "Shop.icon: no TextAsset gone"},
        {R"({"components": [{"type": "Shop", "friends": ["a/b"]}]})", "leads to nothing: a/b"},
        {R"({"components": [{"type": "Shop", "clicked": [{"operation": "Dance"}]}]})", "no operation Dance there"},
        {R"({"components": [{"type": "Shop", "clicked": [{"operation": "Buy", "constant": "x"}]}]})", "not fit Buy"},
        {R"({"components": [{"type": "Shop", "clicked": [{"operation": "Greet", "constant": "x"}]}]})",
         "not fit Greet"},
        {R"({"components": [{"type": "Shop", "clicked": [{"operation": "Take", "constant": []}]}]})", "not fit Take"},
        {R"({"components": [{"type": "RectTransform"}]})", "given by rect or transform"},
        {R"({"name": "A", "tag": {}})", "Bad: A: unknown or odd member tag"},
        {R"({"name": "A", "layer": "sky"})", "odd member layer"},
        {R"({"name": "A", "active": "maybe"})", "odd member active"},
        {R"({"name": "A", "children": [{"name": "B", "template": "gone"}]})", "Bad: A/B: no template gone"},
        {R"({"children": [{"template": "Bad"}]})", "without end"},
        {R"({"children": [{"template": "Ring"}]})", "without end"},
    };
    for (const auto& [file, line] : cases) {
        catalog.files["Bad.json"] = file;
        LogRecorder log;
        const auto made = Load<Template>("Bad");
        Step();
        EXPECT_THAT(log.lines, testing::Contains(HasSubstr(line))) << file;
        // Some errors only leave out the faulty part and still give a template, which then has to
        // be released before the next file is loaded under the same address.
        if (made) Assets::Release(made);
    }
    EXPECT_THAT(Assets::Held(), IsEmpty());
}

TEST_F(AssetsTest, ComponentsOfOneClassStandBesideEachOther) {
    catalog.files["Row.json"] = R"({"components": [{"type": "Shop", "title": "a"}, {"type": "Shop", "title": "b"}]})";
    catalog.files["List.json"] = R"({"template": "Row", "components": [{"type": "Shop", "title": "c"}]})";
    const auto list = Load<Template>("List");
    std::vector<std::string> titles;
    for (auto* component : list->Pattern().Components())
        if (auto* shop = component->As<Shop>()) titles.push_back(shop->title);
    // The first Shop in the outer file changes the first one of the nested template and is not
    // added as a third. The second keeps its own title.
    EXPECT_THAT(titles, ElementsAre("c", "b"));
    Assets::Release(list);
}

TEST_F(AssetsTest, ANestedTemplatesChildrenAreChangedByName) {
    catalog.files["Row.json"] =
        R"({"children": [{"name": "A", "children": [{"name": "B", "components": [{"type": "Shop"}]}]}, {"name": "A"}]})";
    catalog.files["List.json"] = R"({"template": "Row", "children": [
        {"name": "A", "active": false, "children": [{"name": "B", "components": [{"type": "Shop", "title": "b"}]}]},
        {"name": "C"}, {"name": "C"}]})";
    const auto list = Load<Template>("List");
    const auto& top = list->Pattern();
    // "A" changes the first child of that name and leaves its namesake alone. The two "C" match
    // nothing in the nested template, nor each other, so both are added: 2 + 2.
    ASSERT_EQ(top.ChildCount(), 4);
    EXPECT_FALSE(top.Child(0).IsSwitchedOn());
    EXPECT_EQ(top.Child(0).Find("B")->Get<Shop>()->title, "b");
    EXPECT_TRUE(top.Child(1).IsSwitchedOn());
    Assets::Release(list);
}

TEST_F(AssetsTest, AnErrorInAListenerTellsWhereAndLeavesTheOthersTheirTurn) {
    auto& shop = SceneObject::Make("Market").Add<Shop>();
    shop.clicked.Add([](int) { throw std::runtime_error("closed"); });
    shop.clicked.Add(&Shop::Buy, &shop);
    LogRecorder log;
    // The first listener throws, but the one added after it must still get the 2.
    shop.clicked(2);
    EXPECT_THAT(log.lines, ElementsAre("Shop at Market: closed"));
    EXPECT_EQ(shop.seen.back(), "buy 2");
}

TEST_F(AssetsTest, ASceneComesInALaterFrameAndTheOldOneGoes) {
    catalog.files["Scenes/Town.json"] =
        R"({"children": [{"name": "A", "components": [{"type": "Shop", "friends": [null, "B"]}]},
                         {"name": "B", "components": [{"type": "Shop"}]}]})";
    auto& old = SceneObject::Make("old");
    const Ref<SceneObject> gone = &old;
    LoadScene("Town").Forget();
    Step();
    // One step is not enough, so the code that asks for a scene can finish its frame in the old
    // one. After the second step the new scene is open and the reference to the old object is
    // empty.
    EXPECT_FALSE(Scenes::IsOpen("Town"));
    Step();
    EXPECT_THAT(Scenes::Names(), ElementsAre("Town"));
    EXPECT_FALSE(gone);
    EXPECT_EQ(Scenes::Find("A")->Get<Shop>()->friends[1], Scenes::Find("B")->Get<Shop>());
    // A scene that cannot be loaded must leave the current one open.
    LoadScene("Nowhere").Forget();
    Step();
    Step();
    EXPECT_EQ(Scenes::CurrentName(), "Town");
}

TEST_F(AssetsTest, TemplatesNameTheMaterialOfAnImage) {
    catalog.files["Grey.json"] =
        R"({"rect": {}, "components": [{"type": "Image", "material": "Custom/UI/GrayScale"}]})";
    const auto making = Assets::Instantiate("Grey", nullptr);
    StepUntil([&] { return making.IsDone(); });
    const auto& material = making.Result()->Get<Image>()->GetMaterial();
    ASSERT_TRUE(material);
    EXPECT_EQ(material->GetShader().name, "Custom/UI/GrayScale");
}

TEST_F(AssetsTest, AnAddedSceneLeavesTheCurrentOneSo) {
    for (const char* name : {"Town", "Cover", "Wood"}) catalog.files[fmt::format("Scenes/{}.json", name)] = "{}";
    const auto load = [](std::string name, SceneLoad how) {
        LoadScene(name, how).Forget();
        Step();
        Step();
    };
    load("Town", SceneLoad::Alone);
    load("Cover", SceneLoad::Added);
    EXPECT_EQ(Scenes::CurrentName(), "Town");
    // Takes the place of the current scene only, so "Town" goes and the added "Cover" stays.
    load("Wood", SceneLoad::InPlace);
    EXPECT_EQ(Scenes::CurrentName(), "Wood");
    EXPECT_THAT(Scenes::Names(), ElementsAre("Cover", "Wood"));
    Scenes::Close("Wood");
    // When the current scene is closed, one that is still open becomes the current one.
    EXPECT_EQ(Scenes::CurrentName(), "Cover");
    Step();
}

TEST(DiskCatalog, StaysInItsFolder) {
    // The folder is relative, so the tests have to be run from the top of the source tree.
    DiskCatalog catalog("tests/engine/asset");
    EXPECT_TRUE(catalog.Has("assets_test.cpp"));
    // The second address leads back to a file that exists in this very folder and is still
    // refused, as is a path from the root. An empty address and the folder itself are no files.
    for (const char* address : {"", "../asset/assets_test.cpp", "/etc/passwd", "none", "."}) {
        EXPECT_FALSE(catalog.Has(address)) << address;
        EXPECT_FALSE(catalog.ReadNow(address)) << address;
    }
}

}  // namespace
}  // namespace engine
