#pragma once

#include "engine/asset/sprite.h"
#include "engine/ui/template_rows.h"
#include "game/farm/offspring.h"
#include "ui/widgets/icons/beast_icon.h"

namespace client {

/// What the young of two pets may become, and their egg.
class FarmGenePreviewGroup : public Component {
    DESCRIBE(FarmGenePreviewGroup, Component, FIELDS(ROW(petIcon), eggItem, COUNT(eggItemSprites, 4)))

 public:
    void Show(Offspring young);
    const Offspring& Shown() const { return shown; }

 private:
    Ref<BeastIcon> petIcon;
    TemplateRows<BeastIcon> icons{petIcon};
    Ref<Image> eggItem;
    std::vector<std::shared_ptr<const Sprite>> eggItemSprites;  // of no one element, water, fire and wind
    Offspring shown;
};

}  // namespace client
