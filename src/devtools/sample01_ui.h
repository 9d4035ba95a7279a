#pragma once

#include "core/subscriptions.h"
#include "ui/framework/covered_request.h"
#include "ui/framework/ui_base.h"

namespace engine {
class VirtualList;
}

namespace client {

class BeastIcon;
class ButtonPlus;

/// The player's pets, and the marks by which he tells them apart. A small screen that does what most screens do;
/// docs/screens.md walks through it.
class Sample01UI : public UIBase {
    DESCRIBE(Sample01UI, UIBase, FIELDS(portrait, NAME(petName), power, pets, ROW(petIcon), mark))

 private:
    void InitOnceEvents() override;
    void OnShow(const Arg& guid) override;
    void Choose(std::string guid);
    void Refresh();
    Task<> Mark();

    Ref<BeastIcon> portrait;
    Ref<Label> petName, power;
    Ref<VirtualList> pets;
    Ref<BeastIcon> petIcon;  // what the list copies for each pet in sight
    Ref<ButtonPlus> mark;

    std::string chosen;  // his guid: the next message may bring a new pet in place of the old one
    Subscriptions subscriptions{this};
    CoveredRequest marking{this};
};

}  // namespace client
