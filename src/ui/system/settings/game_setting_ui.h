#pragma once

#include <array>

#include "engine/ui/control.h"
#include "ui/framework/ui_base.h"

namespace client {

/// The settings: tabs, each with a page. Before the login there is no account and no game to set up.
class GameSettingUI : public UIBase {
    DESCRIBE(GameSettingUI, UIBase,
             FIELDS(AccountSettingTag, ViewSettingTag, SoundSettingTag, GameSettingTag, LeaveBtn, AccountSettingPageObj,
                    ViewSettingPageObj, SoundSettingPageObj, GameSettingPageObj))

 public:
    /// Where it is opened from, as its caller says; Auto finds out.
    enum class EntryMode { Auto, Login, Main };
    enum class TabType { None, Account, View, Sound, Game };

    /// Shown first at the next opening, until the program ends.
    static inline TabType lastMainEntryTab = TabType::Account;

    /// Asks whether changes are to stay, and lets the screen close.
    bool TryConsumeUIManagerBack() override;

 private:
    struct Tab {
        TabType type;
        Toggle* toggle;
        SceneObject* page;
        bool IsAvailable() const { return toggle->Object().IsActive(); }
    };

    void InitOnceEvents() override;
    void OnShow(const Arg& obj) override;

    std::array<Tab, 4> Tabs() const;
    EntryMode ApplyEntryMode(EntryMode mode);
    void RefreshTabsAndPages(TabType preferred);
    /// The tab that shows, or else could; None when there is none.
    TabType FindSelectedTab() const;

    EntryMode currentEntryMode = EntryMode::Auto;
    Ref<Toggle> AccountSettingTag, ViewSettingTag, SoundSettingTag, GameSettingTag;
    Ref<SceneObject> LeaveBtn, AccountSettingPageObj, ViewSettingPageObj, SoundSettingPageObj, GameSettingPageObj;
};

}  // namespace client
