#pragma once

#include <map>
#include <set>

#include "engine/task/generation.h"
#include "engine/task/permit.h"
#include "engine/ui/template_rows.h"
#include "story/dialogue/dialogue_packet.h"
#include "story/dialogue/screens/dialogue_stage.h"
#include "ui/framework/neighbours.h"
#include "ui/framework/ui_base.h"
#include "ui/widgets/buttons/button_plus.h"

namespace engine {
class Image;
}

namespace client {

/// Plays a conversation, a DialoguePacket: a story line by line, what someone in the square says, a menu of the server,
/// or a hint. Nobody walks meanwhile, and in the world all other screens close.
///
/// The screen stays built. Everything that waits on it belongs to one conversation and ends with its token, `talk`.
class DialogueUI : public UIBase, public INormalBlockBlankClose {
    DESCRIBE(DialogueUI, UIBase,
             FIELDS(root, backgroundMaskExit, background, characterRoot, label, message, more, focusImage, curtainWhite,
                    curtainBlack, vfxRoot, btnClose, btnSkip, eventOptionScrollView, eventOptionTemplate),
             OPERATIONS(EndEvent, ReleaseILMode, GoOn))

 public:
    bool TryInvokeNormalBlockBlankClose() override;

    // ---- what a story may add (dialogue_effects.cpp). It all goes with the conversation.

    /// By its name in "DialogueVFX". One that is there begins anew.
    Task<> AddVFX(std::string id);
    enum Curtain { None, White, Black };
    void SetCurtain(Curtain curtain);
    void PlaySound(const std::string& name, bool loop);
    /// Rays behind the people.
    void FocusVFXEnable(bool on);

 private:
    using Places = DialogueStage::Places;
    struct Option {
        std::string text;
        std::function<void()> choose;
    };

    void InitOnceComponents() override;
    void OnShow(const Arg& packet) override;
    void OnClose() override;
    bool TryConsumeUIManagerBack() override;

    // ---- one conversation, from its beginning to its end (dialogue_ui.cpp)

    void CloseOtherScreens(UIType heldOver);
    Task<> Play(DialoguePacket packet, CancelToken talk);
    /// Ends all that waits, moves or sounds, and clears the stage.
    void Stop();
    /// The story is over, or skipped.
    void EndEvent();
    /// The player leaves.
    void ReleaseILMode();
    /// A tap on the words leaves, too, where there is nothing to choose.
    void GoOn();
    Task<> CloseDialogueUIWithFade(std::function<void()> afterClose);
    void SetButtons(bool canSkip, bool canLeave);
    void CreateEventBtns(const std::vector<Option>& list);

    // ---- stories (dialogue_story.cpp)

    Task<> PlayAVGMode(DialoguePacket packet, CancelToken talk);
    Task<> PlaySangleScript(std::string lineId, CancelToken talk);
    void PlayTalk(const std::string& text);
    Task<> WaitAvgLineAdvanceInput(CancelToken talk);
    Task<> ClickInput(CancelToken talk, bool mayStayDown = false);
    bool IsTapped() const;

    // ---- words of others (dialogue_answers.cpp)

    Task<> PlayILMode(DialoguePacket packet, CancelToken talk);
    Task<> PlayerServerMode(DialoguePacket packet, CancelToken talk);
    Task<> PlayNpcTipMode(DialoguePacket packet, CancelToken talk);
    /// Shows who speaks, and all of his words at once.
    Task<> Say(std::string dialogueSquareId, std::string name, std::string text, CancelToken talk);
    /// The first choice counts, and no other any more.
    Task<> Choose(std::function<void()> answer, CancelToken talk);

    // ---- how it comes into sight (dialogue_motion.cpp, dialogue_effects.cpp)

    /// The people step in. With the first of them everything around fades in, and stays while the talk goes on.
    Task<> PlayAvgEntryMotion(Places places, CancelToken talk);
    /// Of everything but the stage and its effects.
    void SetNonCharacterMotionAlpha(float alpha);
    void PlayDialogueTextSizeJump(const std::string& text, const Places& places);
    Task<> PlayTransitionEffect(std::string transitionEffectArgs, CancelToken talk);
    Task<> Wipe(Ref<SceneObject> effect, int kind, double delay, bool blocks, CancelToken talk);
    void ClearEffects();

    Ref<SceneObject> root;
    Ref<Button> backgroundMaskExit;
    Ref<Image> background;
    Ref<DialogueStage> characterRoot;
    Ref<Label> label, message;  // who speaks, and what he says
    Ref<SceneObject> more;      // a tap goes on
    Ref<SceneObject> focusImage, curtainWhite, curtainBlack, vfxRoot;
    Ref<SceneObject> btnClose, btnSkip;
    Ref<SceneObject> eventOptionScrollView;
    Ref<ButtonPlus> eventOptionTemplate;

    CancelSource conversation;  // what is being played
    Generation shows{this};     // from a show to the close
    DialoguePacket::DialogueMode currentDialogueMode = DialoguePacket::ILMode;
    std::function<void()> endEvent;
    bool isClosingWithFade = false, hearsBackKey = false;

    TemplateRows<ButtonPlus> options{eventOptionTemplate};
    std::vector<Ref<CanvasGroup>> chrome;
    Tween typing, entry, fading;
    Turnstile wipes;
    bool isInTheDark = false;                     // a wipe covers what is said
    bool goesOnAtPress = false;                   // after the last wipe, a hint closes before the finger is lifted
    std::map<std::string, Ref<SceneObject>> vfx;  // unset while it is on its way
    std::set<std::string> sounds;
};

}  // namespace client
