#pragma once

#include "engine/ui/template_rows.h"
#include "social/channels.h"
#include "ui/framework/panel.h"
#include "ui/widgets/buttons/button_plus.h"

namespace client {

/// The stickers, by their groups. A tap on one says it in the chat.
class EmojiChoice : public Panel {
    DESCRIBE(EmojiChoice, Panel, FIELDS(COUNT(objToggle, 3), COUNT(previews, 3), cloneObj))

 public:
    void OnShow(ChannelType channel);

 private:
    void Created() override;
    void ShowGroup(size_t group);
    void Say(const std::string& sticker);

    std::vector<Ref<Toggle>> objToggle;
    std::vector<Ref<Label>> previews;
    Ref<ButtonPlus> cloneObj;

    TemplateRows<ButtonPlus> stickers{cloneObj};
    ChannelType type = ChannelType::CHANNEL_WORLD;
};

}  // namespace client
