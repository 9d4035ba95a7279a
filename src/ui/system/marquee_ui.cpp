/*
 * Runs announcements across the screen on several lanes. MarqueeUI is notified of a message, gives
 * it to the lane with the shortest queue, and in Update asks each lane to start if it is idle. A
 * started lane is one coroutine that fades in, works through its queue and fades out; playing
 * holds its cancel source and marks the lane as busy.
 */
#include "ui/system/marquee_ui.h"

#include "app/core_system.h"
#include "core/string_tool.h"
#include "engine/base/log.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/register.h"
#include "engine/task/waits.h"
#include "engine/tween/tween.h"
#include "engine/ui/canvas.h"
#include "engine/ui/label.h"
#include "social/chat_text.h"

namespace client {

REGISTER(StandardMarquee)
REGISTER(MarqueeUI)

SystemMarqueeData::SystemMarqueeData(int index, const std::string& message, int duration, int delay, int interval)
    : index(index),
      msg(ChatText::IsQQMsg(message) ? ChatText::GetParsedQQMsg(message) : message),
      intervalTime(interval) {
    durationTimer.SetTimer(duration);
    initialTimer.SetTimer(delay);
}

const std::string& SystemMarqueeData::GetMsgAndResetInterval() {
    intervalTimer.SetTimer(intervalTime);
    return msg;
}

// ---- a lane

void StandardMarquee::Created() {
    // Its place is that of its first letter.
    marqueeText->Rect().SetPivot({0, 0.5f});
    auto style = marqueeText->Style();
    style.align = TextAlign::Left;
    marqueeText->SetStyle(style);
}

void StandardMarquee::CheckAndPlay() {
    // Update asks this every frame, and playing stays set until Stop, so a second run cannot start
    // over the first.
    if (IsPlaying() || queue.empty()) return;
    playing.emplace({Token()});
    Play(playing->Token()).Forget();
}

Task<> StandardMarquee::Play(CancelToken token) {
    marqueeContainer->Object().SetActive(true);
    co_await Fade(1, token);
    marqueeText->Object().SetActive(true);
    while (!queue.empty()) {
        marqueeText->SetText(StringTool::RemoveRichText(queue.front()));
        queue.pop_front();
        // At a speed of zero the text would never reach its end, so such a message is dropped
        // unseen.
        if (textMoveSpeed <= 0) continue;
        const float half = marqueeContainer->Rect().Width() / 2;
        // The text must leave entirely: in a panel 800 wide, a text of 200 starts at 400 and ends
        // at -600, where its right edge meets the panel's left one. A speed of 6 in a fiftieth of
        // a second is 300 a second, so that pass takes about 3.3 seconds.
        const float end = -(marqueeText->PreferredSize().x + half);
        auto& place = marqueeText->Rect();
        for (int pass = 0; pass <= loopTime; ++pass)
            for (float x = half; x > end; x -= textMoveSpeed / float(Clock::fixedStep) * Clock::UnscaledDelta()) {
                place.SetLocalPosition({x, place.LocalPosition().y, 0});
                co_await NextFrame(token);
            }
    }
    marqueeText->Object().SetActive(false);
    co_await Fade(0, token);
    Stop();
}

Task<> StandardMarquee::Fade(float to, CancelToken token) {
    constexpr float seconds = 0.5f;
    const float from = 1 - to;
    for (float part = 0; part < 1; part += Clock::UnscaledDelta() / seconds) {
        marqueeContainer->SetAlpha(from + (to - from) * part);
        co_await NextFrame(token);
    }
    marqueeContainer->SetAlpha(to);
}

void StandardMarquee::Stop() {
    HideAllContent();
    // playing is emptied before the cancel, so whatever the cancel sets off already finds the lane
    // idle.
    if (const auto run = std::exchange(playing, std::nullopt)) run->Cancel();
}

void StandardMarquee::Reset() {
    // Stopping alone would not do: with messages left, the next CheckAndPlay would start the lane
    // again.
    queue.clear();
    if (IsPlaying()) Stop();
}

void StandardMarquee::HideAllContent() {
    marqueeContainer->Object().SetActive(false);
    marqueeText->Object().SetActive(false);
}

// ---- all of them

void MarqueeUI::InitOnceEvents() {
    subscriptions.Listen<&MarqueeUI::AddStandardMarquee>(NotifyKey::AddStandardMarquee);
}

void MarqueeUI::Enabled() {
    for (const auto& lane : _marquees) lane->HideAllContent();
}

void MarqueeUI::Update() {
    for (const auto& lane : _marquees) lane->CheckAndPlay();
}

void MarqueeUI::AddStandardMarquee(const std::string& msg) {
    if (CoreSystem::IsIdle()) return Log::Info("【跑馬燈】掛機狀態將不處理跑馬燈 : {}", msg);
    Object().SetActive(true);
    Log::Info("【跑馬燈】新增跑馬燈 : {}", msg);
    // On a tie the first lane wins: with 2, 0 and 0 waiting, it is the second.
    const auto emptiest = std::ranges::min_element(
        _marquees, {}, [](const Ref<StandardMarquee>& lane) { return lane->MarqueeCacheNum(); });
    if (emptiest != _marquees.end()) (*emptiest)->EnqueueMsg(msg);
}

void MarqueeUI::ResetAllMarquee() {
    Log::Info("【跑馬燈】清空所有跑馬燈");
    for (const auto& lane : _marquees)
        if (lane) lane->Reset();
}

}  // namespace client
