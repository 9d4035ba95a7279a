#pragma once

#include "ui/framework/ui_base.h"

namespace client {

/// Celebrates a new level of the player as a beast master. Its argument is the number of points that it brought.
class MasterLevelUp : public UIBase {
    DESCRIBE(MasterLevelUp, UIBase,
             FIELDS(numberShowTime, numberFadeTime, pointShowTime, poinFadeTime, numberText, pointText,
                    OPTIONAL(isTest)))

 private:
    void Started() override;
    void OnShow(const Arg& points) override;
    void Play(int level, int points);
    static void ShowAndFade(Label& label, const std::string& text, float showTime, float fadeTime);

    float numberShowTime = 0.2f, numberFadeTime = 1, pointShowTime = 0.2f, poinFadeTime = 1;  ///< in seconds
    Ref<Label> numberText, pointText;
    bool isTest = false;  ///< plays by itself, for whoever works on its look
};

}  // namespace client
