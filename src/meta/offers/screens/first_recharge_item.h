#pragma once

#include <string>

#include "engine/scene/component.h"
#include "engine/task/task.h"

namespace engine {
class Label;
}

namespace client {

using namespace engine;

class ItemIcon;
struct QuestItem;

/// A stage of an offer: the first thing that it brings, and the button that claims it.
class FirstRechargeItem : public Component {
    DESCRIBE(FirstRechargeItem, Component,
             FIELDS(itemIcon, amountText, OPTIONAL(lockObj), OPTIONAL(selectionObj), OPTIONAL(itemGet),
                    OPTIONAL(itemMask)),
             OPERATIONS(SendServerGet))

 public:
    /// Over when its picture is there.
    Task<> SetDataAsync(const QuestItem& quest);
    /// A thing by itself.
    Task<> SetDataAsync(const std::string& id, int amount);
    void SendServerGet();

 private:
    Ref<ItemIcon> itemIcon;
    Ref<Label> amountText;
    Ref<SceneObject> lockObj, selectionObj;
    Ref<SceneObject> itemGet;   // claims it
    Ref<SceneObject> itemMask;  // over what is claimed
    std::string myQuestId;
};

}  // namespace client
