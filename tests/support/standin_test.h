#pragma once

#include <deque>

#include "engine/ui/control.h"
#include "standin/game.h"
#include "tests/support/player_state.h"
#include "tests/support/pointer.h"

namespace client {

/// A player in the game's own catalog, and the stand-in server, which takes its time.
class StandinTest : public PlayerStateTest {
 protected:
    explicit StandinTest(UIType loaded) : PlayerStateTest(&PlaceOf), screen(loaded) {
        account.send = [this](ByteView frame) { server.SendFrame(frame); };
    }
    static std::string PlaceOf(const std::string& address) {
        return address.starts_with("Scenes/") ? SmallWorld::PlaceOf(address) : "catalog/" + address;
    }

    static bool CanPress(std::string_view name) {
        const auto* object = Scenes::Find(name);
        return object && object->IsActive() && object->Get<Control>()->IsInteractable();
    }
    /// Once that is possible.
    void Press(std::string_view name) {
        ASSERT_TRUE(PlayUntil([name] { return CanPress(name); })) << name;
        Finger().Tap(name);
    }

    /// Frames with what the server answers, until the condition holds.
    template <class Condition>
    bool PlayUntil(Condition condition, int atMost = 10000) {
        for (int i = 0; i < atMost; ++i) {
            if (condition()) return true;
            const bool isLoading = !UI().CheckIsShowing(screen) || UI().IsSceneTransitionRunning();
            if (isLoading) std::this_thread::sleep_for(std::chrono::milliseconds(1));
            Play(isLoading ? 0.002 : 0.1);
        }
        return false;
    }
    void Wait(double seconds = 1) {
        for (double passed = 0; passed < seconds; passed += 0.1) Play(0.1);
    }
    void Play(double seconds) {
        Step(seconds);
        for (const auto& request : server.ReadRequests()) {
            ++requests[request.packetId];
            if (!isDeaf) asked.push_back({Clock::Time() + lateness, request});
        }
        while (!asked.empty() && asked.front().first <= Clock::Time()) {
            game.Answer(account, asked.front().second);
            asked.pop_front();
        }
    }

    const UIType screen;  ///< until it shows, time passes slowly: it may still load
    standin::Game game;
    standin::Player& account = game.PlayerOf("user-settled");
    std::deque<std::pair<double, standin::Request>> asked;
    std::map<int, int> requests;  ///< how many there were, by their packet's number
    double lateness = 0.3;
    bool isDeaf = false;
};

}  // namespace client
