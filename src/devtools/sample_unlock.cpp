#include "data/state/data_center.h"
#include "data/state/unlock_data.h"
#include "engine/scene/register.h"
#include "ui/framework/ui_manager.h"

namespace client {
namespace {

/// The bag opens: its icon flies to its button, whose lock goes. `./play --screen SampleUnlock`
class SampleUnlock : public Component {
    DESCRIBE(SampleUnlock, Component)

 private:
    void Created() override {
        unlock row = *Find<unlock>("bag_main");
        row.UI_Entrance = "SampleBag";
        Player().unlockData->ResetKey(row.unlock_sys_id);
        UI().Show(UIType::UnlockSystemUI, UnlockInfo(row)).Forget();
    }
};
REGISTER(SampleUnlock)

}  // namespace
}  // namespace client
