#pragma once

#include <functional>

#include "engine/scene/component.h"
#include "render/character.h"

namespace engine {
class Animator;
}

namespace client {

class SpineMD;

/// The pier on which a new player chooses between a girl and a boy, and the boat that takes the chosen one to the
/// island. Each of the two has a camera view of its own: 01 is the boy's.
class AnimatorCtrl : public Component {
    DESCRIBE(AnimatorCtrl, Component,
             FIELDS(Camera01_Root, GameStart_Root, AvatarMaleRoot, AvatarFemaleRoot, Sence2SpineRoot,
                    Sence2SpineBoatRoot),
             OPERATIONS(ClickCallBack, BlackScreenCallBack, ActionCallBack))

 public:
    std::function<void()> action;                          ///< the boat has arrived
    std::function<void()> clickEvent;                      ///< the camera has come to rest
    std::function<void(GenderType gender)> onClickGender;  ///< the player has tapped one of the two

    /// Puts both on the pier.
    Task<> InitSpine();
    /// Leads the camera to one of them, who steps forward while the other steps back.
    void OnSelect(GenderType gender);
    /// Tapped in the scene.
    void OnTapped(GenderType gender);
    /// Leaves with the chosen one.
    void OnAction();

    void ClickCallBack();
    void BlackScreenCallBack();
    void ActionCallBack();

 private:
    void Created() override;
    Task<> Stand(GenderType gender);
    static void Play(const Ref<SpineMD>& figure, const char* trigger);

    Ref<Animator> Camera01_Root, GameStart_Root;
    Ref<Transform> AvatarMaleRoot, AvatarFemaleRoot, Sence2SpineRoot, Sence2SpineBoatRoot;
    Ref<SpineMD> spineMDMale, spineMDFemale;
    bool isPeopled = false;
    Task<> standing;
    GenderType genderType = GenderType::None;
    bool hasSelected = false;  // taps wait until the camera rests
};

/// Passes on what the clips of the animated objects call.
class CreateCharEvent : public Component {
    DESCRIBE(CreateCharEvent, Component, FIELDS(animatorCtrl),
             OPERATIONS(ClickCallBack, BlackScreenCallBack, ActionCallBack))

 private:
    void ClickCallBack() { animatorCtrl->ClickCallBack(); }
    void BlackScreenCallBack() { animatorCtrl->BlackScreenCallBack(); }
    void ActionCallBack() { animatorCtrl->ActionCallBack(); }

    Ref<AnimatorCtrl> animatorCtrl;
};

}  // namespace client
