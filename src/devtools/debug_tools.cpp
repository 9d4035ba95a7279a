#include "app/const.h"
#include "core/singleton_base.h"
#include "devtools/gizmo_mesh.h"
#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/net/http.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/register.h"
#include "engine/ui/input_field.h"
#include "engine/ui/label.h"
#include "ui/framework/ui_manager.h"

/// Small things that a developer drops into a scene; no scene of the game has them.
namespace client {
namespace {

/// Measures how long frames take. It leaves as soon as it is made.
class FPS : public SingletonBase<FPS> {
    DESCRIBE(FPS, SingletonBase<FPS>)

 private:
    void OnAwake() override { Object().Destroy(); }
    void Update() override { deltaTime += (float(Clock::UnscaledDelta()) - deltaTime) * 0.1f; }

    float deltaTime = 0;
};
REGISTER(FPS)

/// Marks places of the world for a while.
class ServerNode : public SingletonBase<ServerNode> {
    DESCRIBE(ServerNode, SingletonBase<ServerNode>)

 public:
    Task<> CreateNode(glm::vec3 pos, float killTime) {
        GizmoMesh ball;
        ball.Sphere(pos, 0.5f);
        return ball.ShowFor(killTime, &Object());
    }
};
REGISTER(ServerNode)

/// Whether a server answers.
class PingUrl : public Component {
    DESCRIBE(PingUrl, Component, FIELDS(testUrl, timeOut, OPTIONAL(status)))

 private:
    void Started() override { Ping(testUrl).Forget(); }
    Task<bool> Ping(std::string url) {
        const auto answer = co_await SendHttp({.url = url, .method = "HEAD", .timeout = double(timeOut)}, Token());
        const bool isThere = answer.outcome == HttpAnswer::Outcome::Success;
        if (isThere)
            Log::Info("url ok: {}", url);
        else
            Log::Info("url err: {}, 錯誤: {}", url, answer.error);
        auto& told = Const::Get().addressableURL;
        told = (isThere ? "[URL ok] " : "[URL err] ") + url;
        if (status) status->SetText(told);
        co_return isThere;
    }

    std::string testUrl = "https://example.com/";
    int timeOut = 10;
    Ref<Label> status;
};
REGISTER(PingUrl)

class VideoTest : public Component {
    DESCRIBE(VideoTest, Component, OPERATIONS(OnShowVideoUI))

 private:
    void OnShowVideoUI() { UI().Show(UIType::VideoPlayerUI).Forget(); }
};
REGISTER(VideoTest)

/// Moves a panel to the page that a dropdown names.
class AutoScroll : public Component {
    DESCRIBE(AutoScroll, Component, FIELDS(rect, dropdown))

 private:
    void Enabled() override { rect->SetPosition({0, 40 * dropdown->Value(), 0}); }

    Ref<RectTransform> rect;
    Ref<Dropdown> dropdown;
};
REGISTER(AutoScroll)

}  // namespace
}  // namespace client
