#pragma once

#include <array>
#include <functional>
#include <vector>

#include "engine/scene/component.h"
#include "engine/task/generation.h"
#include "engine/task/routine.h"
#include "engine/task/task.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace client {

using namespace engine;

class ButtonPlus;

/// One of the heads around the machine.
class SlotMachineGrid : public Component {
    DESCRIBE(SlotMachineGrid, Component, FIELDS(beastImage, glowImage))

 public:
    /// The player's creature looks to the right, the other one to the left.
    void Show(const Image& portrait, bool isPlayer);
    void SetGlow(bool glows);

 private:
    Ref<Image> beastImage, glowImage;
};

/// A blow of a duel, and what is left of 100 hit points after it.
struct SlotRoundInfo {
    int attackerSide = 0, damage = 0, playerHp = 0, enemyHp = 0;
};

/// Shows a duel whose end the server has decided: light runs around a ring of heads, and whoever it stops on strikes.
class SlotMachineInfo : public Component {
    DESCRIBE(SlotMachineInfo, Component,
             FIELDS(stopSpinButton, minDamage, maxDamage, highSpeed, lowSpeed, gradualStep, blinkInterval, playerImage,
                    enemyImage, playerHpText, enemyHpText, COUNT(slotMachineGrids, 20)))

 public:
    enum Side { Enemy = 0, Player = 1 };

    /// Gets ready with the portraits at these addresses. The player's part of the ring is his chance, from 0 to 1.
    Task<> ShowAsync(std::string playerPortrait, std::string enemyPortrait, float winRate, Side winner);
    /// Strikes until one side is down, or only once, without letting the light run long. Ends with its object's being
    /// hidden, too.
    Routine Battle(bool isSingleExchange);
    /// The machine waits for these.
    std::function<Task<>(SlotRoundInfo)> OnRoundEnd;
    std::function<Task<>(Side winner)> OnBattleEnd;

    void ClearGlowSelection();

 private:
    struct PrecalculatedRound {
        Side attackerSide;
        int damage;
    };
    void Created() override;
    std::vector<PrecalculatedRound> GenerateBattleResults() const;
    Routine SpinTo(Side side, bool isShort);
    void ShowHp();

    static constexpr int gridCount = 20, defaultHp = 100;

    Ref<ButtonPlus> stopSpinButton;  // lets the light run out
    int minDamage = 25, maxDamage = 35;
    float highSpeed = 0.02f, lowSpeed = 0.2f;  // seconds from one head to the next
    int gradualStep = 5;                       // how many it takes to speed up, and to slow down
    float blinkInterval = 0.15f;
    Ref<Image> playerImage, enemyImage;
    Ref<Label> playerHpText, enemyHpText;
    std::vector<Ref<SlotMachineGrid>> slotMachineGrids;

    Side winnerSide = Player;
    std::array<Side, gridCount> gridValues{};  // whose head each place shows
    int playerHp = defaultHp, enemyHp = defaultHp;
    int currentIndex = 0;  // where the light is
    bool requestStop = false;
    Generation shows{this};
};

}  // namespace client
