#pragma once

#include <glm/vec3.hpp>
#include <optional>
#include <string>

#include "core/neighbour.h"

namespace client {

class Character;

/// The sky and what falls from it.
struct IWeatherCtrl : Neighbour<IWeatherCtrl> {
    virtual void Show(bool on) = 0;
    virtual void Refresh(const struct SceneryData& scenery) = 0;
    virtual void SetWeatherEffectsActiveForUITransition(bool isActive) = 0;
};

/// The characters in the scene.
struct ICharacterCtrl : Neighbour<ICharacterCtrl> {
    /// All of them, the player's own included.
    virtual void RemoveAll() = 0;
    /// All but the player's own.
    virtual void RemoveOthers() = 0;
    /// Name plates whose character is gone.
    virtual void RemoveOrphanedPlates() = 0;
    /// Of the player's own character: another after it was made anew; 0 while there is none.
    virtual int64_t GetMePlayerId() const = 0;
    virtual bool IsMePlayerActive() const = 0;
    /// Where the player's own character is, while there is one.
    virtual std::optional<glm::vec3> GetMePlayerPos() const = 0;
    /// Looks anew for someone to talk to near the player.
    virtual void FindNearNpcButton() = 0;
    /// The walkable places around the player, as the server wants to know them.
    virtual std::string GetAreaHightBug() const = 0;
    /// How a player looks there; null for one who is not.
    virtual const Character* FindLook(const std::string& guid) const = 0;
    /// How high the ground of the scene is; nothing where one cannot stand.
    virtual std::optional<float> GetMapHeight(float x, float z) const = 0;
};

/// The pet that walks with the player.
struct IWalkingPet : Neighbour<IWalkingPet> {
    /// 1 water, 2 fire, 3 wind.
    virtual void SetMedalFX(int effect) = 0;
};

}  // namespace client
