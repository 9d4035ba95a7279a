/*
 * Plays the program by itself along a list of steps, as a player's finger and keyboard would. The
 * constructor splits the lines into words and checks them against the table of actions, so a wrong
 * step is told before the walk begins. WalkSteps then takes the steps in order and polls each one
 * once a frame until it is done or out of time. Steps that touch something ask Sight for the place
 * through PlaceOf. They leave the name they look for in lookedFor, from which WalkSteps explains
 * what was in the way; it is shared, so two walks at once would mix up their reports.
 */
#include "app/roads/road.h"

#include <filesystem>
#include <fstream>

#include "app/command_line.h"
#include "app/program.h"
#include "app/roads/sight.h"
#include "core/common_services.h"
#include "engine/asset/picture_file.h"
#include "engine/base/clock.h"
#include "engine/base/split_reader.h"
#include "engine/device/input.h"
#include "engine/device/screen.h"
#include "engine/render/camera.h"
#include "engine/render/renderer.h"
#include "engine/task/waits.h"
#include "net/mud_server_mgr.h"
#include "ui/framework/loading_ui.h"
#include "ui/framework/ui_manager.h"

namespace client {
namespace {

using namespace engine;
using Words = std::vector<std::string>;

// Numbers are checked when the step runs, not when the road is read: "hold btn abc" is accepted as
// a step and fails on the walk with this message.
float NumberIn(const std::string& word) {
    const auto number = ToNumber<float>(word);
    if (!number) throw std::runtime_error(word + " is no number");
    return *number;
}

void Touch(InputEvent::Kind kind, glm::vec2 place) {
    Input::Post({.kind = kind, .position = place});
}

Task<> Tap(glm::vec2 place) {
    Touch(InputEvent::PointerDown, place);
    co_await Delay(0.1);
    Touch(InputEvent::PointerUp, place);
    co_await NextFrame();
}

/// What the current step looks for, to be told when it is stuck.
std::string lookedFor;

/// Where a finger reaches it, once it is there, can be used and rests. Looks for it in lists, too.
Task<glm::vec2> PlaceOf(std::string name) {
    constexpr int second = 60, rest = 8;  // frames; a list begins to glide a little after what set it off
    lookedFor = name;
    Sight::Search search(name);
    // Lies outside the screen, more than a pixel from any place on it, so the first sighting does
    // not count as rest.
    glm::vec2 last{-1, -1};
    int framesSeen = 0, framesAtRest = 0;
    for (int frame = 1;; ++frame) {
        const auto place = Sight::PlaceOf(name);
        framesAtRest = place && glm::distance(*place, last) < 1 ? framesAtRest + 1 : 0;
        // Eight frames in a row with less than a pixel of movement count as rest. What keeps
        // moving is taken all the same once it has been in sight for more than 60 frames, or a
        // pulsing button could not be pressed.
        if (place && (framesAtRest == rest || ++framesSeen > second)) {
            // Otherwise a step that gets stuck later, as SignIn may, would blame a thing that was
            // found.
            lookedFor.clear();
            co_return *place;
        }
        last = place.value_or(glm::vec2(-1, -1));
        // The first turn comes at frame 70, then one every ten frames, which leaves the list time
        // to move and PlaceOf time to look.
        if (!place && frame > second && frame % 10 == 0) search.LookFurther();
        co_await NextFrame();
    }
}

// ---- the steps, each with the words behind its name

Task<> Open(Words words) {
    const auto number = words.size() > 1 ? ToNumber<int>(words[1]) : std::nullopt;
    // "open Shop 3" passes the number 3, "open Shop weekly" the text, and "open Shop" an empty
    // argument.
    OpenScreen(words[0], words.size() == 1 ? Arg() : number ? Arg(*number) : Arg(words[1]));
    co_return;
}

Task<> Press(Words words) {
    co_await Tap(co_await PlaceOf(words[0]));
}

Task<> Hold(Words words) {
    const float seconds = NumberIn(words[1]);
    // A key's name wins over an object that is called the same.
    if (Key key; FromName(words[0], key)) {
        co_await Until([] { return !UI().IsSceneTransitionRunning(); });  // the player looks where he is first
        Input::Post({.kind = InputEvent::KeyDown, .key = key});
        co_await Delay(seconds);
        Input::Post({.kind = InputEvent::KeyUp, .key = key});
    } else {
        const auto place = co_await PlaceOf(words[0]);
        Touch(InputEvent::PointerDown, place);
        co_await Delay(seconds);
        Touch(InputEvent::PointerUp, place);
    }
    co_await NextFrame();
}

Task<> Drag(Words words) {
    constexpr int moves = 10;
    const auto start = co_await PlaceOf(words[0]);
    // The road gives canvas units, the input wants pixels: with 1.5 pixels per unit, 100 units
    // become 150 pixels, in ten moves of 15.
    const auto way = glm::vec2(NumberIn(words[1]), NumberIn(words[2])) * Screen::PixelsPerUnit();
    Touch(InputEvent::PointerDown, start);
    for (int i = 1; i <= moves; ++i) {
        co_await Delay(0.03);
        Touch(InputEvent::PointerMove, start + way * (float(i) / moves));
    }
    co_await Delay(0.1);  // the finger rests, so that nothing is flung
    Touch(InputEvent::PointerUp, start + way);
    co_await NextFrame();
}

Task<> TapWorld(Words words) {
    const glm::vec3 place(NumberIn(words[0]), NumberIn(words[1]), NumberIn(words[2]));
    co_await Until([] { return Camera::Main() != nullptr; });
    // Taps wherever the point falls on the screen, without the search for rest and covers that
    // PlaceOf does.
    co_await Tap(glm::vec2(Camera::Main()->ToScreen(place)));
}

Task<> Type(Words words) {
    // The text has no addressee, so a field must have been pressed before, as SignIn does.
    Input::Post({.kind = InputEvent::Text, .text = words[0]});
    co_await NextFrame();
}

Task<> Tell(Words words) {
    // Goes to the server without the screen, and the step ends without an answer.
    CommonServices::ServerManager().SInput.SendData(words[0]);
    co_return;
}

Task<> Wait(Words words) {
    lookedFor = words[0];
    co_await Until([name = words[0]] { return Sight::IsSeen(name); });
}

Task<> Read(Words words) {
    // A part of the text is enough: "reads Coins 100" is also content with 1000.
    co_await Until([words] { return Sight::Reads(words[0], words[1]); });
}

/// What the guide shows, and how talk and pages that it brings go on.
Task<> Follow(Words words) {
    constexpr const char* shown[] = {"GuideGlow", "TutorialMaskUI/Glow", "DialogueUI/More", "WebViewerUI/Close"};
    while (!Sight::IsSeen(words[0])) {
        // The first sign in sight gets the tap, one a round; the pause below lets the guide answer
        // before the next look.
        for (const char* sign : shown)
            if (const auto place = Sight::MiddleOf(sign)) {
                co_await Tap(*place);
                break;
            }
        co_await Delay(0.3);
    }
}

Task<> TakePicture(Words words) {
    const bool rested = Renderer::IsResting();
    // Frames must really be drawn for the picture; afterwards the renderer goes back to what it
    // was.
    Renderer::SetResting(false);
    for (int i = 0; i < 4; ++i) co_await NextFrame();  // what has just come is drawn by then
    Renderer::SetResting(rested);
    std::error_code ignored;  // saving tells what is wrong
    std::filesystem::create_directories(std::filesystem::path(words[0]).parent_path(), ignored);
    if (!SavePicture(*Renderer::ReadScreen(), words[0])) throw std::runtime_error("cannot write " + words[0]);
}

/// The hub is there, perhaps behind something else.
bool IsAtHome() {
    const auto* hub = UI().GetUI(UI().GetMainHubUIType());
    return hub && hub->IsDisplayed() && !UI().CheckIsShowing(UIType::LoadingScreenUI) &&
           !UI().IsSceneTransitionRunning() && !LoadingUI::Showing();
}

/// Until nothing lies over the hub, and nothing more comes for a while.
Task<> CloseGreetings() {
    constexpr float calm = 1;
    const auto isGreeted = [] { return UI().TopPopupUI() || UI().HasAnyUI(); };
    // Counts seconds of unbroken calm. A greeting that comes after 0.6 seconds sets the count back
    // to 0, so a row of popups with short gaps is closed to the last.
    for (float quiet = 0; quiet < calm; quiet = IsAtHome() && !isGreeted() ? quiet + Clock::UnscaledDelta() : 0) {
        if (IsAtHome() && isGreeted()) co_await Hold({"Escape", "0.1"});
        co_await NextFrame();
    }
}

Task<> SignIn(Words words) {
    const std::string& account = words[0];
    co_await Press({"tgl_Agreement"});
    if (account == "guest") {
        co_await Press({"btn_Guest"});
    } else {
        co_await Press({"btn_Corvane"});
        // The same word goes into both fields, and each is pressed first so that the text lands
        // there.
        for (const char* field : {"AmbrelleSignInUI/account", "AmbrelleSignInUI/password"}) {
            co_await Press({field});
            co_await Type({account});
        }
        co_await Press({"AmbrelleSignInUI/signIn"});
    }
    co_await Press({"btn_StartGame"});
    co_await CloseGreetings();
}

struct Action {
    Task<> (*take)(Words words);
    // Counted without the action's name. The steps index their words unchecked, so these bounds
    // are what keeps words[1] and words[2] valid; they must change together with the function.
    size_t least, most;  // words
};
const std::map<std::string, Action, std::less<>> actions{
    {"as", {&SignIn, 1, 1}},  {"open", {&Open, 1, 2}},     {"press", {&Press, 1, 1}},         {"hold", {&Hold, 2, 2}},
    {"drag", {&Drag, 3, 3}},  {"tap", {&TapWorld, 3, 3}},  {"type", {&Type, 1, 1}},           {"wait", {&Wait, 1, 1}},
    {"reads", {&Read, 2, 2}}, {"follow", {&Follow, 1, 1}}, {"picture", {&TakePicture, 1, 1}}, {"tell", {&Tell, 1, 1}}};

/// The last one goes to the end of the line, blanks and all; others with blanks stand in quotes.
Words WordsOf(std::string_view line) {
    Words words;
    const auto action = actions.find(line.substr(0, line.find(' ')));
    // One more for the action's name. An unknown action gets 0, so the loop does not run and the
    // result is empty.
    const size_t most = action == actions.end() ? 0 : action->second.most + 1;
    while (!line.empty() && words.size() < most) {
        const bool isQuoted = line[0] == '"';
        // The search starts at 1 so that an opening quote is not taken for the closing one. From
        // drag "my map" 100 0 come the words drag, my map, 100 and 0.
        const auto end = words.size() + 1 == most && !isQuoted ? line.npos : line.find(isQuoted ? '"' : ' ', 1);
        words.emplace_back(line.substr(isQuoted, end - isQuoted));
        // Takes the closing quote along. The minimum matters because remove_prefix must not go
        // past the end, and end may be npos.
        line.remove_prefix(std::min(line.size(), end == line.npos ? end : end + isQuoted));
        line.remove_prefix(std::min(line.size(), line.find_first_not_of(' ')));
    }
    // Text left over or too few words make it no step: "hold btn" has two words with the name, and
    // hold needs more than 2. The test for empty words must stand before action is read, which is
    // the end iterator for an unknown name.
    return line.empty() && !words.empty() && words.size() > action->second.least ? words : Words();
}

}  // namespace

Road Road::To(const std::string& point) {
    std::ifstream file("tests/roads/" + point + ".road");
    if (!file || point.find('/') != std::string::npos) throw BadOption("there is no point " + point);
    return Road(file);
}

Road::Road(std::istream& lines) {
    std::string line;
    // Blank lines and remarks count too, so the number is the one an editor shows.
    for (int number = 1; std::getline(lines, line); ++number) {
        if (line.empty() || line[0] == '#') continue;
        const auto words = WordsOf(line);
        if (words.empty()) throw BadOption(fmt::format("line {} of the road is no step: {}", number, line));
        steps.push_back({line, number, words});
    }
}

Task<> Road::WalkSteps(std::vector<Step> steps) {
    // A minute by both clocks: the game's runs ahead where nobody watches, and behind on a machine with much to do.
    constexpr double patience = 60;
    for (const auto& step : steps) {
        lookedFor.clear();
        const double end = Clock::RealTime() + patience, gameEnd = Clock::UnscaledTime() + patience;
        // The find cannot miss, since the constructor lets only known actions in. The step gets
        // its words without the name.
        const auto act = actions.find(step.words[0])->second.take(Words(step.words.begin() + 1, step.words.end()));
        while (!act.IsDone() && (Clock::RealTime() < end || Clock::UnscaledTime() < gameEnd)) co_await NextFrame();
        if (!act.IsDone()) {
            const auto why = lookedFor.empty() ? "" : fmt::format(" ({}: {})", lookedFor, Sight::WhyNot(lookedFor));
            throw std::runtime_error(fmt::format("stuck at line {}: {}{}", step.number, step.line, why));
        }
        // Raises what the step itself failed with.
        act.Result();
    }
}

}  // namespace client
