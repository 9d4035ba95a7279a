/*
 * Shows the stickers of one group at a time and sends the tapped one to a chat channel. Created
 * binds the group toggles, OnShow keeps the channel and begins with the first group, and a tap
 * goes through Say, which sends the sticker as a sprite tag and closes the panel.
 */
#include "social/screens/emoji_choice.h"

#include "data/tables/rows/sticker_group_data.h"
#include "data/tables/table.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"

namespace client {

REGISTER(EmojiChoice)

namespace {

std::string TextOf(const std::string& sticker) {
    return "<sprite name=" + sticker + ">";
}

std::vector<std::string> StickersOf(const sticker_group_data& group) {
    std::vector<std::string> stickers;
    // Walks the row's fields by name, so a further sticker_id_ column needs no change here;
    // invalid cells are left out and leave no gap.
    Access::OwnFields<sticker_group_data>([&](std::string_view name, auto field) {
        if (name.starts_with("sticker_id_") && IsValid(group.*field)) stickers.push_back(group.*field);
    });
    return stickers;
}

}  // namespace

void EmojiChoice::Created() {
    const auto groups = Rows<sticker_group_data>();
    for (size_t i = 0; i < objToggle.size(); ++i) {
        // With 2 groups and 3 toggles the third is hidden and gets neither preview nor handler.
        objToggle[i]->Object().SetActive(i < groups.size());
        if (i >= groups.size()) continue;
        previews[i]->SetText(TextOf(groups[i]->sticker_preview_cid));
        Extensions::On(*objToggle[i], [this, i](bool isOn) {
            if (isOn) ShowGroup(i);
        });
    }
}

void EmojiChoice::OnShow(ChannelType channel) {
    type = channel;
    Object().SetActive(true);
    Extensions::SetOnly(objToggle, 0);
    // Filled directly, so that the first group appears whether or not SetOnly fires the toggle's
    // handler.
    ShowGroup(0);
}

void EmojiChoice::ShowGroup(size_t group) {
    const auto groups = Rows<sticker_group_data>();
    if (group >= groups.size()) return;
    stickers.Fill(StickersOf(*groups[group]), [this](ButtonPlus& button, const std::string& sticker) {
        button.Object().GetBelow<Label>(Among::All)->SetText(TextOf(sticker));
        // The sticker is copied into the handler, since the vector it comes from is a temporary.
        Extensions::On(button, [this, sticker] { Say(sticker); });
    });
}

void EmojiChoice::Say(const std::string& sticker) {
    Channel::SChannel(type, TextOf(sticker));
    Close();
}

}  // namespace client
