/*
 * Holds the creation page's common part: choosing a gender, showing the figure and checking the
 * name. A click on finish reads the name, ConfirmNewName checks it and asks the player, and only a
 * yes reaches Create, which sends the request. The gender lives in genderType, which subclasses
 * share and may set before the page is shown.
 */
#include "login/creation/create_char_ui.h"

#include "app/analytics_events.h"
#include "core/common_services.h"
#include "core/control_bindings.h"
#include "core/popup_text.h"
#include "core/settings/player_setting.h"
#include "engine/base/log.h"
#include "engine/scene/register.h"
#include "engine/ui/input_field.h"
#include "login/login_manager.h"
#include "render/spine_md.h"
#include "ui/system/confirm_dialogs.h"
#include "ui/widgets/buttons/button_plus.h"

namespace client {

REGISTER(CreateCharUI)

namespace {

constexpr int human = 1;

}  // namespace

void CreateCharUI::InitOnceComponents() {
    input_name->SetCharacterLimit(7);
}

void CreateCharUI::InitOnceEvents() {
    Extensions::On(*btn_male, [this] { OnClickGender(GenderType::Male); });
    Extensions::On(*btn_female, [this] { OnClickGender(GenderType::Female); });
    Extensions::On(*btn_finish, [this] { OnClickFinishCreate(); });
}

void CreateCharUI::OnShow(const Arg&) {
    // Applies the present choice again, so that the marks and the figure agree with genderType
    // from the start.
    OnClickGender(genderType);
    input_name->SetText({});
}

void CreateCharUI::OnClickGender(GenderType gender) {
    genderType = gender;
    selectMale->SetActive(gender == GenderType::Male);
    selectFemale->SetActive(gender == GenderType::Female);
    InitSpine();
}

void CreateCharUI::InitSpine() {
    // Choosing Female twice keeps the figure; only a change of gender builds and loads another.
    if (mainChar && mainChar->gender == int(genderType)) return;  // stands there already
    mainChar = std::make_shared<Character>("", "", human, int(genderType));
    mainChar->UpdateModelInfo();
    loading.Track(personSpine->SetSkeletonGraphic(mainChar), "character");
}

void CreateCharUI::OnClickFinishCreate() {
    const std::string name = input_name->Text();
    // The name is captured as a copy, so what was checked is what gets created, even if the field
    // changes while the question is open. The Ref covers a page that has closed by then.
    ConfirmNewName(name, "creatchar00011", "creatchar00011", [self = Ref<CreateCharUI>(this), name] {
        if (self) self->Create(name);
    });
}

void CreateCharUI::Create(const std::string& name) const {
    Log::Info(">> 創角完成 : {}", name);
    CommonServices::LoginManager().CreateNewChar(name, human, int(genderType), "", "", "", "", "", "", "", "", "", "");
    // Raised when the request goes out, not when the server accepts the character.
    AnalyticsEvents::characterRequested(CommonServices::myNid());
    PlayerSetting::NpcButton::hideFinger.Set(0);
}

// Checks for an empty name, then symbols, then words, and tells only of the first problem. With
// any of them the question is not asked and confirm is dropped. The two text keys let a caller
// word the last two cases differently.
void ConfirmNewName(const std::string& name, const std::string& symbolsText, const std::string& wordsText,
                    std::function<void()> confirm) {
    if (name.empty()) return ShowPopupText(Text("creatchar00022"));
    if (StringTool::CheckSymbols(name)) return ShowPopupText(Text(symbolsText));
    if (StringTool::CheckIllWord(name)) return ShowPopupText(Text(wordsText));
    ShowConfirm(ConfirmMessageArgs{.content = Text("creatchar00012"), .confirm = std::move(confirm), .cancel = [] {}});
}

}  // namespace client
