/*
 * Two pop-ups that let the player edit a value and hand it back through a callback. Show stores
 * the callback and the present values before the panel is used; confirming calls it and then
 * closes. Neither sends anything itself: what becomes of the result is up to the caller.
 */
#include "social/screens/guild_editor_popups.h"

#include <boost/algorithm/string/trim.hpp>

#include "app/assets/atlas_mgr.h"
#include "data/tables/table.h"
#include "engine/scene/register.h"
#include "engine/ui/image.h"
#include "social/widgets/guild_emblem.h"

namespace client {

REGISTER(GuildTextPopUI)
REGISTER(GuildIconChoicePopup)

// ---- texts

void GuildTextPopUI::Created() {
    Extensions::On(*confirmBtn, [this] { Confirm(); });
}

void GuildTextPopUI::Show(Question asked) {
    question = std::move(asked);
    input->SetCharacterLimit(question.longest);
    input->SetText(question.text);
    Object().SetActive(true);
}

void GuildTextPopUI::Confirm() {
    const auto text = boost::trim_copy(input->Text());
    // An empty answer keeps the pop-up open unless the question allows it; as the text is trimmed
    // first, one of blanks alone counts as empty.
    if (text.empty() && !question.mayBeEmpty) return;
    question.onConfirm(text);
    Close();
}

// ---- the emblem

void GuildIconChoicePopup::Created() {
    const auto bind = [this](const Ref<Toggle>& toggle, GuildIconEntryType type) {
        Extensions::On(*toggle, [this, type](bool isOn) {
            if (isOn) ShowChoices(type);
        });
    };
    bind(iconToggle, GuildIconEntryType::Icon);
    bind(frameToggle, GuildIconEntryType::Frame);
    Extensions::On(*confirmBtn, [this] {
        // Both ids are handed over, also when just one of them was changed.
        onConfirm(selectedIconId, selectedFrameId);
        Close();
    });
}

void GuildIconChoicePopup::Show(int icon, int frame, std::function<void(int icon, int frame)> confirmed) {
    selectedIconId = icon;
    selectedFrameId = frame;
    onConfirm = std::move(confirmed);
    Object().SetActive(true);
    emblem->Show(icon, frame);
    Extensions::SetOnly({iconToggle, frameToggle}, 0);
    // The icons are listed here to match the toggle at index 0, without relying on SetOnly to call
    // the handler.
    ShowChoices(GuildIconEntryType::Icon);
}

void GuildIconChoicePopup::ShowChoices(GuildIconEntryType type) {
    const bool isIcon = type == GuildIconEntryType::Icon;
    const auto folder = isIcon ? eAtlasType::GuildIcon : eAtlasType::GuildFrame;
    // A reference to the member itself, not to a local, so the handlers below may keep it after
    // this method has returned.
    auto& selected = isIcon ? selectedIconId : selectedFrameId;
    choices.Fill(Table<guild_icon_dataMgr>().GetListByType(type), [&](ButtonPlus& choice, const guild_icon_data* row) {
        choice.Get<Image>()->Show(AtlasMgr::GetSpritePath(folder, row->guild_file));
        Extensions::On(choice, [this, &selected, id = row->guild_id] {
            selected = id;
            // The emblem is drawn from both ids, so a new frame is seen around the icon already
            // chosen.
            emblem->Show(selectedIconId, selectedFrameId);
        });
    });
}

}  // namespace client
