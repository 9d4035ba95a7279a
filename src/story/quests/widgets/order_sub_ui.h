#pragma once

#include <string>
#include <vector>

#include "engine/task/generation.h"
#include "engine/task/task.h"
#include "engine/ui/template_rows.h"
#include "story/quests/order_data.h"

namespace engine {
class Label;
}

namespace client {

using namespace engine;

class ItemIcon;

/// What an order pays, or what it takes.
struct RewardItem {
    std::string id;
    int amount = 0, amountSpent = 0;
};

class OrderRewardItem : public Component {
    DESCRIBE(OrderRewardItem, Component, FIELDS(itemIcon))

 public:
    void SetItem(const RewardItem& item);

 private:
    Ref<ItemIcon> itemIcon;
};

/// An order of someone in the game: who he is, what he gives for it, and how long it still stands.
class OrderSubUI : public Component {
    DESCRIBE(OrderSubUI, Component, FIELDS(ROW(clone), spriteRoot, timerText))

 public:
    void SetData(std::string orderId, const OrderData::OrderResult& order);
    void Refresh(const OrderData::OrderResult& order);
    void SetRewardList(const std::vector<RewardItem>& rewards);
    /// The newest one is seen, once it is there.
    Task<> SetSpriteImag(std::string npcId);

    const std::string& OrderId() const { return orderId; }

 private:
    Ref<OrderRewardItem> clone;
    Ref<SceneObject> spriteRoot;
    Ref<Label> timerText;
    TemplateRows<OrderRewardItem> rewardItems{clone};

    std::string orderId;
    Ref<SceneObject> npc;  // his picture
    Generation npcLoads{this};
};

}  // namespace client
