#pragma once

#include "engine/ui/template_rows.h"
#include "ui/system/settings/toggle_choice.h"
#include "ui/widgets/buttons/button_plus.h"

namespace client {

/// A button for each language, of which the present one is marked. Another one begins the game anew.
class LanguageSettingUI : public Component {
    DESCRIBE(LanguageSettingUI, Component, FIELDS(languageButton))

 private:
    void Created() override;

    Ref<ButtonPlus> languageButton;
    TemplateRows<ButtonPlus> buttons{languageButton};
};

/// Which notices the player wants to get; of each pair the first toggle means yes.
class NoticeSettingPage : public Component {
    DESCRIBE(NoticeSettingPage, Component,
             FIELDS(announceToggles, farmToggles, hatchToggles, geneToggles, activeToggles))

 private:
    void Created() override;

    ToggleChoice announceToggles, farmToggles, hatchToggles, geneToggles, activeToggles;
};

/// Redeems gift codes. The server answers with messages and items.
class GiftCordUI : public Component {
    DESCRIBE(GiftCordUI, Component, FIELDS(inputField, confirmBtn))

 private:
    void Created() override;
    void Redeem();

    Ref<InputField> inputField;
    Ref<ButtonPlus> confirmBtn;
};

}  // namespace client
