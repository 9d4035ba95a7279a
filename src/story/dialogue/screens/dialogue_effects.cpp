/*
 * Covers and uncovers the screen for story lines, spawns visual effects, switches the curtains and
 * starts sounds. PlayTransitionEffect returns once the object for the wipe is loaded, while Wipe
 * goes on by itself and waits for its turn at wipes. AddVFX and PlaySound note what they start in
 * vfx and sounds, which ClearEffects empties. While a wipe has the screen covered, isInTheDark
 * keeps IsTapped from answering.
 */
#include "core/audio_ctrl.h"
#include "core/scene_extensions.h"
#include "core/string_tool.h"
#include "engine/asset/assets.h"
#include "engine/base/scope_exit.h"
#include "engine/base/split_reader.h"
#include "engine/render/material.h"
#include "engine/ui/image.h"
#include "story/dialogue/screens/dialogue_ui.h"

// Wipes, curtains, lights and sounds of stories.
namespace client {

/// "kind,seconds,blocks": after so many seconds the screen is covered, uncovered, or both. Ends as soon as the picture
/// for it is there, so that the wipe comes with its line, however slowly it loads.
Task<> DialogueUI::PlayTransitionEffect(std::string transitionEffectArgs, CancelToken talk) {
    const SplitReader parts(transitionEffectArgs, ',');
    const int kind = parts.Number(0), blocks = parts.Number(2);
    // A line without a proper wipe leaves goesOnAtPress as it was before.
    if (parts.Size() != 3 || kind == 0) co_return;
    // Only 1 lets a held press be enough; another number such as 2 still gives SetTarget true
    // further down.
    goesOnAtPress = blocks == 1;
    const auto effect = co_await Assets::Instantiate("VFXAssets/TransitionEffectUI", &Object(), talk);
    if (effect) Wipe(effect, kind, parts.Number<double>(1), blocks != 0, talk).Forget();
}

Task<> DialogueUI::Wipe(Ref<SceneObject> effect, int kind, double delay, bool blocks, CancelToken talk) {
    // Runs however the wipe ends, by cancelling and by the throw below as well, so that taps are
    // not shut out for good.
    const ScopeExit end([this, effect] {
        isInTheDark = false;
        if (effect) effect->Destroy();
    });
    co_await UnscaledDelay(delay, talk);
    const auto turn = co_await wipes.Enter(talk);
    auto* image = effect->GetBelow<Image>();
    if (!image || !image->GetMaterial()) throw std::logic_error("對話轉場特效缺少 Image 元件。");
    image->SetTarget(blocks);
    const auto material = std::make_shared<Material>(*image->GetMaterial());  // each wipe has its own
    image->SetMaterial(material);

    constexpr float nothing = -0.1f, all = 1.1f;
    // From -0.1 to 1.1 in 0.2 seconds the cutoff passes 0.5 after 0.1 seconds, and there
    // isInTheDark changes. The wait of 1.1 seconds counts from the start of the tween, so 0.9 of
    // it is rest.
    const auto wipe = [&](float from, float to) {
        constexpr float seconds = 0.2f, andRest = 1.1f, half = 0.5f;
        const auto cover = [this, material, talk](float now) {
            material->SetFloat("_Cutoff", now);
            isInTheDark = now > half && !talk.IsCancelled();  // who skips the talk sees one more step of it
        };
        TweenValue<float>(image, from, to, seconds, cover).SetEase(Ease::Linear).SetUnscaled();
        return UnscaledDelay(andRest, talk);
    };
    // The kind that does both passes all three conditions: 1.1 + 0.5 + 1.1 + 0.3 makes 3 seconds
    // after the delay and the turn.
    if (kind != DialogueData::FADE_OUT) co_await wipe(nothing, all);
    if (kind == DialogueData::FADE_IN_AND_FADE_OUT) co_await UnscaledDelay(0.5, talk);
    if (kind != DialogueData::FADE_IN) co_await wipe(all, nothing);
    co_await UnscaledDelay(0.3, talk);
}

Task<> DialogueUI::AddVFX(std::string id) {
    if (IsInvalid(id)) co_return;
    const auto talk = conversation.Token();
    const auto known = vfx.find(id);
    if (known != vfx.end() && known->second) co_return Extensions::RefreshGameObject(*known->second);
    // A null that was never destroyed marks an effect that is still loading, so a second request
    // does not load it twice. One that was destroyed is loaded anew.
    if (known != vfx.end() && !known->second.WasDestroyed()) co_return;
    vfx[id] = nullptr;
    const auto effect = co_await Assets::Instantiate("DialogueVFX/" + id, vfxRoot, talk);
    // ClearEffects may have emptied vfx meanwhile, and a cancelled talk must not write into it
    // again.
    talk.ThrowIfCancelled();
    // A failed load takes its mark away, or later requests would take it for one still loading.
    if (effect)
        vfx[id] = effect;
    else
        vfx.erase(id);
}

void DialogueUI::SetCurtain(Curtain curtain) {
    curtainWhite->SetActive(curtain == White);
    curtainBlack->SetActive(curtain == Black);
}

void DialogueUI::PlaySound(const std::string& name, bool loop) {
    // A name of one character counts as no sound, like an empty one.
    if (name.size() < 2) return;
    AudioCtrl::GetInstance().Play(name, loop);
    sounds.insert(name);
}

void DialogueUI::FocusVFXEnable(bool on) {
    focusImage->SetActive(on);
}

void DialogueUI::ClearEffects() {
    // What is still loading is null here and is passed over.
    for (const auto& [id, effect] : std::exchange(vfx, {}))
        if (effect) effect->Destroy();
    for (const auto& name : std::exchange(sounds, {})) AudioCtrl::GetInstance().Stop(name);
    SetCurtain(None);
    FocusVFXEnable(false);
}

}  // namespace client
