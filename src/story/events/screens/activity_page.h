#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/event.h"
#include "engine/tween/tween.h"
#include "story/events/activity_data.h"
#include "ui/framework/load_ready_gate.h"
#include "ui/framework/ui_base.h"

namespace engine {
class Image;
class Label;
class Toggle;
}  // namespace engine

namespace client {

/// A page of the activity centre. Picture, name, time and description of its activity stand by themselves, in whichever
/// of these fields its template sets; a page adds what is its own, and the list lifts its curtain once all that the
/// page tracks is there.
///
///     class GiftActivityUI : public ActivityPage {
///         DESCRIBE(GiftActivityUI, ActivityPage, FIELDS(icon))
///         void ShowActivity() override { Track(icon->SetItemAsync("IT00002", 5, {.showInfoUI = true}), "gift"); }
///         Ref<ItemIcon> icon;
///     };
///
/// Which activities it shows stands in activity_pages.cpp. The list makes a page anew whenever its activity is chosen,
/// and destroys it afterwards; the screen manager does not know it, and its OnBack() leaves the whole list.
class ActivityPage : public UIBase, public IActivityListLoadReady {
    DESCRIBE(ActivityPage, UIBase,
             FIELDS(OPTIONAL(bannerImage), OPTIONAL(titleText), OPTIONAL(startTimeText), OPTIONAL(endTimeText),
                    OPTIONAL(descriptionText), OPTIONAL(aloneGroup)))

 public:
    Task<> WaitActivityListReady(CancelToken token) override { return gate.WaitAsync(std::move(token)); }

 protected:
    /// Fills in what is the page's own.
    virtual void ShowActivity() = 0;
    /// The activity that an argument stands for; null for none, and then a page that opens by itself closes at once.
    /// The list passes the activity itself; a page that also opens elsewhere knows better.
    virtual std::shared_ptr<ActivityBase> ActivityOf(const Arg& argument) const;

    /// Else it is a screen of its own.
    bool IsInList() const { return type == UIType::None; }
    /// Between its show and its close; what comes in at other times is to change nothing.
    bool IsOpen() const { return activity != nullptr; }
    /// Only while it is open.
    const ActivityBase& Activity() const { return *activity; }
    /// The curtain waits for this, however it ends.
    void Track(Task<> load, std::string label = {}) { gate.Track(std::move(load), std::move(label)); }

    /// For a page whose activity is played at other times than it is listed.
    void ShowDates(const std::string& from, const std::string& to);

    void OnShow(const Arg& argument) override;
    void OnClose() override { activity = nullptr; }

 private:
    void ShowHead();

    Ref<Image> bannerImage;
    Ref<Label> titleText, startTimeText, endTimeText, descriptionText;
    Ref<SceneObject> aloneGroup;  // what it needs where no list is around it: the way back
    std::shared_ptr<ActivityBase> activity;
    ActivityListLoadReadyGate gate;
};

/// Pages in one place and the toggles that turn to them. A tap while they turn changes nothing.
///
///     PageTabs tabs{this};                                                      // a member of the page
///
///     tabs.Add(infoToggle, {infoPanel});  tabs.Add(questToggle, {questPanel});  // once
///     tabs.ShowNow(0);                                                          // at each show
class PageTabs {
 public:
    /// Without seconds the new page is there at once.
    explicit PageTabs(Component* of, float secondsToFade = 0.1f) : owner(of), seconds(secondsToFade) {}

    /// What shows on several pages stays in sight between them.
    void Add(const Ref<Toggle>& toggle, std::vector<Ref<SceneObject>> objects);
    void ShowNow(size_t page);
    /// The one that shows, or comes.
    size_t Page() const { return page; }

    /// It shows from now on; called before it can be seen, so that it may be filled.
    Event<size_t> opened;

 private:
    using Objects = std::vector<Ref<SceneObject>>;

    void Choose(size_t chosen);
    void Open(size_t next);
    /// What shows on a page but not on the other.
    Objects OnlyOn(size_t one, size_t other) const;

    Component* owner;  // this is a member of it
    float seconds;
    std::vector<Ref<Toggle>> toggles;
    std::vector<Objects> pages;
    size_t page = 0;
    Tween turning;
};

}  // namespace client
