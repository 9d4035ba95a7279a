#pragma once

#include "engine/asset/sprite.h"
#include "engine/ui/template_rows.h"
#include "meta/shop/screens/gacha_widgets.h"

namespace engine {
class CanvasGroup;
}

namespace client {

struct GachaResultData;
struct GachaReveal;

/// One of the things that a draw brought.
class GachaItem : public Component {
    DESCRIBE(GachaItem, Component, FIELDS(icon, newObj, goldBrilliance, rareBrilliance, bg, imagesBg))

 public:
    /// Unseen until it appears.
    void SetData(const GachaResultData& result);
    void Appear();
    /// Clothes that the player had already turn into something else.
    void PlayChange(const std::string& itemId);

 private:
    void Shine(int rare);

    Ref<GachaIcon> icon;
    Ref<SceneObject> newObj, goldBrilliance, rareBrilliance;
    Ref<Image> bg;
    std::vector<std::shared_ptr<const Sprite>> imagesBg;  ///< by rarity
};

/// All that a draw brought, and the way to the next one.
class GachaAnimationResult : public Component {
    DESCRIBE(GachaAnimationResult, Component,
             FIELDS(things, ROW(clone), progress, btnGroup, comnBtnReturn, one, ten, cycleBtn, confirmBtn))

 public:
    void Show(const GachaReveal& reveal);

 private:
    Task<> Reveal(std::vector<GachaResultData> results);
    void ShowButtons(const wishing_pool_data& pool);

    Ref<CanvasGroup> things;
    Ref<GachaItem> clone;
    TemplateRows<GachaItem> cells{clone};
    Ref<GachaProgress> progress;
    Ref<SceneObject> btnGroup, comnBtnReturn;
    Ref<GachaDrawButton> one, ten;
    Ref<ButtonPlus> cycleBtn, confirmBtn;
    Generation reveals{this};
};

}  // namespace client
