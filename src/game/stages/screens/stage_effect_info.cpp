/*
 * Fills a popup with one stage effect and turns it on after the wait for the icon. Hide() or a
 * newer request in between ends the older run, which then leaves the texts alone.
 */
#include "game/stages/screens/stage_effect_info.h"

#include "engine/scene/register.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"

namespace client {

REGISTER(StageEffectInfo)

namespace {

std::string TitleOf(int type) {
    constexpr const char* titles[] = {"PU000054", "PU000055", "TEAM000028"};
    // Types count from 1: type 3 reads titles[2], and 0 or 4 gives no title.
    return type >= 1 && type <= 3 ? Text(titles[type - 1]) : "";
}

}  // namespace

Task<> StageEffectInfo::ShowAsync(StageEffectData effect) {
    if (!effect) co_return;
    const auto run = requests.Begin();
    co_await iconImage->ShowAsync(effect.IconKey());
    if (!run) co_return;
    titleText->SetText(TitleOf(effect.Type()));
    nameText->SetText(Text(effect.Name()));
    descriptionText->SetText(Text(effect.Description()));
    Object().SetActive(true);
}

void StageEffectInfo::Hide() {
    requests.End();
    Object().SetActive(false);
}

}  // namespace client
