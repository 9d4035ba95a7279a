/*
 * Lists developer hotkeys on a log and answers the ones that begin talks. When it starts, the
 * component asks to stay over scenes and writes one line for each key; after that it checks the
 * talk keys on every update. The keys for screens and scene events are only listed here, out of
 * the lists that HotKey and AnyKeyToSceneEvent hold.
 */
#include "app/core_system.h"
#include "app/log_mgr.h"
#include "devtools/over_scenes.h"
#include "engine/base/log.h"
#include "engine/scene/register.h"
#include "story/dialogue/dialogue_packet.h"
#include "ui/framework/screen_buttons.h"
#include "ui/framework/ui_manager.h"

namespace client {
namespace {

struct Talk {
    Key key;
    DialoguePacket::DialogueMode mode;
    const char *modeName, *id;
};
// Both the listing and the key check run over this table, so a new talk needs only a line here.
constexpr Talk talks[] = {{Key::F9, DialoguePacket::AvgMode, "AvgMode", "DG000001"},
                          {Key::F10, DialoguePacket::ILMode, "ILMode", "DS00000601"}};

/// Keys over a running game that open screens, lead to other scenes and begin talks; the screen says which does what:
/// `./play --until keys`.
class DeveloperKeys : public Component {
    DESCRIBE(DeveloperKeys, Component, FIELDS(log, screens, scenes), OPERATIONS(CheckQuitGame, ClearData, Close))

 private:
    void Started() override {
        StayOverScenes(Object());
        for (const auto& [key, screen] : screens->hotKeyList) Tell(key, NameOf(screen));
        for (const auto& [key, sceneEvent] : scenes->hotKeyList) Tell(key, fmt::format("scene event {}", sceneEvent));
        for (const auto& talk : talks) Tell(talk.key, talk.id);
    }
    void Tell(Key key, std::string_view does) { log->Log(fmt::format("{} {}", NameOf(key), does)); }

    void Update() override {
        for (const auto& talk : talks) {
            if (!Input::WasPressed(talk.key)) continue;
            Log::Info("[LobbyMain] 測試熱鍵 {} → {} {}", NameOf(talk.key), talk.modeName, talk.id);
            // Forget lets the screen open by itself, since Update is no coroutine and cannot wait
            // for it.
            UI().Show(UIType::DialogueUI, DialoguePacket{.dialogueMode = talk.mode, .arg = talk.id}).Forget();
        }
    }

    void CheckQuitGame() { CoreSystem::Instance()->CheckQuitGame(); }
    void ClearData() { CoreSystem::Instance()->ClearData(); }
    void Close() { Object().Destroy(); }

    Ref<LogMgr> log;
    Ref<HotKey> screens;
    Ref<AnyKeyToSceneEvent> scenes;
};
REGISTER(DeveloperKeys)

}  // namespace
}  // namespace client
