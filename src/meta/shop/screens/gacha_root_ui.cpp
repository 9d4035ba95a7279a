/*
 * Runs the film of a draw and then hands over to the results. PlayFilm shows the opening and then,
 * for each result, a light followed by the thing itself, with ShowOnly keeping a single part on
 * screen. The film's end, the skip button and the back action all lead to ShowResults, which
 * cancels what still plays. The film member is set only while the film runs, and the back action
 * goes by that.
 */
#include "meta/shop/screens/gacha_root_ui.h"

#include "app/config.h"
#include "engine/base/random.h"
#include "engine/scene/register.h"
#include "engine/task/combine.h"
#include "meta/shop/screens/gacha_animation.h"
#include "meta/shop/screens/gacha_animation_result.h"
#include "ui/widgets/buttons/button_plus.h"

namespace client {

REGISTER(GachaRootUI)

namespace {

namespace Triggers = Config::GachaAnimationSenceAnimatorDefine;

/// Something rare shows already in the colour of the star, or turns it only in the water.
const char* OpeningOf(const std::vector<GachaResultData>& results) {
    if (std::ranges::none_of(results, &GachaResultData::IsRare)) return Triggers::Normal;
    return Random::Range(0, 2) == 0 ? Triggers::Rare : Triggers::Change;
}

}  // namespace

void GachaRootUI::InitOnceEvents() {
    Extensions::On(*skipBtn, [this] { ShowResults(); });
}

void GachaRootUI::OnShow(const Arg& drawn) {
    reveal = drawn.To<GachaReveal>();
    if (reveal.results.empty()) return Close();
    // When it is shown again during a film, the old one has to stop first, or two would switch the
    // same stages.
    if (film) film->Cancel();
    film.emplace(std::vector{DisplayToken()});
    PlayFilm(film->Token()).Forget();
}

bool GachaRootUI::TryConsumeUIManagerBack() {
    if (!film) return UIBase::TryConsumeUIManagerBack();
    ShowResults();
    return true;
}

Task<> GachaRootUI::PlayFilm(CancelToken token) {
    constexpr double longestLoad = 2;
    skipBtn->Object().SetActive(true);
    ShowOnly(*gachaAnimationSence1);
    const std::string opening = OpeningOf(reveal.results);
    // The opening serves twice, as the trigger for the movement and as the one for the colours.
    co_await gachaAnimationSence1->Play(opening, opening, token);
    for (const auto& result : reveal.results) {
        // Loading starts before the light plays, so that its length hides the wait. If the
        // pictures take longer, the film waits up to 2 s more and then goes on without them.
        const auto loading = gachaAnimationMob->Load(result);
        ShowOnly(*gachaAnimationSence2);
        co_await gachaAnimationSence2->Play(Triggers::stage2, result.Anim2_2(), token);
        co_await HoldsWithin(longestLoad, [&] { return loading.IsDone() || token.IsCancelled(); });
        // The wait above also ends on a cancel, without throwing. Going on from there would put a
        // stage over the results.
        token.ThrowIfCancelled();
        ShowOnly(*gachaAnimationMob);
        co_await gachaAnimationMob->Play(result.Anim2_2(), token);
    }
    ShowResults();
}

void GachaRootUI::ShowOnly(const Component& part) {
    for (const Component* each : std::initializer_list<const Component*>{
             gachaAnimationSence1.Get(), gachaAnimationSence2.Get(), gachaAnimationMob.Get(), animationResult.Get()})
        each->Object().SetActive(each == &part);
}

void GachaRootUI::ShowResults() {
    // The member is emptied before the cancel, so whatever reacts to the cancel already finds no
    // film running.
    if (const auto played = std::exchange(film, {})) played->Cancel();
    skipBtn->Object().SetActive(false);
    ShowOnly(*animationResult);
    animationResult->Show(reveal);
}

}  // namespace client
