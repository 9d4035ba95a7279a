/*
 * Drives the resource map screen with server packets and button clicks, then checks which dialogs
 * open and which requests reach the test server. The fixture fills the tables with one episode of
 * type 7 and its single stage before it opens the screen. Small helpers then report a clear or the
 * tries left, and a click on the sweep button shows how the screen decides. The last test leaves
 * the map aside and watches the animation that sends the sweep request itself.
 */
#include "world/maps/resource_map.h"

#include "app/advertisement_data.h"
#include "data/tables/rows/stage_data.h"
#include "meta/inventory/screens/link_info_use_page.h"
#include "tests/support/player_state.h"
#include "tests/support/pointer.h"
#include "ui/widgets/buttons/button_plus.h"

namespace client {
namespace {

using testing::ElementsAre;

/// The crystal mine, which nobody has fought in yet.
struct ResourceMapTest : PlayerStateTest {
    ResourceMapTest() {
        Table<episode_data>().Alter(
            {.episode_id = "EP00701", .episode_type = 7, .expend_it_id = "IT_TICKET", .stage_id_1 = "SG1"});
        Table<stage_data>().Alter({.stage_id = "SG1"});
        UI().Show(UIType::ResourceMap).Forget();
        EXPECT_TRUE(Shows(UIType::ResourceMap));
        // Requests caused by opening the screen are dropped here, so that a test starts with an
        // empty list.
        server.TakeRequests();
    }
    void Sweep() {
        UI().GetUI(UIType::ResourceMap)->Object().FindDeep<ButtonPlus>("Sweep")->Click();
        Step();
    }
    void Clear() {
        DataPacket::CEpisodeClear packet;
        packet.epType = 7;
        packet.epId = "EP00701";
        packet.stageId = "SG1";
        Receive(packet);
    }
    void Left(int tries) {
        DataPacket::CEpisodeStat packet;
        packet.epType = 7;
        packet.epId = "EP00701";
        // The count travels in one byte, so tries must lie between 0 and 255.
        packet.timesLeft = uint8_t(tries);
        Receive(packet);
    }

    Finger finger;
};

TEST_F(ResourceMapTest, WhatCannotBeSweptIsNotAskedFor) {
    Left(3);
    Sweep();
    EXPECT_FALSE(UI().CheckIsShowing(UIType::LinkInfoUsePage)) << "nothing is cleared yet";
    Clear();
    // The stage is cleared by now, so the missing tries alone have to stop this sweep.
    Left(0);
    Sweep();
    EXPECT_FALSE(UI().CheckIsShowing(UIType::LinkInfoUsePage)) << "no tries are left";
    EXPECT_FALSE(UI().CheckIsShowing(UIType::ConfirmMessage)) << "nor a film";
    Left(3);
    Sweep();
    EXPECT_TRUE(Shows(UIType::LinkInfoUsePage));
}

TEST_F(ResourceMapTest, AFilmPaysForOneMoreSweep) {
    // No tries are reported in this test, so the click leads to the confirmation and not to
    // LinkInfoUsePage.
    Clear();
    enum { OneAdCount = 2 };
    Receive<DataPacket::CResourceEpisode>(OneAdCount, {"EP00701", 1});
    Player().advertisementData->isAdMobOn = false;  // the server gives it at once
    Sweep();
    ASSERT_TRUE(Shows(UIType::ConfirmMessage));
    server.TakeRequests();
    finger.Tap("Confirm");
    Pass(0.05);
    EXPECT_THAT(server.TakeRequests(), testing::Contains("SResourceEpisode(EP00701, 0)"));
}

TEST_F(ResourceMapTest, TheServerIsAskedOnceWhoeverEndsTheAnimation) {
    UI().Show(UIType::StageRaidsAnimation, StageRaidsAnimationData{7, "EP00701"}).Forget();
    ASSERT_TRUE(Shows(UIType::StageRaidsAnimation));
    // Going back ends the animation early. The loop then runs 40 steps of 0.1, about four seconds,
    // so that a second request from the animation's own end would be caught too.
    UI().Back();
    std::vector<std::string> requests;
    for (int i = 0; i < 40; ++i) {
        Step(0.1);
        for (const auto& request : server.TakeRequests())
            if (request.starts_with("SResource")) requests.push_back(request);
    }
    EXPECT_THAT(requests, ElementsAre("SResourceEpisode(EP00701, 7)"));

    // Without its data the animation has no episode to ask for, so it has to close by itself and
    // send nothing.
    UI().Show(UIType::StageRaidsAnimation).Forget();
    Pass(0.1);
    EXPECT_FALSE(UI().CheckIsShowing(UIType::StageRaidsAnimation)) << "there is nothing to sweep";
    EXPECT_THAT(server.TakeRequests(), testing::Not(testing::Contains(testing::HasSubstr("SResource"))));
}

}  // namespace
}  // namespace client
