/*
 * Turns a kind of picture and a name into a catalog address, shows pictures in images, and keeps
 * whole sheets loaded on request. Addresses and display are static and work without the manager;
 * only the sheets need the one that Load creates and Current returns. Each sheet in atlasDic
 * stands for one reference, which goes back through ReleaseAtlas, at the latest when the component
 * is destroyed.
 */
#include "app/assets/atlas_mgr.h"

#include <algorithm>

#include "app/assets/object_loader.h"
#include "core/persistent_root.h"
#include "engine/asset/assets.h"
#include "engine/base/log.h"
#include "engine/base/process_state.h"
#include "engine/scene/register.h"
#include "engine/scene/scenes.h"
#include "engine/ui/image.h"

namespace client {
namespace {

// The default adds "Icon" to the name of the kind, so Map gives "MapIcon/". Kinds whose folder is
// named exactly like them are listed before it, and a new kind that fits neither rule needs its
// own case.
std::string FolderOf(eAtlasType type) {
    switch (type) {
        case eAtlasType::SkillFrame:
        case eAtlasType::SkillCondition:
        case eAtlasType::Misc:
            return "";
        case eAtlasType::Item:
            return "ItemIcon/";
        case eAtlasType::Mob:
            return "BeastIcon/";
        case eAtlasType::GuildFrame:
            return "GuildIconFrame/";
        case eAtlasType::FightIslandBuff:
            return "FightIsland/Icon_Buff/";
        case eAtlasType::SkillIcon:
        case eAtlasType::Image:
        case eAtlasType::Avatar:
        case eAtlasType::FarmIcon:
        case eAtlasType::GuildIcon:
        case eAtlasType::BeastMaster:
            return std::string(NameOf(type)) + "/";
        default:
            return std::string(NameOf(type)) + "Icon/";
    }
}

ProcessState<Ref<AtlasMgr>> current;

}  // namespace

REGISTER(AtlasMgr)

AtlasMgr* AtlasMgr::Current() {
    return current->Get();
}

// Does nothing when there is a manager already. If the template cannot be had, Current stays null
// and a later call tries again.
Task<> AtlasMgr::Load() {
    if (Current()) co_return;
    const auto manager = co_await ComponentLoader<AtlasMgr>::LoadComponent("Atlas/AtlasMgr", nullptr);
    if (!manager) co_return;
    manager->Object().GetOrAdd<MyPersistentRoot>();
    *current = manager;
}

void AtlasMgr::Created() {
    Object().SetName("AtlasMgr");
    Scenes::KeepOverLoads(Object());
}

// Item with "egg" gives "ItemIcon/egg.png". Emojis are parts of one sheet, named in brackets, and
// the prefix is added only where it is missing: "smile" and "emoji_smile" lead to the same
// picture.
std::string AtlasMgr::GetSpritePath(eAtlasType type, const std::string& spriteName) {
    if (type != eAtlasType::Emoji) return FolderOf(type) + spriteName + ".png";
    const std::string prefix = spriteName.starts_with("emoji_") ? "" : "emoji_";
    return "Assets/ArtSources/Common/Emoji/EMOJI.png[" + prefix + spriteName + "]";
}

void AtlasMgr::GetSpritePro(eAtlasType type, const std::string& spriteName, const Ref<Image>& image, float fade) {
    if (!image) return Log::Error("[AtlasMgr] 圖片節點不存在：{}/{}", NameOf(type), spriteName);
    image->Object().SetActive(true);
    image->Show(GetSpritePath(type, spriteName), fade);
}

Task<> AtlasMgr::LoadAtlas(eAtlasType atlasType) {
    // Calls are not counted: a sheet loaded twice is held once, and a single ReleaseAtlas gives it
    // back.
    if (atlasDic.contains(atlasType)) co_return;
    const auto container = std::ranges::find(atlasContainers, atlasType, &AtlasContainer::type);
    if (container == atlasContainers.end()) {
        Log::Error("Atlas({}) not found", NameOf(atlasType));
        co_return;
    }
    const auto atlas = co_await Assets::Load<Texture>(container->atlasReference);
    if (!atlas) {
        Log::Error("Failed to load asset");
        co_return;
    }
    // During the wait the manager may have been destroyed, or another call may have stored the
    // same sheet. This reference then has no place in the map and goes back at once; stored after
    // Destroyed had cleared the map, it would never be released.
    if (IsDestroyed() || !atlasDic.emplace(atlasType, atlas).second) Assets::Release(atlas);
}

// The entry leaves the map before its sheet is released. A kind that is not held is passed over.
void AtlasMgr::ReleaseAtlas(eAtlasType type) {
    if (const auto atlas = atlasDic.extract(type); !atlas.empty()) Assets::Release(atlas.mapped());
}

// Each call removes the first entry, which is what ends the loop.
void AtlasMgr::ClearData() {
    while (!atlasDic.empty()) ReleaseAtlas(atlasDic.begin()->first);
}

namespace AtlasTypePicTool {

// Ranks 2 and 3 share a back, as do 4 and 5.
std::string GetItemRankBackByRankType(int rankType) {
    constexpr const char* backs[] = {"bottom_a011", "bottom_a012", "bottom_a013",
                                     "bottom_a013", "bottom_a014", "bottom_a014"};
    return rankType >= 0 && rankType < 6 ? backs[rankType] : "";
}

// Only ranks 4 and 5 share a frame.
std::string GetRankFrameIconByRankType(int rankType) {
    constexpr const char* frames[] = {"frame_a001", "frame_a002", "frame_a003",
                                      "frame_a004", "frame_a005", "frame_a005"};
    return rankType >= 0 && rankType < 6 ? frames[rankType] : "";
}

// Rank 0 is valid and has no letter, so it gives an empty text without an error in the log; -1 or
// 6 is logged.
std::string GetItemRankString(int rankType) {
    constexpr const char* letters[] = {"", "C", "B", "A", "S", "S"};
    if (rankType >= 0 && rankType < 6) return letters[rankType];
    Log::Error("it's error rank TYPE : {}", rankType);
    return "";
}

}  // namespace AtlasTypePicTool

}  // namespace client
