/*
 * Draws an emblem from two ids, each turned into a sprite name and then into a path in its own
 * atlas folder.
 */
#include "social/widgets/guild_emblem.h"

#include "app/assets/atlas_mgr.h"
#include "engine/scene/register.h"
#include "engine/ui/image.h"
#include "social/guild_data.h"

namespace client {

REGISTER(GuildEmblem)

void GuildEmblem::Show(int iconId, int frameId) {
    const auto show = [](Image& image, eAtlasType folder, const std::string& sprite) {
        // An empty name skips GetSpritePath, so the image receives an empty path.
        image.Show(sprite.empty() ? "" : AtlasMgr::GetSpritePath(folder, sprite));
    };
    show(*icon, eAtlasType::GuildIcon, GuildData::GetGuildSpriteName(iconId, GuildIconEntryType::Icon));
    show(*frame, eAtlasType::GuildFrame, GuildData::GetGuildSpriteName(frameId, GuildIconEntryType::Frame));
}

}  // namespace client
