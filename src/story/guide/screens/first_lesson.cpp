/*
 * Walks through the abilities of the mask one stage after another: plain words, a mask over a
 * scene object, a long press, a picture course, a lit button, a cloned target and a tip. The
 * stages hand out the same callback, which sets one shared flag, and then wait until that flag has
 * been taken. A stage whose button is not found is passed over, and nothing at all happens without
 * a mask component.
 */
#include "story/guide/screens/first_lesson.h"

#include "engine/scene/rect_transform.h"
#include "engine/scene/scenes.h"
#include "engine/task/waits.h"
#include "story/guide/screens/tutorial_mask_ui.h"
#include "story/guide/screens/tutorial_picture_ui.h"
#include "ui/framework/ui_manager.h"

namespace client {
namespace {

Task<Ref<SceneObject>> Find(std::string name) {
    co_return Scenes::Find(name);
}

}  // namespace

Task<> TryOutTutorialMask() {
    const Ref<TutorialMaskUI> mask = UI().GetComponent<TutorialMaskUI>(UIType::TutorialMaskUI);
    if (!mask) co_return;
    // Shared, since the callbacks given away may still be held elsewhere when this coroutine has
    // ended.
    const auto isDone = std::make_shared<bool>(false);
    const auto next = [isDone] { *isDone = true; };
    // Reads and clears the flag in one go, so one press ends one wait: the press that ends the
    // opening words leaves false behind for step1.
    const auto done = [&] { return Until([isDone] { return std::exchange(*isDone, false); }, mask); };
    const auto on = [](const char* name) -> RectTransform* {
        auto* found = Scenes::Find(name);
        return found ? found->RectOrNull() : nullptr;
    };

    mask->ResetContent();
    mask->Object().SetActive(true);
    mask->SetSpeakerContentTarget("開始測試教學階段", next);
    co_await done();

    // The words of step1 are set either way, but without a target nobody could press it, and
    // waiting for the flag would not end.
    const bool isShown = co_await mask->SetMaskTarget(Find("CH_m01101"), [] { return Camera::Main(); }, {.next = next});
    mask->SetSpeakerContent("step1. 點擊藍寶石並有提示訊息");
    if (isShown) co_await done();

    mask->ResetContent();
    if (auto* button = on("Button1")) {
        mask->SetMaskTarget(*button, {.next = next, .isLongPress = true});
        mask->SetSpeakerContent("step2. 點擊長壓Button1並有提示訊息");
        co_await done();
    }

    // The mask makes way for the picture screen and is switched on again before step3.
    mask->ResetContent();
    mask->Hide();
    TutorialCourseDescArgs course{.title = "測試圖片title", .action = next};
    for (const char* page :
         {"guide_gacha_01", "guide_gacha_02", "guide_mating_01", "guide_mating_02", "guide_mating_03"})
        course.chaterContentInfo.push_back({"test1", page});
    if (co_await UI().Show(UIType::TutorialPictureUI, course)) co_await done();

    mask->Object().SetActive(true);
    if (auto* button = on("Button3")) {
        mask->SetMaskTarget(*button, {.next = next, .content = "一般按鈕定義", .isPlayLight = true});
        mask->SetSpeakerContent("step3. 點擊Button3並有提示訊息");
        co_await done();
    }

    mask->ResetContent();
    if (auto* button = on("Button2")) {
        mask->SetCloneTarget(button->Object(),
                             {.next = next, .content = "星星圖案訊息", .contentPlace = NoSpeakerContentPosTag::Bottom});
        mask->SetSpeakerContent("step4. 點擊Button2並有提示訊息");
        co_await done();
    }

    if (auto* button = on("Button5")) {
        mask->SetMaskTarget(*button, {.next = next,
                                      .isShowTip = true,
                                      .content = "測試訊息123",
                                      .contentPlace = NoSpeakerContentPosTag::Right,
                                      .isPlayLight = true});
        co_await done();
    }
    // A frame passes before this, so the reference is tested again.
    co_await NextFrame();
    if (mask) mask->Hide();
}

}  // namespace client
