/*
 * Connects three settings panels as each is created: buttons that change the language, pairs of
 * toggles for notices, and a field for gift codes. The first two take their state from
 * PlayerSetting and write the player's choice back there; a gift code goes to the server instead.
 */
#include "ui/system/settings/setting_panels.h"

#include "app/main_flow.h"
#include "core/common_services.h"
#include "core/popup_text.h"
#include "core/settings/player_setting.h"
#include "core/string_manager.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "net/mud_server_mgr.h"
#include "ui/system/confirm_dialogs.h"

namespace client {

REGISTER(LanguageSettingUI)
REGISTER(NoticeSettingPage)
REGISTER(GiftCordUI)

void LanguageSettingUI::Created() {
    const auto* texts = StringManager::Instance();
    if (!texts) return;
    buttons.Fill(std::array{LanguageSettingType::TW, LanguageSettingType::EN},
                 [&](ButtonPlus& button, LanguageSettingType language) {
                     const auto name = texts->GetLanguageSettingTypeName(language);
                     button.Object().FindDeep<Label>("Text")->SetText(name);
                     const bool isSet = PlayerSetting::Localization::Language() == int(language);
                     button.Object().FindDeep("Chosen")->SetActive(isSet);
                     // The present language gets no handler, so pressing it neither asks nor
                     // restarts.
                     if (isSet) return;
                     Extensions::On(button, [language, name] {
                         ShowConfirm(ConfirmMessageArgs{.content = Text("settings00020", name), .confirm = [language] {
                                                            // Set before the restart, so that the choice is in
                                                            // place when the game begins again.
                                                            PlayerSetting::Localization::SetLanguage(int(language));
                                                            CommonServices::MainFlowManager().RestartGame();
                                                        }});
                     });
                 });
}

void NoticeSettingPage::Created() {
    using Notice = PlayerSetting::Notice;
    const auto init = [](const ToggleChoice& pair, Setting<bool>& setting) {
        // Any other count gets neither state nor handler. With two, a stored false shows place 1,
        // and choosing place 1 stores false.
        if (pair.size() != 2) return;
        ShowChoice(pair, setting() ? 0 : 1);
        OnChoice(pair, [&](int place) { setting.Set(place == 0); });
    };
    init(announceToggles, Notice::AnnounceNoticeEnabled);
    init(farmToggles, Notice::FarmNoticeEnabled);
    init(hatchToggles, Notice::HatchNoticeEnabled);
    init(geneToggles, Notice::GeneNoticeEnabled);
    init(activeToggles, Notice::ActiveNoticeEnabled);
}

void GiftCordUI::Created() {
    // The prompt is the field's hint: as its text, the player would have to delete it first.
    if (auto* hint = dynamic_cast<Label*>(inputField->Hint())) hint->SetText(Text("settings00022"));
    Extensions::On(*confirmBtn, [this] { Redeem(); });
}

void GiftCordUI::Redeem() {
    const std::string code = inputField->Text();
    // The search finds nothing in an empty field as well as in one of blanks alone, so both end
    // here and nothing is sent.
    if (code.find_first_not_of(" \t\r\n") == std::string::npos) return ShowPopupText(Text("settings00023"));
    CommonServices::ServerManager().SGiftCard.SendData(code);
    // Cleared without waiting for the server's answer, and silently, so no change event is raised.
    inputField->SetTextSilently({});
}

}  // namespace client
