#pragma once

#include "login/creation/create_char_ui.h"
#include "login/login_manager.h"

namespace client {

class AnimatorCtrl;

/// The first page of a new player. The girl and the boy stand in the scene behind, where they can be tapped, too; both
/// wear what everybody begins with.
class CreateChar3dUI : public CreateCharUI, public ICharacterCreation {
    DESCRIBE(CreateChar3dUI, CreateCharUI, FIELDS(btnGo, nameBox))

 public:
    void OnClickGender(GenderType gender) override;
    /// The server has taken the new character: off to the island.
    void OnAction() override;
    bool IsOnTrip() const override { return isOnTrip; }
    /// There is nothing to go back to.
    bool TryConsumeUIManagerBack() override { return true; }

 private:
    void InitOnceComponents() override;
    void InitOnceEvents() override;
    Task<> OnPreLoad(Arg obj, CancelToken token) override;
    void InitSpine() override {}  // the scene has both

    void RefreshGo();
    void SetBtnEnable(bool isEnabled);
    Task<> EnterGame();

    Ref<SceneObject> btnGo, nameBox;
    Ref<AnimatorCtrl> animatorCtrl;
    bool isOnTrip = false;
};

}  // namespace client
