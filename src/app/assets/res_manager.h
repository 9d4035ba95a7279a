#pragma once

#include "core/singleton_base.h"
#include "engine/asset/sprite.h"
#include "engine/task/task.h"

namespace client {

/// Pictures that differ by language and are needed everywhere.
class LocalizationRS : public Component {
    DESCRIBE(LocalizationRS, Component, FIELDS(sprites))

 public:
    /// Null when there is none of that name.
    std::shared_ptr<const Sprite> GetSprite(std::string_view name) const;

 private:
    std::vector<std::shared_ptr<const Sprite>> sprites;
};

/// Holds what all screens share, from the start of the game on. Looks of texts are built in (FontMaterials).
class ResManager : public SingletonBase<ResManager> {
    DESCRIBE(ResManager, SingletonBase<ResManager>)

 public:
    /// Ends also when something could not be had; the game does without.
    Task<> OnLoadAssets();
    bool DoneInitialize() const { return doneInitialize; }
    /// Null until it is loaded.
    LocalizationRS* LocalAtlas() const { return localAtlas.Get(); }
    void ClearData();

 private:
    bool doneInitialize = false;
    Ref<LocalizationRS> localAtlas;
};

}  // namespace client
