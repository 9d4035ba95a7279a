/*
 * Puts texts and pictures of the current language on screen objects and gives labels their
 * outlines. StringKey reads its text at once when it starts, while LocalizationText and
 * Localization run as tasks that can wait for their sources and then destroy themselves. Label
 * outlines come from one table, searched by material name.
 */
#include "ui/widgets/localized_components.h"

#include "app/assets/res_manager.h"
#include "app/assets/ui_extensions.h"
#include "core/colorize.h"
#include "core/scene_extensions.h"
#include "core/settings/player_setting.h"
#include "core/string_manager.h"
#include "core/string_tool.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/register.h"
#include "engine/task/waits.h"
#include "engine/ui/layout.h"

namespace client {
namespace {

struct FontMaterial {
    std::string_view name;
    TextOutline outline;
};
constexpr float thin = 1.5f, thick = 3;
const FontMaterial fontMaterials[] = {
    {"NotoSansCJKtc-Bold SDF_n_01", {0, Color::clear}},
    {"NotoSansCJKtc-Bold SDF_Txt_01", {thin, Color::Hex(0x1F2937)}},
    {"NotoSansCJKtc-Bold SDF_o_blue", {thin, Color::Hex(0x1A46B0)}},
    {"NotoSansCJKtc-Bold SDF_o_green", {thin, Color::Hex(0x14532D)}},
    {"NotoSansCJKtc-Bold SDF_o_red", {thin, Color::Hex(0x7A2E0E)}},
    {"NotoSansCJKtc-Bold SDF_t_02", {thick, Color::Hex(0x1F2937)}},
    {"NotoSansCJKtc-Bold SDF_t_03", {thick, Color::Hex(0x4C1D95)}},
    {"NotoSansCJKtc-Bold SDF_t_04", {thick, Color::Hex(0x14532D)}},
    {"NotoSansCJKtc-Bold SDF_t_05", {thick, Color::Hex(0x7A2E0E)}},
};

}  // namespace

REGISTER(StringKey)
REGISTER(LocalizationText)
REGISTER(Localization)
REGISTER(LocalizationChangePos)

void StringKey::Started() {
    auto* label = Get<Label>();
    if (!label) return;
    LogIn(Colorize::Green, "[多語系] {}", qq_ID);
    // A missing id leaves the label's own text in place, marked with a star.
    if (qq_ID.empty()) {
        LogIn(Colorize::Orange, "[空字串] {}", qq_ID);
        label->SetText("*" + label->Text());
    } else {
        label->SetText(StringTool::Text(qq_ID));
        LogIn(Colorize::Orange, "[多語系] {} - {}", qq_ID, label->Text());
    }
    // The new text can change the size, so the layout is done now.
    if (Get<SizeFitter>()) LayoutNow(Object());
}

Task<std::string> LocalizationText::GetLocalizationString(std::string id) {
    co_await Until([] { return StringManager::Instance() && StringManager::Instance()->DoneInitialize(); });
    co_return StringTool::Text(id);
}

Task<> LocalizationText::Show() {
    const auto text = co_await GetLocalizationString(key);
    // The component can be destroyed during the wait, and its label must not be touched after
    // that.
    if (IsDestroyed()) co_return;
    if (auto* label = Get<Label>()) {
        if (hexColor.empty())
            label->SetText(text);
        else
            Extensions::TMPNormal(*label, text, hexColor);
    }
    Destroy();
}

Task<> Localization::Show() {
    if (image && atlas.empty()) {
        co_await Until([] { return ResManager::Instance() && ResManager::Instance()->DoneInitialize(); }, this);
        const auto* shared = ResManager::Instance()->LocalAtlas();
        // The image is tested again because it may have gone during the wait. Without a shared
        // atlas the sprite is cleared.
        if (image) image->SetSprite(shared ? shared->GetSprite(key) : nullptr);
    } else if (image) {
        // With key "title", atlas "Shop" and language text "TW" this loads "Shop[title_TW]".
        const std::string name = key + "_" + PlayerSetting::Localization::GetLanguageText();
        co_await UIExtensions::LoadSpriteAsync(image, atlas + "[" + name + "]");
        if (IsDestroyed()) co_return;
    }
    // The native size is that of the new sprite, so this has to follow the loading.
    if (image && IsMakePixelPerfect) image->SetNativeSize();
    Destroy();
}

void LocalizationChangePos::Started() {
    // Any language text other than "TW" takes loc3, not just the English one.
    const glm::vec2 place = PlayerSetting::Localization::GetLanguageText() == "TW" ? loc1 : loc3;
    auto* rect = Object().RectOrNull();
    if (go && rect && place != glm::vec2(0)) rect->SetAnchoredPosition(place);
}

std::optional<TextOutline> FontMaterials::GetTmpMaterial(std::string_view name) {
    for (const auto& material : fontMaterials)
        if (material.name == name) return material.outline;
    return {};
}

void Extensions::TMPMaterial(Label& label, std::string_view material) {
    // An unknown name gets a default TextOutline, so an outline set earlier does not linger.
    label.SetOutline(FontMaterials::GetTmpMaterial(material).value_or(TextOutline()));
}

void Extensions::TMPMaterial(Label& label, const std::string& text, std::string_view hexColor,
                             std::string_view material, bool isBold) {
    TMPNormal(label, text, hexColor);
    TMPMaterial(label, material);
    // The style is changed on a copy, which keeps its other settings as they are.
    TextStyle style = label.Style();
    // The plain material stays unbold even where the caller asks for bold.
    style.isBold = isBold && material != "NotoSansCJKtc-Bold SDF_n_01";
    label.SetStyle(style);
}

}  // namespace client
