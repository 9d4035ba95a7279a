/*
 * Plays the stage screen against a fake server: packets go in through Receive, taps and key
 * presses drive the screen, and the requests it sends are compared as text. The fixture gives the
 * player one pet, one team and one unlocked stage, and tests add episodes, tries or tickets to
 * that. Opening a screen throws away what was requested so far, so a check sees only what came
 * after. The last tests cover the entrances of a boss and closing the screen when a camera or map
 * fails.
 */
#include "game/stages/screens/stage_ui.h"

#include "engine/scene/register.h"
#include "engine/task/waits.h"
#include "engine/ui/label.h"
#include "game/fight/fight_controller.h"
#include "game/fight/fight_data.h"
#include "net/mud_client_mgr.h"
#include "tests/support/player_state.h"
#include "tests/support/pointer.h"

namespace client {
namespace {

using boost::json::array;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

class StageUITest : public PlayerStateTest {
 protected:
    StageUITest() {
        FightController::Get();  // hears where a fight comes from
        AddPet("pet-1", "PT00001", 100);
        // These uses all point to team 1, the one SetTeam fills, so a single call changes who
        // fights in each kind of stage tested here.
        for (const auto use : {TeamUse::Adventure, TeamUse::Resource, TeamUse::TowerInfinite, TeamUse::BossUnlimited})
            Receive<DataPacket::CPetParty>(1, {int(use), 1});
        SetTeam("pet-1");
        Unlock(EpisodeType::Adventure, "EP00101", "SG101001");
    }

    void SetTeam(const std::string& pet) {
        // Entry 0 is the team's number and entry 1 its first place; the places left at "0" are
        // empty. SetTeam("0") therefore leaves nobody in the team.
        array team(15, "0");
        team[0] = 1;
        team[1] = pet;
        Receive<DataPacket::CPetParty>(2, team);
    }
    void Unlock(int type, const std::string& episode, const std::string& stage) {
        DataPacket::CEpisodeUnlock unlock;
        unlock.epType = uint8_t(type);
        unlock.epId = episode;
        unlock.stageId = stage;
        Receive(unlock);
    }
    /// An episode of that kind with that one stage.
    void AddEpisode(const std::string& id, int type, const std::string& stageId, const std::string& ticket = "") {
        episode_data episode;
        episode.episode_id = id;
        episode.expend_it_id = ticket;
        episode.episode_type = type;
        episode.stage_id_1 = stageId;
        Table<episode_data>().Alter(episode);
        // Copying a complete row keeps the new stage playable; only its id differs from SG101001.
        auto stage = *Find<stage_data>("SG101001");
        stage.stage_id = stageId;
        Table<stage_data>().Alter(stage);
        // Both rows are in their tables before the packet that names them arrives.
        Unlock(type, id, stageId);
    }
    void SetTries(const std::string& episode, int left) {
        DataPacket::CEpisodeStat tries;
        tries.epId = episode;
        tries.timesLeft = uint8_t(left);
        Receive(tries);
    }

    void BeginFight() {
        DataPacket::CFight begins;
        begins.cmd = uint8_t(CFightCmd::CombatStart);
        Receive(begins);
        Step();
    }

    void Open(const std::string& stageId) {
        UI().Show(UIType::StageUI, stageId).Forget();
        // A failed ASSERT leaves only this helper, not the test that called it.
        ASSERT_TRUE(Shows(UIType::StageUI));
        Step();
        // Drops what opening the screen has sent, so that it is not mistaken for the result of a
        // tap.
        server.TakeRequests();
    }
    StageUI& Screen() { return *UI().GetComponent<StageUI>(UIType::StageUI); }
    std::vector<std::string> Requests() {
        Pass(0.1);
        return server.TakeRequests();
    }
};

TEST_F(StageUITest, AFightIsAskedForOnceAndMayBeginLate) {
    Open("SG101001");
    // In the first round the server refuses, and the button must work again, since the second
    // round expects a request of its own. In the second round the server stays silent, and the
    // request remains open: the tap after the loop must send nothing.
    for (const bool isRefused : {true, false}) {
        Finger().Tap("Battle");
        Screen().CheckBattle();
        EXPECT_THAT(Requests(), ElementsAre("SFight(SG101001, [])")) << "once, however often he taps";
        if (isRefused) {
            DataPacket::CMsgUI refusal;
            refusal.uiType = uint8_t(ProtocolFunc::CMsgUIType::MSG_UI_POPUP);
            Receive(refusal);
        }
        Step(isRefused ? 1 : 16);
        Step();
        EXPECT_FALSE(FightController::Get().IsStageBattle());
        Step(3);
        Step();
    }
    Finger().Tap("Battle");
    EXPECT_THAT(Requests(), IsEmpty()) << "the server may only be slow";
    // The start that was missing in the silent round arrives now, long after its request.
    BeginFight();
    Finger().Tap("Battle");
    BeginFight();
    // The same wait as in the silent round, but after the start: it must not take the battle back.
    Step(16);
    EXPECT_TRUE(FightController::Get().IsStageBattle());
}

TEST_F(StageUITest, AFightThatBeginsAfterAnotherWordOfTheServerIsStillThatOfItsStage) {
    Open("SG101001");
    Finger().Tap("Battle");
    Requests();
    // The same popup packet serves as the refusal in the test above. Here it is unrelated news,
    // and the start that follows must still count as a stage battle.
    DataPacket::CMsgUI news;
    news.uiType = uint8_t(ProtocolFunc::CMsgUIType::MSG_UI_POPUP);
    Receive(news);
    Step(1);
    Step();
    BeginFight();
    EXPECT_TRUE(FightController::Get().IsStageBattle());
}

TEST_F(StageUITest, NobodyFightsWhoMayNot) {
    AddEpisode("EP02001", EpisodeType::WorldBoss, "SG410001");
    AddEpisode("EP00701", EpisodeType::Resource, "SG150001");
    auto tower = *Find<stage_data>("SG101002");
    tower.stage_res_type = "111";
    tower.stage_res_variable = "7";  // nobody is of that element
    Table<stage_data>().Alter(tower);

    // No tries have arrived for the first two episodes, and the third stage has a restriction that
    // nobody meets, so none of the three may send a request.
    for (const char* stageId : {"SG410001", "SG150001", "SG101002"}) {
        Open(stageId);
        Screen().CheckBattle();
        EXPECT_THAT(Requests(), IsEmpty()) << stageId;
        UI().Close(UIType::ConfirmMessage);
    }
    SetTries("EP02001", 1);
    SetTries("EP00701", 1);
    for (const char* stageId : {"SG410001", "SG150001"}) {
        SetTeam("pet-1");
        Open(stageId);
        // The team is emptied after the screen has opened: what counts is the team at the moment
        // of the check. Putting the pet back lets the same screen send its request, which shows
        // that nothing else stood in the way.
        SetTeam("0");
        Screen().CheckBattle();
        EXPECT_THAT(Requests(), IsEmpty()) << "nobody is in the team";
        UI().Close(UIType::ConfirmMessage);
        SetTeam("pet-1");
        Screen().CheckBattle();
        EXPECT_THAT(Requests(), ElementsAre(HasSubstr(stageId)));
        // Answers the request, so that none is still pending when the next stage opens.
        BeginFight();
    }
}

TEST_F(StageUITest, TicketsShowAsTheyArrive) {
    AddEpisode("EP00701", EpisodeType::Resource, "SG150001", "IT00500");
    Open("SG150001");
    DataPacket::CMaterialUpdate tickets;
    tickets.guid = "IT00500";
    tickets.amount = 7;
    // The screen is already open, so the label has to follow the packet without being shown anew.
    Receive(tickets);
    EXPECT_THAT(Screen().Object().FindDeep("Tickets")->GetBelow<Label>()->Text(), HasSubstr("7 / "));
}

TEST_F(StageUITest, AVictoryLeadsToTheNextStage) {
    Open("SG101001");
    // Hidden, not closed: the screen that comes back was opened for SG101001 and has to take the
    // next stage from fightData instead.
    UI().Hide(UIType::StageUI);
    Unlock(EpisodeType::Adventure, "EP00101", "SG101002");
    Player().fightData->isNext = true;
    Player().fightData->nextStageId = "SG101002";
    UI().Display(UIType::StageUI);
    Screen().CheckBattle();
    EXPECT_THAT(Requests(), ElementsAre("SFight(SG101002, [])"));
}

TEST_F(StageUITest, TheWayInToABossEndsWithAScreenThatCanBeUsed) {
    NextStageEntrance() = StageEntrance::Boss;
    Open("SG101001");
    // An entrance serves one opening. If it were not set back to Plain, the next stage would be
    // entered like a boss as well.
    EXPECT_EQ(NextStageEntrance(), StageEntrance::Plain);
    Finger().Tap("Battle");
    EXPECT_THAT(Requests(), IsEmpty()) << "the panel waits outside";
    Screen().CompleteBossStageEnterTransitionImmediately();
    Finger().Tap("Battle");
    EXPECT_THAT(Requests(), testing::SizeIs(1)) << "although no step was played";
}

Task<> FailLater() {
    // The delay makes the failure come while the closing screen is already waiting for the camera,
    // not at the moment it asks.
    co_await Delay(1);
    throw std::runtime_error("no camera");
}

TEST_F(StageUITest, TheCameraOfABossGoesBackOnceBeforeTheScreenCloses) {
    NextStageEntrance() = StageEntrance::BossCinematic;
    Open("SG101001");
    Finger().Tap("Battle");
    EXPECT_THAT(Requests(), IsEmpty()) << "the camera is on its way";
    int exits = 0;
    Screen().cinematic.RegisterExit([&exits] {
        ++exits;
        return FailLater();
    });
    Screen().cinematic.FadeIn(0).Forget();
    Finger().Press(Key::Escape);
    // The second press arrives while the first exit is still in its delay, and must not start
    // another one. For the same reason the screen is still showing below.
    Finger().Press(Key::Escape);
    EXPECT_EQ(exits, 1);
    EXPECT_TRUE(UI().CheckIsShowing(UIType::StageUI));
    EXPECT_TRUE(StepUntil([] { return !UI().GetUI(UIType::StageUI); })) << "even if the camera cannot go back";
}

/// Stands for the map and for what is on it.
class BrokenMap : public UIBase, public IZoomingMap {
    DESCRIBE(BrokenMap, UIBase)

 private:
    Task<bool> ZoomOutFrom(UIType) override {
        throw std::runtime_error("no way back");
        // Never reached, but it makes the function a coroutine. Without it the exception would
        // leave the call itself instead of passing through the Task.
        co_return true;
    }
};
// The JSON below names the component by its type, so the type has to be registered under that
// name.
REGISTER(BrokenMap)

TEST_F(StageUITest, ClosesEvenIfTheMapCannotGoBack) {
    auto& catalog = SmallWorld::InstallWithTroubles();
    for (const auto type : {UIType::BigMapUI, UIType::AdventureMap}) {
        // Both maps are replaced by a bare node that carries the failing component, so whichever
        // one is asked to zoom out throws.
        catalog.files["UI/" + std::string(NameOf(type)) + ".json"] =
            R"({"name": "Map", "rect": {}, "components": [{"type": "BrokenMap"}]})";
        UI().Show(type).Forget();
        ASSERT_TRUE(Shows(type));
    }
    Open("SG101001");
    Finger().Press(Key::Escape);
    EXPECT_TRUE(StepUntil([] { return !UI().GetUI(UIType::StageUI); }));
    EXPECT_TRUE(UI().CheckIsShowing(UIType::BigMapUI));
}

}  // namespace
}  // namespace client
