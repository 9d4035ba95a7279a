#pragma once

#include "core/subscriptions.h"
#include "engine/ui/template_rows.h"
#include "ui/framework/ui_base.h"

namespace engine {
class Image;
}

namespace client {

struct BuffData;

/// Something that strengthens the player for a while. Its bar drains in the last hour.
class FarmUI_BuffItem : public Component {
    DESCRIBE(FarmUI_BuffItem, Component, FIELDS(icon, fill, desc, time))

 public:
    void SetData(const BuffData& buff, std::function<void()> ended);

 private:
    Ref<Image> icon, fill;
    Ref<Label> desc, time;
};

/// Lists all that strengthens the player now.
class FarmUI_BonusDetail : public UIBase {
    DESCRIBE(FarmUI_BonusDetail, UIBase, FIELDS(ROW(buffItem), noneObj))

 private:
    void InitOnceEvents() override;
    void OnShow(const Arg&) override { RefreshBuff(); }
    void RefreshBuff();

    Ref<FarmUI_BuffItem> buffItem;
    TemplateRows<FarmUI_BuffItem> buffItems{buffItem};
    Ref<SceneObject> noneObj;
    Subscriptions subscriptions{this};
};

}  // namespace client
