/*
 * Page for activities whose button, if it has one, leads to a single place in the game. The
 * activity's id decides both whether the button shows and where it leads.
 */
#include "core/control_bindings.h"
#include "core/string_tool.h"
#include "engine/scene/register.h"
#include "router/go_to.h"
#include "story/events/screens/activity_page.h"
#include "ui/system/confirm_dialogs.h"
#include "ui/widgets/buttons/button_plus.h"

namespace client {

/// Tells of an activity, and leads to where it is played if that is one place.
class ActivityAnnoucementUI : public ActivityPage {
    DESCRIBE(ActivityAnnoucementUI, ActivityPage, FIELDS(gotoBtn))

 private:
    void InitOnceEvents() override {
        Extensions::On(*gotoBtn, [this] { Go(); });
    }
    void ShowActivity() override { gotoBtn->Object().SetActive(IsArena() || IsEggHunt()); }

    bool IsArena() const { return Activity().activityId == "EVENT007"; }
    bool IsEggHunt() const { return Activity().activityId == "EVENT108"; }
    // The egg hunt leaves at once, while everything else asks first. That is only the arena, as
    // ShowActivity hides the button for other activities.
    void Go() {
        if (IsEggHunt()) return GoTo("NC00009");
        ShowConfirm(
            ConfirmMessageArgs{.content = Text("SRC00100") + Text("SRC00009"), .confirm = [] { GoTo("NC00014"); }});
    }

    Ref<ButtonPlus> gotoBtn;
};
REGISTER(ActivityAnnoucementUI)

}  // namespace client
