#pragma once

#include <memory>
#include <vector>

#include "engine/base/event.h"
#include "engine/scene/component.h"
#include "game/eggs/hatch_data.h"

namespace engine {
class Image;
class Label;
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

    /// The server's number of it, from 0.
    int optionIndex = 0;
};

/// Lets the player decide a big event of the training. He takes one of its things or, if they are skills, none; for a
/// skill the creature forgets another one.
class TrainingEventSelectionPanel : public Component {
    DESCRIBE(TrainingEventSelectionPanel, Component,
             FIELDS(COUNT(SelectItems, 3), confirmBtn, cancelBtn, cancelBtnText, selectEventObj,
                    moduleSelectReplaceSkill, valueDataDefine))

 public:
    /// Opens with what that box's server waits for: skills, values or medals.
    void ShowOptions(std::shared_ptr<const HatchData> newBox);
    /// Closes at once, undecided.
    void ResetSelectionState();

    enum class Step { Closed, Opening, Choosing, Replacing };  ///< the last: which skill the creature forgets
    Step CurrentStep() const;
    /// What he has decided, in the server's words. The panel closes.
    Event<const std::vector<int>&> decided;

    /// One step on as the automatic training goes: it takes what is chosen. Skills that are no rarer than the
    /// creature's weakest it leaves, unless the player has chosen one.
    void DecideByItself();

 private:
    void Created() override;
    void ShowSkills(const SkillEventOption& offered);
    void ShowValues(const ValueOrMedalOption& offered);
    /// The next free slot, with the event's story, or just what the thing is called when there is no such event.
    TrainingEventSelectionItem* AddItem(int optionIndex, const std::string& eventId, const std::string& thing);
    void Choose(int optionIndex);

    void OnClickConfirm();
    void OnClickCancel();
    void OpenReplacement(bool opens);
    void Decide(std::vector<int> values);

    std::vector<Ref<TrainingEventSelectionItem>> SelectItems;
    Ref<ButtonPlus> confirmBtn, cancelBtn;
    Ref<Label> cancelBtnText;
    Ref<SceneObject> selectEventObj;
    Ref<TrainingEventSkillReplacementPanel> moduleSelectReplaceSkill;
    std::shared_ptr<const TextAsset> valueDataDefine;

    std::shared_ptr<const HatchData> box;
    std::vector<std::string> skills;  // by option, if that is what is offered
    size_t itemCount = 0;
    int chosen = -1;
    bool isPending = false, isWorthless = false;
};

}  // namespace client
