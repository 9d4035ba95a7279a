#pragma once

#include "engine/ui/template_rows.h"
#include "router/btn_goto.h"

namespace engine {
class Toggle;
}

namespace client {

class Treasure;
class TreasureInfo;

/// What the collection book knows of a treasure: where it can be had, and its effects, in sections that fold.
class BookTreasureInfo : public Component {
    DESCRIBE(BookTreasureInfo, Component, FIELDS(info, resourceGroup, ROW(gotoButton), effectGroup, sections))

 public:
    void Show(const Treasure& treasure);

 private:
    Ref<TreasureInfo> info;
    Ref<SceneObject> resourceGroup, effectGroup;
    Ref<BtnGoto> gotoButton;
    TemplateRows<BtnGoto> sources{gotoButton};
    std::vector<Ref<Toggle>> sections;  ///< their titles
};

}  // namespace client
