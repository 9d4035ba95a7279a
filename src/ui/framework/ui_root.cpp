/*
 * Builds the manager's object and the layers on which screens are placed. Make puts the components
 * together on a sleeping object and then switches it on; OnAwake adds the layers, unless a drawn
 * background is already set. It also hands the panel system two functions, one for captions and
 * one that turns a panel name into a screen class. NormalBlock catches touches behind framed
 * screens and is switched on and off by the stack functions.
 */
#include "core/fixed_ratio_viewport.h"
#include "core/persistent_root.h"
#include "core/settings/player_setting.h"
#include "core/string_tool.h"
#include "engine/base/record.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/register.h"
#include "engine/ui/canvas.h"
#include "engine/ui/generated/generated_panel.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "engine/ui/pointer.h"
#include "ui/framework/canvas_order.h"
#include "ui/framework/ui_manager.h"
#include "ui/widgets/effects/ui_bg_blur.h"

// The objects on which all screens stand.
namespace client {

namespace {

/// Lies behind normal screens that stand in the 16 : 9 frame: nothing behind it can be touched, and a short tap closes
/// the screen.
class NormalBlock : public Component, public PointerDownHandler {
    DESCRIBE(NormalBlock, Component)

 private:
    void OnPointerDown(PointerEvent&) override {}
    void OnPointerUp(PointerEvent& event) override {
        constexpr float NormalBlockBlankClickThreshold = 15;
        // Up to 15 counts as a tap: pressed at (100, 100) and released at (109, 112) is exactly 15
        // and closes, while (110, 112) is about 15.6 and counts as a drag.
        const bool isTap = glm::distance(event.pressedAt, event.position) <= NormalBlockBlankClickThreshold;
        // The release must also be over the block itself, so lifting the finger over a screen
        // doesn't close it.
        if (isTap && event.under.Get() == &Object()) UI().TryInvokeTopNormalBlankClose();
    }
};
REGISTER(NormalBlock)

SceneObject& Layer(SceneObject& root, const char* name) {
    auto& layer = SceneObject::Make(name, &root);
    layer.Rect().Fill();
    return layer;
}

/// The word that says "please wait", on a board like those of all messages.
RectTransform& Word(SceneObject& parent) {
    auto& board = Layer(parent, "Word");
    board.Rect().SetAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
    board.Rect().SetSizeDelta({240, 60});
    auto& back = board.Add<Image>();
    back.SetType(ImageType::Sliced);
    back.SetColor(Color::Hex(0x1F2937, 0.9f));
    back.SetTarget(false);
    back.Show("Panel/round16.png");
    auto& text = Layer(board, "Text").Add<Label>();
    text.SetStyle({.size = 28, .isBold = true, .align = TextAlign::Center, .anchor = TextAnchor::Middle});
    text.SetText(InLanguage("載入中…", "Loading..."));
    text.SetTarget(false);
    return board.Rect();
}

/// Nothing to see, but it takes all touches.
SceneObject& Blocker(SceneObject& root, const char* name) {
    auto& blocker = Layer(root, name);
    blocker.Rect().Fill({-2000, -2000}, {-2000, -2000});
    blocker.Add<Image>().SetColor(Color::clear);
    // Starts switched off, since it would otherwise take touches from the beginning.
    blocker.SetActive(false);
    return blocker;
}

}  // namespace

void UIManager::StandAt(SceneObject& object, int order) {
    // Reuses an existing canvas, because popups are placed again whenever their stack grows or
    // changes order.
    auto& canvas = object.GetOrAdd<Canvas>();
    canvas.SetSortsItself(true);
    canvas.SetOrder(order);
}

UIManager& UIManager::Make() {
    // Created asleep, so that the canvas and the persistent root are in place before the manager
    // wakes.
    auto& root = SceneObject::MakeAsleep("UIManager", nullptr, true);
    root.Add<Canvas>();
    root.Add<MyPersistentRoot>();
    auto& manager = root.Add<UIManager>();
    root.SetActive(true);
    return manager;
}

void UIManager::OnAwake() {
    // The function may outlive the manager, so it holds a Ref and tests it. Blur is suppressed for
    // Foreground screens, and for everything else while any UI is open.
    UIBGBlurObject::SetSuppressBlurForGameObject([manager = Ref<UIManager>(this)](const SceneObject& behind) {
        const auto* screen = behind.GetAbove<UIBase>();
        const bool isInFront = screen && screen->Settings().layer == ScreenSettings::LayerType::Foreground;
        return isInFront || (manager && manager->HasAnyUI());
    });
    waitingWord = &Layer(Object(), "Waiting");
    StandAt(*waitingWord, CanvasOrder::PleaseWait);
    auto& word = Word(*waitingWord);
    // Moves the board from the centre to the bottom edge, 54 above it.
    word.SetAnchors({0.5f, 0}, {0.5f, 0});
    word.SetAnchoredPosition({0, 54});
    waitingWord->SetActive(false);
    // The waiting word is made before this return, so it exists in both cases.
    if (background) return;  // a drawn one brings its layers along
    background = &Layer(Object(), "Background");
    // Created between Background and FixedRatio, so that it lies behind the framed screens;
    // changing the order would change what it covers.
    normalBlock = &Blocker(Object(), "NormalBlock");
    normalBlock->Add<NormalBlock>();
    fixedRatio = &Layer(Object(), "FixedRatio");
    fixedRatio->Rect().SetAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
    // 1280 by 720 is the 16 : 9 frame.
    fixedRatio->Rect().SetSizeDelta({1280, 720});
    FixedRatioViewportUtility::SetFixedRatio(&fixedRatio->Rect());
    foreground = &Layer(Object(), "Foreground");
    popup = &Layer(Object(), "Popup");
    StandAt(*popup, CanvasOrder::Dialogs);
    loading = &Blocker(Object(), "Loading");
    StandAt(*loading, CanvasOrder::PleaseWait);
    // Replaces the clear colour from Blocker, so that waiting also dims the view.
    loading->Get<Image>()->SetColor(Color::black.WithAlpha(0.5f));
    Word(*loading);
    SetPanelTexts([](const boost::json::value& caption) {
        const auto* both = caption.if_array();
        std::string text;
        // A single caption is a text id to look up. A list holds the words themselves, one entry
        // for each language.
        if (!both) return ReadText(caption, text) ? StringTool::Text(text) : text;
        // Language 0 takes the first entry and the others take the second. If the list is too
        // short, the caption stays empty.
        const size_t language = PlayerSetting::Localization::Language() == 0 ? 0 : 1;
        if (language < both->size()) ReadText((*both)[language], text);
        return text;
    });
    SetPanelClasses([](const std::string& name) -> PanelClass {
        UIType type = UIType::None;
        // A name that is no UIType is returned unchanged as the class name.
        if (!FromName(name, type)) return {name};
        return {ScreenClassOf(type), SettingsOf(type).isPopup};
    });
}

}  // namespace client
