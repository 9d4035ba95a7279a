#pragma once

#include "engine/scene/scene_object.h"
#include "engine/ui/image.h"
#include "ui/framework/load_ready_gate.h"

namespace engine {
class Label;
class Toggle;
class VirtualList;
}  // namespace engine

namespace client {

class ButtonPlus;
struct user_bless_info;

/// A blessing, which lasts and can be raised.
class FairytaleBlessContent : public Component {
    DESCRIBE(FairytaleBlessContent, Component,
             FIELDS(blIcon, blNameQQ, QQID01, QQID02, button, blPoint, beforeLvText, afterLvText))

 public:
    /// Over when its picture is there, or known to be missing.
    Task<bool> SetDataAsync(const user_bless_info& blessing);

 private:
    static void AskToRaise(const std::string& uid);

    Ref<Image> blIcon;
    Ref<Label> blNameQQ, QQID01, QQID02;  // what it does now, and on the next level
    Ref<Label> blPoint, beforeLvText, afterLvText;
    Ref<ButtonPlus> button;
};

/// The player's blessings: all of them, or those for creatures of one element.
class BlessList : public Component {
    DESCRIBE(BlessList, Component, FIELDS(list, COUNT(groups, 5)))

 public:
    /// Of the group that is chosen, from the top. Over when the pictures in sight are there, or known to be missing.
    Task<> ShowBlessings();
    /// As the player's record has them now.
    void Refresh();

 private:
    void Created() override;

    Ref<VirtualList> list;
    std::vector<Ref<Toggle>> groups;  // all, then by element
    int element = 0;                  // 0 for all
    UITransitionLoadReadyGate pictures{"BlessList"};
};

}  // namespace client
