#pragma once

#include <string>

#include "data/state/unlock_data.h"
#include "data/tables/rows/video_data.h"
#include "engine/ui/template_rows.h"
#include "story/events/screens/activity_page.h"
#include "ui/framework/ui_base.h"

namespace engine {
class Image;
class Label;
class ScrollArea;
}  // namespace engine

namespace client {

class ButtonPlus;

/// A part of the game, and the way to it.
class HistorySystem : public Component {
    DESCRIBE(HistorySystem, Component, FIELDS(icon, NAME(systemName), buttonPlus))

 public:
    void SetData(const UnlockInfo& system);

 private:
    Ref<Image> icon;
    Ref<Label> systemName;
    Ref<ButtonPlus> buttonPlus;
};

/// A step of the story, with all that it opens.
class HistoryItem : public Component {
    DESCRIBE(HistoryItem, Component, FIELDS(TITLE(Title), ROW(SystemObj), LockGroupObj))

 public:
    void SetData(const UnlockData::Infos& infos);

 private:
    Ref<Label> Title;
    Ref<HistorySystem> SystemObj;
    Ref<SceneObject> LockGroupObj;  // over the whole card, until the player has come so far
    TemplateRows<HistorySystem> systems{SystemObj};
};

/// A film of the story. It bears a name once it can be seen.
class HistoryVideoItem : public Component {
    DESCRIBE(HistoryVideoItem, Component, FIELDS(NAME(title), button))

 public:
    void SetData(const video_data& video);
    /// The main story has come as far as the film.
    static bool IsVideoUnlocked(const video_data& video);

    Ref<ButtonPlus> button;

 private:
    Ref<Label> title;
};

/// What lies behind the player: what each step of the main story has opened, and its films.
class HistoryUI : public UIBase {
    DESCRIBE(HistoryUI, UIBase,
             FIELDS(historyToggle, memoryToggle, historyScrollRect, memoryScrollRect, ROW(clone), ROW(memoryClone)))

 private:
    void InitOnceComponents() override;
    void OnShow(const Arg&) override;
    bool UseDefaultBackTransition() const override { return true; }

    void ShowHistory();
    void ScrollToHistoryItem(const HistoryItem& item);
    void ShowVideos();
    Task<> OnVideoClicked(video_data video);
    void PlayVideo(const video_data& video);

    Ref<Toggle> historyToggle, memoryToggle;
    Ref<ScrollArea> historyScrollRect, memoryScrollRect;
    Ref<HistoryItem> clone;
    Ref<HistoryVideoItem> memoryClone;

    PageTabs tabs{this, 0};
    TemplateRows<HistoryItem> historyItems{clone};
    TemplateRows<HistoryVideoItem> videoItems{memoryClone};
    bool videoFlowPending = false;  // he is asked about a film; other taps wait
};

}  // namespace client
