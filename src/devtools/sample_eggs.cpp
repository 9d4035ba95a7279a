/*
 * Puts egg widgets and popups on screen with made-up data. SampleEggCards writes two hatchery
 * records into the player's data before it fills four cards, and stays until OnBack. The other two
 * components open one popup with fixed arguments and destroy their own object at once, without
 * waiting for the popup to finish.
 */
#include "data/state/data_center.h"
#include "engine/scene/register.h"
#include "engine/ui/template_rows.h"
#include "game/eggs/mob_egg_factory_data.h"
#include "game/eggs/screens/egg_cd02_ui.h"
#include "game/eggs/screens/egg_detail.h"
#include "game/eggs/screens/show_care_animation.h"
#include "ui/framework/ui_manager.h"

/// Widgets and popups around eggs that no flow opens by itself: `./play --screen SampleEggCards`.
namespace client {
namespace {

using namespace engine;
using boost::json::array;

class SampleEggCards : public Component {
    DESCRIBE(SampleEggCards, Component, FIELDS(ROW(card)), OPERATIONS(OnBack))

 private:
    void Created() override {
        auto& hatchery = *Player().mobEggFactoryData;
        // Thirteen leading values, then 21 numbers of which the first six are 200 and the rest 0:
        // 34 in all. The order is the record's layout, so a value can't be moved or left out.
        array creature{3, "PT00002", 3, 10, 0, 5, 1, 1, 900, "SK100001", "SK100007", "0", "0"};
        for (int i = 0; i < 21; ++i) creature.push_back(i < 6 ? 200 : 0);
        hatchery.SetServerData(3, {1, 1, 1, 0});
        hatchery.SetServerData(1, {array{2, "IT60006", 1, 1}, creature});
        // Boxes 2 and 4 get no record here, so they depend on what the player's data already
        // holds.
        cards.Fill(std::vector{1, 2, 3, 4}, [](EggDetail& one, int box) { one.Init(box); });
    }
    void OnBack() { Object().Destroy(); }

    Ref<EggDetail> card;
    TemplateRows<EggDetail> cards{card};
};
REGISTER(SampleEggCards)

class SampleEggWait : public Component {
    DESCRIBE(SampleEggWait, Component)

 private:
    void Created() override {
        const std::vector<EggCd02UIType> ways{
            {"IT120010", "ad_day_times_01"}, {PlayerData::mobiId, ""}, {EggCd02UIType::advertisement, ""}};
        UI().Show(UIType::EggCd02UI, EggCd02UIArgs{ways, 5400}).Forget();
        Object().Destroy();
    }
};
REGISTER(SampleEggWait)

class SampleEggCare : public Component {
    DESCRIBE(SampleEggCare, Component)

 private:
    void Created() override {
        UI().Show(UIType::ShowCareAnimation, ShowCareAnimationData{"牠更喜歡你了", 70, 7, 1}).Forget();
        Object().Destroy();
    }
};
REGISTER(SampleEggCare)

}  // namespace
}  // namespace client
