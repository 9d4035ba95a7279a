#pragma once

#include "engine/ui/template_rows.h"

namespace client {

using namespace engine;

class BeastIcon;
class ItemIcon;
class Pet;

/// A pet, and what it finds more often on the farm than others.
class IdleInComeStrip : public Component {
    DESCRIBE(IdleInComeStrip, Component, FIELDS(beastIcon, ROW(itemIcon)))

 public:
    void Set(const Pet& pet);

    Ref<BeastIcon> beastIcon;

 private:
    Ref<ItemIcon> itemIcon;

    TemplateRows<ItemIcon> items{itemIcon};
};

}  // namespace client
