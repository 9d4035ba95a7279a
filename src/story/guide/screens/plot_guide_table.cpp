/*
 * Lays down what the player is shown on which screen at which plot. Small builders make the steps
 * and fill in what their kind needs, leaving the other fields at their defaults; the table strings
 * these steps together into rows of plot, hub, steps and terms. The director searches the rows
 * from the top and hands the one that fits to a run, which takes its steps in the order written
 * here. Both the order of the rows and that of the steps therefore carry meaning.
 */
#include "story/guide/screens/plot_guide_table.h"

namespace client {
namespace {

using enum PlotGuideTargetId;
using enum PlotGuideTrigger;
using Kind = PlotGuideStep::Kind;

// The id goes to the dialogue screen as its argument. The step counts as done when the talk
// reports back, not when its screen opens.
PlotGuideStep PlayAvg(const char* id) {
    return {.kind = Kind::PlayAvg, .avgId = id};
}
// Lights up the first target in sight, so the list names the stations of a way: in GoEntrance,
// GoAdventure, Arena, EntryMenuFirstOption the later ones get their turn when those before them
// are out of sight. It does not end by itself and therefore stands last in its row.
PlotGuideStep KeepGlow(std::vector<PlotGuideTargetId> targets) {
    return {.kind = Kind::KeepGlow, .targets = std::move(targets)};
}
// In spite of its name this waits for a press, and the steps behind it are held up until then. The
// player stays free to do something else.
PlotGuideStep Glow(PlotGuideTargetId target) {
    return {.kind = Kind::WaitClick, .targets = {target}};
}
// As Glow, but the press also leaves a list of screens to be closed. After JoinTeam that is
// EggFactoryDetailUI, which lies outside the guide's own hub.
PlotGuideStep GlowAndClose(PlotGuideTargetId target, std::vector<UIType> closes) {
    return {.kind = Kind::WaitClick, .targets = {target}, .closesAfterClick = std::move(closes)};
}
// Lays the mask over the target the first time and turns into a plain glow once the step has been
// done before. With a trigger of its own it waits for the screen to tell of that event:
// BattleAccept is left out when NewTrainingUI attaches and comes with BattleCheckShown.
PlotGuideStep ForceClick(PlotGuideTargetId target, PlotGuideTrigger trigger = OnAttach) {
    return {.kind = Kind::ForceClick, .trigger = trigger, .targets = {target}};
}
// The illustrated page is for a player who declines the film on mobile data. Left at None, it is
// looked up from the film, and a type without a pair there stands for itself.
PlotGuideStep ShowWebView(WebUrlType film, WebUrlType illustrated = WebUrlType::None,
                          PlotGuideTrigger trigger = OnAttach) {
    return {.kind = Kind::ShowWebView, .trigger = trigger, .film = film, .illustrated = illustrated};
}
// Waits for the screen to open and then to close, so it belongs behind the press that opens it.
PlotGuideStep WaitUntilUiClosed(UIType screen) {
    return {.kind = Kind::WaitUntilUiClosed, .screen = screen};
}
// Holds the row up until the target is in sight, without lighting it. In the second row of PetUpUI
// it keeps the talk DG100020 back until PetUpAwakenResult can be seen.
PlotGuideStep WaitUntilOnPage(PlotGuideTargetId target) {
    return {.kind = Kind::WaitUntilOnPage, .targets = {target}};
}

}  // namespace

// Several rows may share a hub, and the first that fits is taken. On EggTrainingUI the row of
// PL10001 stands above the one of PL10004, which fits at any step, so the first wins where both
// fit. On StageUI the page tells the rows of PL10006 and PL10020 apart. A new row for a hub
// already listed must be placed with this in mind, and one meant to play after its plot is
// complete needs alsoWhenDone.
const std::vector<PlotGuideDef>& PlotGuideTable() {
    // Built at the first call and kept unchanged until the program ends, because others hold on to
    // its addresses: the marks store pointers to steps, and the director compares pointers to
    // rows. In a second copy nothing would count as done. It also means that equal steps are told
    // apart: TeamIdlePet and TeamEmptySlot come twice in the row of TeamUI, and each has its own
    // mark. Presses stand in the order in which the screen offers them, since a run that finds a
    // later target in sight marks those before it as done.
    static const std::vector<PlotGuideDef> all = {
        {"PL10001", UIType::MainUI2D, {PlayAvg("DG100001"), KeepGlow({GoBeastVillage, EggFactory})}},
        {"PL10001", UIType::EggFactoryDetailUI, {PlayAvg("DG100002"), KeepGlow({TrainingPrepare})}},
        {"PL10001",
         UIType::NewTrainingUI,
         {ShowWebView(WebUrlType::PetTrainingTutorial, WebUrlType::NewTraining), Glow(TrainRound), Glow(ToggleSkip),
          ShowWebView(WebUrlType::LittleMary, WebUrlType::NewTraining, BattleCheckShown),
          ForceClick(BattleAccept, BattleCheckShown)}},
        {"PL10001",
         UIType::EggTrainingUI,
         {PlayAvg("DG100003"), GlowAndClose(JoinTeam, {UIType::EggFactoryDetailUI})},
         {.alsoWhenDone = true}},
        {"PL10002", UIType::MainUI2D, {KeepGlow({PetUp})}},
        {"PL10002",
         UIType::PetUpUI,
         {ShowWebView(WebUrlType::PetUpTutorial, WebUrlType::PetUp), ForceClick(PetUpOriginalSlot),
          ForceClick(PetUpChoicePet), ForceClick(PetUpOtherMaterialToggle), ForceClick(PetUpOtherMaterial),
          ForceClick(PetUpChoiceConfirm), ForceClick(PetUpAwakenConfirm), ForceClick(PetUpConfirmPageConfirm)}},
        {"PL10002",
         UIType::PetUpUI,
         {WaitUntilOnPage(PetUpAwakenResult), PlayAvg("DG100020"), ForceClick(PetUpBack)},
         {.alsoWhenDone = true}},
        {"PL10003", UIType::MainUI2D, {KeepGlow({GoBeastVillage, Explore})}},
        {"PL10003",
         UIType::ExploreMap,
         {PlayAvg("DG100011"), ShowWebView(WebUrlType::ExploreTutorial, WebUrlType::Search),
          KeepGlow({FirstExplorePlace, ExploreMapBack})},
         {.alsoWhenDone = true}},
        {"PL10003", UIType::EggZoneUI, {KeepGlow({EggZoneSearch, EggZoneBack})}, {.alsoWhenDone = true}},
        {"PL10004", UIType::MainUI2D, {KeepGlow({GoBeastVillage, EggFactory})}},
        {"PL10004", UIType::EggFactoryDetailUI, {PlayAvg("DG100012"), KeepGlow({EggCare})}},
        {"PL10004",
         UIType::EggCareUI,
         {ShowWebView(WebUrlType::EggCareTutorial, WebUrlType::EggCare), Glow(EggCareAction), Glow(SelectableItemUse),
          Glow(EggCareAction)}},
        {"PL10004", UIType::EggTransformMobUI, {Glow(EggTransformBreeding)}},
        {"PL10004",
         UIType::EggTrainingUI,
         {PlayAvg("DG100007")},
         {.page = PlotGuidePage::Comparison, .alsoWhenDone = true, .atAnyStep = true, .lesson = 43}},
        {"PL10005", UIType::MainUI2D, {KeepGlow({Wish})}},
        {"PL10006", UIType::MainUI2D, {KeepGlow({GoEntrance, GoAdventure, Adventure})}},
        {"PL10006", UIType::AdventureMap, {PlayAvg("DG100004"), KeepGlow({JienVillage})}},
        {"PL10006",
         UIType::StageUI,
         {PlayAvg("DG100005"), ShowWebView(WebUrlType::AdventureStageTutorial, WebUrlType::StageInfo),
          Glow(StageTeamEdit)},
         {.page = PlotGuidePage::AdventureStage, .leadsTo = UIType::TeamUI}},
        {"PL10006",
         UIType::TeamUI,
         {ShowWebView(WebUrlType::TeamEditorTutorial, WebUrlType::TeamEditor), PlayAvg("DG100021"),
          ForceClick(TeamIdlePet), ForceClick(TeamEmptySlot), ForceClick(TeamIdlePet), ForceClick(TeamEmptySlot),
          PlayAvg("DG100025"), ForceClick(TeamCommanderSkill), ForceClick(TeamFirstCommanderSkill), PlayAvg("DG100018"),
          ForceClick(TeamFirstTreasureSlot), PlayAvg("DG100019"), ForceClick(TeamAutoTeam),
          ForceClick(TeamPreferenceConfirm), ForceClick(ConfirmMessageConfirm), ForceClick(TeamBack)}},
        {"PL10006", UIType::FightUI, {ShowWebView(WebUrlType::FightTutorial, WebUrlType::FightUIHelp)}},
        {"PL10007", UIType::MainUI2D, {KeepGlow({GoEntranceAdventure, GoBeastVillage, FarmIdleIncome})}},
        {"PL10007",
         UIType::FarmIdleInComeUI,
         {ShowWebView(WebUrlType::FarmIdleInComeTutorial, WebUrlType::FarmIdleInCome), PlayAvg("DG100022"),
          ForceClick(FarmIdleMobFirst), ForceClick(FarmIdleMobSecond), ForceClick(FarmIdleSave),
          ForceClick(FarmIdleGet)},
         {.clearedEpisode = "EP00101"}},
        {"PL10008", UIType::MainUI2D, {KeepGlow({PlayerCard})}},
        {"PL10008",
         UIType::PlayerCardUI,
         {PlayAvg("DG100008"), ShowWebView(WebUrlType::PlayerCardOutfitTutorial, WebUrlType::PlayerCardOutfit),
          KeepGlow({Cloth})}},
        {"PL10009",
         UIType::MainUI2D,
         {Glow(QuestClear), WaitUntilUiClosed(UIType::ConfirmMessage), PlayAvg("DG100024")},
         {.clicksAnew = true}},
        {"PL10010", UIType::MainUI2D, {KeepGlow({GoEntranceAdventure, GoBeastVillage, BeastMaster})}},
        {"PL10010", UIType::BeastMasterUI, {PlayAvg("DG100009"), ShowWebView(WebUrlType::BeastMaster)}},
        {"PL10012", UIType::MainUI2D, {KeepGlow({GoEntrance, GoAdventure, ResourceMap})}},
        {"PL10012", UIType::ResourceMap, {PlayAvg("DG100010"), ShowWebView(WebUrlType::ResourcesPlace)}},
        {"PL10016", UIType::MainUI2D, {KeepGlow({MobBag})}},
        {"PL10016",
         UIType::BackpackUI,
         {Glow(BackpackRemove), PlayAvg("DG100016"), ShowWebView(WebUrlType::PetTransform)}},
        {"PL10019", UIType::MainUI2D, {KeepGlow({GoEntrance, GoAdventure, Arena, EntryMenuFirstOption})}},
        {"PL10019", UIType::ArenaUI, {PlayAvg("DG100013"), ShowWebView(WebUrlType::Arena)}},
        {"PL10020", UIType::MainUI2D, {KeepGlow({GoEntrance, GoAdventure, Boss})}},
        {"PL10020", UIType::StageUI, {PlayAvg("DG100014")}, {.page = PlotGuidePage::WorldBossStage}},
        {"PL10021", UIType::MainUI2D, {KeepGlow({PlayerCard})}},
        {"PL10021", UIType::PlayerCardUI, {Glow(PlayerCardEdit), Glow(PlayerCardTitleToggle)}, {.clicksAnew = true}},
        {"PL10024", UIType::MainUI2D, {KeepGlow({GoEntrance, GoEntranceAdventure, Mall, EntryMenuThirdOption})}},
        {"PL10024", UIType::StoreUI, {Glow(StoreExcellentCrystalTab), Glow(StoreItemIT171005)}},
        {"PL10029", UIType::MainUI2D, {KeepGlow({MobBag})}},
        // Whether a treasure goes, and which one, he decides himself.
        {"PL10029",
         UIType::BackpackUI,
         {ForceClick(BackpackTreasureToggle), ForceClick(BackpackRemove), PlayAvg("DG100016"),
          Glow(BackpackLastTreasure), Glow(BackpackConfirmRemove), Glow(ConfirmMessageConfirm)},
         {.clicksAnew = true}},
        {"PL10031", UIType::MainUI2D, {KeepGlow({MobBag})}},
        {"PL10031",
         UIType::BackpackUI,
         {ForceClick(BackpackTreasureToggle), ForceClick(BackpackFirstTreasure), ForceClick(BackpackTreasureInfo)},
         {.clicksAnew = true}},
        {"PL10031", UIType::TreasureDetailUI, {ForceClick(TreasureDetailRefine)}, {.clicksAnew = true}},
        {"PL10032", UIType::MainUI2D, {KeepGlow({GoEntrance, GoAdventure, TowerMap})}},
        {"PL10032", UIType::TowerMap, {PlayAvg("DG100017"), KeepGlow({TowerEp00501})}},
        {"PL10040", UIType::MainUI2D, {KeepGlow({GoEntranceAdventure, GoBeastVillage, FarmGene})}},
        {"PL10040",
         UIType::FarmGeneUI,
         {PlayAvg("DG100015"), ShowWebView(WebUrlType::GeneTutorial, WebUrlType::Gene)}}};
    return all;
}

}  // namespace client
