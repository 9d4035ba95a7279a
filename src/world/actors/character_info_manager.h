#pragma once

#include <set>
#include <string>
#include <vector>

#include "core/singleton_base.h"
#include "core/subscriptions.h"
#include "engine/base/ordered_map.h"
#include "world/actors/character_info.h"

namespace DataPacket {
struct CObjPropByte;
struct CObjPropShort;
struct CPropShort;
}  // namespace DataPacket

namespace client {

/// The name plates over everyone and everything in a scene, by guid.
class CharacterInfoManager : public SingletonBase<CharacterInfoManager> {
    DESCRIBE(CharacterInfoManager, SingletonBase<CharacterInfoManager>, FIELDS(COUNT(infoPrefabs, 4), content))

 public:
    static constexpr int lateOrder = 1;  ///< after the plates have followed their owners
    CharacterInfoManager() { dontDestroy = false; }

    /// Hangs a plate there. One that is there already gets the new name, and a title or else the flag.
    void AddCharacterInfo(InfoType type, const std::string& guid, const std::string& name, int title, int flags,
                          Ref<Transform> target, bool isMe);
    void RefreshCharacterTarget(const std::string& guid, Ref<Transform> target);
    void RemoveCharacterInfo(const std::string& guid);
    /// Or only those whose owner is gone.
    void RemoveAll(bool onlyNoTarget);

    /// Hides names of these kinds, or shows them again.
    void SetCharacterNameForceHidden(bool isHidden, const std::set<std::string>& excludedGuids,
                                     const std::vector<InfoType>& infoTypes);
    void SetMyPlayerTitleEnable(bool isShown);
    /// Names do not show under these panels of the screen before them.
    void KeepClearOf(std::vector<Ref<RectTransform>> panelsInFront) { panels = std::move(panelsInFront); }

 private:
    struct Plate {
        InfoType type;
        Ref<CharacterInfo> info;
        Ref<Transform> target;
    };

    void Started() override;
    void LateUpdate() override;
    CharacterInfo* Find(const std::string& guid) const;
    void OnShow(bool on);
    void CObjPropByte(const DataPacket::CObjPropByte& packet);
    void CPropShort(const DataPacket::CPropShort& packet);
    void CObjPropShort(const DataPacket::CObjPropShort& packet);

    std::vector<Ref<CharacterInfo>> infoPrefabs;  // by InfoType
    Ref<SceneObject> content;                     // above all plates
    OrderedMap<std::string, Plate> plates;
    std::vector<Ref<RectTransform>> panels;
    Subscriptions subscriptions{this};
};

}  // namespace client
