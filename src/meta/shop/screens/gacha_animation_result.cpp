/*
 * Shows what a draw brought as cells that pop up one after the other, and then the buttons for the
 * next draw. Show fills the cells at scale zero, keeps taps away and starts Reveal without waiting
 * for it. Reveal lets each cell appear, swaps those that turn into something else, and only at its
 * end brings back taps and buttons. It checks its run after every wait, since a later Show refills
 * the same cells.
 */
#include "meta/shop/screens/gacha_animation_result.h"

#include "app/config.h"
#include "core/control_bindings.h"
#include "engine/scene/register.h"
#include "engine/task/waits.h"
#include "engine/tween/tween.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "game/pets/treasure.h"
#include "meta/shop/gacha_data.h"
#include "meta/shop/screens/gacha_root_ui.h"
#include "meta/shop/screens/gacha_ui.h"
#include "ui/framework/ui_manager.h"
#include "ui/widgets/buttons/button_plus.h"

namespace client {

REGISTER(GachaItem)
REGISTER(GachaAnimationResult)

namespace {

constexpr int rankA = 3;

void TellMore(const ItemBase& item) {
    if (item.bagType == int(BagType::Treasure))
        UI().Show(UIType::TreasureCommonUI, Treasure(TreasureData(item.gid))).Forget();
    else
        ShowGachaDetail(item.gid);
}

/// They lie below, and know what the player has to be asked before a draw.
void AskSprings(ButtonPlus& button, std::function<void(GachaUI&)> request) {
    // GachaUI is looked up at the tap, not when the handler is bound; if there is none by then,
    // the tap does nothing.
    Extensions::On(button, [request] {
        if (auto* springs = UI().GetComponent<GachaUI>(UIType::GachaUI)) request(*springs);
    });
}

}  // namespace

// ---- one thing

void GachaItem::SetData(const GachaResultData& result) {
    // One of pet and item must be set. The id comes from the pet if there is one.
    const std::string id = result.pet ? result.pet->data.Id() : result.item->gid;
    const bool isCoin = id == Config::GameValues::coinGid;
    // Only the coin item hands over its amount; everything else passes 0.
    icon->Show(id, isCoin ? result.item->amount : 0);
    // The handler holds a copy of the result, because the tap comes long after this call.
    Extensions::On(icon->Button(),
                   [result] { result.item ? TellMore(*result.item) : ShowGachaDetail(result.pet->data.Id()); });
    newObj->SetActive(result.isNew);
    const int rare = result.Rare();
    // A rank without a picture leaves the sprite as it is: with four sprites, ranks 0 to 3 set one
    // and rank 4 does not.
    if (rare >= 0 && size_t(rare) < imagesBg.size()) bg->SetSprite(imagesBg[size_t(rare)]);
    Shine(rare);
    // A tween left from an earlier showing would go on scaling the cell, which has to stay at zero
    // until Appear.
    Tween::KillTarget(GetTransform());
    GetTransform().SetLocalScale(glm::vec3(0));
}

// Rank 3 lights goldBrilliance, 4 and above rareBrilliance, and 2 and below neither, so the two
// are never lit together.
void GachaItem::Shine(int rare) {
    goldBrilliance->SetActive(rare == rankA);
    rareBrilliance->SetActive(rare > rankA);
}

void GachaItem::Appear() {
    Extensions::PlaySound("30241");
    TweenScale(GetTransform(), glm::vec3(1), 0.2f).SetEase(Ease::OutBack);
}

void GachaItem::PlayChange(const std::string& itemId) {
    // Shine(0) puts both lights out for the swap, so what was lit is kept here for the later
    // callback to restore.
    const bool wasGold = goldBrilliance->IsSwitchedOn(), wasRare = rareBrilliance->IsSwitchedOn();
    Shine(0);
    auto& place = GetTransform();
    // The steps run in order and take 0.3 s: 0.1 to swell, 0.1 to grow back with the new icon, and
    // twice 0.05 for a dip to 0.85 and back. The icon changes while the scale is zero, so the swap
    // itself is not seen.
    Tween::Sequence(&place)
        .Append(TweenScale(place, glm::vec3(1.05f), 0.1f))
        .AppendCallback([this, itemId] {
            GetTransform().SetLocalScale(glm::vec3(0));
            icon->Show(itemId, 0);
            Extensions::On(icon->Button(), [itemId] { ShowGachaDetail(itemId); });
            Extensions::PlaySound("30242");
        })
        .Append(TweenScale(place, glm::vec3(1), 0.1f))
        .AppendCallback([this, wasGold, wasRare] {
            goldBrilliance->SetActive(wasGold);
            rareBrilliance->SetActive(wasRare);
        })
        .Append(TweenScale(place, glm::vec3(0.85f), 0.05f))
        .Append(TweenScale(place, glm::vec3(1), 0.05f));
}

// ---- all of them

void GachaAnimationResult::Show(const GachaReveal& reveal) {
    constexpr float sizeAlone = 1.5f;
    for (const auto& later : {btnGroup, comnBtnReturn}) later->SetActive(false);
    things->SetBlocksPointers(false);
    things->GetTransform().SetLocalScale(glm::vec3(reveal.results.size() == 1 ? sizeAlone : 1));
    cells.Fill(reveal.results, [](GachaItem& cell, const GachaResultData& result) { cell.SetData(result); });
    progress->Show(*reveal.pool);
    ShowButtons(*reveal.pool);
    Reveal(reveal.results).Forget();
}

// The results are taken by value, since this goes on over several waits after Show, and the
// reference it was given, are gone.
Task<> GachaAnimationResult::Reveal(std::vector<GachaResultData> results) {
    const auto run = reveals.Begin();
    const double gap = results.size() == 1 ? 0.22 : 0.05;
    bool changes = false;
    for (size_t i = 0; i < results.size(); ++i) {
        cells[i].Appear();
        changes |= !results[i].pool_indemnify.empty();
        co_await Delay(gap);
        if (!run) co_return;
    }
    // Only if something changes does the full set stay for a moment: ten results appear over 0.5 s
    // and then rest for another 10 * 0.05 = 0.5 s. The changes then all start together.
    if (changes) co_await Delay(gap * double(results.size()));
    if (!run) co_return;
    for (size_t i = 0; i < results.size(); ++i)
        if (!results[i].pool_indemnify.empty()) cells[i].PlayChange(results[i].pool_indemnify);
    co_await Delay(gap);
    if (!run) co_return;
    for (const auto& later : {btnGroup, comnBtnReturn}) later->SetActive(true);
    things->SetBlocksPointers(true);
    Notify(NotifyKey::OnShowEvaluateMsg);
}

// The handlers keep the address of the pool, not a copy, so it must outlive the buttons. An offer
// swaps the one and ten buttons for cycleBtn, which draws ten again, and confirmBtn, which
// accepts.
void GachaAnimationResult::ShowButtons(const wishing_pool_data& pool) {
    const auto draw = [&pool](GachaponType type) {
        return [of = &pool, type](GachaUI& springs) { springs.Draw(*of, type); };
    };
    const bool isOffer = OffersFirst(pool);
    for (const auto& [button, type] : {std::pair(one, GachaponType::ONE), std::pair(ten, GachaponType::TEN)}) {
        button->Object().SetActive(!isOffer);
        button->Show(pool, type);
        AskSprings(*button->button, draw(type));
    }
    for (const auto& button : {cycleBtn, confirmBtn}) button->Object().SetActive(isOffer);
    AskSprings(*cycleBtn, draw(GachaponType::TEN));
    AskSprings(*confirmBtn, [of = &pool](GachaUI& springs) { springs.AcceptOffer(*of); });
}

}  // namespace client
