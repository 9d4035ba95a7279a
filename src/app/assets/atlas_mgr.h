#pragma once

#include <map>

#include "engine/asset/texture.h"
#include "engine/scene/component.h"
#include "engine/task/task.h"

namespace engine {
class Image;
}

namespace client {

using namespace engine;

/// Kinds of pictures; each has its own folder in the catalog.
enum class eAtlasType {
    SkillIcon = 0,
    SkillFrame = 1,
    SkillCondition = 2,
    Item = 3,
    Misc = 4,
    Mob = 5,
    Map = 6,
    Tag = 7,
    Suit = 8,
    Flag = 9,
    Source = 10,
    Image = 11,
    Avatar = 12,
    Unlock = 13,
    FarmIcon = 14,
    Medal = 15,
    GuildIcon = 16,
    GuildFrame = 17,
    BeastMaster = 18,
    FightIslandBuff = 19,
    Emoji = 20,
};
ENUM_NAMES(eAtlasType, SkillIcon, SkillFrame, SkillCondition, Item, Misc, Mob, Map, Tag, Suit, Flag, Source, Image,
           Avatar, Unlock, FarmIcon, Medal, GuildIcon, GuildFrame, BeastMaster, FightIslandBuff, Emoji)

/// A sheet of pictures that the manager can keep in memory while a scene needs it.
struct AtlasContainer {
    eAtlasType type = eAtlasType::SkillIcon;
    std::string atlasReference;
    RECORD(AtlasContainer, type, atlasReference)
};

/// Knows where the pictures of each kind lie, and keeps whole sheets of them in memory.
///
///     icon->Show(AtlasMgr::GetSpritePath(eAtlasType::Item, row->icon));
class AtlasMgr : public Component {
    DESCRIBE(AtlasMgr, Component, FIELDS(atlasContainers))

 public:
    /// Null until Load is done. Pictures need only the class.
    static AtlasMgr* Current();
    static Task<> Load();

    static std::string GetSpritePath(eAtlasType type, const std::string& spriteName);

    /// Shows one in an image, also in one whose object is hidden.
    static void GetSprite(eAtlasType type, const std::string& spriteName, const Ref<Image>& image) {
        GetSpritePro(type, spriteName, image, 0);
    }
    /// The same, fading in over so many seconds.
    static void GetSpritePro(eAtlasType type, const std::string& spriteName, const Ref<Image>& image, float fade);

    Task<> LoadAtlas(eAtlasType atlasType);
    void ReleaseAtlas(eAtlasType type);
    /// Gives back all sheets.
    void ClearData();

 private:
    void Created() override;
    void Destroyed() override { ClearData(); }

    std::vector<AtlasContainer> atlasContainers;
    std::map<eAtlasType, std::shared_ptr<const Texture>> atlasDic;
};

/// Names of the pictures that show an item's rank, of the kind Item. Empty for an unknown rank.
namespace AtlasTypePicTool {

std::string GetItemRankBackByRankType(int rankType);
std::string GetRankFrameIconByRankType(int rankType);
/// The letter itself.
std::string GetItemRankString(int rankType);

}  // namespace AtlasTypePicTool

}  // namespace client
