#pragma once

#include <memory>

#include "engine/scene/component.h"
#include "engine/task/task.h"

namespace engine {
class Image;
class Label;
struct Sprite;
}  // namespace engine

namespace client {

using namespace engine;

class ActivityBase;
class ButtonPlus;
class NoticeItem;

/// One activity in the list of the activity centre: its banner, how long it still runs, and a red dot.
class ActivityPref : public Component {
    DESCRIBE(ActivityPref, Component,
             FIELDS(simple, banner, NAME(myName), timer, timeBGImage, normalTimeBGSprite, bossRestTimeBGSprite, button,
                    selectFrame, noticeItem))

 public:
    /// Over when the banner is there, or known to be missing.
    Task<> SetDataAsync(std::shared_ptr<const ActivityBase> shown);
    void SetSelected(bool isSelected);

    Ref<ButtonPlus> button;

 private:
    void ShowTime();
    void ShowNotice();
    Task<> LoadBanner(std::shared_ptr<const ActivityBase> of);

    std::shared_ptr<const Sprite> simple;  // where the activity's own banner is missing
    std::shared_ptr<const Sprite> normalTimeBGSprite, bossRestTimeBGSprite;
    Ref<Image> banner, timeBGImage;
    Ref<Label> myName, timer;
    Ref<SceneObject> selectFrame;
    Ref<NoticeItem> noticeItem;

    std::shared_ptr<const ActivityBase> activity;
};

}  // namespace client
