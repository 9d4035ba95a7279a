#pragma once

#include "meta/inventory/item.h"
#include "ui/framework/ui_base.h"

namespace engine {
class Animator;
}

namespace client {

/// The find of an egg hunt makes its entrance, the rarer the grander; then the popup lists all. Its argument is a list
/// of items, eggs first.
class EggFoundAnimation : public UIBase {
    DESCRIBE(EggFoundAnimation, UIBase, FIELDS(spineAnimator))

 private:
    void OnShow(const Arg& obj) override;
    Task<> Play(std::string movement, std::vector<std::shared_ptr<ItemBase>> items);

    Ref<Animator> spineAnimator;
};

}  // namespace client
