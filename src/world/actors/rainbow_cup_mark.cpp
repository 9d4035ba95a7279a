/*
 * Hangs a sticker and, in hard mode, a glow on a rainbow cup boss, and renews them when the
 * season's data changes. AddTo picks the actors and sets boss, which the refreshers read without a
 * check, so it must be set before Started runs. Both pictures load in the background; each load
 * begins a run and looks at it again after the wait, before it touches the boss.
 */
#include "world/actors/rainbow_cup_mark.h"

#include "app/config.h"
#include "core/common_services.h"
#include "data/state/data_center.h"
#include "engine/asset/borrow.h"
#include "engine/render/sprite_renderer.h"
#include "engine/scene/layers.h"
#include "engine/scene/register.h"
#include "engine/scene/transform.h"
#include "game/stages/contests.h"
#include "render/spine_md.h"
#include "world/actors/scene_actor.h"

namespace client {

REGISTER(RainbowCupMark)

void RainbowCupMark::AddTo(SceneActor& actor) {
    const bool isSeason = Config::SceneName::IsSeasonScene(CommonServices::curSceneName());
    // The figure is required, because sticker and glow are both fastened to its points. GetOrAdd
    // keeps a second call from adding a second mark.
    if (isSeason && actor.spineMD && SeasonData::IsRainbowBossNpc(actor.npcID))
        actor.Object().GetOrAdd<RainbowCupMark>().boss = &actor;
}

void RainbowCupMark::Started() {
    subscriptions.Listen<&RainbowCupMark::RefreshEmoji>(NotifyKey::RefreshRainbowRecord);
    subscriptions.Listen<&RainbowCupMark::RefreshHardModeEffect>(NotifyKey::RefreshRainbowMode);
    RefreshEmoji();
    RefreshHardModeEffect();
}

// ---- whether he was beaten

void RainbowCupMark::RefreshEmoji() {
    const bool isCleared = Player().seasonData->IsRainbowBossNpcCleared(boss->npcID);
    ShowEmoji(isCleared ? "emoji_hungry" : "emoji_cold smile").Forget();
}

Task<> RainbowCupMark::ShowEmoji(std::string name) {
    const auto run = emojis.Begin();
    const auto sprite = co_await Borrow<Sprite>("Assets/ArtSources/Common/Emoji/EMOJI.png[" + name + "]");
    if (!run || !sprite) co_return;
    // Made once, when the first sprite has come; later calls only change its picture.
    if (!emoji) {
        auto& made = SceneObject::Make("RainbowCupEmoji", &boss->spineMD->nameInfoPoint->Object());
        made.GetTransform().SetLocalPosition({0, 1, 0});
        emoji = &made.Add<SpriteRenderer>();
        emoji->sortingLayer = SortingLayerNumber("character").value_or(0);
        emoji->sortingOrder = 100;
    }
    emoji->SetSprite(sprite);
    // Read after the wait, so a sticker hidden while it was loading does not show itself.
    emoji->Object().SetActive(!isForceHidden);
}

void RainbowCupMark::SetRainbowCupEmojiForceHidden(bool isHidden) {
    isForceHidden = isHidden;
    if (emoji) emoji->Object().SetActive(!isHidden);
}

// ---- hard mode

void RainbowCupMark::RefreshHardModeEffect() {
    const bool isHard = Player().seasonData->IsRainbowHardMode();
    if (hardModeEffect)
        hardModeEffect->SetActive(isHard);
    else if (isHard)
        LoadHardModeEffect().Forget();
}

Task<> RainbowCupMark::LoadHardModeEffect() {
    const auto run = effects.Begin();
    auto* foot = boss->spineMD->setupTransform.GetLaunchTransByName("FOOT");
    if (!foot) co_return;
    const auto made = co_await Assets::Instantiate("NpcFX/hardmode_fx.prefab", &foot->Object(), this);
    if (!made) co_return;
    // A run that no longer holds must give its copy back, or a second glow would stay at his feet.
    if (!run) co_return void(Assets::ReleaseInstance(made));
    hardModeEffect = made;
    // With hardModeEffect set, this call only switches it on or off and cannot start another load.
    RefreshHardModeEffect();  // the mode may have changed meanwhile
}

}  // namespace client
