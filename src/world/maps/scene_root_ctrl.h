#pragma once

#include "app/move_hold.h"
#include "core/singleton_base.h"
#include "core/subscriptions.h"
#include "ui/framework/neighbours.h"

namespace client {

/// The top of a scene: plays its music, and shows or hides what is in it.
class SceneRootCtrl : public SingletonBase<SceneRootCtrl>, public ISceneObjects {
    DESCRIBE(SceneRootCtrl, SingletonBase<SceneRootCtrl>,
             FIELDS(OPTIONAL(sceneEventRoot), OPTIONAL(sceneObjRoot), bgmID, sceneUseWeather))

 public:
    SceneRootCtrl() { dontDestroy = false; }

    bool UseWeather() const;
    /// Above the places where the player can appear; null in a scene without any.
    const SceneObject* SceneEventRoot() const { return sceneEventRoot ? sceneEventRoot.Get() : nullptr; }
    /// Without an id, the scene's own.
    void PlayBGM(const std::string& id);
    void PlayBGM() { PlayBGM(bgmID); }
    /// For the player: the scene comes back from behind a screen, or goes.
    void ShowScene(bool on);
    void SetSceneObjRootActiveForUITransition(bool isActive) override;
    bool IsSceneVisible() const { return sceneObjRoot && sceneObjRoot->IsActive(); }

 private:
    void Started() override;
    void OnMusicSwitched(bool isOn);

    Ref<SceneObject> sceneEventRoot;
    Ref<SceneObject> sceneObjRoot;
    std::string bgmID = "1";  ///< of the table of areas
    std::vector<std::string> sceneUseWeather{"Scene001"};
    MoveHold moveHold{this};
    Subscriptions subscriptions{this};
};

}  // namespace client
