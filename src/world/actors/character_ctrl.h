#pragma once

#include <map>
#include <string>
#include <vector>

#include "core/singleton_base.h"
#include "core/subscriptions.h"
#include "engine/task/task.h"
#include "ui/framework/neighbours.h"
#include "world/actors/actors_by_guid.h"
#include "world/actors/character_base.h"
#include "world/maps/neighbours.h"

namespace DataPacket {
struct CAnimation;
struct CAvatarChange;
struct CAvatarList;
struct CAvatarUnload;
struct CAvatarWear;
struct CCharForceMove;
struct CCharMove;
struct CCharQuit;
struct CCharShow;
struct CNavigation;
}  // namespace DataPacket

namespace client {

/// The players of a scene, the one who plays here among them: makes them as the server shows them, dresses and moves
/// them, and finds them for everyone else in the world.
///
///     if (auto* me = CharacterCtrl::GetMePlayer()) me->SetFacing(Facing::Left);
class CharacterCtrl : public SingletonBase<CharacterCtrl>, public ICharacterCtrl, public IMyCharacter {
    DESCRIBE(CharacterCtrl, SingletonBase<CharacterCtrl>, FIELDS(characterPrefab))

 public:
    CharacterCtrl() { dontDestroy = false; }

    // ---- who is there

    /// The player's own character, once he stands there; null at any other time.
    static CharacterBase* GetMePlayer();
    /// Null for one who is not there. Someone who comes may still be dressing.
    CharacterBase* GetPlayerBase(const std::string& guid) const { return characters.Find(guid); }
    /// In the order in which they came.
    std::vector<CharacterBase*> GetPlayerBasesSnapshot(bool includeMe) const;
    /// Who is nearer than that, the nearest first.
    std::vector<CharacterBase*> HitCharacters(glm::vec3 pos, float range) const;

    /// Where there is no server to show him.
    Task<> AddSinglePlayer();

    // ---- where the player goes

    /// He stands still. Unless it is `safe`, nothing waits for him any more where he was on his way to.
    void StopMePlayerMove(bool safe) override;

    // ---- ICharacterCtrl

    void RemoveAll() override;
    void RemoveOthers() override;
    void RemoveOrphanedPlates() override;
    int64_t GetMePlayerId() const override;
    bool IsMePlayerActive() const override;
    std::optional<glm::vec3> GetMePlayerPos() const override;
    void FindNearNpcButton() override;
    std::string GetAreaHightBug() const override;
    const Character* FindLook(const std::string& guid) const override;
    std::optional<float> GetMapHeight(float x, float z) const override;

 private:
    /// The last that the server told of a player, whether he is drawn or not.
    struct CharCache {
        std::shared_ptr<Character> character = std::make_shared<Character>();
        std::vector<std::string> pets;  ///< first the one that he has turned into, then those who follow him; or "0"

        std::vector<std::string> Company() const;
    };

    void Started() override;
    void Update() override;

    // Coming, moving and leaving.
    void CCharShow(const DataPacket::CCharShow& packet);
    void CCharMove(const DataPacket::CCharMove& packet);
    void CCharForceMove(const DataPacket::CCharForceMove& packet);
    void CCharQuit(const DataPacket::CCharQuit& packet);
    bool IsDrawn(const CharCache& shown) const;
    void RefreshCharShow();
    void RefreshCompany();
    Task<> AddPlayer(CharCache shown);
    void PlaceMe(CharacterBase& me);
    void MovePlayer(const std::string& guid, glm::vec3 pos, bool safeMove);

    // What they wear and do.
    void CCAvatarList(const DataPacket::CAvatarList& packet);
    void CAvatarChange(const DataPacket::CAvatarChange& packet);
    void CAvatarWear(const DataPacket::CAvatarWear& packet);
    void CAvatarUnload(const DataPacket::CAvatarUnload& packet);
    void RefreshLooks();
    void ChangeAvatarPart(const std::string& guid, int index, const std::string& model);
    void CAnimation(const DataPacket::CAnimation& packet);

    // Where the server leads the player.
    void CNavigation(const DataPacket::CNavigation& packet);

    Ref<CharacterBase> characterPrefab;
    std::map<std::string, CharCache> charCaches;
    ActorsByGuid<CharacterBase> characters{this};
    Subscriptions subscriptions{this};
};

}  // namespace client
