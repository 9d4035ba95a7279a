#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/subscriptions.h"
#include "engine/task/generation.h"
#include "engine/ui/template_rows.h"
#include "story/events/screens/activity_draw_order.h"
#include "ui/framework/ui_base.h"

namespace engine {
class Image;
}

namespace client {

class ActivityBase;
class ActivityPref;
class ScrollFocusController;

/// The activity centre: what the server has opened, and the page of the one that the player has chosen. It opens with
/// an activity's id, or with nothing for the first.
class ActivityListUI : public UIBase {
    DESCRIBE(ActivityListUI, UIBase,
             FIELDS(target, DarkInImage, activityListDisplayRoot, ROW(activityBannerPref), scrollFocus, emptyGroup))

 private:
    using Activities = std::vector<std::shared_ptr<ActivityBase>>;

    void InitOnceEvents() override;
    void OnShow(const Arg& activityId) override;
    void OnDisplay() override;
    bool UseDefaultBackTransition() const override { return true; }

    void Refresh() { ShowList({}); }
    void ShowList(const std::string& firstId);
    /// In the order in which they are listed.
    static Activities Listed();
    void Mark(const std::string& activityId, bool glides);

    void Choose(std::shared_ptr<ActivityBase> activity);
    void SetOpening(bool isOn);
    Task<> Open(std::shared_ptr<ActivityBase> activity, std::string address);
    Task<> Load(std::shared_ptr<ActivityBase> activity, std::string address, Generation::Run opening);
    /// Behind a curtain that is up.
    void ShowNothing();
    void ClosePage();
    static void Discard(const Ref<UIBase>& loaded);
    Task<> MoveCurtain(bool isDown);
    void SortPage();

    Ref<SceneObject> target;  // holds the page
    Ref<Image> DarkInImage;   // the curtain before it
    Ref<SceneObject> activityListDisplayRoot;
    Ref<ActivityPref> activityBannerPref;
    Ref<ScrollFocusController> scrollFocus;
    Ref<SceneObject> emptyGroup;  // says that there is nothing

    TemplateRows<ActivityPref> rows{activityBannerPref};
    Activities listed;
    std::string nowActivity;  // chosen last: its page shows or comes
    Ref<UIBase> page;
    bool isOpening = false;
    Generation openings{this};
    ActivityDrawOrder drawOrder;
    Subscriptions subscriptions{this};
};

}  // namespace client
