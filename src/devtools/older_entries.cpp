/*
 * Loads more entries when a list is pulled down and let go. A handler on the scroll area follows
 * the pull and starts a task, which waits half a second, adds ten entries, and moves the content
 * by their height.
 */
#include "devtools/older_entries.h"

#include "core/control_bindings.h"
#include "engine/task/waits.h"
#include "engine/ui/label.h"
#include "engine/ui/virtual_list.h"
#include "ui/widgets/scroll/pull_for_more.h"

namespace client {

using namespace engine;

namespace {

Task<> LoadOlder(Ref<VirtualList> list, Ref<Label> status, std::function<float()> add) {
    status->SetText("LoadingData...");
    co_await Delay(0.5, list->Token());
    float added = 0;
    for (int i = 0; i < 10; ++i) added += add();
    list->Refresh();
    auto& content = *list->Get<ScrollArea>()->Content();
    // Makes up for the height added above: ten rows that add up to 1500 move the content by 1500.
    content.SetAnchoredPosition(content.AnchoredPosition() + glm::vec2(0, added));
    status->SetText("");
}

}  // namespace

void LoadOlderWhenPulled(VirtualList& list, Label& status, std::function<float()> add) {
    status.SetText("");
    auto& area = *list.Get<ScrollArea>();
    // The handler keeps its own PullForMore from one scroll event to the next, which is why the
    // lambda is mutable. An empty list is left alone.
    Extensions::On(area, [&area, &list, &status, add, pull = PullForMore()](glm::vec2) mutable {
        if (list.Count() == 0) return;
        if (pull.IsLetGo(area)) LoadOlder(&list, &status, add).Forget();
        if (pull.IsPulled()) status.SetText("Prepare Load...");
    });
}

}  // namespace client
