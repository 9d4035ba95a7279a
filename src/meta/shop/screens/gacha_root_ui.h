#pragma once

#include "data/tables/rows/wishing_pool_data.h"
#include "meta/shop/gacha_data.h"
#include "ui/framework/ui_base.h"

namespace client {

class ButtonPlus;
class GachaAnimationMob;
class GachaAnimationResult;
class GachaAnimationSence;

/// What a draw brought.
struct GachaReveal {
    const wishing_pool_data* pool = nullptr;
    std::vector<GachaResultData> results;
};

/// The film of a draw: a star falls into the spring, and one after the other leaps out of it. In the end all of them
/// are there together. Its argument is the GachaReveal; shown again, it begins anew.
class GachaRootUI : public UIBase {
    DESCRIBE(GachaRootUI, UIBase,
             FIELDS(gachaAnimationSence1, gachaAnimationSence2, gachaAnimationMob, animationResult, skipBtn))

 public:
    /// During the film it leads to the results, which nobody should miss.
    bool TryConsumeUIManagerBack() override;

 private:
    void InitOnceEvents() override;
    void OnShow(const Arg& drawn) override;
    void OnClose() override { film.reset(); }
    bool UseDefaultBackTransition() const override { return true; }

    Task<> PlayFilm(CancelToken token);
    /// One of the stages, or the results.
    void ShowOnly(const Component& part);
    void ShowResults();

    Ref<GachaAnimationSence> gachaAnimationSence1;  ///< the star
    Ref<GachaAnimationSence> gachaAnimationSence2;  ///< a light, in the colour of what comes
    Ref<GachaAnimationMob> gachaAnimationMob;       ///< what it is
    Ref<GachaAnimationResult> animationResult;
    Ref<ButtonPlus> skipBtn;

    GachaReveal reveal;
    std::optional<CancelSource> film;  ///< while it plays
};

}  // namespace client
