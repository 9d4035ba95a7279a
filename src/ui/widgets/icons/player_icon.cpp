/*
 * Turns the two numbers into picture addresses through PlayerData and keeps the guid for the
 * screen to read.
 */
#include "ui/widgets/icons/player_icon.h"

#include "data/state/player_data.h"
#include "engine/scene/register.h"

namespace client {

REGISTER(PlayerIcon)

void PlayerIcon::SetUp(int pictureId, int frameId, std::string playerGuid) {
    guid = std::move(playerGuid);
    picture->Show(PlayerData::PictureAddress(pictureId));
    frame->Show(PlayerData::FrameAddress(frameId));
}

}  // namespace client
