/*
 * Follows the message layer from creating its services to running its handlers. The services and
 * handlers write to the log, whose lines show who was made and who heard a notice. One test runs
 * the server manager, which sets up the connection at once but begins the handlers only when the
 * game starts. The last two cover the lookup of serializers and the default of the notices.
 */
#include "core/message_layer.h"

#include "app/settings/config_setting.h"
#include "core/notice_tool.h"
#include "core/server_mgr.h"
#include "core/subscriptions.h"
#include "tests/support/engine_test.h"
#include "tests/support/log_recorder.h"
#include "ui/framework/ui_type.h"

namespace client {
namespace {

using namespace MessageLayer;
using testing::ElementsAre;
using testing::HasSubstr;

struct MessageLayerTest : EngineTest {
    LogRecorder log;
};

TEST_F(MessageLayerTest, ServicesMakeWhatTheyNeedFirst) {
    ServiceInstance::Default().GetService<ServerConnect>();
    EXPECT_THAT(log.lines, ElementsAre(HasSubstr("ServerConnect"), HasSubstr("MessageSerializerCache"),
                                       HasSubstr("MessageMatcher")));
}

TEST_F(MessageLayerTest, ReleasedHandlersHearNothing) {
    MessageHandlerManager::Create();
    MessageHandlerManager::ResetGameMessageHandlers();
    // Creating the handlers writes lines too; only those caused by the notice are to be compared.
    log.lines.clear();
    Notify(NotifyKey::SYNC_HEART);
    EXPECT_THAT(log.lines, ElementsAre(HasSubstr("OnHeart")));
    // Releasing the service has to end its listening as well, so the log stays at one line.
    ServiceInstance::Default().ReleaseService<HeartMessageHandler>();
    Notify(NotifyKey::SYNC_HEART);
    EXPECT_EQ(log.lines.size(), 1u);
}

struct StartPage : ProcessWide {
    void Open(UIType type, bool) { opened.push_back(type); }
    std::vector<UIType> opened;
    // Declared last and therefore destroyed first, so the list above still exists as long as
    // anything can be heard.
    Subscriptions subscriptions{this};
};

TEST_F(MessageLayerTest, TheServerManagerOpensTheStartPageAndBeginsTheHandlers) {
    StartPage page;
    // Listens before the manager is made, so that nothing it announces is missed.
    page.subscriptions.Listen<&StartPage::Open>(NotifyKey::CheckShowUI);
    auto config = ConfigSetting::Get();
    // One text holds host and port; the manager has to split it at the colon.
    config.hosts = {{ConfigSetting::ServerType::Local, "10.0.0.7:4099"}};
    ConfigSetting::Set(config);
    auto& manager = SceneObject::Make("Servers").Add<ServerMgr>();
    EXPECT_TRUE(ServiceInstance::Default().HasService<ServerConnect>());

    Step();
    EXPECT_THAT(page.opened, ElementsAre(UIType::StartGameUI));
    EXPECT_EQ(manager.ip, "10.0.0.7");
    EXPECT_EQ(manager.port, 4099u);
    // The connection already exists here, but the handlers wait for the notice that the game
    // starts.
    EXPECT_FALSE(ServiceInstance::Default().HasService<HeartMessageHandler>());
    Notify(NotifyKey::GS_CLIENT_STARTGAME);
    EXPECT_TRUE(ServiceInstance::Default().HasService<HeartMessageHandler>());
}

TEST_F(MessageLayerTest, EachRequestHasOneSerializer) {
    auto& services = ServiceInstance::Default();
    auto& cache = services.GetService<MessageSerializerCache>();
    // Without an entry in the matcher there is no command to send, so the request fails until the
    // next line adds one.
    EXPECT_THROW(cache.GetMessageSerializer<int>(), std::invalid_argument);
    services.GetService<MessageMatcher>().matcher.emplace(typeid(MessageSerializer<int>), MessageDefine(2, 3));
    auto& serializer = cache.GetMessageSerializer<int>();
    // The command sits above ten bits of action: 2 << 10 is 2048, and 3 makes it 2051.
    EXPECT_EQ(serializer.cmd << 10 | serializer.act, 2051);
    EXPECT_EQ(&cache.GetMessageSerializer<int>(), &serializer);
}

TEST_F(MessageLayerTest, NoticesHaveNothingButTheDefault) {
    EXPECT_THAT(NoticeTool::GetNoticeData("102", std::vector{3}), ElementsAre(3));
}

}  // namespace
}  // namespace client
