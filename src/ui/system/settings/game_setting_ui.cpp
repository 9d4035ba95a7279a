/*
 * Runs a settings screen of four tabs, where turning a toggle on or off shows or hides its page.
 * Opening first settles the entry mode, which decides what toggles are active, then picks one tab
 * among those and sets the pages and toggles to match. The tab for the next opening is kept in a
 * static member, so it outlives the screen.
 */
#include "ui/system/settings/game_setting_ui.h"

#include <algorithm>

#include "core/control_bindings.h"
#include "engine/base/log.h"
#include "engine/scene/register.h"
#include "ui/framework/ui_manager.h"
#include "ui/system/settings/game_setting_ui_update.h"

namespace client {

REGISTER(GameSettingUI)

std::array<GameSettingUI::Tab, 4> GameSettingUI::Tabs() const {
    return {{{TabType::Account, AccountSettingTag.Get(), AccountSettingPageObj.Get()},
             {TabType::View, ViewSettingTag.Get(), ViewSettingPageObj.Get()},
             {TabType::Sound, SoundSettingTag.Get(), SoundSettingPageObj.Get()},
             {TabType::Game, GameSettingTag.Get(), GameSettingPageObj.Get()}}};
}

void GameSettingUI::InitOnceEvents() {
    // Each handler copies its Tab, since the array from Tabs() is gone after the loop.
    for (const auto& tab : Tabs())
        Extensions::On(*tab.toggle, [tab](bool isOn) {
            tab.page->SetActive(isOn);
            if (isOn && (tab.type == TabType::View || tab.type == TabType::Sound)) lastMainEntryTab = tab.type;
        });
    InsertCloseAction([this] {
        if (currentEntryMode == EntryMode::Main) lastMainEntryTab = FindSelectedTab();
    });
}

void GameSettingUI::OnShow(const Arg& obj) {
    const auto* mode = obj.As<EntryMode>();
    // Must precede the refresh, which accepts only tabs whose toggle is active. With Account
    // remembered, an opening at the login finds that toggle hidden, and FindSelectedTab() gives
    // View, whose page was just turned on.
    currentEntryMode = ApplyEntryMode(mode ? *mode : EntryMode::Auto);
    RefreshTabsAndPages(lastMainEntryTab);
}

bool GameSettingUI::TryConsumeUIManagerBack() {
    Get<GameSettingUIUpdate>()->OnClose();
    return false;
}

GameSettingUI::EntryMode GameSettingUI::ApplyEntryMode(EntryMode mode) {
    if (mode == EntryMode::Auto) mode = UI().GetUI(UIType::LoginUI) ? EntryMode::Login : EntryMode::Main;
    const bool isLogin = mode == EntryMode::Login;
    if (isLogin) Log::Info(" >>>>>>>>>>>>>>>>>>>>> 在login場景");
    LeaveBtn->SetActive(!isLogin);
    for (const auto& tab : Tabs()) {
        tab.toggle->Object().SetActive(!isLogin || tab.type == TabType::View || tab.type == TabType::Sound);
        if (isLogin) tab.page->SetActive(tab.type == TabType::View);
    }
    return mode;
}

// Tries three rules in turn on tabs with an active toggle: a visible page, a toggle that is on,
// then a fixed order from View to Game. Within the first two the order of Tabs() decides: with the
// pages of Account and Sound both visible, Account wins.
GameSettingUI::TabType GameSettingUI::FindSelectedTab() const {
    const auto tabs = Tabs();
    const auto first = [&](auto fits) {
        const auto found = std::ranges::find_if(tabs, [&](const Tab& tab) { return tab.IsAvailable() && fits(tab); });
        return found == tabs.end() ? TabType::None : found->type;
    };
    const auto isVisible = [](const Tab& tab) { return tab.page->IsActive(); };
    if (const auto count = std::ranges::count_if(tabs, isVisible); count > 1)
        Log::Warning("GameSettingUI - RefreshTabsAndPages: 內容頁同時有 {} 頁在顯示，將自動校正。", count);
    if (const auto type = first(isVisible); type != TabType::None) return type;
    if (const auto type = first([](const Tab& tab) { return tab.toggle->IsOn(); }); type != TabType::None) return type;
    for (const auto type : {TabType::View, TabType::Sound, TabType::Account, TabType::Game})
        if (first([&](const Tab& tab) { return tab.type == type; }) == type) return type;
    return TabType::None;
}

void GameSettingUI::RefreshTabsAndPages(TabType preferred) {
    const auto tabs = Tabs();
    const bool hasPreferred =
        std::ranges::any_of(tabs, [&](const Tab& tab) { return tab.type == preferred && tab.IsAvailable(); });
    const auto selected = hasPreferred ? preferred : FindSelectedTab();
    if (selected == TabType::None) return Log::Error("GameSettingUI - RefreshTabsAndPages: 找不到可用的頁籤");
    for (const auto& tab : tabs) {
        tab.page->SetActive(tab.type == selected);
        // Silent, so the handlers of InitOnceEvents() don't run; hence the page is set here as
        // well.
        tab.toggle->SetOnSilently(tab.type == selected);
    }
}

}  // namespace client
