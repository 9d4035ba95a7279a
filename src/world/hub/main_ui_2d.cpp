/*
 * Keeps the village on three pages, shows the one named by place and moves between them. Arrows
 * and swipes both end in ShowHubPage, which locks with isPageSwitching, plays the transition and
 * lets TurnTo change place in the middle of it. A click on a house goes out through HubFeatures;
 * ShowFloatMenu can turn to the page of the house it is given, hides the rest of the screen and
 * opens the entry menu. Whatever it hid waits in hiddenMainUiChrome until CloseFloatMenu. The
 * guide's lookups go through the same pages and give nothing during a turn.
 */
#include "world/hub/main_ui_2d.h"

#include "core/common_services.h"
#include "core/value_extensions.h"
#include "data/state/neighbours.h"
#include "engine/base/clock.h"
#include "engine/base/scope_exit.h"
#include "engine/device/input.h"
#include "engine/device/screen.h"
#include "engine/scene/register.h"
#include "engine/task/waits.h"
#include "engine/ui/canvas.h"
#include "net/mud_server_mgr.h"
#include "story/quests/screens/quest_following_group.h"
#include "ui/framework/ui_manager.h"
#include "ui/widgets/buttons/button_plus.h"
#include "world/hub/hub_features.h"
#include "world/hub/hub_pages.h"
#include "world/hub/hub_pet.h"
#include "world/hub/lobby_main.h"
#include "world/hub/main_game_ui_entry_menu.h"

namespace client {

REGISTER(MainUI2D)

namespace {

constexpr const char* resourceHouse = "NC99011";

}  // namespace

void MainUI2D::InitOnceComponents() {
    MainUI::InitOnceComponents();
    entryMenu->Object().SetActive(false);
    guideGlow->Object().SetActive(false);
    // TurnTo switches off just the page it leaves, so these two must be off beforehand. The square
    // needs no mention, as place starts there.
    for (const auto page : {HubPlace::Village, HubPlace::Gates}) PageAt(page).Object().SetActive(false);
    TurnTo(place);
}

void MainUI2D::InitOnceEvents() {
    MainUI::InitOnceEvents();
    const auto lead = [this](ButtonPlus* arrow, HubPlace to) {
        Extensions::On(*arrow, [this, to] { ShowHubPage(to).Forget(); });
    };
    lead(squarePage->LeftPageBtn(), HubPlace::Village);
    lead(squarePage->RightPageBtn(), HubPlace::Gates);
    lead(villagePage->CenterPageBtn(), HubPlace::Square);
    lead(gatesPage->CenterPageBtn(), HubPlace::Square);
    for (const auto page : {HubPlace::Village, HubPlace::Square, HubPlace::Gates})
        for (const auto& [npcId, button] : PageAt(page).Houses()) {
            // The id is copied into the handler, which is called long after this loop has ended.
            // Closing the menu comes first, so what it hid is back before the house is entered.
            const auto enter = [this, id = std::string(npcId)] {
                CloseFloatMenu();
                HubFeatures::ClickNpcEntry(id);
            };
            Extensions::On(*button, enter, ButtonClickSoundType::None);
        }
}

void MainUI2D::OnShow(const Arg& arg) {
    MainUI::OnShow(arg);
    TurnTo(place);  // the land may have been loaded anew
}

void MainUI2D::OnDisplay() {
    TurnTo(place);
    LobbyMain::TryQueueMainHubLoginPopups();
}

// ---- pages

HubPage& MainUI2D::PageAt(HubPlace at) const {
    switch (at) {
        case HubPlace::Village:
            return *villagePage;
        case HubPlace::Gates:
            return *gatesPage;
        case HubPlace::Square:
            break;
    }
    return *squarePage;
}

Task<> MainUI2D::ShowHubPage(HubPlace newPlace) {
    // Nothing is queued: a request for the page already shown, or one made during a turn, is
    // dropped.
    if (newPlace == place || isPageSwitching) co_return;
    CloseFloatMenu();
    isPageSwitching = true;
    // Lowers the flag however the coroutine ends, by an exception too; otherwise arrows, swipes
    // and menus would stay locked. The Ref is tested because the screen may be gone by then.
    const ScopeExit end([hub = Ref<MainUI2D>(this)] {
        if (hub) hub->isPageSwitching = false;
    });
    co_await UI().PlayUIEnterTransition([hub = Ref<MainUI2D>(this), newPlace] {
        // This coroutine takes its values as parameters, which are copied into its frame. Captures
        // would stay in the lambda object, which may not outlive the first wait.
        return [](Ref<MainUI2D> hub, HubPlace to) -> Task<> {
            if (!hub) co_return;
            // Turning comes before waiting, because readiness is asked of the page that place
            // names; the other way round it would be the old page's.
            hub->TurnTo(to);
            co_await UI().WaitUITransitionReady(UIType::MainUI2D);
            co_await EndOfFrame();
        }(hub, newPlace);
    });
}

void MainUI2D::TurnTo(HubPlace newPlace) {
    // Off before on, so turning to the page already shown leaves it on and tells the landscape
    // again. OnShow and OnDisplay use it that way.
    PageAt(place).Object().SetActive(false);
    place = newPlace;
    PageAt(place).Object().SetActive(true);
    Tell(&HubLandscape::Show, place);
}

Task<> MainUI2D::WaitUITransitionReady(CancelToken token) {
    // The condition reads place anew at each check, so after a turn it waits for the new page.
    co_await Until([this] { return PageAt(place).IsReady(); }, std::move(token));
}

std::string MainUI2D::GetUITransitionReadyDebugText() const {
    return PageAt(place).Object().Name();
}

// ---- swipes

void MainUI2D::Update() {
    MainUI::Update();
    // An open menu drops a press already begun, so no page turns beneath it.
    if (entryMenu->Object().IsActive()) return press.reset();
    // Press and release can fall into one frame; the press is handled first so that the release
    // finds it.
    if (Input::WasPressed(leftMouse)) BeginPress(Input::PointerPosition());
    if (Input::WasReleased(leftMouse)) EndPress(Input::PointerPosition());
}

void MainUI2D::BeginPress(glm::vec2 at) {
    press.reset();
    const auto hits = Canvas::HitsAt(at);
    if (isPageSwitching || hits.empty() || hits.front()->As<HubPetTouch>()) return;
    auto& touched = hits.front()->Object();
    // What lies on top decides. A press on anything outside the pages, such as a panel over them,
    // starts no swipe.
    if (!touched.IsBelow(hubPageRoot->Object())) return;
    auto* house = touched.GetAbove<ButtonPlus>();
    const auto houses = PageAt(place).Houses();
    // A button that is no house, like an arrow, starts no swipe. The bare page does, with house
    // left null.
    if (house && std::ranges::find(houses, house, &HubPage::House::button) == houses.end()) return;
    press = {at, Clock::UnscaledTime(), house};
}

/// One that began on a house may also mean that house.
void MainUI2D::EndPress(glm::vec2 at) {
    constexpr float leastOfWidth = 0.15f;
    constexpr double longestOnHouse = 0.3;
    // Taken out at once, so every return below leaves no press behind.
    const auto began = std::exchange(press, std::nullopt);
    if (!began || isPageSwitching) return;
    if (began->house) {
        const auto hits = Canvas::HitsAt(at);
        const bool isStillThere = !hits.empty() && hits.front()->Object().GetAbove<ButtonPlus>() == began->house.Get();
        // From a house it is a swipe only if the finger left that house within 0.3 seconds.
        // Released on it, or held longer, it turns no page.
        if (isStillThere || Clock::UnscaledTime() - began->time >= longestOnHouse) return;
    }
    const float way = at.x - began->at.x;
    if (std::abs(way) < leastOfWidth * float(Screen::Width())) return;
    // A finger going left leads to the next page. On a screen 1000 wide, at least 150 are needed:
    // from x 600 to 400 is -200, so one is added. This relies on HubPlace numbering the pages in a
    // row; a step past either end is ignored.
    const int next = int(place) + (way < 0 ? 1 : -1);
    if (next >= int(HubPlace::Village) && next <= int(HubPlace::Gates)) ShowHubPage(HubPlace(next)).Forget();
}

// ---- what a house offers

void MainUI2D::ShowFloatMenu(const std::vector<std::string>& lines, const std::string& npcId) {
    if (isPageSwitching) return;  // the player went on before the answer came
    constexpr std::array pages{HubPlace::Village, HubPlace::Square, HubPlace::Gates};
    const auto livesAt = [&](HubPlace page) { return PageAt(page).HouseOf(npcId) != nullptr; };
    const auto found = std::ranges::find_if(pages, livesAt);
    // Thrown before anything is closed or hidden, so an unknown house leaves the screen as it was.
    if (found == pages.end()) throw std::out_of_range("未知的 MainGameUI 入口");
    CloseFloatMenu();
    if (*found != place) TurnTo(*found);

    std::vector<MainGameUIEntryMenu::Option> options;
    // The first line holds the number of options, then come two lines for each. "2", "a", "b",
    // "c", "d" gives (a, b) and (c, d). If the number promises more than was sent, the loop stops
    // at the last whole pair; a negative number counts as zero.
    const size_t count = lines.empty() ? 0 : size_t(std::max(0, Extensions::ToInt(lines[0])));
    for (size_t i = 0; i < count && i * 2 + 2 < lines.size(); ++i)
        options.push_back({lines[i * 2 + 1], lines[i * 2 + 2]});

    // Those already off are not noted, so closing the menu does not switch on what was off before.
    for (auto* child : Object().Children())
        if (child->IsSwitchedOn() && child != &hubPageRoot->Object() && child != &entryMenu->Object()) {
            hiddenMainUiChrome.emplace_back(child);
            child->SetActive(false);
        }
    // The house is certain to be found here, since place is now a page on which it was looked up
    // above.
    entryMenu->Show(
        *PageAt(place).HouseOf(npcId), options, [this](const std::string& command) { OnFloatOptionPicked(command); },
        [this] { CloseFloatMenu(); });
}

void MainUI2D::OnFloatOptionPicked(const std::string& command) {
    const std::string reply = "reply " + command;
    // The command "3" is sent as "reply 3". The lambda holds its own copy of the text and does not
    // depend on command.
    AskFor(reply, [reply] { CommonServices::ServerManager().SInput.SendData(reply); });
    CloseFloatMenu();
}

bool MainUI2D::TryHandleActionEscape() {
    // Read before closing, which would make the answer false every time.
    const bool isOpen = entryMenu->Object().IsSwitchedOn();
    CloseFloatMenu();
    return isOpen;
}

void MainUI2D::CloseFloatMenu() {
    // The list is emptied as it is taken, so a second call brings nothing back and merely switches
    // the menu off. Children destroyed in the meantime are skipped.
    for (const auto& hidden : std::exchange(hiddenMainUiChrome, {}))
        if (hidden) hidden->SetActive(true);
    entryMenu->Object().SetActive(false);
}

void MainUI2D::ShowResourceMap() {
    HubFeatures::ClickNpcEntry(resourceHouse);
}

// ---- the guide

Control* MainUI2D::PlotGuideControl(PlotGuideTargetId target) const {
    using enum PlotGuideTargetId;
    if (isPageSwitching || IsAnythingAwaited()) return nullptr;
    // Searches all pages, not just the one shown, so the caller still has to test whether the
    // button is active.
    const auto house = [this](const char* npcId) {
        for (const auto page : {HubPlace::Village, HubPlace::Square, HubPlace::Gates})
            if (auto* found = PageAt(page).HouseOf(npcId)) return found;
        return static_cast<ButtonPlus*>(nullptr);
    };
    const bool isMenuOpen = entryMenu->Object().IsActive();  // the way leads through it
    const auto find = [&]() -> ButtonPlus* {
        switch (target) {
            case GoBeastVillage:
                return squarePage->LeftPageBtn();
            case GoAdventure:
                return squarePage->RightPageBtn();
            case GoEntrance:
                return villagePage->CenterPageBtn();
            case GoEntranceAdventure:
                return gatesPage->CenterPageBtn();
            case Mall:
                return isMenuOpen ? nullptr : house("NC99001");
            case Explore:
                return house("NC99004");
            case BeastMaster:
                return house("NC99005");
            case EggFactory:
                return house("NC99006");
            case FarmGene:
                return house("NC99007");
            case FarmIdleIncome:
                return house("NC99008");
            case TowerMap:
                return house("NC99009");
            case Adventure:
                return house("NC99010");
            case ResourceMap:
                return house(resourceHouse);
            case Arena:
                return isMenuOpen ? nullptr : house("NC99012");
            case Boss:
                return house("NC99014");
            case QuestClear:
                return questFollowing->MainQuestButton();
            case EntryMenuFirstOption:
                return entryMenu->OptionButton(0);
            case EntryMenuThirdOption:
                return entryMenu->OptionButton(2);
            default:
                return GuideButton(target);
        }
    };
    auto* button = find();
    // A button that exists but is not active counts as no target, which makes the rectangle null
    // and the light go out as well.
    return button && button->Object().IsActive() ? button : nullptr;
}

RectTransform* MainUI2D::PlotGuideRect(PlotGuideTargetId target) const {
    const auto* control = PlotGuideControl(target);
    return control ? &control->Rect() : nullptr;
}

/// A hand points at houses.
bool MainUI2D::LightUpPlotGuideTarget(PlotGuideTargetId target) {
    auto* control = PlotGuideControl(target);
    const auto isHouse = [control](const HubPage::House& house) { return house.button == control; };
    // Arrows and menu options can be targets too, but get no glow; false tells the caller so.
    const bool lights = control && std::ranges::any_of(PageAt(place).Houses(), isHouse);
    auto& glow = guideGlow->Object();
    // Without a house to light, the glow returns to this screen instead of staying on the last
    // house.
    auto* holder = lights ? &control->Object() : &Object();
    // Moved only when its holder changes, so repeated calls for one target leave the tree alone.
    if (glow.Parent() != holder) {
        glow.SetParent(holder, false);
        glow.SetIndex(holder->ChildCount());
    }
    glow.SetActive(lights);
    return lights;
}

}  // namespace client
