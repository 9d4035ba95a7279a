#pragma once

#include "core/subscriptions.h"
#include "ui/framework/covered_request.h"
#include "ui/framework/ui_base.h"

namespace engine {
class InputField;
class Toggle;
}  // namespace engine

namespace client {

class ButtonPlus;

/// Begins a group: one that talks, or one in which some explain the game to others.
class WhisperCreateUI : public UIBase {
    DESCRIBE(WhisperCreateUI, UIBase, FIELDS(whisperText, COUNT(chatTypeToggles, 2), createBtn, costText),
             OPERATIONS(CreateChat))

 private:
    enum ChatType { FreeChat, GameGuide };

    void InitOnceEvents() override;
    void OnShow(const Arg&) override;

    void Choose(ChatType type);
    void CreateChat();
    void Create(const std::string& name);

    Ref<InputField> whisperText;
    std::vector<Ref<Toggle>> chatTypeToggles;  ///< by ChatType
    Ref<ButtonPlus> createBtn;
    Ref<Label> costText;

    ChatType chatType = FreeChat;
    CoveredRequest creating{this};
};

}  // namespace client
