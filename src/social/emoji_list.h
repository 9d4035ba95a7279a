#pragma once

#include "engine/scene/component.h"
#include "engine/task/task.h"
#include "engine/ui/label.h"

namespace client {

using namespace engine;

/// The stickers and emoji that players put into texts. While it lives all texts know its pictures, and no others; it
/// stays until the game restarts.
class EmojiList : public Component {
    DESCRIBE(EmojiList, Component, FIELDS(spriteAssetList))

 public:
    /// Takes it from the catalog, unless it is there already.
    static Task<> Load(CancelToken token = {});

    const std::vector<TextSprites::List>& GetSpriteAssetList() const { return spriteAssetList; }

 private:
    void Created() override;
    void Destroyed() override;

    std::vector<TextSprites::List> spriteAssetList;
};

}  // namespace client
