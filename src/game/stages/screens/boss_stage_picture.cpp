#include "game/stages/screens/boss_stage_picture.h"

#include "engine/base/log.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/register.h"
#include "engine/ui/image.h"

namespace client {

REGISTER(BossStagePicture)

Task<> BossStagePicture::Show(BossStagePresentationType boss) {
    const bool isThere = boss != BossStagePresentationType::None && size_t(boss) <= visuals.size();
    Object().SetActive(isThere);
    if (!isThere) {
        if (boss != BossStagePresentationType::None) Log::Error("there is no picture of boss {}", int(boss));
        return {};
    }
    const auto& visual = visuals[size_t(boss) - 1];
    bossStageBoss->Object().Rect().SetAnchoredPosition(visual.bossPosition);
    return Image::ShowAll({{bossStageBackground, visual.background}, {bossStageBoss, visual.boss}});
}

}  // namespace client
