/*
 * A stub screen writes its lifecycle calls into one shared list, and a fixture puts it into a test
 * catalog under several screen types, then steps the engine until a show has ended. Tests steer
 * the stubs through static switches, because the screens are built from catalog data and not by
 * the test. Those statics outlive a test, so the fixture resets them before it shows anything.
 */
#pragma once

#include "engine/scene/component.h"
#include "tests/support/engine_test.h"
#include "tests/support/log_recorder.h"
#include "tests/support/test_catalog.h"
#include "ui/framework/ui_manager.h"

namespace client {

/// Stands for any screen and notes what happens to it.
class TestUI : public UIBase {
    DESCRIBE(TestUI, UIBase)

 public:
    static inline std::vector<std::string> heard;
    static inline double preloadSeconds = 0;
    static inline bool consumesBack = false, neverReady = false;
    // OnShow compares the screen's own type with these, so one screen can throw or close itself
    // while the others behave normally.
    static inline UIType brokenType = UIType::None, emptyType = UIType::None;

 private:
    static Task<> ForEver() { co_await Delay(100); }
    // The text brings its own leading space, so an entry reads like "MailUI show".
    void Note(const char* what) { heard.push_back(std::string(NameOf(type)) + what); }
    void InitOnceEvents() override { Note(" init"); }
    Task<> OnPreLoad(Arg, CancelToken) override {
        if (preloadSeconds > 0) co_await Delay(preloadSeconds);
    }
    void OnShow(const Arg&) override {
        Note(" show");
        if (type == brokenType) throw std::runtime_error("broken");
        if (type == emptyType) Close();
        if (neverReady) loading.Track(ForEver());
    }
    void OnDisplay() override { Note(" display"); }
    void OnHide() override { Note(" hide"); }
    void OnClose() override { Note(" close"); }
    bool TryConsumeUIManagerBack() override { return consumesBack; }
};
/// With some screens of that kind, and a curtain.
class UIManagerTest : public EngineTest {
 protected:
    UIManagerTest() {
        TestUI::heard.clear();
        TestUI::preloadSeconds = 0;
        TestUI::consumesBack = TestUI::neverReady = false;
        TestUI::brokenType = TestUI::emptyType = UIType::None;
        for (const char* file : {"UI/GlobalTransitionUI.json", "UI/LoadingLongUI.json"}) catalog.TakeFromDisk(file);
        for (const auto type : {UIType::MailUI, UIType::BookUI, UIType::TeamUI, UIType::ConfirmMessage,
                                UIType::DialogueUI, UIType::MainUI3D})
            UseTestScreen(type);
        ui.ActiveLoading(false);
        Step();
    }
    void UseTestScreen(UIType type) {
        // A type named MailUI gets the key "UI/MailUI.json".
        catalog.files["UI/" + std::string(NameOf(type)) + ".json"] =
            R"({"name": "Screen", "rect": {}, "components": [{"type": "TestUI"}]})";
    }
    bool Show(UIType type) { return Finish(ui.Show(type)); }
    template <class T>
    T Finish(Task<T> task) {
        EXPECT_TRUE(StepUntil([&] { return task.IsDone(); }));
        return task.Result();
    }

    // Members are initialised in this order and before the constructor's body, so the catalog is
    // installed when the body fills it.
    TestCatalog& catalog = TestCatalog::Install();
    UIManager& ui = UI();
    LogRecorder log;
};

}  // namespace client
