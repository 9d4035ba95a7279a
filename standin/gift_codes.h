#pragma once

#include <string>
#include <vector>

#include "net/packet_frame.h"

namespace standin {

/// Each kind of message that a server shows stands behind the gift code of its name, to be looked at: POPUP, ICON,
/// MARQUEE, TIP, SURE and REWARD. Nothing is really given.
std::vector<client::Bytes> AnswerGiftCode(const std::string& code);
/// To what the player pressed in a message.
client::Bytes AnswerReply(const std::string& pressed);

}  // namespace standin
