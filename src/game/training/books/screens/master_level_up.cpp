/*
 * Fades in the player's level and the points gained, each text with its own delay and duration.
 * The level comes from the player's record, the points from the argument of the screen.
 */
#include "game/training/books/screens/master_level_up.h"

#include "core/string_tool.h"
#include "data/state/data_center.h"
#include "engine/scene/register.h"
#include "engine/tween/tween.h"
#include "engine/ui/label.h"
#include "game/training/beast_master_data.h"

namespace client {

REGISTER(MasterLevelUp)

void MasterLevelUp::Started() {
    if (isTest) Play(999, 999);
}

void MasterLevelUp::OnShow(const Arg& points) {
    Play(Player().beastMasterData->PlayerLv, points.To<int>());
}

void MasterLevelUp::Play(int level, int points) {
    const auto gain = InLanguage("獲得{0}點幻獸師點數", "You get {0} beast master points");
    ShowAndFade(*numberText, ToText(level), numberShowTime, numberFadeTime);
    ShowAndFade(*pointText, Format(gain, points), pointShowTime, poinFadeTime);
}

void MasterLevelUp::ShowAndFade(Label& label, const std::string& text, float showTime, float fadeTime) {
    // A fade left from an earlier showing would go on changing the alpha, so it ends before the
    // label turns invisible.
    Tween::KillTarget(label);
    label.SetText(text);
    label.SetAlpha(0);
    TweenAlpha(label, 1, fadeTime).SetDelay(showTime);
}

}  // namespace client
