#pragma once

#include <map>
#include <string>

#include "engine/scene/component.h"
#include "engine/scene/rect_transform.h"
#include "engine/task/task.h"

namespace client {

using namespace engine;

class ButtonPlus;
class UIBase;
enum class UIType;

/// Which groups of the hub's buttons belong into a scene.
class MainFeatureState : public Component {
    DESCRIBE(MainFeatureState, Component,
             FIELDS(playerInfoGroup, resourceGroup, secondGroup, OPTIONAL(showSecondGroup)))

 public:
    virtual void Show(const std::string& sceneName);

 protected:
    Ref<RectTransform> playerInfoGroup, resourceGroup, secondGroup;
    bool showSecondGroup = true;
};

/// Over the plaza and the other scenes in which the player walks: also the way to the map or back, and the pages that
/// lie in the top bar, beside the screen manager's stacks.
class MainFeatureState3D : public MainFeatureState {
    DESCRIBE(MainFeatureState3D, MainFeatureState,
             FIELDS(_btnReturn, _btnMiniMap, weatherHolder, seasonHolder, harbourHolder, quizButton),
             OPERATIONS(ShowReturn, ShowQuiz))

 public:
    void Show(const std::string& sceneName) override;

 private:
    struct Page {
        Ref<UIBase> ui;
        bool isWanted = false, isLoading = false;
    };

    void ShowReturn();
    void ShowQuiz();
    void ShowPage(UIType type, const Ref<RectTransform>& holder, bool on);
    Task<> Load(UIType type, Ref<SceneObject> holder);
    static void Close(UIBase& page);

    Ref<ButtonPlus> _btnReturn, _btnMiniMap, quizButton;
    Ref<RectTransform> weatherHolder, seasonHolder, harbourHolder;

    std::map<UIType, Page> pages;
};

}  // namespace client
