#pragma once

#include <map>

#include "engine/device/input.h"
#include "ui/framework/ui_base.h"

namespace client {

/// What buttons of drawn templates are bound to.
class GameCommon : public Component {
    DESCRIBE(GameCommon, Component, OPERATIONS(Back, FightBack, CloseUI))

 public:
    /// From the field of a stage's fight to where the player was before. False when he is not there.
    static bool TryLeaveFight();
    /// The same, or one screen back, whose press the given one is not asked for.
    static void FightBackByCurrentContext(const Ref<UIBase>& backConsumerToIgnore);

 private:
    void Back();
    void FightBack();
    /// The screen that the button is on; back where there is none.
    void CloseUI();
};

/// Opens screens by key, for developers; the next such key hides them again.
class HotKey : public Component {
    DESCRIBE(HotKey, Component, FIELDS(hotKeyList))

 public:
    std::map<Key, UIType> hotKeyList;

 private:
    void Update() override;

    bool isShowUI = false;
};

/// Starts scene events by key, for developers.
class AnyKeyToSceneEvent : public Component {
    DESCRIBE(AnyKeyToSceneEvent, Component, FIELDS(hotKeyList))

 public:
    std::map<Key, int> hotKeyList;

 private:
    void Update() override;
};

/// A screen that shows the text it is given.
class Simple : public UIBase {
    DESCRIBE(Simple, UIBase, FIELDS(titleText))

 private:
    void OnShow(const Arg& obj) override;

    Ref<Label> titleText;
};

}  // namespace client
