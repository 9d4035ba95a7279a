#include "ui/framework/screen_table.h"

#include <map>

#include "engine/base/process_state.h"
#include "engine/scene/component_type.h"

namespace client {

namespace {

using Layer = ScreenSettings::LayerType;

constexpr ScreenSettings popup{.isPopup = true, .layer = Layer::Popup};
constexpr ScreenSettings hub{.isFixed = true, .isFixedRatio = false};
constexpr ScreenSettings overAll{
    .isFixed = true, .isFixedRatio = false, .hasCanvas = true, .dontDestroy = true, .layer = Layer::Exclusive};
constexpr ScreenSettings notice{.isFixed = true, .isFixedRatio = false, .layer = Layer::Foreground};

/// Those that are no ordinary screens.
const std::map<UIType, ScreenSettings> special{
    {UIType::MainUI2D, hub},
    {UIType::MainUI3D, hub},
    {UIType::LogoUI, hub},
    {UIType::LoginUI, hub},
    {UIType::LoginButtonsUI, hub},  // part of the login page, under whatever is opened there
    {UIType::FightUI, hub},
    {UIType::FightIslandBattleUI, hub},

    {UIType::GlobalTransitionUI, overAll},
    {UIType::LoadingScreenUI, overAll},
    {UIType::FreezeUI, overAll},
    {UIType::TutorialMaskUI, overAll},

    {UIType::MarqueeUI, notice},
    {UIType::PopupMsgUI, {.isFixed = true, .isFixedRatio = false, .layer = Layer::Exclusive}},  // over dialogs, too
    {UIType::FloatUpUI, notice},
    {UIType::AdvertisementUI, notice},

    {UIType::ActionInfoPopupUI, popup},
    {UIType::ActivityAnnoucementUI, popup},
    {UIType::BattlePassBuyEXPUI, popup},
    {UIType::BeastMasterMSG, popup},
    {UIType::BuyCoinUI, popup},
    {UIType::BuyGemUI, popup},
    {UIType::ComnUI_BuyItem, popup},
    {UIType::ComnUI_GetEgg, popup},
    {UIType::ComnUI_ItemChoose, popup},
    {UIType::ComnUI_Reward, popup},
    {UIType::ComnUI_RewardInfo, popup},
    {UIType::ComnUI_UseItem, popup},
    {UIType::ConfirmMessage, popup},
    {UIType::ConfirmOptions, popup},
    {UIType::ConfirmSpend, popup},
    {UIType::CostCheckUI, popup},
    {UIType::FableBookPopUpUI, popup},
    {UIType::FarmUI_BonusDetail, popup},
    {UIType::FarmUI_EggLevelUp, popup},
    {UIType::FightStylePopup, popup},
    {UIType::GachaPickupPopupUI, popup},
    {UIType::GachaReportPopupUI, popup},
    {UIType::GachaRewardBonusPopupUI, popup},
    {UIType::ItemPopuplnfo, popup},
    {UIType::LimitedTimeBundleUI, popup},
    {UIType::LinkInfoPage, popup},
    {UIType::LinkInfoUsePage, popup},
    {UIType::LinkTextHint, popup},
    {UIType::MasterLevelUp, popup},
    {UIType::MissionCompleted, popup},
    {UIType::MobSkillnfo, popup},
    {UIType::MoneyNotEnoughUI, popup},
    {UIType::PartyPopupUI, popup},
    {UIType::PassPhaseRewardUI, popup},
    {UIType::PetFilterUI, popup},
    {UIType::PlatformChooseUI, popup},
    {UIType::ProfilePopupUI, popup},
    {UIType::RankingRewardUI, popup},
    {UIType::RemoveActivityUI, popup},
    {UIType::SelectServerUI, popup},
    {UIType::SelectableItemUI, popup},
    {UIType::SpiritBeastStarLevelUp, popup},
    {UIType::TouchSelectCharacterUI, popup},
    {UIType::TreasureFilterUI, popup},
    {UIType::UnlockSystemUI, popup},
    {UIType::ValueInfoUI, popup},
    {UIType::WeatherInfoUI, popup},
    {UIType::ZongziActivityUI_Reward, popup},
};

/// Classes that bear another name than their screen.
const std::map<UIType, std::string> otherNames{
    {UIType::ConfirmMessage, "ConfirmMessageUI"},
    {UIType::ConfirmOptions, "ConfirmOptionsUI"},
    {UIType::ConfirmSpend, "ConfirmSpendUI"},
    {UIType::LoginGameSettingUI, "GameSettingUI"},
};

engine::ProcessState<std::map<UIType, ScreenSettings>> changed;

}  // namespace

const ScreenSettings& SettingsOf(UIType type) {
    static constexpr ScreenSettings ordinary;
    if (const auto found = changed->find(type); found != changed->end()) return found->second;
    const auto found = special.find(type);
    return found == special.end() ? ordinary : found->second;
}

void SetSettings(UIType type, const ScreenSettings& settings) {
    (*changed)[type] = settings;
}

std::string ScreenClassOf(UIType type) {
    const auto other = otherNames.find(type);
    std::string name = other == otherNames.end() ? std::string(NameOf(type)) : other->second;
    return engine::ComponentType::Find(name) ? name : "UnbuiltUI";
}

}  // namespace client
