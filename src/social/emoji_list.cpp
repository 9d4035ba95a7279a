/*
 * Loads the emoji list unless a scene already holds one, keeps it over scene loads, and hands its
 * pictures to TextSprites until it is destroyed.
 */
#include "social/emoji_list.h"

#include "app/assets/object_loader.h"
#include "core/persistent_root.h"
#include "engine/asset/sprite.h"
#include "engine/scene/register.h"
#include "engine/scene/scenes.h"

namespace client {

REGISTER(EmojiList)

Task<> EmojiList::Load(CancelToken token) {
    if (Scenes::FindAll<EmojiList>(Among::All).empty())
        co_await ComponentLoader<EmojiList>::LoadComponent("Emoji/EmojiList", nullptr, token);
}

void EmojiList::Created() {
    Object().GetOrAdd<MyPersistentRoot>();
    Scenes::KeepOverLoads(Object());
    TextSprites::SetLists(spriteAssetList);
}

void EmojiList::Destroyed() {
    // An empty list takes the pictures away again.
    TextSprites::SetLists({});
}

}  // namespace client
