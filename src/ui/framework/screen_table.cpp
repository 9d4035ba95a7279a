/*
 * Answers how a screen stands among the others and which class it is built from. A lookup of
 * settings asks the changes made at run time first, then the constant table of exceptions, and
 * ends at the defaults of ScreenSettings, so a screen listed nowhere is an ordinary one that takes
 * the place of others. Class names work alike: a short table of exceptions, then the type's own
 * name, and a placeholder class where the result is not registered.
 */
#include "ui/framework/screen_table.h"

#include <map>

#include "engine/base/process_state.h"
#include "engine/scene/component_type.h"
#include "ui/framework/canvas_order.h"

namespace client {

namespace {

using Layer = ScreenSettings::LayerType;

// Keeps the default isFixedRatio, so a popup stands in the 16 : 9 frame, unlike the presets below.
constexpr ScreenSettings popup{.isPopup = true, .layer = Layer::Popup};
/// Where something goes on below notches, and controls keep clear of them.
constexpr ScreenSettings::SafeAreaConfig betweenNotches{.left = true, .right = true};
// Neither popup nor fixed, so IsFull holds for it as for an unlisted screen; what differs is that
// it leaves the 16 : 9 frame and heeds the left and right notches.
constexpr ScreenSettings normal{.isFixedRatio = false, .safeArea = betweenNotches};
// Fixed, and so on no stack; its content is kept between the notches.
constexpr ScreenSettings overlay{.isFixed = true, .isFixedRatio = false, .safeArea = betweenNotches};
// The same without a safe area: it reaches the screen's edges, below notches too.
constexpr ScreenSettings fixed{.isFixed = true, .isFixedRatio = false};
// Like the preset before it, but on the Foreground layer. Its canvasOrder stays 0, which Above
// replaces.
constexpr ScreenSettings notice{.isFixed = true, .isFixedRatio = false, .layer = Layer::Foreground};

// Starts from notice and changes two fields, so the result is still fixed and in the foreground. A
// screen made this way outlives its close unless false is passed, as the marquee and the popup
// messages do.
constexpr ScreenSettings Above(CanvasOrder order, bool dontDestroy = true) {
    ScreenSettings settings = notice;
    settings.dontDestroy = dontDestroy;
    settings.canvasOrder = order;
    return settings;
}

/// Those that are no ordinary screens.
const std::map<UIType, ScreenSettings> special{
    {UIType::BigMapUI, normal},
    {UIType::CreateChar3dUI, normal},
    {UIType::FightUI, normal},

    {UIType::MainUI2D, overlay},
    {UIType::MainUI3D, overlay},
    {UIType::LogoUI, fixed},
    {UIType::LoginUI, overlay},
    {UIType::LoginButtonsUI, fixed},  // part of the login page, under whatever is opened there
    {UIType::FightIslandBattleUI, overlay},
    {UIType::FarmMainUI, overlay},
    {UIType::FarmDecUI, overlay},
    {UIType::AdventureMap, fixed},
    {UIType::TowerMap, fixed},
    {UIType::ResourceMap, fixed},
    {UIType::ExploreMap, fixed},

    {UIType::LoadingScreenUI, Above(CanvasOrder::LoadingScreen)},
    {UIType::MarqueeUI, Above(CanvasOrder::Announcements, false)},
    {UIType::PopupMsgUI, Above(CanvasOrder::Messages, false)},
    {UIType::TutorialMaskUI, Above(CanvasOrder::TutorialMask)},
    {UIType::FreezeUI, Above(CanvasOrder::Freeze)},
    {UIType::GlobalTransitionUI, Above(CanvasOrder::Curtain)},

    {UIType::FloatUpUI, notice},
    {UIType::AdvertisementUI, notice},

    {UIType::ActionInfoPopupUI, popup},
    {UIType::ActivityAnnoucementUI, popup},
    {UIType::BattlePassBuyEXPUI, popup},
    {UIType::BeastDetailUI, popup},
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
    {UIType::EggCd02UI, popup},
    {UIType::FableBookPopUpUI, popup},
    {UIType::FarmGeneCdUI, popup},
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
    {UIType::PetSkillSelectionUI, popup},
    {UIType::PlatformChooseUI, popup},
    {UIType::ProfilePopupUI, popup},
    {UIType::RankingRewardUI, popup},
    {UIType::RemoveActivityUI, popup},
    {UIType::SelectServerUI, popup},
    {UIType::SelectableItemUI, popup},
    {UIType::ShowTraningAnimation, popup},
    {UIType::SpiritBeastStarLevelUp, popup},
    {UIType::StoreUI_BeastDetail, popup},
    {UIType::TouchSelectCharacterUI, popup},
    {UIType::TreasureCommonUI, popup},
    {UIType::TreasureFilterUI, popup},
    {UIType::TutorialPictureUI, popup},
    {UIType::UnlockSystemUI, popup},
    {UIType::ValueInfoUI, popup},
    {UIType::WeatherInfoUI, popup},
    {UIType::WebViewerUI, popup},
    {UIType::ZongziActivityUI_Reward, popup},
};

/// Classes that bear another name than their screen.
const std::map<UIType, std::string> otherNames{
    {UIType::ComnUI_GetEgg, "ComnUIGetEgg"},
    {UIType::ConfirmMessage, "ConfirmMessageUI"},
    {UIType::ConfirmOptions, "ConfirmOptionsUI"},
    {UIType::ConfirmSpend, "ConfirmSpendUI"},
    {UIType::EggFound_Animation, "EggFoundAnimation"},
    {UIType::FightIslandUIResult, "FightIslandResultUI"},
    {UIType::LoginGameSettingUI, "GameSettingUI"},
    {UIType::MoonFesRankingUI, "RankingUI"},
    {UIType::SeasonRecord, "SeasonRecordUI"},
    {UIType::TrainingRankingUI, "RankingUI"},
    {UIType::ZongziActivityUI_Reward, "ZongziActivityRewardUI"},
};

// Asked before the table of exceptions. An entry replaces a screen's settings as a whole; nothing
// is merged with the constant ones.
engine::ProcessState<std::map<UIType, ScreenSettings>> changed;

}  // namespace

// The result refers to a static default or to a map entry, so nothing is copied. Entries of a
// std::map stay where they are when others are added, but a later SetSettings for the same type
// changes what an earlier reference shows.
const ScreenSettings& SettingsOf(UIType type) {
    static constexpr ScreenSettings ordinary;
    if (const auto found = changed->find(type); found != changed->end()) return found->second;
    const auto found = special.find(type);
    return found == special.end() ? ordinary : found->second;
}

// BigMapUI gives true, since normal sets neither flag, and so does a type in no table. MainUI2D is
// fixed and BuyGemUI a popup, so both give false.
bool IsFull(UIType type) {
    return !SettingsOf(type).isPopup && !SettingsOf(type).isFixed;
}

void SetSettings(UIType type, const ScreenSettings& settings) {
    (*changed)[type] = settings;
}

// ConfirmSpend becomes "ConfirmSpendUI" by the table, while BuyGemUI keeps its own name. Two types
// may share a class, as both ranking screens do with "RankingUI", so a class name does not lead
// back to one type. The registration check comes last and covers the table's names as well: a
// misspelt entry shows up as the placeholder, not as an error.
std::string ScreenClassOf(UIType type) {
    const auto other = otherNames.find(type);
    std::string name = other == otherNames.end() ? std::string(NameOf(type)) : other->second;
    return engine::ComponentType::Find(name) ? name : "UnbuiltUI";
}

}  // namespace client
