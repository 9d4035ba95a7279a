#include <cmath>

#include "core/colorize.h"
#include "core/string_tool.h"
#include "data/tables/rows/npc_data.h"
#include "engine/asset/assets.h"
#include "engine/asset/scene_loader.h"
#include "engine/asset/template.h"
#include "engine/base/record.h"
#include "engine/base/split_reader.h"
#include "engine/scene/register.h"
#include "engine/ui/input_field.h"
#include "engine/ui/label.h"

namespace client {
namespace {

/// Says a text of the catalog in the log, at once.
class TestTask : public Component {
    DESCRIBE(TestTask, Component, FIELDS(talkTextReference))

 private:
    void Started() override { ReloadTalkTextAsync().Forget(); }
    Task<> ReloadTalkTextAsync() {
        const auto asset = co_await Assets::Load<TextAsset>(talkTextReference);
        if (!asset) co_return;
        Log::Info("Talk text: {}", asset->text);
        Assets::Release(asset);
    }

    std::string talkTextReference;
};
REGISTER(TestTask)

/// Fills a text with a part of 1 as a whole percentage.
class TestString : public Component {
    DESCRIBE(TestString, Component, FIELDS(OPTIONAL(HELLO)))

 public:
    std::string TestString01(float value) const { return Text(HELLO, int(std::nearbyint(value * 100))); }
    std::string HELLO = "hello";
};
REGISTER(TestString)

/// For whoever tries something with rows of the table of residents: begins with none.
class TestGameData : public Component {
    DESCRIBE(TestGameData, Component)

 public:
    void InitGameData() { npcData.clear(); }
    std::map<std::string, npc_data> npcData;

 private:
    void Started() override { InitGameData(); }
};
REGISTER(TestGameData)

/// A place for whoever tries something with JSON.
class TestJson : public Component {
    DESCRIBE(TestJson, Component)
};
REGISTER(TestJson)

/// Loads whatever has an address, and fills a text with a number: `./play --screen TestAddressables`.
class TestAddressables : public Component {
    DESCRIBE(TestAddressables, Component, FIELDS(addressablesName, result),
             OPERATIONS(TestAddressablesObj02, TestLoadLableAddressables, TestLoadStringAddressables,
                        TestLoadSceneAddressables, TestDownloadAddressables, TestString01))

 private:
    void Created() override { addressablesName->SetText("UI/SampleGiftUI"); }

    /// A template.
    Task<> TestAddressablesObj02() {
        const auto address = addressablesName->Text();
        const auto made = co_await Assets::Instantiate(address, Object().Parent(), Token());
        result->SetText(Format("[Addressables] {0}, object: {1} - Completed", address, made ? made->Name() : "-"));
    }
    /// The first template that carries the label: "Labels.json" lists the addresses of each.
    Task<> TestLoadLableAddressables() {
        const std::string label = addressablesName->Text();
        const auto labels = co_await Assets::Load<TextAsset>("Labels.json");
        if (!labels) co_return;
        std::map<std::string, std::vector<std::string>> addresses;
        ReadValue(ParseJson(labels->text).value_or(nullptr), addresses);
        Assets::Release(labels);
        if (addresses[label].empty()) co_return result->SetText(Format("{0}: -", label));
        const auto first = addresses[label].front();
        const auto asset = co_await Assets::Load<Template>(first);
        result->SetText(Format("{0}: {1}, {2}", label, first, bool(asset)));
        if (asset) Assets::Release(asset);
    }
    /// Any file, as a text.
    Task<> TestLoadStringAddressables() {
        const auto text = co_await Assets::Load<TextAsset>(addressablesName->Text());
        if (!text) co_return;
        LogIn(Colorize::Orange, "Reload Addressables - Talk text: {}", text->text);
        if (result) result->SetText(text->text.substr(0, 400));
        Assets::Release(text);
    }
    void TestLoadSceneAddressables() { LoadScene(addressablesName->Text()).Forget(); }
    /// What this device still lacks of a bundle, "Beast" for instance. With the address of a template behind it,
    /// "MainUI UI/SampleGiftUI", that shows for a while.
    Task<> TestDownloadAddressables() {
        const SplitReader wish(addressablesName->Text(), ' ');
        const std::string bundle(wish.Text(0)), asset(wish.Text(1));
        const auto missing = Assets::GetCatalog().MissingBytes(bundle);
        const bool isDone = co_await Assets::GetCatalog().Download(bundle, {});
        if (result) result->SetText(Format("{0}: {1} bytes, {2}", bundle, missing.value_or(-1), isDone));
        if (!isDone || asset.empty() || !result) co_return;
        const auto made = co_await Assets::Instantiate(asset, Object().Parent(), Token());
        if (made) made->DestroyAfter(50);
    }
    /// The text of that id with a number in it.
    void TestString01() {
        auto& texts = Object().GetOrAdd<TestString>();
        texts.HELLO = addressablesName->Text();
        result->SetText(texts.TestString01(0.125f));
    }

    Ref<InputField> addressablesName;
    Ref<Label> result;
};
REGISTER(TestAddressables)

}  // namespace
}  // namespace client
