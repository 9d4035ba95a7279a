#pragma once

#include "engine/base/event.h"
#include "engine/scene/component.h"

namespace engine {
class Label;
class Toggle;
}  // namespace engine

namespace client {

using namespace engine;

class ScreenPerson;

/// A question of the moon festival's quiz. The player holds up a circle when it is true and a cross when it is not, and
/// may change his mind until the time is up.
class MoonQuestion : public Component {
    DESCRIBE(MoonQuestion, Component,
             FIELDS(player, correctAnswerToggle, wrongAnswerToggle, questNumText, questContentText, countDownText,
                    correctObj, wrongObj))

 public:
    enum Choice { None = -1, Cross = 0, Circle = 1, Abandoned = 2 };

    /// The time does not run yet. What he has chosen for this question before still holds.
    void Show(int number, const std::string& textId);
    /// Without a second left, that is handed in again.
    void Begin(int seconds);
    bool IsRunning() const { return isRunning; }
    bool HasChosen() const { return choice != None; }
    /// Ends the time. His answer is judged at once if the tables know the right one.
    void HandIn();
    /// What the server says of it.
    void Judge(int choice, int answer);

    /// With what he has chosen, if anything.
    Event<int> handedIn;
    /// As the player looks now.
    Ref<ScreenPerson> player;

 private:
    void Created() override;
    void Choose(int newChoice);
    void Clear();
    void StopClock();
    void LetAnswer(bool can);

    Ref<Toggle> correctAnswerToggle, wrongAnswerToggle;
    Ref<Label> questNumText, questContentText, countDownText;
    Ref<SceneObject> correctObj, wrongObj;

    bool isRunning = false;
    std::string shown;  // the question's text id
    int choice = None, rightAnswer = None;
    std::pair<int, int> judged{None, None};
};

}  // namespace client
