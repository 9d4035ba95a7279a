#include "login/creation/new_char_ui.h"

#include "app/analytics_events.h"
#include "core/common_services.h"
#include "core/control_bindings.h"
#include "engine/base/log.h"
#include "engine/scene/register.h"
#include "login/creation/create_char_ui.h"
#include "login/creation/new_char_pages.h"
#include "login/login_manager.h"
#include "ui/widgets/buttons/button_plus.h"

namespace client {

REGISTER(NewCharUI)

void NewCharUI::Created() {
    pal_NewRace->nextStep = [this] { ShowName(); };
    pal_NewRace->Initialize();
    pal_SetName->Initialize();
    Extensions::On(*btn_prevStep, [this] { ShowLooks(); });
    Extensions::On(*btn_nextStep, [this] { Finish(); });
    ShowLooks();
}

void NewCharUI::ShowLooks() {
    pal_SetName->Object().SetActive(false);
    buttonsContent->SetActive(false);
    pal_NewRace->Object().SetActive(true);
}

void NewCharUI::ShowName() {
    pal_NewRace->Object().SetActive(false);
    buttonsContent->SetActive(true);
    pal_SetName->Show(pal_NewRace->mainChar);
}

void NewCharUI::Finish() {
    const std::string name = pal_SetName->Name();
    ConfirmNewName(name, "240030", "240031", [self = Ref<NewCharUI>(this), name] {
        if (self) self->Create(name);
    });
}

void NewCharUI::Create(const std::string& name) const {
    const auto& character = *pal_NewRace->mainChar;
    auto ids = character.GetAvatarPartIds();
    for (auto& id : ids)
        if (id == "0") id.clear();
    const auto& [hat, hair, face, suit, back, left, right, floating, expression, ears] = ids;
    Log::Info(">> 創角完成 : {} , 預設時裝 : 頭髮 > {}, 帽子 > {}, 臉飾 > {}", name, hair, hat, face);
    CommonServices::LoginManager().CreateNewChar(name, character.race, character.gender, hair, hat, face, suit, back,
                                                 left, right, floating, expression, ears);
    AnalyticsEvents::characterRequested(CommonServices::myNid());
}

}  // namespace client
