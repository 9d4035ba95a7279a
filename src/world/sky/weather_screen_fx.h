#pragma once

#include "core/singleton_base.h"

namespace client {

/// Covers the view of a scene with a breath of white or dark, as snow and rain do.
class WeatherScreenFX : public SingletonBase<WeatherScreenFX> {
    DESCRIBE(WeatherScreenFX, SingletonBase<WeatherScreenFX>, FIELDS(whiteScreenFX, darkScreenFX))

 public:
    WeatherScreenFX() { dontDestroy = false; }

    /// Each also does the contrary to the other.
    void ShowWhiteVFX(bool on) { Show(on, !on); }
    void ShowDarkVFX(bool on) { Show(!on, on); }
    void HideVFX() { Show(false, false); }

 private:
    void Show(bool white, bool dark);

    Ref<SceneObject> whiteScreenFX, darkScreenFX;
};

}  // namespace client
