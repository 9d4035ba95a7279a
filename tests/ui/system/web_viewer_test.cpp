/*
 * Tests the screen that shows web pages, with a platform whose page only records what is asked of
 * it. The tests play the browser's part by calling onFinished and onMessage on the open page, then
 * look at what reached the UI events, the sign-in subscribers and the settings. Most checks follow
 * a step or two, as the screen may act on a report later than it comes.
 */
#include "core/settings/player_setting.h"
#include "core/subscriptions.h"
#include "data/state/neighbours.h"
#include "engine/asset/assets.h"
#include "engine/asset/disk_catalog.h"
#include "engine/device/services.h"
#include "engine/device/web_page.h"
#include "engine/ui/label.h"
#include "tests/support/engine_test.h"
#include "tests/support/pointer.h"
#include "ui/framework/ui_manager.h"
#include "ui/system/web_viewer_ui.h"

namespace client {
namespace {

/// A platform that shows pages within the game.
struct Pages : Viewers {
    struct Page : WebPage {
        explicit Page(Pages& of) : pages(of) { pages.open = this; }
        // Clears the pointer only if it is still its own, since a newer page may have taken the
        // place before this one is destroyed.
        ~Page() override {
            if (pages.open == this) pages.open = nullptr;
        }
        bool IsEmbedded() const override { return true; }
        bool Load(const std::string& address) override {
            pages.loaded.push_back(address);
            return true;
        }
        void Show() override { isShown = true; }
        Pages& pages;
        bool isShown = false;
    };
    std::unique_ptr<WebPage> MakeWebPage() override { return std::make_unique<Page>(*this); }
    Page* open = nullptr;
    std::vector<std::string> loaded;
};

// Records the last UI event. The test never hands it over: having one alive is enough for the
// viewer to reach it.
struct UiEvents : IUiEvents {
    void CMsgUI(int, const std::string&, const boost::json::object*) override {}
    bool SetUiEvent(const std::string& name, const boost::json::object* args) override {
        called = name + (args && args->contains("pet") ? " with its values" : "");
        return true;
    }
    void OpenInQueue(const std::vector<std::string>&, std::function<void()>) override {}
    void PlayServerVideo(const std::string&) override {}
    bool TryKeepPlayerNavigationMainScene(int, bool) override { return false; }
    std::string called;
};

class WebViewerTest : public EngineTest {
 protected:
    WebViewerTest() { Assets::Install(std::make_unique<DiskCatalog>("catalog")); }
    ~WebViewerTest() override { Platform<Viewers>::Lend(nullptr); }

    static WebViewerUI& Open(const Arg& args) {
        const auto shown = UI().Show(UIType::WebViewerUI, args);
        EXPECT_TRUE(StepUntil([&] { return shown.IsDone(); }) && shown.Result());
        Step();
        return *UI().GetComponent<WebViewerUI>(UIType::WebViewerUI);
    }
    static bool IsOpen() { return UI().CheckIsShowing(UIType::WebViewerUI); }
};

struct SignIns : ProcessWide {
    void Hear(const std::string& text) { heard += text; }
    std::string heard;
    // Declared last and so destroyed first, before the text that Hear writes to.
    Subscriptions subscriptions{this};
};

TEST_F(WebViewerTest, PagesSignInOrNameWhatToOpen) {
    const auto pages = std::make_shared<Pages>();
    Platform<Viewers>::Lend(pages);
    UiEvents events;
    SignIns signIns;
    signIns.subscriptions.Listen<&SignIns::Hear>(NotifyKey::OnAmbrelleSignIn);
    Open(std::string("https://a.test/"));

    // A page that ends in an error stays hidden. Two steps pass before the check, so a late Show
    // would be noticed too.
    pages->open->onFinished(404, "");
    Step();
    Step();
    EXPECT_FALSE(pages->open->isShown);
    pages->open->onFinished(200, "");
    Step();
    Step();
    EXPECT_TRUE(pages->open->isShown);

    // Text that is no JSON, JSON that is no object, and an object without ui_id: none of them
    // closes the viewer. Only the last is passed on as a sign-in, as the unchanged text.
    for (const char* text : {"no json", "[1]", R"({"code": "c"})"}) {
        pages->open->onMessage({{"result", text}});
        Step();
        ASSERT_TRUE(IsOpen()) << text;
    }
    EXPECT_EQ(signIns.heard, R"({"code": "c"})");
    // With a ui_id the message names a UI event instead. The values beside it go along as
    // arguments, and the viewer closes.
    pages->open->onMessage({{"result", R"({"ui_id": "PetPanel", "pet": 3})"}});
    Step();
    EXPECT_EQ(events.called, "PetPanel with its values");
    EXPECT_FALSE(IsOpen());
}

TEST_F(WebViewerTest, ClosingCallsBackOnceAndHidesOnlyWhatWasOffered) {
    Platform<Viewers>::Lend(std::make_shared<Pages>());
    int closed = 0;
    // The round without the offer has to come first: the other one stores true, which would still
    // be there afterwards.
    for (const bool offered : {false, true}) {
        auto& viewer = Open(WebViewerData{"https://a.test/", offered, [&] { ++closed; }});
        // Set silently, so the stored value has to come from the toggle's state when the viewer
        // closes. Where the choice was not offered, that state is ignored.
        viewer.Object().FindDeep<Toggle>("HideToday")->SetOnSilently(true);
        Finger().Tap(*viewer.Object().FindDeep("Close"));
        Step();
        EXPECT_FALSE(IsOpen());
        EXPECT_EQ(PlayerSetting::DailyPopup::AnnouncementHideToday(), offered);
    }
    // Opened by address alone, without a callback, so the count stays at one for each round above
    // and no old callback runs again.
    Open(std::string("https://a.test/")).Close();
    EXPECT_EQ(closed, 2);
}

}  // namespace
}  // namespace client
