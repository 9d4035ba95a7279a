#include "core/message_layer.h"

#include "core/notice_tool.h"
#include "core/subscriptions.h"
#include "tests/support/engine_test.h"
#include "tests/support/log_recorder.h"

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
    log.lines.clear();
    Notify(NotifyKey::SYNC_HEART);
    EXPECT_THAT(log.lines, ElementsAre(HasSubstr("OnHeart")));
    ServiceInstance::Default().ReleaseService<HeartMessageHandler>();
    Notify(NotifyKey::SYNC_HEART);
    EXPECT_EQ(log.lines.size(), 1u);
}

TEST_F(MessageLayerTest, EachRequestHasOneSerializer) {
    auto& services = ServiceInstance::Default();
    auto& cache = services.GetService<MessageSerializerCache>();
    EXPECT_THROW(cache.GetMessageSerializer<int>(), std::invalid_argument);
    services.GetService<MessageMatcher>().matcher.emplace(typeid(MessageSerializer<int>), MessageDefine(2, 3));
    auto& serializer = cache.GetMessageSerializer<int>();
    EXPECT_EQ(serializer.cmd << 10 | serializer.act, 2051);
    EXPECT_EQ(&cache.GetMessageSerializer<int>(), &serializer);
}

TEST_F(MessageLayerTest, NoticesHaveNothingButTheDefault) {
    EXPECT_THAT(NoticeTool::GetNoticeData("102", std::vector{3}), ElementsAre(3));
}

}  // namespace
}  // namespace client
