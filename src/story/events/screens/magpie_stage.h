#pragma once

#include "core/subscriptions.h"
#include "engine/task/generation.h"
#include "engine/tween/tween.h"
#include "story/events/event_models.h"

namespace engine {
class Animator;
class Image;
class Label;
}  // namespace engine

namespace client {

class ButtonPlus;
class ItemIcon;
class ScreenPerson;

/// The magpies' bridge, on which the player waits until he sets out, and meets somebody or gets a present. It shows by
/// itself what the server says; what he was not out for, or has not seen come, is simply there.
class MagpieStage : public Component {
    DESCRIBE(MagpieStage, Component,
             FIELDS(player, encounterPlayer, encounterPlayerRoot, encounterPlayerIdText, encounterPlayerCardButton,
                    getItemRoot, getItemAnimator, getItemImage, generalRewardItem))

 public:
    /// He walks until there is news.
    void SetOut();
    /// To what the server has said last.
    void Refresh();
    /// All that he found is there, or he waits for the next time.
    bool IsAtRest() const { return isAtRest; }
    Task<> UntilAtRest();

    Event<> changed;  ///< whether it is at rest

 private:
    using Run = Generation::Run;
    using Found = MeetingMagpieBridgeData;

    void Created() override;
    void Enabled() override { Refresh(); }
    void Disabled() override;

    Task<> Play(Run run);
    void Clear();
    void SetAtRest(bool value);
    Task<> Load(const Found& found, bool comes);
    Task<> Meet(Run run, bool comes);
    Task<> Receive(Run run, bool comes);
    /// To its place from so far at its right.
    Task<> SlideIn(Ref<RectTransform> what, glm::vec2 place, float distance);
    Task<> PassTime(Run run);
    Task<> BeHappy(Run run);

    Ref<ScreenPerson> player, encounterPlayer;
    Ref<RectTransform> encounterPlayerRoot;
    Ref<Label> encounterPlayerIdText;
    Ref<ButtonPlus> encounterPlayerCardButton;
    Ref<RectTransform> getItemRoot;  // a magpie with the present
    Ref<Animator> getItemAnimator;
    Ref<Image> getItemImage;
    Ref<ItemIcon> generalRewardItem;  // where the magpie leaves it

    glm::vec2 encounterPlace{0, 0}, getItemPlace{0, 0};
    bool isOut = false, isAtRest = false;
    Generation acts{this};
    Tween arrival;
    Subscriptions subscriptions{this};
};

}  // namespace client
