/*
 * Shows chatter in two ways: as bubbles gliding over the screen, and as bubbles over heads.
 * TalkCtrl queues lines, turns one into a copied bubble each time its timer runs out, and moves
 * the copies until they arrive. TalkTime alternates between showing and hiding one of its bubbles,
 * and passes the shown text to that queue. TalkUI works apart from both, on its own timers.
 */
#include "world/actors/talk_bubbles.h"

#include <algorithm>
#include <boost/algorithm/string/replace.hpp>
#include <cmath>

#include "engine/base/clock.h"
#include "engine/base/random.h"
#include "engine/render/camera.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/register.h"
#include "engine/ui/canvas.h"
#include "engine/ui/label.h"

namespace client {

REGISTER(TalkCtrl)
REGISTER(TalkTime)
REGISTER(TalkUI)

// ---- over the screen

void TalkCtrl::Add(int talkType, const std::string& text) {
    constexpr size_t most = 20;  // more would come too late to mean anything
    if (textList.size() < most) textList.push_back({talkType, text});
}

void TalkCtrl::Update() {
    Release();
    Glide();
    if (!useAutoTalk || talkPrefabs.empty() || (nextAutoTalk -= Clock::Delta()) >= 0) return;
    nextAutoTalk = autoTalkTime;
    Add(Random::Range(0, int(talkPrefabs.size())), "還在開發");
}

void TalkCtrl::Release() {
    // The timer stands still while nothing waits, so even a lone line waits out the rest of it.
    if (textList.empty() || (nextPop -= Clock::Delta()) >= 0) return;
    nextPop = popTime;
    const auto line = textList.front();
    textList.pop_front();
    // A line whose type has no prefab is dropped, but has used up its turn.
    const bool hasLook = line.talkType >= 0 && line.talkType < int(talkPrefabs.size());
    if (!hasLook) return;
    auto& bubble = talkPrefabs[size_t(line.talkType)]->Copy(&Object());
    bubble.SetActive(true);
    bubble.Rect().SetAnchoredPosition(startPos->AnchoredPosition());
    if (auto* label = bubble.GetBelow<Label>()) label->SetText(line.text);
    itemList.push_back({&bubble.Rect(), 0});
}

void TalkCtrl::Glide() {
    for (auto& item : itemList) {
        item.morph += Clock::Delta() * speed;
        const float part = std::min(item.morph, 1.0f);
        item.clone->SetAnchoredPosition(glm::mix(startPos->AnchoredPosition(), endPos->AnchoredPosition(), part));
        // Destruction and the removal below use the same test, so no destroyed clone is left in
        // the list for the next frame.
        if (item.morph > 1) item.clone->Object().Destroy();
    }
    std::erase_if(itemList, [](const Item& item) { return item.morph > 1; });
}

// ---- over somebody's head

void TalkTime::Started() {
    delayTime = Random::Range(minMaxDelayTime.x, minMaxDelayTime.y);
    // The others begin silent; npc01 begins as shown, so his first delay ends in hiding.
    if (npcType != NpcType::npc01) HideTalk();
}

void TalkTime::Update() {
    // One frame after ShowTalk, when the label has had time to get its text; the exchange makes it
    // happen once.
    if (unsaid) Repeat(*std::exchange(unsaid, nullptr));
    if ((delayTime -= Clock::Delta()) > 0) return;
    if (isShow) {
        HideTalk();
        delayTime = Random::Range(5.0f, 10.0f);
    } else {
        ShowTalk();
        delayTime = Random::Range(minMaxDelayTime.x, minMaxDelayTime.y);
    }
}

void TalkTime::HideTalk() {
    for (const auto& talk : talks) talk->SetActive(false);
    if (baseImage) baseImage->SetActive(false);
    isShow = false;
}

void TalkTime::ShowTalk() {
    if (talks.empty()) return;
    const auto& talk = talks[size_t(Random::Range(0, int(talks.size())))];
    talk->SetActive(true);
    if (baseImage) baseImage->SetActive(true);
    isShow = true;
    unsaid = talk;
}

void TalkTime::Repeat(const SceneObject& talk) const {
    const auto* label = talk.GetBelow<Label>();
    if (auto* all = TalkCtrl::Instance(); all && label)
        all->Add(int(npcType), boost::replace_all_copy(label->Text(), "\n", ","));
}

// ---- letter by letter

void TalkUI::Started() {
    if (removeTime > 0) Object().DestroyAfter(removeTime);
}

void TalkUI::Enabled() {
    written = 0;
    text->SetVisibleCharacters(0);
}

void TalkUI::Update() {
    written += Clock::Delta();
    // At 0.2 seconds a letter, 1.1 seconds show 5 letters.
    text->SetVisibleCharacters(int(written / letterTime));
    Follow();
}

void TalkUI::Follow() {
    const auto* camera = Camera::Main();
    const auto* parent = Object().Parent();
    const auto* space = parent ? parent->RectOrNull() : nullptr;
    if (!target || !camera || !space) return;
    const auto seen = camera->ToScreen(target->Position());
    const bool isHeard = seen.z > 0 && seen.z < earshot;
    // Scaled to nothing while behind the camera or too far off, but still active, so a later frame
    // can bring it back.
    Rect().SetLocalScale(glm::vec3(isHeard ? 1 : 0));
    if (const auto place = ScreenToLocal(*space, glm::vec2(seen) + offset)) Rect().SetAnchoredPosition(*place);
}

}  // namespace client
