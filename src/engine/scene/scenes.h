#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/scene_object.h"

namespace engine {

/// The loaded scenes and the objects that outlive them. Which scenes there are, the catalog knows
/// (asset/scene_loader.h).
class Scenes {
 public:
    /// The top of the scene that new objects join; there always is one.
    static SceneObject& Current();
    static const std::string& CurrentName();
    /// Adds an empty scene and makes it the current one.
    static SceneObject& Open(std::string name);
    static void MakeCurrent(SceneObject& scene);
    /// Destroys a scene with all that is in it, at the end of the frame.
    static void Close(std::string_view name);
    /// The same before it returns; for the step between two scenes.
    static void CloseNow(std::string_view name);
    static bool IsOpen(std::string_view name);
    /// Names in order of loading.
    static std::vector<std::string> Names();

    /// Moves a top object out of its scene, so that it outlives every scene load.
    static void KeepOverLoads(SceneObject& object);
    static std::vector<SceneObject*> KeptObjects();

    /// An inactive place outside all scenes, where templates lie that are only copied.
    static SceneObject& Shelf();

    /// The tops of all scenes, the one of the kept objects first.
    static std::vector<SceneObject*> Tops();

    /// The first active object of that name or tag in all scenes, or null.
    static SceneObject* Find(std::string_view name);
    static SceneObject* FindTagged(std::string_view tag);
    static std::vector<SceneObject*> FindOnLayer(int layer);

    template <class T>
    static std::vector<T*> FindAll(Among among = Among::Active) {
        std::vector<T*> all;
        for (const auto* top : Tops()) {
            const auto here = top->GetAllBelow<T>(among);
            all.insert(all.end(), here.begin(), here.end());
        }
        return all;
    }

 private:
    static SceneObject& MakeTop(std::string name);
    static void Close(std::string_view name, void (SceneObject::*destroy)());
};

}  // namespace engine
