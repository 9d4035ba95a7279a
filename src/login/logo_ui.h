#pragma once

#include "ui/framework/ui_base.h"

namespace engine {
class Animator;
}

namespace client {

/// Plays the logo's animation and tells when it is over.
class LogoUI : public UIBase {
    DESCRIBE(LogoUI, UIBase, FIELDS(animator))

 private:
    void OnShow(const Arg&) override { ShowLogo().Forget(); }
    Task<> ShowLogo();

    Ref<Animator> animator;
};

}  // namespace client
