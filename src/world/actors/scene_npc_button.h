#pragma once

#include <glm/vec3.hpp>
#include <string>

#include "engine/base/ref.h"

namespace client {

class ItemModel;

/// What in a scene can be talked to or used.
enum class NpcType {
    None = 0,
    StaticNpc = 1,  ///< part of the scene
    ServerItem = 2,
    ServerPet = 3,
    ServerNpc = 4,
    CollectionObject = 5,  ///< something to gather
};

/// Someone or something near the player that the hub has a button for.
struct SceneNpcButton {
    NpcType npcType = NpcType::None;
    std::string npcID;
    std::string oid;                   ///< the server's; empty for what is part of the scene
    glm::vec3 pos{};                   ///< where it was when the player came near
    engine::Ref<ItemModel> itemModel;  ///< only for an item
};

}  // namespace client
