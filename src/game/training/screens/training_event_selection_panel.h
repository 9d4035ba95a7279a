#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "engine/base/event.h"
#include "engine/scene/component.h"
#include "game/eggs/hatch_data.h"

namespace engine {
class Animator;
class Image;
class Label;
struct Sprite;
struct TextAsset;
}  // namespace engine

namespace client {

using namespace engine;

class ButtonPlus;
class SkillIcon;
class TrainingEventSkillReplacementPanel;

/// One of up to three things to choose from: a skill, a medal, or a gain.
class TrainingEventSelectionItem : public Component {
    DESCRIBE(TrainingEventSelectionItem, Component,
             FIELDS(icon, skillIcon, content, select, BuffObj, buffIcon, buffValue, button))

 public:
    Ref<Image> icon;
    Ref<SkillIcon> skillIcon;
    Ref<Label> content;
    Ref<SceneObject> select, BuffObj;
    Ref<Image> buffIcon;
    Ref<Label> buffValue;
    Ref<ButtonPlus> button;
};

/// Lets the player decide a big event of the training. He takes one of its things or, if they are skills, none; for a
/// skill the creature forgets another one.
class TrainingEventSelectionPanel : public Component {
    DESCRIBE(TrainingEventSelectionPanel, Component,
             FIELDS(COUNT(SelectItems, 3), confirmBtn, cancelBtn, cancelBtnText, selectEventObj,
                    moduleSelectReplaceSkill, valueDataDefine))

 public:
    /// Opens with what that box's server waits for: skills, values or medals.
    void ShowOptions(std::shared_ptr<const HatchData> box);
    void ResetSelectionState();
    /// From its opening until the player has decided.
    bool HasPendingSelection() const { return isPending; }
    /// While he chooses which skill to forget.
    bool IsReplacingSkill() const;
    /// What he has decided, in the server's words.
    Event<const std::vector<int>&> decided;

    /// Goes one step on as the automatic training does: it takes what is chosen, but no skill that is no rarer than
    /// the creature's weakest.
    void DecideByItself();

 private:
    std::vector<Ref<TrainingEventSelectionItem>> SelectItems;
    Ref<ButtonPlus> confirmBtn, cancelBtn;
    Ref<Label> cancelBtnText;
    Ref<SceneObject> selectEventObj;
    Ref<TrainingEventSkillReplacementPanel> moduleSelectReplaceSkill;
    std::shared_ptr<const TextAsset> valueDataDefine;

    bool isPending = false;
};

}  // namespace client
