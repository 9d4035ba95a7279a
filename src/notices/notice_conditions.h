#pragma once

namespace client {

class NoticeManager;

/// Tells the manager when each notice shows. All of them read the player's state at the moment they are asked.
void RegisterNoticeConditions(NoticeManager& manager);

}  // namespace client
