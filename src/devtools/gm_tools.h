#pragma once

#include "core/singleton_base.h"

namespace engine {
class InputField;
class Label;
class Transform;
}  // namespace engine

namespace client {

enum class PetCmd { TakeOut, TakeIn };
ENUM_NAMES(PetCmd, TakeOut, TakeIn)

/// A console for those who test the game: the log, lines for the server, and buttons that change what it does. It
/// removes itself from every scene that holds it; SampleConsole is the one that stays.
class GMTools : public SingletonBase<GMTools> {
    DESCRIBE(GMTools, SingletonBase<GMTools>,
             FIELDS(uiRoot, btnShow, screenViewContext, msgItem, TProInput, monsterHitModeText, OPTIONAL(petGuid),
                    OPTIONAL(petCmd)),
             OPERATIONS(BtnShow, BtnUISend, BtnSend, BtnUIClear, BtnMonsterHitMode, BtnAiWalk, BtnDestroyUIManager,
                        BtnDestroyNPC, BtnTake, BtnResetAvatar))

 public:
    static constexpr size_t msgMaxCount = 300;

    /// A new row for a line of the log; the oldest ones go.
    void HandleLog(const std::string& message);
    /// To the server, but for what begins with "client": "client unlock resetall", "client unlock all" and
    /// "client unlock reset ID" say which icons have shown that they are open, "client scene NAME" opens a scene.
    static void SendCommandLine(const std::string& line);

 protected:
    void OnAwake() override { Object().Destroy(); }

    void BtnShow(bool on);
    void BtnUISend();
    void BtnSend() { SendCommandLine(commandLineText); }
    void BtnUIClear();
    void BtnMonsterHitMode();
    void BtnAiWalk();
    void BtnDestroyUIManager();
    void BtnDestroyNPC();
    void BtnTake();
    void BtnResetAvatar();

    Ref<SceneObject> uiRoot, btnShow;
    Ref<Transform> screenViewContext;  // holds the rows
    Ref<SceneObject> msgItem;          // what they are copied from
    Ref<InputField> TProInput;
    Ref<Label> monsterHitModeText;
    std::string petGuid;
    PetCmd petCmd = PetCmd::TakeOut;

    std::vector<Ref<SceneObject>> msgList;  // the oldest first
    std::string commandLineText;            // the last one
};

}  // namespace client
