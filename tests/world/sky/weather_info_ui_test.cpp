/*
 * Sends weather forecasts to the open forecast screen and reads back the times in its three slots.
 * A forecast is one array: the start time first, then one weather number for each slot to fill.
 */
#include "world/sky/weather_info_ui.h"

#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "tests/support/player_state.h"

namespace client {
namespace {

struct WeatherInfoUITest : PlayerStateTest {
    WeatherInfoUITest() {
        UI().Show(UIType::WeatherInfoUI).Forget();
        EXPECT_TRUE(Shows(UIType::WeatherInfoUI));
    }
    void Foretell(boost::json::array forecast) {
        DataPacket::CPropMix packet;
        packet.propId = int(CPropMixType::WeatherForcast);
        packet.data = std::move(forecast);
        Receive(packet);
    }
    std::vector<std::string> Slots() {
        std::vector<std::string> slots;
        for (int i = 0; i < 3; ++i) {
            const auto& slot = *UI().GetUI(UIType::WeatherInfoUI)->Object().FindDeep("Slot_" + std::to_string(i));
            slots.push_back(slot.FindDeep("Time")->Get<Label>()->Text());
        }
        return slots;
    }
};

TEST_F(WeatherInfoUITest, ForecastFillsAsManySlotsAsItHas) {
    constexpr int morning = 1700004600;  // 07:30 in Taipei
    EXPECT_THAT(Slots(), testing::ElementsAre("", "", ""));
    Foretell({morning, 3, 1, 2});
    // The slots show six-hour marks, beginning with the first one after the start: 07:30 leads to
    // 12:00.
    EXPECT_THAT(Slots(), testing::ElementsAre("12:00", "18:00", "00:00"));
    Foretell({});
    EXPECT_THAT(Slots(), testing::ElementsAre("12:00", "18:00", "00:00")) << "nothing new";
    // A shorter forecast has to empty the slots that it does not reach, or old times would remain.
    Foretell({morning, 1});
    EXPECT_THAT(Slots(), testing::ElementsAre("12:00", "", ""));
    // Five weathers meet three slots, and the last two are left out.
    Foretell({morning, 1, 2, 3, 1, 2});
    EXPECT_THAT(Slots(), testing::ElementsAre("12:00", "18:00", "00:00"));
}

}  // namespace
}  // namespace client
