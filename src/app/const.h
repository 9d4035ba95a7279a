#pragma once

#include <glm/vec3.hpp>
#include <string>

namespace client {

enum class AutoWalkMode { none = 0, walking = 1, walkEndCallUI = 2 };

/// What the world, dialogues, the login and screens tell each other about the player's character.
struct Const {
    static Const& Get();

    bool isDialogue = false;  ///< a dialogue or the choice of a character is open

    // Walking by itself, to an NPC or a place on the map.
    AutoWalkMode autoWalk = AutoWalkMode::none;
    bool isAutoWalkByMiniMapMode = false;
    std::string AutoWalkByNpcID;
    glm::vec3 aiStartPos{0, 0, 0}, aiTargetPos{0, 0, 0}, playerPos{0, 0, 0};
    bool useAIWalkMode = true;
    bool serverUseCNavigation = false;  ///< the server's wish to walk to an NPC does not teleport
    /// He is to walk to that NPC by himself.
    void StartAutoWalk(const std::string& npcID, glm::vec3 from, glm::vec3 to);
    /// He steers again, so nobody waits for him where he was walking to.
    void StopAutoWalk();

    // What is to happen after the next change of scene or walk.
    std::string PendingGotoNpcID, PendingGotoUiEventKey, MoveToNpc;
    bool isEventSwitchScene = false;
    std::string switchSceneTargetName;  ///< of the object where the player appears
    std::string WorldSpawnPos = "WorldSpwanPos";
    glm::vec3 playerPosByBattleScene{0, 0, 0};

    glm::vec3 touchTerrainPos{0, 0, 0};
    int touchTerrainIndex = 0;
    int monsterHitMode = 0;  ///< 0: monsters are met by a tap, else by touching them
    float cameraAutoZoomSpeed = 0;
    bool isCollection = false;  ///< stands where something can be gathered
    float collectionCDTime = 0;
    std::string addressableURL;  ///< what became of the last try to reach a server
    std::string guidID = "gm001";
};

}  // namespace client
