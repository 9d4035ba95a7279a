#include "engine/scene/register.h"
#include "ui/framework/ui_manager.h"

namespace client {
namespace {

/// The first top-up as it looked earlier, which no screen type names. On the road: `open SampleFirstTopUp`.
class SampleFirstTopUp : public Component {
    DESCRIBE(SampleFirstTopUp, Component)

 private:
    void Created() override { UI().LoadWithClone<UIBase>("UI/FirstRechargeUIOld", &Object(), Arg()).Forget(); }
};
REGISTER(SampleFirstTopUp)

}  // namespace
}  // namespace client
