#include "ui/widgets/icons/player_icon.h"

#include "data/state/player_data.h"
#include "engine/scene/register.h"
#include "engine/ui/image.h"

namespace client {

REGISTER(PlayerIcon)

void PlayerIcon::SetUp(int pictureId, int frameId, std::string playerGuid) {
    guid = std::move(playerGuid);
    images.Show(picture, PlayerData::PictureAddress(pictureId));
    images.Show(frame, PlayerData::FrameAddress(frameId));
}

}  // namespace client
