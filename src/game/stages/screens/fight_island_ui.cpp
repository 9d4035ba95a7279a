/*
 * Runs the screen where a player picks a team and a way of fighting, then waits for rivals. Clicks
 * send commands to the server; its CMelee and CPetParty packets come back through UpdateUI and
 * OnTeam, which redraw from the data in Player(). The flag isMatching, written only by
 * ShowMatching, decides what the match button does, whether teams can be changed and whether a
 * countdown may start. Search awaits the first word about the room, and the generation in searches
 * keeps an outdated wait from cancelling a newer one.
 */
#include "game/stages/screens/fight_island_ui.h"

#include "core/string_tool.h"
#include "data/state/data_center.h"
#include "data/tables/numbered_fields.h"
#include "data/tables/rows/melee_preference_info.h"
#include "data/tables/table.h"
#include "engine/asset/assets.h"
#include "engine/asset/catalog.h"
#include "engine/base/array_reader.h"
#include "engine/base/format.h"
#include "engine/scene/register.h"
#include "engine/ui/control.h"
#include "engine/ui/label.h"
#include "game/stages/contests.h"
#include "game/stages/screens/team_ui.h"
#include "game/stages/team.h"
#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"
#include "ui/framework/ui_manager.h"
#include "ui/widgets/buttons/button_plus.h"
#include "ui/widgets/countdown.h"
#include "ui/widgets/icons/beast_icon.h"

namespace client {

REGISTER(BattlePreferenceItem)
REGISTER(FightStylePopup)
REGISTER(FightIslandUI)

namespace {

enum { StartMatching = 1, CancelMatching, SetPreference };
/// Who is there, who waits for others.
enum { Room = 1, Preference };

void Ask(int command, int argument = 0) {
    CommonServices::ServerManager().SMelee.SendData(command, argument);
}

void ShowIcon(Image& image, int preference) {
    image.Show(Format("FightIsland/fightstyle_icon_{0:00}.png", preference));
}

}  // namespace

// ---- how a team fights

void BattlePreferenceItem::Init(const melee_preference_info& preference) {
    // The row's number is stored as text. std::stoi throws if it doesn't begin with a number, so
    // each row of the table needs one.
    battlePreferenceIndex = std::stoi(preference.ELM_NONE);
    ShowIcon(*battlePreferenceIcon, battlePreferenceIndex);
    titleText->SetText(Text(preference.ele_name_QQ));
    detailText->SetText(Text(preference.ele_discrib_QQ));
    // Both lists are read by the index of the icon slots, so the row needs as many numbered icons
    // and names as the item has slots.
    const auto icons = NumberedFields<std::string>(preference, "ele_", "_icon");
    const auto names = NumberedFields<std::string>(preference, "ele_", "_QQ");
    for (size_t i = 0; i < attributeIcons.size(); ++i) {
        const std::string icon = icons[i] + ".png";
        // The picture may lie in either of two folders. The catalog is asked for the one under
        // Image/, and BagImage/ is taken when it isn't there.
        attributeIcons[i]->Show((Assets::GetCatalog().Has("Image/" + icon) ? "Image/" : "BagImage/") + icon);
        attributeTexts[i]->SetText(Text(names[i]));
    }
}

// Starts from the preference in the player's data each time, so a choice that was clicked but not
// submitted is forgotten. The rows must be filled before ClickBattlePreference, which walks them
// to mark the chosen one.
void FightStylePopup::Init() {
    battlePreferenceIndex = Player().meleeData->battlePreference;
    items.Fill(Rows<melee_preference_info>(), [this](BattlePreferenceItem& item, const auto* preference) {
        item.Init(*preference);
        // The index is copied after item.Init has set it; captured earlier, it would be that of
        // the row's former content.
        Extensions::On(*item.button, [this, index = item.battlePreferenceIndex] { ClickBattlePreference(index); });
    });
    ClickBattlePreference(battlePreferenceIndex);
    Object().SetActive(true);
}

// Moves only the mark inside the popup. The server learns of the choice in Submit.
void FightStylePopup::ClickBattlePreference(int index) {
    battlePreferenceIndex = index;
    for (size_t i = 0; i < items.Size(); ++i) items[i].Select(items[i].battlePreferenceIndex == index);
}

void FightStylePopup::Submit() {
    // The player's data isn't touched here: the icon on the screen behind changes when a
    // Preference packet reaches UpdateUI.
    Ask(SetPreference, battlePreferenceIndex);
    Close();
}

// ---- the harbour

void FightIslandUI::InitOnceEvents() {
    auto& packets = CommonServices::ClientManager();
    subscriptions.Listen<&FightIslandUI::UpdateUI>(packets.CMelee);
    subscriptions.Listen<&FightIslandUI::OnTeam>(packets.CPetParty.subHandlers[CPetPartyCmd::LoadTeam]);
    for (int number = 1; number <= int(teamToggles.size()); ++number)
        Extensions::On(*teamToggles[size_t(number - 1)], [this, number](bool isOn) {
            // Switching teams also turns the former toggle off, and that call must not choose its
            // team again.
            if (isOn) ChangeTeam(number);
        });
    Extensions::On(*battlePreferenceButton, [this] { fightStylePopup->Init(); });
}

void FightIslandUI::OnShow(const Arg&) {
    CommonServices::ServerManager().SClick.SendData("ui_melee_main", "");
    // Remembered for OnClose, which tells by a changed area that the match has succeeded.
    area = Player().area;
    fightStylePopup->Close();
    memberText->SetText("0");
    maxMemberText->SetText("4");
    ShowBattlePreference();
    // Comes before ChangeTeam, because ShowTeam reads isMatching to decide whether the match
    // button can be pressed.
    ShowMatching(false);
    ChangeTeam(teamNumber);
}

void FightIslandUI::OnClose() {
    const bool hasFoundOthers = Player().area != area;  // the server is taking him to the island
    if (isMatching && !hasFoundOthers) CancelMatch();
    // Also covers closing without CancelMatch: a Search still waiting then finds itself over and
    // sends no cancellation.
    searches.End();
}

// ---- the team

void FightIslandUI::ChangeTeam(int number) {
    // Numbers start at 1 and toggles at 0, so team 3 lights the toggle at index 2. The choice
    // stays on this screen until SendTeam.
    teamNumber = number;
    Extensions::SetOnly(teamToggles, size_t(number - 1));
    ShowTeam();
}

void FightIslandUI::ShowTeam() {
    const auto* found = Player().teams.Find(teamNumber);
    // A number under which no team is stored is drawn as a default Team, through the same loop as
    // the others.
    const Team team = found ? **found : Team();
    for (size_t slot = 0; slot < beastIcons.size(); ++slot) {
        auto& icon = *beastIcons[slot];
        const auto pet = team.pets[slot];
        icon.button->SetInteractable(pet != nullptr);
        if (!pet) {
            icon.SetEmpty(false);
            continue;
        }
        icon.SetPet(*pet);
        // The handler holds its own copy of the pointer, taken when the icon was drawn, and
        // doesn't look into the team again.
        Extensions::On(*icon.button, [pet] { UI().Show(UIType::BeastDetailUI, pet).Forget(); });
    }
    // While matching, the same button cancels, so it has to stay usable even if the team has no
    // pets.
    matchButton->SetInteractable(isMatching || team.PetCount() > 0);
}

void FightIslandUI::OnTeam(const DataPacket::CPetParty& packet) {
    // Packets about other teams are ignored; those teams are read afresh when ChangeTeam picks
    // them.
    if (ArrayReader(packet.data).Get(0, 0) == teamNumber) ShowTeam();
}

/// From now on it is the team that fights.
void FightIslandUI::SendTeam() {
    constexpr int BindToUse = 1;
    // Set at once, without waiting for an answer, so EditChosenTeam won't send the same team
    // again.
    Player().fightTeamNumber = teamNumber;
    CommonServices::ServerManager().SPetParty.SendData(BindToUse, teamNumber);
}

Task<> FightIslandUI::EditChosenTeam() {
    // Copied before the wait, during which teamNumber may change. After it only this local is
    // used, so nothing depends on this screen still being open.
    const int number = teamNumber;
    if (number != Player().fightTeamNumber) SendTeam();
    if (!co_await UI().ShowNext(UIType::TeamUI, TeamUse::Main)) co_return;
    if (auto* editor = UI().GetComponent<TeamUI>(UIType::TeamUI)) editor->ChangeTeam(number);
}

// ---- waiting for the others

void FightIslandUI::Match() {
    if (isMatching) return CancelMatch();
    // The team goes out before the search, so the server knows who fights when matching starts.
    // ShowMatching must also precede Search, as both Search and UpdateUI test isMatching when the
    // answer comes.
    SendTeam();
    ShowMatching(true);
    Search().Forget();
}

/// The server says at once how long it looks for others. Without a word it looks for nobody.
Task<> FightIslandUI::Search() {
    const auto search = searches.Begin();
    // A Preference packet can arrive on the same channel meanwhile and mustn't count as the
    // answer.
    const auto isAboutRoom = [](const DataPacket::CMelee& packet) { return packet.cmd == Room; };
    const bool isHeard = co_await searching.Send({.name = "rivals on the island",
                                                  .ask = {CommonServices::ServerManager().SMelee, StartMatching, 0},
                                                  .answer = Reply(CommonServices::ClientManager().CMelee, isAboutRoom),
                                                  .cover = CoveredRequest::Cover::None});
    // Cancels only for the search that is still current. If the player cancelled and began anew,
    // the old wait ends with search false and leaves the new one alone.
    if (!isHeard && search && isMatching) CancelMatch();
}

void FightIslandUI::CancelMatch() {
    // Ended before the request is given up, so that Search, on waking without an answer, doesn't
    // call CancelMatch a second time.
    searches.End();
    searching.GiveUp();
    Ask(CancelMatching);
    ShowMatching(false);
}

void FightIslandUI::ShowMatching(bool isOn) {
    isMatching = isOn;
    for (const auto& toggle : teamToggles) toggle->SetInteractable(!isOn);
    editTeamButton->SetInteractable(!isOn);
    matching->SetActive(isOn);
    matchText->SetText(Text(isOn ? "PV00016" : "PV00014"));
    matchStateText->SetText(Text(isOn ? "PV00018" : "PV00015"));
    // Shows zero in both states; while matching, the real time comes with the next Room packet.
    Countdown::On(*matchTimeText, Countdown::InMinutes).ShowFor(0);
}

void FightIslandUI::UpdateUI(const DataPacket::CMelee& packet) {
    if (packet.cmd == Preference) ShowBattlePreference();
    if (packet.cmd != Room) return;
    const auto& room = *Player().meleeData;
    memberText->SetText(ToText(room.currentRoomPlayer));
    maxMemberText->SetText(ToText(room.maxRoomPlayer));
    // The member counts are updated for anyone looking on, but a Room packet that arrives after a
    // cancellation must not start the countdown.
    if (!isMatching) return;
    // At its end the server has brought the player to the island, or nobody has come.
    Countdown::On(*matchTimeText, Countdown::InMinutes).ShowFor(room.roomMatchmakingCountDown, [this] {
        ShowMatching(false);
    });
}

void FightIslandUI::ShowBattlePreference() {
    const int preference = Player().meleeData->battlePreference;
    ShowIcon(*battlePreferenceIcon, preference);
    // Without a row for the preference the former text stays, though the icon has already changed.
    if (const auto* row = Find<melee_preference_info>(ToText(preference)))
        battlePreferenceText->SetText(Text(row->ele_name_QQ));
}

}  // namespace client
