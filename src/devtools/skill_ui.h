#pragma once

#include "core/subscriptions.h"
#include "ui/framework/ui_base.h"

namespace client {

/// A place for a screen to come: it only tells the log what it is to show.
class SkillUI : public UIBase {
    DESCRIBE(SkillUI, UIBase)

 public:
    struct SkillData {
        std::string playerID, name;
    };

 private:
    void Enabled() override;
    void OnData(const Arg& data);

    Subscriptions subscriptions{this};
};

}  // namespace client
