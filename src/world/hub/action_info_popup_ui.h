#pragma once

#include "engine/ui/template_rows.h"
#include "router/btn_goto.h"
#include "ui/framework/ui_base.h"

namespace client {

class Character;
class SpineMD;
struct item_data;

/// What the popup is to tell of; the id alone will do, too.
struct ActionInfo {
    std::string itemId;
    bool isFirework = false;
    RECORD(ActionInfo, itemId, isFirework)
};

/// Tells of an emote, a firework or a piece of fashion that the player lacks: where to get it, and how he would look.
class ActionInfoPopupUI : public UIBase {
    DESCRIBE(ActionInfoPopupUI, UIBase,
             FIELDS(TITLE(titleText), NAME(itemNameText), itemDescText, holdCountText, sources, ROW(sourceClone),
                    characterSpine, signSpine, lookupSpine))

 private:
    void OnShow(const Arg& argument) override;
    void ShowPreview(const item_data& item);
    Task<> Dress(std::shared_ptr<Character> character, std::string movement);
    static void ShowSign(SpineMD& sign, const std::string& look, const std::string& clip);

    Ref<Label> titleText, itemNameText, itemDescText, holdCountText;
    Ref<SceneObject> sources;
    Ref<BtnGoto> sourceClone;
    Ref<SpineMD> characterSpine, signSpine, lookupSpine;
    TemplateRows<BtnGoto> sourceButtons{sourceClone};
};

}  // namespace client
