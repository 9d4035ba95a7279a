/*
 * Declares the pop-ups through which a guild's texts and its emblem are edited. Both take their
 * starting values and a callback in Show, and hold them until the player confirms.
 */
#pragma once

#include "data/tables/look_tables.h"
#include "engine/ui/template_rows.h"
#include "ui/framework/panel.h"
#include "ui/widgets/buttons/button_plus.h"

namespace client {

class GuildEmblem;

/// Asks for the guild's name, or its notice.
class GuildTextPopUI : public Panel {
    DESCRIBE(GuildTextPopUI, Panel, FIELDS(input, confirmBtn))

 public:
    struct Question {
        std::string text;  ///< as it is now
        // The input's character limit, set before the text is put in.
        int longest;
        bool mayBeEmpty;
        // Gets the trimmed text, before the pop-up closes. It must be set, as Confirm calls it
        // without a test.
        std::function<void(const std::string&)> onConfirm;
    };
    void Show(Question asked);

 private:
    void Created() override;
    void Confirm();

    Ref<InputField> input;
    Ref<ButtonPlus> confirmBtn;
    Question question;
};

/// Puts the guild's emblem together.
class GuildIconChoicePopup : public Panel {
    DESCRIBE(GuildIconChoicePopup, Panel, FIELDS(emblem, iconToggle, frameToggle, iconImagePrefab, confirmBtn))

 public:
    void Show(int icon, int frame, std::function<void(int icon, int frame)> confirmed);

 private:
    void Created() override;
    void ShowChoices(GuildIconEntryType type);

    Ref<GuildEmblem> emblem;
    Ref<Toggle> iconToggle, frameToggle;
    Ref<ButtonPlus> iconImagePrefab, confirmBtn;

    // Declared after iconImagePrefab because members are initialised in that order and this one is
    // built from it.
    TemplateRows<ButtonPlus> choices{iconImagePrefab};
    // What is chosen so far; the caller learns of it on confirming.
    int selectedIconId = 0, selectedFrameId = 0;
    std::function<void(int icon, int frame)> onConfirm;
};

}  // namespace client
