/*
 * Gives labels and images the text, sprite, position or outline that fits the player's language or
 * a material's name. StringKey and LocalizationChangePos do their work at once in Started, while
 * the two Show tasks may first wait, for StringManager or for a sprite, and call Destroy when they
 * are done. The TMPMaterial functions take their outlines from a fixed table.
 */
#include "core/localized_components.h"

#include "app/settings/player_setting.h"
#include "core/scene_extensions.h"
#include "core/string_manager.h"
#include "core/string_tool.h"
#include "engine/asset/assets.h"
#include "engine/base/log.h"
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
    // Without an id the label keeps its own text behind a star, so "Play" becomes "*Play".
    label->SetText(qq_ID.empty() ? "*" + label->Text() : StringTool::Text(qq_ID));
    if (Get<SizeFitter>()) LayoutNow(Object());
}

Task<> LocalizationText::Show() {
    // Instance() is tested first because the manager may not exist yet when this starts.
    co_await Until([] { return StringManager::Instance() && StringManager::Instance()->DoneInitialize(); }, this);
    if (auto* label = Get<Label>()) {
        if (hexColor.empty())
            label->SetText(StringTool::Text(key));
        else
            Extensions::TMPNormal(*label, StringTool::Text(key), hexColor);
    }
    Destroy();
}

Task<> Localization::Show() {
    if (image) {
        const std::string address = key + "_" + PlayerSetting::Localization::GetLanguageText();
        const auto sprite = co_await Assets::Load<Sprite>(address);
        // The component or its image can go away during the load. Nothing would then be left to
        // release the sprite later, so it is released here.
        if (IsDestroyed() || !image) {
            Assets::Release(sprite);
            co_return;
        }
        image->SetSprite(sprite);
        if (IsMakePixelPerfect) image->SetNativeSize();
        // The image's end releases the sprite, not this component's, which comes right after. The
        // lambda therefore holds the sprite and not this.
        image->WhenDestroyed([sprite] { Assets::Release(sprite); });
    }
    Destroy();
}

void LocalizationChangePos::Started() {
    const glm::vec2 place = PlayerSetting::Localization::GetLanguageText() == "TW" ? loc1 : loc3;
    auto* rect = Object().RectOrNull();
    // A place of (0, 0) counts as not set, and the rect stays where it is.
    if (go && rect && place != glm::vec2(0)) rect->SetAnchoredPosition(place);
}

std::optional<TextOutline> FontMaterials::GetTmpMaterial(std::string_view name) {
    for (const auto& material : fontMaterials)
        if (material.name == name) return material.outline;
    return {};
}

void Extensions::TMPMaterial(Label& label, std::string_view material) {
    label.SetOutline(FontMaterials::GetTmpMaterial(material).value_or(TextOutline()));
}

void Extensions::TMPMaterial(Label& label, const std::string& text, std::string_view hexColor,
                             std::string_view material, bool isBold) {
    TMPNormal(label, text, hexColor);
    TMPMaterial(label, material);
    TextStyle style = label.Style();
    // This material is never bold, whatever the caller asks for.
    style.isBold = isBold && material != "NotoSansCJKtc-Bold SDF_n_01";
    label.SetStyle(style);
}

}  // namespace client
