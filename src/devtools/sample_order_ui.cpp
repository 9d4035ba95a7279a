#include "engine/scene/register.h"
#include "story/quests/widgets/order_sub_ui.h"

/// An order of someone in the game: `./play --screen SampleOrderUI`.
namespace client {
namespace {

class SampleOrderUI : public Component {
    DESCRIBE(SampleOrderUI, Component, FIELDS(order), OPERATIONS(OnBack))

 private:
    void Created() override {
        order->SetData("OD001", {.groupid = "OD001", .uid = 1, .end = Deadline(3 * 3600)});
        order->SetRewardList({{"IT00002", 500}, {"IT00700", 5}, {"IT00500", 2}});
        order->SetSpriteImag("ILModels/IL05.prefab").Forget();
    }
    void OnBack() { Object().Destroy(); }

    Ref<OrderSubUI> order;
};
REGISTER(SampleOrderUI)

}  // namespace
}  // namespace client
