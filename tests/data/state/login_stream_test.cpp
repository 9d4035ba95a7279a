/*
 * Runs the whole program from start to login, plays a recorded-style server stream into the
 * network client and checks that every tested domain of the player's state is filled. LoadTables()
 * must finish before Play() feeds the enciphered bytes in random pieces, and ExpectEverything()
 * then reads the result from Player(). The one test does this twice with a restart in between, so
 * data left over from the first run, or state the restart fails to prepare again, would show up.
 */
#include "app/const.h"
#include "app/main_flow.h"
#include "app/start_up_states.h"
#include "collection/book_list_data.h"
#include "collection/fashion_base.h"
#include "core/common_services.h"
#include "core/settings/player_setting.h"
#include "data/state/data_center.h"
#include "data/state/unlock_data.h"
#include "engine/asset/assets.h"
#include "engine/asset/disk_catalog.h"
#include "engine/asset/scene_loader.h"
#include "engine/base/random.h"
#include "engine/scene/scenes.h"
#include "game/eggs/mob_egg_factory_data.h"
#include "game/farm/idle_income.h"
#include "game/farm/pet_gene.h"
#include "game/pets/pet_spirit.h"
#include "game/pets/treasure.h"
#include "game/stages/episode.h"
#include "game/training/beast_master_data.h"
#include "meta/inventory/packet_data.h"
#include "meta/offers/battle_pass_data.h"
#include "meta/offers/bundle.h"
#include "meta/shop/gacha_data.h"
#include "meta/shop/mall_data.h"
#include "meta/shop/store_data.h"
#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"
#include "net/network.h"
#include "social/guild_data.h"
#include "social/mail_box_data.h"
#include "standin/game.h"
#include "story/events/activity_data.h"
#include "story/events/event_models.h"
#include "story/events/nightmare_stage.h"
#include "story/quests/quest_data.h"
#include "story/quests/storyline_group.h"
#include "tests/support/engine_test.h"
#include "tests/support/log_recorder.h"
#include "ui/framework/loading_ui.h"
#include "ui/framework/ui_manager.h"
#include "world/maps/world_state.h"

namespace client {
namespace {

/// The program with all its tables, and a server whose bytes arrive in pieces.
class LoginStreamTest : public EngineTest {
 protected:
    // Puts the loading state into the main flow and steps frames until its callback fires. A
    // failed ASSERT leaves only this function, not the test that called it.
    static void LoadTables() {
        bool isLoaded = false;
        const auto state = std::make_shared<LoadDataState>();
        state->callback = [&] { isLoaded = true; };
        CommonServices::MainFlowManager().SetState(state);
        ASSERT_TRUE(StepUntil([&] { return isLoaded; }));
    }
    // The login screen may already be open beneath the loading screen, so both conditions are
    // needed before going on.
    static bool AtLogin() { return UI().CheckIsShowing(UIType::LoginUI) && !LoadingUI::Showing(); }

    // Feeds the frames the way a socket would. They are joined and enciphered as one run, so the
    // pieces can end in the middle of a frame and the client has to put the messages together
    // again.
    static void Play(const std::vector<Bytes>& frames) {
        // Both calls put the connection into its opening state and must come before the first
        // bytes; the second run depends on that as well.
        Network::ServerManager().FirstPacketLPCTalkVersion(GAME_SERVER_ID, {});
        auto& client = Network::ClientManager();
        client.ResetFirstReceive(GAME_SERVER_ID, {});
        standin::ClientLink link;
        Bytes all;
        for (const auto& frame : frames) all.insert(all.end(), frame.begin(), frame.end());
        const auto bytes = link.Encipher(all);
        constexpr size_t tag = 64;  // opens the connection, and comes whole
        for (size_t at = 0; at < bytes.size();) {
            // The first piece is exactly the opening tag, the others have random sizes. The outer
            // minimum cuts the last piece to what is left, so the view never runs past the end.
            const size_t size = std::min(bytes.size() - at, at == 0 ? tag : size_t(Random::Range(1, 2000)));
            client.ResolvePacket(GAME_SERVER_ID, ByteView(bytes).subspan(at, size));
            client.ReadNetProtocol(GAME_SERVER_ID);
            at += size;
        }
        // Reads on after the last piece to work off messages still waiting. The number of reads
        // grows with the stream: 120 frames give 120 / 50 + 1 = 3.
        for (size_t i = 0; i < frames.size() / 50 + 1; ++i) client.ReadNetProtocol(GAME_SERVER_ID);
    }

    static void ExpectEverything();
};

// The expected values belong to the "user-settled" stream and must change with it. Most checks let
// the function run on after a failure, so one run shows all the domains that are wrong.
void LoginStreamTest::ExpectEverything() {
    const auto& state = Player();
    const auto& player = state;
    EXPECT_EQ(player.Name(), "Lin");
    EXPECT_EQ(player.coin, 12000);
    EXPECT_EQ(player.mobi, 340);
    EXPECT_EQ(player.character->ModelName, "Boy1.prefab");
    EXPECT_TRUE(player.character->IsWearingAvatarPart(4, "AT24002"));
    EXPECT_EQ(state.bagData->petCapacity, 90);

    // Checked with ASSERT because the lines below dereference entries found in this list.
    ASSERT_EQ(state.pets.Size(), 7);
    // Find gives a pointer to the stored pointer, hence the two stars.
    const auto& second = **state.pets.Find("player-1-pet-1");
    EXPECT_EQ(second.data.Name(), "PTN002");
    EXPECT_EQ(second.skills.size(), 1);
    EXPECT_EQ(second.fields[0], 2);
    EXPECT_EQ(state.treasures.Size(), 4);
    EXPECT_EQ((*state.treasures.Find("player-1-gem-7"))->data.Rarity(), 4);
    EXPECT_EQ((*state.teams.Find(1))->name, "A");
    EXPECT_EQ((*state.teams.Find(1))->treasures[0]->guid, "player-1-gem-6");
    EXPECT_EQ((*state.petSpirits.Find("PT00001"))->level, 3);

    EXPECT_EQ(state.packetData->propItemList.Size(), 2);
    EXPECT_EQ(state.packetData->AmountOf("IT00500"), 20);
    EXPECT_EQ(state.petPotions.Size(), 2);
    EXPECT_TRUE(state.packetData->noticeReadState.HasUnreadPropNotice());
    EXPECT_EQ(state.storeData->GetStoreItemList(1)->front()->sid, 1);
    EXPECT_EQ(state.MallData->GetStock(101), 1);
    EXPECT_EQ(state.gachaServerData->GachaBonusLogs("POOL01").total, 12);
    // The countdown goes on while the test runs, so a minute of difference is allowed.
    EXPECT_NEAR(state.bundles->BundlesMinCountdown(), 900, 60);
    EXPECT_TRUE(state.battlePassData->HasBattlePassReward(PassKind::Festival));
    EXPECT_EQ(state.paidCardDatas[0].remainingDays, 12);

    // The last stage of the first episode is open and that of the second is not: the player stands
    // in the second, which GetLatestEpisode must confirm.
    EXPECT_TRUE((*state.episodes.Find("EP00101"))->stages.back()->unlock);
    EXPECT_FALSE((*state.episodes.Find("EP00102"))->stages.back()->unlock);
    EXPECT_EQ(state.GetLatestEpisode(EpisodeType::Adventure), "EP00102");
    EXPECT_TRUE(state.sceneryData->weatherData);
    EXPECT_TRUE(state.exploreData->IsZoneOpen(1));
    EXPECT_TRUE(state.miniMap->HasRedDot(MiniMap::Incubator));

    EXPECT_EQ(state.beastMasterData->PlayerLv, 7);
    EXPECT_EQ(state.beastMasterData->GetUnlockProphecyList().size(), 3);
    EXPECT_EQ(state.mobEggFactoryData->GetHatchData(2)->Type, HatchData::Egg);
    EXPECT_EQ(state.mobEggFactoryData->GetHatchData(3)->BaseAttributes.MaxHp, 430);
    EXPECT_TRUE(state.mobEggFactoryData->HasEmptySlot());
    EXPECT_EQ(state.petGene->fullMateingInfo.at(0).guid02, "player-1-pet-3");
    EXPECT_EQ(state.idleInCome->petGuids.size(), 2);

    EXPECT_EQ(state.questData->GetQuestItems(QuestType::U_DAILY).size(), 6);
    EXPECT_EQ(state.questData->GetQuestItems(QuestType::U_DAILY).front()->state, QuestItem::Complete);
    // Two neighbouring ids mark the border between what is unlocked and what is not.
    EXPECT_TRUE(state.storylineGroup->CheckIsUnlock(1, "PL10010"));
    EXPECT_FALSE(state.storylineGroup->CheckIsUnlock(1, "PL10011"));
    EXPECT_TRUE(state.unlockData->IsUnlockSystem("bag_main"));
    EXPECT_TRUE(state.activityData->IsActive("EVENT008"));
    EXPECT_EQ(state.moonFesData->CurrentQuestion, 2);
    EXPECT_EQ(state.meetingMagpieBridgeData->RewardAmount, 2);
    EXPECT_TRUE(state.nightmareStageActivityData->TryGetReadyState("EVENT030")->CanChallenge());
    EXPECT_GT(state.zongziCoalitionActivityData->NorthZongziRatio(), 0.5f);

    EXPECT_GT(state.mailBoxData->UnreadMailCount, 0);
    EXPECT_EQ(state.guildData->curGuildId, "guild-1");
    EXPECT_TRUE(state.fashionBase->IsOwned("AT24101"));
    EXPECT_TRUE(state.BookListData->MedeldexNotice());
    // These flags are static members of DataCenter, not part of the player's state, and tell that
    // the item and quest messages have been taken in.
    EXPECT_TRUE(DataCenter::isFinishUserItem && DataCenter::isFinishUserQuest);
}

TEST_F(LoginStreamTest, FillsEveryDomainAndAgainAfterARestart) {
    // Replaces the test catalogue with the one on disk before the first scene is loaded, so that
    // scene and tables come from real files.
    Assets::Install(std::make_unique<DiskCatalog>("catalog"));
    engine::LoadScene("Init").Forget();
    // The second round starts from what RestartGame() leaves behind and must reach the same state.
    for (int run = 0; run < 2; ++run) {
        ASSERT_TRUE(StepUntil(AtLogin));
        LoadTables();
        PlayerSetting::Login::account = "lin";
        PlayerSetting::Login::serverId = 1;
        // Created only now, and anew for each run, so that just the errors logged from the stream
        // onwards count.
        LogRecorder log;
        Play(standin::Game().LoginStream("user-settled"));
        EXPECT_THAT(log.errors, testing::IsEmpty());
        ExpectEverything();

        // This reference is used again after the restart, so the restart has to clear the state in
        // place and not replace the object.
        const auto& state = Player();
        // From here to the restart, traces are left in separate places: a saved unlock, a target
        // to walk to and a request to enter an area. Each is checked afterwards, since each could
        // otherwise reach the next player.
        state.unlockData->SavePlayerPrefsUnlockData("bag_main");
        Const::Get().MoveToNpc = "NC00012";  // on his way out of a fight
        CommonServices::ServerManager().SClick.SendData("enter_area", "1");
        CommonServices::MainFlowManager().RestartGame();
        // One frame passes before the checks, so that the restart can take effect.
        Step();
        EXPECT_EQ(Const::Get().MoveToNpc, "");
        EXPECT_FALSE(CommonServices::ConsumeEnterAreaRequested());
        EXPECT_TRUE(state.pets.IsEmpty());
        EXPECT_FALSE(state.unlockData->IsPlayIconUnlockAnimation("bag_main")) << "for whoever plays next";
    }
}

}  // namespace
}  // namespace client
