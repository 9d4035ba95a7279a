#pragma once

#include <boost/json/array.hpp>

#include "engine/ui/template_rows.h"
#include "ui/framework/panel.h"
#include "ui/widgets/buttons/button_plus.h"

namespace client {

/// The game's servers with how busy they are. A tap on one takes the player there.
class ChangeServerUI : public Panel {
    DESCRIBE(ChangeServerUI, Panel, FIELDS(serverButton, connecting), OPERATIONS(Hide))

 public:
    /// The rows come with the server's answer; until the first one a word says so.
    static void AskForServers();
    void Show();
    void Hide() { Close(); }
    void RefreshUI(const boost::json::array& serverList);

 private:
    void ShowServer(ButtonPlus& row, int id, int load) const;

    Ref<ButtonPlus> serverButton;
    Ref<SceneObject> connecting;
    TemplateRows<ButtonPlus> rows{serverButton};
};

}  // namespace client
