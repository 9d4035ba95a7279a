#pragma once

#include "core/subscriptions.h"
#include "core/ui_type.h"
#include "engine/scene/component.h"

namespace engine {
class Label;
}

namespace client {

using namespace engine;

/// Opens screens and dialogs with something in them, each by an operation; SampleScreens has a button for each. Keys do
/// the same for two screens of the start.
class ScreenTests : public Component {
    DESCRIBE(ScreenTests, Component, FIELDS(tMP_Text, OPTIONAL(ShowUIs), OPTIONAL(PreloadUIs)),
             OPERATIONS(ShowMainBottomUI, ShowMainLeftUI, ShowMainTopUI, ShowMapRightUI, ShowValueInfoUI,
                        TestCloneUIAsync, TestMsg, TestShopSpecialUI, TestEpMainInfoUI, TestEggZoneUI, TestRes,
                        TestStageNormalUI, TestEggFactoryDetailUI, TestEggTrainingUI, TestEggCareUI, TestBagUI,
                        TestMsgIconPopup, TestCReward, TestFindEggToCReward, TestWebView, TestPlayCard, TestChatUI,
                        TestContent, TestGacha, TestBeastMasterUI, TestTrainingPrepareUI, TestDB, ShowGameSettingUI))

 private:
    void Created() override;
    void InitTestUi();
    void Update() override;

    void ShowMainBottomUI();
    void ShowMainLeftUI();
    void ShowMainTopUI();
    void ShowMapRightUI();
    void ShowValueInfoUI();
    void TestCloneUIAsync();
    void TestMsg();
    void TestShopSpecialUI();
    void TestEpMainInfoUI();
    void TestEggZoneUI();
    void TestRes();
    /// The last stage of an episode that the player has cleared.
    void TestStageNormalUI();
    void TestEggFactoryDetailUI();
    void TestEggTrainingUI();
    void TestEggCareUI();
    void TestBagUI();
    void TestMsgIconPopup();
    void TestCReward();
    void TestFindEggToCReward();
    void TestWebView();
    void TestPlayCard();
    void TestChatUI();
    void TestContent();
    void TestGacha();
    void TestBeastMasterUI();
    void TestTrainingPrepareUI();
    void TestDB();
    void ShowGameSettingUI();

    Ref<Label> tMP_Text;  // the result of TestContent
    // Besides what every game has from the start: what is to show, and what is built to open at once.
    std::vector<UIType> ShowUIs, PreloadUIs{UIType::AdvertisementUI, UIType::FreezeUI};
    Subscriptions subscriptions{this};
    int number = 0;  // which icon shows next
};

}  // namespace client
