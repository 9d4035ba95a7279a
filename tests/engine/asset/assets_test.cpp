#include "engine/asset/assets.h"

#include "engine/asset/disk_catalog.h"
#include "engine/asset/scene_loader.h"
#include "engine/asset/sprite.h"
#include "engine/asset/template.h"
#include "engine/base/curve.h"
#include "engine/scene/binding.h"
#include "engine/scene/layers.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/register.h"
#include "engine/scene/scenes.h"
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

class Shop : public Component {
    DESCRIBE(Shop, Component, FIELDS(title, mood, slots, friends, icon, byName, clicked, fade, seenBy),
             OPERATIONS(Buy, Close, Greet))

 public:
    std::string title;
    Mood mood = Mood::Calm;
    std::vector<Slot> slots;
    Ref<Shop> friends[2];
    std::shared_ptr<const TextAsset> icon;
    std::map<std::string, Ref<Shop>> byName;
    BoundEvent<int> clicked;
    FloatCurve fade;
    LayerMask seenBy;
    std::vector<std::string> seen;

    void Buy(int count) { seen.push_back(fmt::format("buy {}", count)); }
    void Close() { seen.push_back("close"); }
    void Greet(Ref<Shop> other) { seen.push_back("greet " + other->title); }

 private:
    void Created() override { seen.push_back(title + (friends[1] ? " ready" : " alone")); }
};
REGISTER(Shop)

class AssetsTest : public EngineTest {
 protected:
    TestCatalog& catalog = TestCatalog::Install();

    template <class T>
    std::shared_ptr<const T> Load(const std::string& address) {
        const auto loading = Assets::Load<T>(address);
        EXPECT_FALSE(loading.IsDone());
        Step();
        return loading.Result();
    }
};

TEST_F(AssetsTest, EveryLoadIsHeldUntilItIsGivenBack) {
    catalog.files["a"] = "text";
    const auto first = Load<TextAsset>("a"), second = Load<TextAsset>("a");
    EXPECT_EQ(first, second);
    EXPECT_EQ(catalog.reads.size(), 1u);
    EXPECT_THAT(Assets::Held(), ElementsAre("TextAsset a x2"));
    EXPECT_TRUE(Assets::Release(first));
    EXPECT_TRUE(Assets::Release(first));
    EXPECT_FALSE(Assets::Release(first));
    EXPECT_FALSE(Assets::Release(nullptr));
    EXPECT_FALSE(Assets::Release(std::make_shared<TextAsset>()));
    EXPECT_THAT(Assets::Held(), IsEmpty());
    LogRecorder log;
    EXPECT_EQ(Load<TextAsset>("none"), nullptr);
    EXPECT_EQ(log.lines.size(), 1u);
}

TEST_F(AssetsTest, AHundredLoadsInARowDoNotTakeAHundredFrames) {
    for (int i = 0; i < 100; ++i) catalog.files[std::to_string(i)] = "x";
    const auto all = []() -> Task<> {
        for (int i = 0; i < 100; ++i) Assets::Release(co_await Assets::Load<TextAsset>(std::to_string(i)));
    }();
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
    Step();
    const auto made = making.Result();
    ASSERT_TRUE(made);
    auto& shop = *made->Get<Shop>();
    auto& side = *made->Find("Side")->Get<Shop>();
    EXPECT_THAT(shop.seen, ElementsAre("main ready"));
    EXPECT_EQ(shop.icon->text, "picture");
    EXPECT_EQ(shop.friends[0], &side);
    EXPECT_EQ(shop.slots[0].node, made->Find("Side"));
    EXPECT_EQ(shop.byName["side"], &side);
    EXPECT_FLOAT_EQ(shop.fade.At(0.5f), 0.75f);
    EXPECT_EQ(shop.seenBy, MaskOf({"pet"}));
    EXPECT_EQ(made->Find("Hidden")->Tag(), "TargetGoal");
    shop.clicked.Add(&Shop::Close, &shop);
    shop.clicked(3);
    shop.clicked.RemoveListeners();
    shop.clicked(4);
    EXPECT_THAT(shop.seen,
                ElementsAre("main ready", "buy 3", "buy 7", "greet side", "close", "buy 4", "buy 7", "greet side"));
    EXPECT_THAT(side.seen, ElementsAre("side alone", "close", "close"));
    made->Destroy();
    Step();
    EXPECT_THAT(Assets::Held(), IsEmpty());
}

TEST_F(AssetsTest, WhatIsWrongInATemplateCostsOneLineEach) {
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
        {R"({"children": [{"template": "Bad"}]})", "without end"},
        {R"({"children": [{"template": "Ring"}]})", "without end"},
    };
    for (const auto& [file, line] : cases) {
        catalog.files["Bad.json"] = file;
        LogRecorder log;
        const auto made = Load<Template>("Bad");
        Step();
        EXPECT_THAT(log.lines, testing::Contains(HasSubstr(line))) << file;
        if (made) Assets::Release(made);
    }
    EXPECT_THAT(Assets::Held(), IsEmpty());
}

TEST_F(AssetsTest, ASceneComesInALaterFrameAndTheOldOneGoes) {
    catalog.files["Scenes/Town.json"] =
        R"({"children": [{"name": "A", "components": [{"type": "Shop", "friends": [null, "B"]}]},
                         {"name": "B", "components": [{"type": "Shop"}]}]})";
    auto& old = SceneObject::Make("old");
    const Ref<SceneObject> gone = &old;
    LoadScene("Town").Forget();
    Step();
    EXPECT_FALSE(Scenes::IsOpen("Town"));
    Step();
    EXPECT_THAT(Scenes::Names(), ElementsAre("Town"));
    EXPECT_FALSE(gone);
    EXPECT_EQ(Scenes::Find("A")->Get<Shop>()->friends[1], Scenes::Find("B")->Get<Shop>());
    LoadScene("Nowhere").Forget();
    Step();
    Step();
    EXPECT_EQ(Scenes::CurrentName(), "Town");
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
    load("Wood", SceneLoad::InPlace);
    EXPECT_EQ(Scenes::CurrentName(), "Wood");
    EXPECT_THAT(Scenes::Names(), ElementsAre("Cover", "Wood"));
    Scenes::Close("Wood");
    EXPECT_EQ(Scenes::CurrentName(), "Cover");
    Step();
}

TEST(DiskCatalog, StaysInItsFolder) {
    DiskCatalog catalog("tests/engine/asset");
    EXPECT_TRUE(catalog.Has("assets_test.cpp"));
    for (const char* address : {"", "../asset/assets_test.cpp", "/etc/passwd", "none", "."}) {
        EXPECT_FALSE(catalog.Has(address)) << address;
        EXPECT_FALSE(catalog.ReadNow(address)) << address;
    }
}

}  // namespace
}  // namespace engine
