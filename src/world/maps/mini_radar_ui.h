#pragma once

#include <glm/vec3.hpp>
#include <limits>
#include <string>
#include <vector>

#include "engine/scene/second_ticker.h"
#include "ui/framework/ui_base.h"

namespace engine {
class Camera;
class Image;
}  // namespace engine

namespace client {

/// What lies around the player, seen from above, with a mark for each resident: a part of the button that opens the
/// plaza's map. A camera of its own films the ground, and only when he has moved.
class MiniRadarUI : public UIBase {
    DESCRIBE(MiniRadarUI, UIBase,
             FIELDS(renderTextureCamera, picture, npcObjPrefabs, mapRoot, areaNameText, scale, cameraHeight))

 public:
    /// Marks the residents of the scene that is open now.
    void RefreshAreaDisplay();

 private:
    struct NpcData {
        std::string id;
        Ref<SceneObject> mark;
    };

    static constexpr glm::vec3 nowhere{std::numeric_limits<float>::max(), 0, 0};

    void Created() override;
    void Enabled() override;
    void Disabled() override { seconds.Stop(); }
    void Update() override;

    void LoadData(const std::string& areaId);
    /// Residents come and go.
    void ShowWhoIsThere();

    Ref<Camera> renderTextureCamera;  // switched off: it films when it is told to
    Ref<Image> picture;               // what it films
    Ref<SceneObject> npcObjPrefabs;
    Ref<RectTransform> mapRoot;  // the marks lie on it as their owners in the world
    Ref<Label> areaNameText;
    float scale = 3;  // units of the canvas for one of the world
    float cameraHeight = 30;

    std::string lastAppliedSceneName;
    std::vector<NpcData> npcList;
    glm::vec3 lastRenderedPlayerPos = nowhere;
    double nextRenderTime = 0;
    SecondTicker seconds{this};
};

}  // namespace client
