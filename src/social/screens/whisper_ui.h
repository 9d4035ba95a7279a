#pragma once

#include "core/subscriptions.h"
#include "ui/framework/ui_base.h"

namespace client {

class WhisperChatPage;
class WhisperMemberPage;

/// Groups that talk with each other: all of them, or who is in one. A group is a guild, and talks in the guild's chat.
class WhisperUI : public UIBase {
    DESCRIBE(WhisperUI, UIBase, FIELDS(whisperMemberPage, whisperChatPage))

 public:
    /// Who is in that group; without one, all groups.
    void SwitchPage(const std::string& group);
    /// From another group to all of them, and from there to his own.
    bool TryConsumeUIManagerBack() override;

 private:
    void InitOnceEvents() override;
    void OnShow(const Arg&) override { ShowOwn(); }
    void ShowOwn();

    std::string shown;  // the group
    Ref<WhisperMemberPage> whisperMemberPage;
    Ref<WhisperChatPage> whisperChatPage;
    Subscriptions subscriptions{this};
};

}  // namespace client
