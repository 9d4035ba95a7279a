#include "ui/widgets/buttons/count_adjust.h"

#include "engine/scene/register.h"
#include "engine/ui/label.h"

namespace client {

REGISTER(CountAdjust)

void CountAdjust::SetCount(int newCount, int newMaxCount, int newMinCount) {
    maxCount = newMaxCount;
    minCount = newMinCount;
    Change(newCount);
}

void CountAdjust::UpdateCount() {
    countText->SetText(std::to_string(count));
    for (const auto& button : {addButton, maxButton}) button->SetInteractable(count < maxCount);
    for (const auto& button : {subButton, minButton}) button->SetInteractable(minCount < count);
    if (updateHandler) updateHandler();
}

}  // namespace client
