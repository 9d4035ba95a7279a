#pragma once

#include <string>
#include <vector>

#include "app/settings/web_url.h"
#include "core/ui_type.h"
#include "ui/framework/plot_guide.h"
#include "world/hub/hub_landscape.h"

namespace client {

/// One thing that the guide does on a screen.
struct PlotGuideStep {
    enum class Kind {
        PlayAvg,            ///< a talk
        KeepGlow,           ///< lights up what leads on, the first of the targets that is in sight, for good
        WaitClick,          ///< lights up a target until it is pressed
        ForceClick,         ///< darkens everything but the target until it is pressed
        ShowWebView,        ///< a page that explains something
        WaitUntilUiClosed,  ///< until a screen has come and gone
        WaitUntilOnPage,    ///< until a target is in sight
        ShowGlow,           ///< lights up a target for some pulses
        ShowHubPage,        ///< turns the hub's pages
    };

    Kind kind;
    PlotGuideTrigger trigger = PlotGuideTrigger::OnAttach;
    std::string avgId = {};
    std::vector<PlotGuideTargetId> targets = {};
    std::vector<UIType> closesAfterClick = {};  ///< when the screen itself is left
    WebUrlType film = WebUrlType::None, illustrated = WebUrlType::None;
    UIType screen = UIType::None;
    int times = 1;  ///< clicks, or pulses
    HubPlace page = HubPlace::Square;

    bool IsWords() const { return kind == Kind::PlayAvg || kind == Kind::ShowWebView; }
    bool IsPress() const { return kind == Kind::WaitClick || kind == Kind::ForceClick; }
};

/// How the player is led through one screen at one step of the main story.
struct PlotGuideDef {
    struct Terms {
        PlotGuidePage page = PlotGuidePage::Any;
        std::string clearedEpisode = {};
        bool alsoWhenDone = false;      ///< when the step of the story is done, too
        bool atAnyStep = false;         ///< of the story
        bool clicksAnew = false;        ///< what was pressed is to be pressed again when the player comes back
        int lesson = 0;                 ///< applies until that lesson is done; its talk completes it
        UIType leadsTo = UIType::None;  ///< what was pressed is to be pressed again until he is through there
    };

    std::string plotId;
    UIType hub;
    std::vector<PlotGuideStep> steps;
    Terms terms = {};
};

/// All of them. The first one that applies counts.
const std::vector<PlotGuideDef>& PlotGuideTable();

}  // namespace client
