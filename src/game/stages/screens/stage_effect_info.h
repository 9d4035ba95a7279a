#pragma once

#include "engine/task/generation.h"
#include "engine/task/task.h"
#include "game/stages/episode.h"
#include "ui/framework/panel.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace client {

/// Explains a weather, terrain or special rule of a stage. It appears once its icon is there; of several requests the
/// newest wins.
class StageEffectInfo : public Panel {
    DESCRIBE(StageEffectInfo, Panel, FIELDS(titleText, iconImage, nameText, descriptionText), OPERATIONS(Hide))

 public:
    void Show(const StageEffectData& effect) { ShowAsync(effect).Forget(); }
    Task<> ShowAsync(StageEffectData effect);
    void Hide();
    void Close() override { Hide(); }

 private:
    Ref<Label> titleText, nameText, descriptionText;
    Ref<Image> iconImage;
    Generation requests{this};
};

}  // namespace client
