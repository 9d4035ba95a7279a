/*
 * Reads colours from text and supplies the grey material, which is loaded on demand and then kept
 * for the whole process.
 */
#include "core/color_tool.h"

#include "engine/asset/assets.h"
#include "engine/base/log.h"
#include "engine/base/process_state.h"
#include "engine/base/record.h"
#include "engine/render/material.h"

namespace client {
namespace {

ProcessState<client::ColorManager> colorManager;

/// The asset names the shader that paints in grey.
struct ColorManagerAsset {
    std::string GrayScaleMaterial;
    RECORD(ColorManagerAsset, GrayScaleMaterial)
};

}  // namespace

Color ColorTool::HexToRGB(std::string_view hexColor) {
    return Color::Read(hexColor).value_or(Color::clear);
}

const client::ColorManager& ColorTool::ColorManager() {
    // A null material means not loaded yet, so after a failure the next call tries again, and
    // warns again if that fails too.
    if (!colorManager->GrayScaleMaterial) {
        const auto text = Assets::ReadNow("ColorManager.json");
        // A missing asset and unreadable JSON both end as an empty value here, which leaves the
        // material null.
        const auto json = text ? ParseJson(*text) : std::nullopt;
        ColorManagerAsset asset;
        if (json && ReadValue(*json, asset)) colorManager->GrayScaleMaterial = Material::Make(asset.GrayScaleMaterial);
        if (!colorManager->GrayScaleMaterial) Log::Warning("the asset ColorManager has no grey material");
    }
    return *colorManager;
}

}  // namespace client
