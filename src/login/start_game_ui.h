#pragma once

#include "core/subscriptions.h"
#include "ui/framework/ui_base.h"

namespace client {

/// An older start page, which any key or touch leaves for the scene that the client is to be in. Only test screens open
/// it.
class StartGameUI : public UIBase {
    DESCRIBE(StartGameUI, UIBase)

 public:
    struct StartGameData {
        std::string accountID, name;
    };

 private:
    void Enabled() override;
    void Disabled() override { subscriptions.Clear(); }
    void Update() override;
    void OnStartGame() { Notify(NotifyKey::CheckShowUI, UIType::GamePlayUI, false); }
    void OnSetData(const StartGameData& loginData);
    static Task<> EnterScene();

    Subscriptions subscriptions{this};
};

namespace NotifyKey {
inline constexpr Key<StartGameUI::StartGameData> SET_STARTGAME_UI_DATA{2037};
}

}  // namespace client
