#pragma once

#include "engine/task/generation.h"
#include "engine/ui/image.h"
#include "ui/framework/ui_base.h"

namespace engine {
class CanvasGroup;
}

namespace client {

/// Presents a part of the game that has just opened: its icon shows, and then flies to the button that leads there. Its
/// argument is an UnlockInfo.
class UnlockSystemUI : public UIBase {
    DESCRIBE(UnlockSystemUI, UIBase, FIELDS(systemName, unlockImage, canvasGroup))

 public:
    /// Which part it presents.
    const std::string& SystemId() const { return systemId; }

 private:
    void OnShow(const Arg& obj) override;
    void OnClose() override;
    void Destroyed() override;

    static SceneObject* FindTarget(const std::string& name);
    Task<> ShowTweenFlow(Ref<SceneObject> target);
    void PlayUnlockIconAni(const SceneObject& target);

    Ref<Label> systemName;
    Ref<Image> unlockImage;
    Ref<CanvasGroup> canvasGroup;
    std::string systemId;
    Generation display{this};
};

}  // namespace client
