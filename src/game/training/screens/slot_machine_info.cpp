/*
 * Stages a duel whose winner is given beforehand. ShowAsync shares the ring of heads out between
 * the two sides; Battle then takes a list of blows and has SpinTo bring the light to a head of
 * each attacker before the hit points go down. ShowAsync has to come first, as it fills
 * gridValues, which SpinTo searches, and restores the hit points. The light's place carries over
 * from one spin to the next, and the stop button just sets a flag that SpinTo reads between steps.
 */
#include "game/training/screens/slot_machine_info.h"

#include <algorithm>
#include <cmath>

#include "core/audio_ctrl.h"
#include "core/subscriptions.h"
#include "engine/base/random.h"
#include "engine/scene/register.h"
#include "engine/scene/transform.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "ui/widgets/buttons/button_plus.h"

namespace client {

REGISTER(SlotMachineGrid)
REGISTER(SlotMachineInfo)

void SlotMachineGrid::Show(const Image& portrait, bool isPlayer) {
    beastImage->CopyLook(portrait);
    auto scale = beastImage->GetTransform().LocalScale();
    // Heads are reused from duel to duel, so the sign is put on the absolute value; a plain
    // negation would turn a head round again at the next call.
    scale.x = isPlayer ? std::abs(scale.x) : -std::abs(scale.x);
    beastImage->GetTransform().SetLocalScale(scale);
}

void SlotMachineGrid::SetGlow(bool glows) {
    glowImage->SwitchOn(glows);
}

void SlotMachineInfo::Created() {
    Extensions::On(*stopSpinButton, [this] { requestStop = true; });
}

// ---- before the duel

Task<> SlotMachineInfo::ShowAsync(std::string playerPortrait, std::string enemyPortrait, float winRate, Side winner) {
    const auto run = shows.Begin();
    winnerSide = winner;
    playerHp = enemyHp = defaultHp;
    co_await Image::ShowAll({{playerImage, playerPortrait}, {enemyImage, enemyPortrait}});
    if (!run) co_return;
    ShowHp();
    ClearGlowSelection();
    Object().SetActive(true);
    // Each side keeps at least one head, so SpinTo finds a place for either: a winRate of 0.33
    // gives lrint(6.6) = 7 heads to the player, 0 gives 1, and 1 gives 19.
    const int playerPlaces = std::clamp(int(std::lrint(winRate * gridCount)), 1, gridCount - 1);
    for (int i = 0; i < gridCount; ++i) gridValues[size_t(i)] = i < playerPlaces ? Player : Enemy;
    // Swapping each place with itself or a later one mixes the ring without changing how many
    // heads a side has.
    for (int i = 0; i < gridCount; ++i)
        std::swap(gridValues[size_t(i)], gridValues[size_t(Random::Range(i, gridCount))]);
    for (size_t i = 0; i < slotMachineGrids.size(); ++i) {
        const bool isPlayer = gridValues[i] == Player;
        slotMachineGrids[i]->Show(isPlayer ? *playerImage : *enemyImage, isPlayer);
    }
}

void SlotMachineInfo::ShowHp() {
    playerHpText->SetText(std::to_string(playerHp));
    enemyHpText->SetText(std::to_string(enemyHp));
}

void SlotMachineInfo::ClearGlowSelection() {
    for (const auto& grid : slotMachineGrids) grid->SetGlow(false);
}

// ---- the duel

/// Blows as they fall, only that one which would end the winner goes the other way.
std::vector<SlotMachineInfo::PrecalculatedRound> SlotMachineInfo::GenerateBattleResults() const {
    std::vector<PrecalculatedRound> blows;
    int hp[] = {defaultHp, defaultHp};  // by side
    while (hp[Enemy] > 0 && hp[Player] > 0) {
        // At least 1, or the loop might not end.
        const int damage = std::max(Random::Range(minDamage, maxDamage + 1), 1);
        // With the winner at 30 and a damage of 31 the winner strikes; with 29 chance decides. So
        // the winner stays above 0 and the loop ends with the other side's fall.
        const Side attacker = damage >= hp[winnerSide] ? winnerSide : Random::Range(0, 2) == Player ? Player : Enemy;
        hp[attacker == Player ? Enemy : Player] -= damage;
        blows.push_back({attacker, damage});
    }
    return blows;
}

Routine SlotMachineInfo::Battle(bool isSingleExchange) {
    const auto blows =
        isSingleExchange ? std::vector<PrecalculatedRound>{{winnerSide, defaultHp}} : GenerateBattleResults();
    for (const auto& [attacker, damage] : blows) {
        co_await SpinTo(attacker, isSingleExchange);
        int& hp = attacker == Player ? enemyHp : playerHp;
        hp = std::max(hp - damage, 0);
        ShowHp();
        if (OnRoundEnd)
            co_await OnRoundEnd({attacker, damage, playerHp, enemyHp});
        else
            co_await Delay(1);
    }
    AudioCtrl::GetInstance().Play(winnerSide == Player ? "20607" : "20606");
    if (OnBattleEnd) co_await OnBattleEnd(winnerSide);
    Notify(NotifyKey::SlotMachineOver);
}

/// Two rounds and on to a head of that side, at random; or to the next one, once somebody wants it to stop.
Routine SlotMachineInfo::SpinTo(Side side, bool isShort) {
    if (isShort) stopSpinButton->PlayClickEffect();
    // Forgets a click from before this spin. A short spin starts with the request made, so it is
    // cut down at its first step.
    requestStop = isShort;
    std::vector<int> ways;  // to each of its heads
    for (int way = 1; way <= gridCount; ++way)
        if (gridValues[size_t((currentIndex + way) % gridCount)] == side) ways.push_back(way);
    if (ways.empty()) co_return;
    // Two full rounds on top of a way of 1 to 20 make 41 to 60 steps.
    int last = ways[size_t(Random::Range(0, int(ways.size())))] + 2 * gridCount;
    for (int step = 0; step < last;) {
        // Takes the nearest fitting head that still leaves gradualStep steps to slow down in. At
        // step 12 of 47 with a head 7 places on, last becomes 19, which also ends the inner loop.
        if (std::exchange(requestStop, false))
            for (int way = gradualStep; step + way < last; ++way)
                if (gridValues[size_t((currentIndex + way) % gridCount)] == side) last = step + way;
        slotMachineGrids[size_t(currentIndex)]->SetGlow(false);
        currentIndex = (currentIndex + 1) % gridCount;
        slotMachineGrids[size_t(currentIndex)]->SetGlow(true);
        ++step;
        const int ahead = last - step;
        // Near either end the light is slow: one step from it, slowness is 1 - 1/5 = 0.8 and the
        // delay 0.02 + 0.8 * 0.18 = 0.164; from five steps on it is 0.02.
        const float slowness = std::clamp(1 - float(std::min(step, ahead)) / float(gradualStep), 0.0f, 1.0f);
        if (ahead > 0) co_await Delay(highSpeed + slowness * (lowSpeed - highSpeed));
    }
    constexpr int blinks = 3;
    // Odd turns switch the glow on, so the head is left lit after the last one.
    for (int i = 0; i < 2 * blinks; ++i) {
        co_await Delay(blinkInterval);
        slotMachineGrids[size_t(currentIndex)]->SetGlow(i % 2 != 0);
    }
}

}  // namespace client
