#pragma once

#include "engine/scene/component.h"
#include "notices/notice_manager.h"

namespace client {

/// A red dot. Its object is active while one of the things that it tells of waits for the player.
class NoticeItem : public Component {
    DESCRIBE(NoticeItem, Component, FIELDS(unlockID))

 public:
    /// Of two with the same id the first one counts. A cell that is used again deregisters first.
    void RegisterNotice(const std::vector<NoticeInfo>& infos);
    /// The dot stays as it is.
    void DeregisterNotice();
    /// Shows or hides it.
    void CheckCondition();
    /// The part of the game that it belongs to is open.
    bool CanCheckNoticeConditions() const;

 private:
    void Destroyed() override { DeregisterNotice(); }
    bool HasNotice() const;

    std::string unlockID;  // empty for what is always open
    OrderedMap<NoticeId, NoticeInfo> subscriptions;
};

}  // namespace client
