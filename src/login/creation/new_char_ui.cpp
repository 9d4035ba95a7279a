/*
 * Leads through the pages by opening one and rebinding the two buttons below it to the steps
 * before and after. The character lives in the gender page and is handed to each later page as it
 * opens, so changes gather in one object. At the end its parts and the confirmed name go to the
 * login manager.
 */
#include "login/creation/new_char_ui.h"

#include "app/analytics_events.h"
#include "core/common_services.h"
#include "core/control_bindings.h"
#include "engine/base/log.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "login/creation/create_char_ui.h"
#include "login/creation/new_char_pages.h"
#include "login/login_manager.h"
#include "ui/widgets/buttons/button_plus.h"

namespace client {

REGISTER(NewCharUI)

void NewCharUI::Created() {
    // The steps are set before the page can be tapped, as it calls them unchecked. Its Initialize
    // also makes the character that the other pages are given.
    pal_NewRace->hairStep = [this] { ShowHair(); };
    pal_NewRace->nextStep = [this] { ShowName(); };
    pal_NewRace->Initialize();
    pal_SetName->Initialize();
    ShowLooks();
}

void NewCharUI::ShowLooks() {
    // No steps are set here, because TurnTo hides the buttons on this page.
    TurnTo(*pal_NewRace);
}

void NewCharUI::ShowHair() {
    TurnTo(*pal_Hair);
    SetSteps([this] { ShowLooks(); }, [this] { ShowOutfit(); }, "create_next");
    pal_Hair->Show(pal_NewRace->mainChar);
}

void NewCharUI::ShowOutfit() {
    TurnTo(*pal_SetAvatar);
    // Going back drops the outfit, while going on to the name keeps it.
    const auto back = [this] {
        pal_SetAvatar->OnUnload();
        ShowHair();
    };
    SetSteps(
        back, [this] { ShowName(); }, "create_next");
    pal_SetAvatar->Show(pal_NewRace->mainChar);
}

void NewCharUI::ShowName() {
    TurnTo(*pal_SetName);
    SetSteps([this] { ShowLooks(); }, [this] { Finish(); }, "create_finish");
    pal_SetName->Show(pal_NewRace->mainChar);
}

void NewCharUI::TurnTo(const Component& page) {
    // Pages are told apart by address, so the argument must be one of the four members.
    const bool isFirst = &page == pal_NewRace.Get(), isLast = &page == pal_SetName.Get();
    for (const Component* other : std::initializer_list<const Component*>{pal_NewRace.Get(), pal_Hair.Get(),
                                                                          pal_SetAvatar.Get(), pal_SetName.Get()})
        other->Object().SetActive(other == &page);
    person->SetActive(!isLast);
    shelf->SetActive(isFirst || &page == pal_SetAvatar.Get());
    buttonsContent->SetActive(!isFirst);
}

void NewCharUI::SetSteps(std::function<void()> previous, std::function<void()> next, const std::string& nextText) {
    Extensions::On(*btn_prevStep, std::move(previous));
    Extensions::On(*btn_nextStep, std::move(next));
    txt_btnFinish->SetText(Text(nextText));
}

void NewCharUI::Finish() {
    const std::string name = pal_SetName->Name();
    // The answer may come after this call has returned: the name is held by value, and the screen
    // is checked before use.
    ConfirmNewName(name, "240030", "240031", [self = Ref<NewCharUI>(this), name] {
        if (self) self->Create(name);
    });
}

void NewCharUI::Create(const std::string& name) const {
    const auto& character = *pal_NewRace->mainChar;
    auto ids = character.GetAvatarPartIds();
    // The character marks an empty part with "0", but the request takes an empty string. This must
    // come before the test for hair, which looks for an empty id.
    for (auto& id : ids)
        if (id == "0") id.clear();
    // The names follow the order of GetAvatarPartIds. They are references, so the default hair is
    // written into ids itself.
    auto& [hat, hair, face, suit, back, left, right, floating, expression, ears] = ids;
    if (hair.empty()) hair = character.defaultHair;  // what grows on its head is no item
    Log::Info(">> 創角完成 : {} , 預設時裝 : 頭髮 > {}, 帽子 > {}, 臉飾 > {}", name, hair, hat, face);
    CommonServices::LoginManager().CreateNewChar(name, character.race, character.gender, hair, hat, face, suit, back,
                                                 left, right, floating, expression, ears);
    AnalyticsEvents::characterRequested(CommonServices::myNid());
}

}  // namespace client
