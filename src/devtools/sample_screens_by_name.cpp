/*
 * Builds one list of what can be opened by name and shows it as buttons. Entries gathers the
 * operations of ScreenTests, then the numbered screens, then component types that can stand alone;
 * each entry carries its name and the function that opens it. A tap folds the panel away through
 * SetOpen before that function runs, so the panel does not cover what it opens.
 */
#include "app/program.h"
#include "core/control_bindings.h"
#include "core/ui_type.h"
#include "devtools/over_scenes.h"
#include "devtools/screen_tests.h"
#include "engine/asset/assets.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "engine/ui/virtual_list.h"

namespace client {
namespace {

/// All tests of screens, all screens and all samples by name, each a tap away: `./play --screen SampleScreens`, or over
/// a game by `open SampleScreens` on a road.
class SampleScreens : public Component {
    DESCRIBE(SampleScreens, Component, FIELDS(tests, names, panel, show), OPERATIONS(SetOpen))

 private:
    struct Entry {
        std::string name;
        std::function<void()> open;
    };

    void Created() override {
        names->Show<Button>(Entries(), [this](Button& button, const Entry& entry) {
            button.Object().SetName(entry.name);
            button.Object().GetBelow<Label>(Among::All)->SetText(entry.name);
            // Keeps its own copy of the function, because entry is only borrowed for the length of
            // this call.
            Extensions::On(button, [this, open = entry.open] {
                SetOpen(false);
                open();
            });
        });
    }

    void Started() override { StayOverScenes(Object()); }

    std::vector<Entry> Entries() {
        std::vector<Entry> entries;
        for (const auto& test : TypeOf<ScreenTests>().operations)
            entries.push_back({std::string(test.name), [this, run = test.run] { run(*tests, {}); }});
        const auto add = [&entries](std::string_view name) {
            entries.push_back({std::string(name), [name = std::string(name)] { OpenScreen(name); }});
        };
        // Stops at the first number without a name, so a gap in the numbering would hide all that
        // follow.
        for (int i = 1; !NameOf(UIType(i)).empty(); ++i) add(NameOf(UIType(i)));
        for (const auto* type : ComponentType::All()) {
            const auto& catalog = Assets::GetCatalog();
            const std::string name(type->name);
            const bool isPart = !type->make || catalog.Has("UI/Widgets/" + name + ".json");
            const bool standsAlone = name.starts_with("Sample") || catalog.Has("UI/" + name + ".json");
            // FromName succeeds for the screens that the loop above already added, so they are not
            // listed twice.
            if (UIType screen; !isPart && standsAlone && !FromName(name, screen)) add(name);
        }
        return entries;
    }

    /// Out of the way of what was opened, or back.
    void SetOpen(bool isOpen) {
        panel->SetActive(isOpen);
        show->SetActive(!isOpen);
    }

    Ref<ScreenTests> tests;
    Ref<VirtualList> names;
    Ref<SceneObject> panel, show;
};
REGISTER(SampleScreens)

}  // namespace
}  // namespace client
