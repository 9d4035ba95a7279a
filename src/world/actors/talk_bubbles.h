#pragma once

#include <deque>
#include <glm/vec2.hpp>
#include <string>
#include <vector>

#include "core/singleton_base.h"

namespace engine {
class Label;
}

namespace client {

using namespace engine;

/// Lines of chatter that glide over the screen, one after the other.
class TalkCtrl : public SingletonBase<TalkCtrl> {
    DESCRIBE(TalkCtrl, SingletonBase<TalkCtrl>,
             FIELDS(talkPrefabs, startPos, endPos, speed, popTime, useAutoTalk, autoTalkTime))

 public:
    TalkCtrl() { dontDestroy = false; }

    /// The type chooses the look of the bubble.
    void Add(int talkType, const std::string& text);

 private:
    struct TextPacket {
        int talkType;
        std::string text;
    };
    struct Item {
        Ref<RectTransform> clone;
        float morph;  // how far on its way, up to 1
    };

    void Update() override;
    void Release();
    void Glide();

    std::vector<Ref<SceneObject>> talkPrefabs;
    Ref<RectTransform> startPos, endPos;
    float speed = 1;                       // ways a second
    float popTime = 1.2f, nextPop = 1.2f;  // in seconds, between two bubbles
    bool useAutoTalk = true;               // it says something by itself
    float autoTalkTime = 1, nextAutoTalk = 1;

    std::deque<TextPacket> textList;
    std::vector<Item> itemList;
};

/// Says something from time to time: one of the bubbles over somebody's head shows, and TalkCtrl repeats it.
class TalkTime : public Component {
    DESCRIBE(TalkTime, Component, FIELDS(OPTIONAL(baseImage), talks, npcType, minMaxDelayTime))

 public:
    enum class NpcType { npc01, npc02, npc03, npc04 };

    void HideTalk();

 private:
    void Started() override;
    void Update() override;
    void ShowTalk();
    void Repeat(const SceneObject& talk) const;

    Ref<SceneObject> baseImage;  // behind them
    std::vector<Ref<SceneObject>> talks;
    NpcType npcType = NpcType::npc01;
    glm::vec2 minMaxDelayTime{10, 15};  // in seconds, how long it shows
    float delayTime = 10;
    bool isShow = true;
    Ref<SceneObject> unsaid;  // shows, and may not have its text yet
};
ENUM_NAMES(TalkTime::NpcType, npc01, npc02, npc03, npc04)

/// A bubble that follows somebody on the screen, writes its text letter by letter, and goes. Nobody reads it who is too
/// far away.
class TalkUI : public Component {
    DESCRIBE(TalkUI, Component, FIELDS(OPTIONAL(target), text, letterTime, removeTime, offset, earshot))

 private:
    void Enabled() override;
    void Started() override;
    void Update() override;
    void Follow();

    Ref<Transform> target;
    Ref<Label> text;
    float letterTime = 0.2f, removeTime = 1.5f;  // in seconds; with 0 it stays
    glm::vec2 offset{-50, 200};                  // from where he is seen, in pixels
    float earshot = 34;                          // from the camera

    float written = 0;  // in seconds
};

}  // namespace client
