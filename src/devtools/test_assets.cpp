#include <cmath>

#include "core/colorize.h"
#include "core/string_tool.h"
#include "engine/asset/assets.h"
#include "engine/asset/scene_loader.h"
#include "engine/scene/register.h"
#include "engine/ui/input_field.h"
#include "engine/ui/label.h"

namespace client {
namespace {

/// Loads whatever has an address, and fills a text with a number: `./play --screen TestAddressables`.
class TestAddressables : public Component {
    DESCRIBE(TestAddressables, Component, FIELDS(addressablesName, result),
             OPERATIONS(TestAddressablesObj02, TestLoadStringAddressables, TestLoadSceneAddressables,
                        TestDownloadAddressables, TestString01))

 private:
    void Created() override { addressablesName->SetText("UI/SampleGiftUI"); }

    /// A template.
    Task<> TestAddressablesObj02() {
        const auto address = addressablesName->Text();
        const auto made = co_await Assets::Instantiate(address, Object().Parent(), Token());
        result->SetText(Format("[Addressables] {0}, object: {1} - Completed", address, made ? made->Name() : "-"));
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
    /// What this device still lacks of a bundle, "Beast" for instance.
    Task<> TestDownloadAddressables() {
        const auto bundle = addressablesName->Text();
        const auto missing = Assets::GetCatalog().MissingBytes(bundle);
        const bool isDone = co_await Assets::GetCatalog().Download(bundle, {});
        if (result) result->SetText(Format("{0}: {1} bytes, {2}", bundle, missing.value_or(-1), isDone));
    }
    /// The text of that id with a part of 1 as a whole percentage.
    void TestString01() {
        constexpr float value = 0.125f;
        result->SetText(Text(addressablesName->Text(), int(std::nearbyint(value * 100))));
    }

    Ref<InputField> addressablesName;
    Ref<Label> result;
};
REGISTER(TestAddressables)

}  // namespace
}  // namespace client
