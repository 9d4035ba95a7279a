/*
 * Lets the player edit his teams on a clone, editTeam, while the saved ones stay as they are.
 * OnShow opens the team bound to the given use; taps then run through Choose and ChangeField,
 * which alter the clone and end in Refresh, and that redraws team, picker and buttons from
 * editTeam and chosen. SaveTeam tidies the clone, compares it with the last known state and sends
 * it only if it differs. Changing tabs must save before teamNumber moves on, since the number says
 * where the clone belongs.
 */
#include "game/stages/screens/team_ui.h"

#include <algorithm>

#include "core/popup_text.h"
#include "data/state/data_center.h"
#include "engine/anim/animator.h"
#include "engine/base/log.h"
#include "engine/scene/register.h"
#include "engine/ui/input_field.h"
#include "engine/ui/label.h"
#include "game/stages/sent_teams.h"
#include "game/stages/widgets/team_infos.h"
#include "net/mud_server_mgr.h"
#include "ui/framework/ui_manager.h"
#include "ui/widgets/icons/beast_icon.h"
#include "ui/widgets/icons/item_icon.h"

namespace client {

REGISTER(TeamUI)

namespace {

constexpr int seasonTeam = 11, defenceTeam = 12, lastFreeUse = int(TeamUse::BossUnlimited);
// The first value of each SPetParty message, telling what the rest of it is for.
enum { BindToUse = 1, Save = 2, Rename = 3 };

const char* TitleOf(TeamUse use) {
    switch (use) {
        case TeamUse::Main:
            return "PU000096";
        case TeamUse::Adventure:
            return "PU000097";
        case TeamUse::Resource:
            return "PU000098";
        case TeamUse::TowerInfinite:
            return "PU000099";
        case TeamUse::TowerWater:
            return "PU000100";
        case TeamUse::TowerFire:
            return "PU000101";
        case TeamUse::TowerWind:
            return "PU000102";
        case TeamUse::BossUnlimited:
            return "PU000104";
        case TeamUse::ArenaAttack:
            return "PU000105";
        case TeamUse::ArenaDefense:
            return "PU000106";
        case TeamUse::Shuraba:
            return "PU000107";
        case TeamUse::Season:
            return "PU000108";
        default:
            return "TEAM000025";
    }
}

/// A treasure without a pet stays at home, and who stands alone in the second row steps forward.
void CloseRanks(Team& team) {
    // Open sets type to the team's number, which counts from 1, while the Team methods used here
    // take an index from 0.
    const int index = team.type - 1;
    // With slot 1 empty and a pet in slot 4, the treasure of slot 1 is removed first, and then pet
    // and treasure are both moved from 4 to 1. The treasure goes through the same step as its pet,
    // so the two stay together.
    for (int slot = 0; slot < Team::maxField; ++slot) {
        constexpr int rowLength = 3;
        if (team.pets[size_t(slot)]) continue;
        team.RemoveTreasure(slot, index);
        // Slots 0 to 2 are the front row, and the one behind a slot is 3 further on. An empty slot
        // of the second row has nobody behind it and only loses its treasure.
        if (slot >= rowLength || !team.pets[size_t(slot + rowLength)]) continue;
        team.ChangePet(slot, slot + rowLength, index);
        team.ChangeTreasure(slot, slot + rowLength, index);
    }
}

// The order is the message's layout: pets, treasures, skill, name. An empty string stands for a
// vacant place, so that later values keep their positions.
std::vector<std::string> ValuesOf(const Team& team) {
    std::vector<std::string> values;
    for (const auto& pet : team.pets) values.push_back(pet ? pet->guid : "");
    for (const auto& treasure : team.treasures) values.push_back(treasure ? treasure->guid : "");
    values.push_back(team.commanderSkill ? team.commanderSkill->data.Id() : "");
    values.push_back(team.name);
    return values;
}

/// As the server has it, or will have it once it has read what was sent. Null for none.
const Team* TeamOf(int number) {
    if (const auto* sent = Player().sentTeams->Find(number)) return sent;
    const auto* team = Player().teams.Find(number);
    return team ? team->get() : nullptr;
}

}  // namespace

void TeamUI::InitOnceComponents() {
    for (int number = 1; number <= Pet::teamCount; ++number)
        Extensions::On(*teamToggles[size_t(number - 1)], [this, number](bool isOn) {
            // The toggle that goes off reports as well, and only the one that goes on picks the
            // team.
            if (isOn) ChangeTeam(number);
        });
    picker->chosen = [this](const std::string& guid) { Choose(guid); };
    picker->skillChosen = [this](const std::shared_ptr<CommanderSkill>& skill) {
        // A skill has no place to be put in, so the tap goes into the copy at once, without
        // passing through chosen.
        editTeam->commanderSkill = skill;
        Refresh();
    };
}

// ---- which team

void TeamUI::OnShow(const Arg& use) {
    teamUse = use.To<TeamUse>();
    if (int(teamUse) >= 1 && int(teamUse) <= lastFreeUse)
        CommonServices::ServerManager().SClick.SendData("ui_team", ToText(int(teamUse)));
    titleText->SetText(Text(TitleOf(teamUse)));
    // Has to come before Open, whose Refresh fills the picker's list for the kind and use set
    // here.
    picker->Begin(teamUse);
    // A use without a team gives a number below 1 and falls back to team 1.
    Open(std::max(1, Player().TeamNumberOf(teamUse)));
    ShowTabs();
}

void TeamUI::OnDisplay() {
    // The number is unchanged, so Open keeps the edited copy and only redraws it. That is how a
    // team rearranged by the preference screen appears here.
    Open(teamNumber);
}

void TeamUI::OnClose() {
    if (editTeam) editTeam->Select(false);
}

/// The season and the defence have a team of their own, and everything else chooses among the others.
void TeamUI::ShowTabs() {
    // Marks the team bound to the use. This relies on Open having just run with that team's
    // number.
    Extensions::SetOnly(useToggles, size_t(teamNumber - 1));
    for (int number = 1; number <= Pet::teamCount; ++number) {
        const auto place = size_t(number - 1);
        const bool isSeason = number == seasonTeam, isDefence = number == defenceTeam;
        const bool isShown = isSeason    ? teamUse == TeamUse::Season
                             : isDefence ? teamUse == TeamUse::ArenaDefense
                                         : teamUse != TeamUse::Season && teamUse != TeamUse::ArenaDefense;
        // For the season only tab 11 is left, for the defence only tab 12, and for any other use
        // both of these are hidden and the rest show.
        teamToggles[place]->Object().SetActive(isShown);
        const auto* team = Player().teams.Find(number);
        const std::string name = team ? (*team)->Name() : Text("PU000081", number);
        teamNameOffTexts[place]->SetText(name);
        teamNameOnTexts[place]->SetText(name);
    }
}

void TeamUI::ChangeTeam(int number) {
    // Open sets the toggles after teamNumber, so if that makes a toggle report its own number, the
    // call ends here.
    if (number == teamNumber) return;
    Log::Info("Change Team to {}", number);
    // Saving needs the old teamNumber and the old copy, so it comes before both are replaced.
    // Dropping the copy afterwards makes Open clone the new team.
    SaveTeam();
    editTeam.reset();
    Open(number);
}

/// Goes on with the copy that there is.
void TeamUI::Open(int number) {
    if (!editTeam || teamNumber != number) {
        if (editTeam) editTeam->Select(false);
        const auto* team = TeamOf(number);
        // Cloned so that edits do not reach the saved team before SaveTeam. A number without a
        // team starts from an empty one.
        editTeam = team ? team->Clone() : std::make_shared<Team>();
        // CloseRanks derives its index from type, so a fresh Team needs the number as well.
        editTeam->type = teamNumber = number;
    }
    editTeam->Select(true);
    chosen.clear();
    Extensions::SetOnly(teamToggles, size_t(number - 1));
    teamNameInputField->Object().SetActive(false);
    // Teams 11 and 12 each belong to one use, so there is nothing to bind. For the others the
    // button is dead while the team is already bound to this use.
    useButton->Object().SetActive(number != seasonTeam && number != defenceTeam);
    useButton->SetInteractable(number != Player().TeamNumberOf(teamUse));
    Refresh();
}

void TeamUI::SaveTeam() {
    if (!editTeam) return;
    // Done before the comparison, so that the tidied team is the one compared, sent and
    // remembered.
    CloseRanks(*editTeam);
    editTeam->Select(false);
    const auto* saved = TeamOf(teamNumber);
    // TeamOf prefers what was sent last, so saving twice without a change sends nothing the second
    // time, even if the server has not answered yet.
    if (editTeam->Compare(saved ? *saved : Team())) return;
    CommonServices::ServerManager().SPetParty.SendData(Save, teamNumber, ValuesOf(*editTeam));
    // A clone again, as the player may go on editing editTeam after this.
    Player().sentTeams->Add(teamNumber, editTeam->Clone());
}

void TeamUI::SaveTeamUse() {
    // Binds the number only; the members go out through SaveTeam. The toggle and the button change
    // at once, without waiting for an answer.
    CommonServices::ServerManager().SPetParty.SendData(BindToUse, teamNumber, {int(teamUse)});
    Extensions::SetOnly(useToggles, size_t(teamNumber - 1));
    useButton->SetInteractable(false);
}

void TeamUI::EditTeamName() {
    teamNameInputField->SetTextSilently(editTeam->name);
    teamNameInputField->Object().SetActive(true);
    teamNameInputField->Focus();
}

// The raw name is stored and sent, while the labels show what Name() makes of it. The rename goes
// out at once, not with the next SaveTeam.
void TeamUI::CheckTeamName() {
    teamNameInputField->Object().SetActive(false);
    editTeam->name = teamNameInputField->Text();
    const std::string name = editTeam->Name();
    teamCommonInfo->SetName(name);
    teamNameOffTexts[size_t(teamNumber - 1)]->SetText(name);
    teamNameOnTexts[size_t(teamNumber - 1)]->SetText(name);
    CommonServices::ServerManager().SPetParty.SendData(Rename, teamNumber, {editTeam->name});
}

void TeamUI::ShowTeamDetail() {
    detailPage->SetActive(true);
    teamDetailInfo->SetUp(editTeam);
    teamDetailInfo->ShowPet(0);
}

void TeamUI::ShowTeamPreference() {
    // The preference screen gets this very copy, not a clone, and fills it in place.
    UI().Show(UIType::TeamPreferenceUI, editTeam).Forget();
}

bool TeamUI::TryConsumeUIManagerBack() {
    return TryConsumeBackWithUITransition([this] { SaveTeam(); });
}

// ---- who is in it

void TeamUI::CheckKind(int kind) {
    // Within the same list the choice survives. On a change of list it is dropped, since a pet's
    // guid means nothing among the treasures.
    if (picker->Shown() == Kind(kind)) return;
    chosen.clear();
    picker->SwitchTo(Kind(kind));
    Refresh();
}

void TeamUI::CheckPetMember(int slot) {
    // The list is switched first, because CheckKind may clear chosen and would otherwise undo the
    // choice made below. An empty slot only switches the list.
    CheckKind(int(Kind::Pet));
    if (const auto& pet = editTeam->pets.at(size_t(slot))) Choose(pet->guid);
}

void TeamUI::CheckTreasureMember(int slot) {
    CheckKind(int(Kind::Treasure));
    if (const auto& treasure = editTeam->treasures.at(size_t(slot))) Choose(treasure->guid);
}

void TeamUI::Choose(const std::string& guid) {
    // A second tap on the same one takes the choice back.
    chosen = guid == chosen ? "" : guid;
    Refresh();
}

int TeamUI::SlotOfChosen() const {
    for (int slot = 0; slot < Team::maxField; ++slot) {
        const auto& pet = editTeam->pets[size_t(slot)];
        const auto& treasure = editTeam->treasures[size_t(slot)];
        if ((pet && pet->guid == chosen) || (treasure && treasure->guid == chosen)) return slot;
    }
    // Either nothing is chosen or the chosen one is not in the team but comes from the list.
    return -1;
}

bool TeamUI::IsKindTaken(const Pet& pet, int slot) const {
    const auto& there = editTeam->pets[size_t(slot)];
    // A pet may replace one of its own kind in the same slot, as that adds no second one. Anywhere
    // else the kind must not be in the team yet. The slot must be a real one, which ChangeField
    // makes sure of before it asks.
    return !(there && there->data.Id() == pet.data.Id()) && editTeam->CheckIdenticalPets(pet.data.Id());
}

void TeamUI::ChangeField(int field) {
    // Places count from 1 and slots from 0: field 4 is slot 3, and field 0 becomes -1, which means
    // out of the team.
    const int from = SlotOfChosen(), to = field - 1;
    // Nothing can be taken out that is not in the team. Past this line at least one of from and to
    // is a real slot.
    if (chosen.empty() || (field == 0 && from < 0)) return;
    // Shared by pets and treasures, which pass in their own Team methods. From slot 2 to slot 0
    // calls change; from 2 with field 0 removes from slot 2; from the list to slot 0 removes
    // whoever is there and then adds the new one.
    const auto move = [&](const auto* member, auto add, auto remove, auto change) {
        if (!member) return;
        const int index = teamNumber - 1;
        auto& team = *editTeam;
        if (from >= 0 && to >= 0) return (team.*change)(from, to, index);
        (team.*remove)(from >= 0 ? from : to, index);
        if (from < 0) (team.*add)(to, index, *member);
    };
    if (picker->Shown() == Kind::Pet) {
        const auto* pet = Player().pets.Find(chosen);
        // Tested only for a pet from the list, since moving one within the team brings in no new
        // kind. The choice is kept, so the player can try another place.
        if (pet && from < 0 && IsKindTaken(**pet, to)) return ShowPopupText(Text("edit_team"));
        move(pet, &Team::AddPet, &Team::RemovePet, &Team::ChangePet);
    } else if (picker->Shown() == Kind::Treasure) {
        move(Player().treasures.Find(chosen), &Team::AddTreasure, &Team::RemoveTreasure, &Team::ChangeTreasure);
    }
    // One that was taken out stays chosen, so it is marked in the list and can be put back
    // directly.
    if (field > 0) chosen.clear();  // it is where it was to go
    Refresh();
}

void TeamUI::Refresh() {
    const auto kind = picker->Shown();
    const bool isPet = kind == Kind::Pet, isTreasure = kind == Kind::Treasure;
    const int from = SlotOfChosen();
    teamCommonInfo->SetUp(*editTeam, false);
    for (int slot = 0; slot < Team::maxField; ++slot) {
        auto& member = *teamCommonInfo->teamMemberInfos[size_t(slot)];
        member.beastIcon->Select(isPet && slot == from);
        member.itemIcon->Select(isTreasure && slot == from);
    }
    picker->Refresh(editTeam, chosen);

    // What can be pressed now: the way to the other lists, and the places once something is chosen.
    const bool canSwitch[] = {kind != Kind::CommanderSkill, !isPet, !isPet, !isTreasure, !isTreasure};
    // The button that leads to the list already shown is hidden; with the pets showing, buttons 1
    // and 2 go and 0, 3 and 4 stay.
    for (size_t i = 0; i < switchButtons.size(); ++i) switchButtons[i]->Object().SetActive(canSwitch[i]);
    for (size_t i = 0; i < switchAnimators.size(); ++i)
        switchAnimators[i]->SetBool("Select", i == 0 ? kind == Kind::CommanderSkill : i <= 6 ? isPet : isTreasure);
    // With a pet chosen in slot 2, the button for taking out shows and place 3, where it stands,
    // is hidden. With one from the list it is the other way round: button 0 is hidden and all the
    // places show.
    fieldGroup->SetActive(!chosen.empty());
    for (int field = 0; field < int(fieldButtons.size()); ++field)
        fieldButtons[size_t(field)]->Object().SetActive(field == 0 ? from >= 0 : field - 1 != from);
}

// ---- what the guide points at

Control* TeamUI::PlotGuideControl(PlotGuideTargetId target) const {
    const auto ifSeen = [](Control* control) { return control && control->Object().IsActive() ? control : nullptr; };
    const bool isPets = picker->Shown() == Kind::Pet;
    switch (target) {
        case PlotGuideTargetId::TeamIdlePet:
            // This target and the next exclude each other by chosen: first a pet is to be tapped,
            // then an empty place.
            return isPets && chosen.empty() ? ifSeen(picker->FirstPet()) : nullptr;
        case PlotGuideTargetId::TeamEmptySlot: {
            const int empty = editTeam ? editTeam->GetPetEmpty() : -1;
            // One is added because button 0 takes a member out and the places begin at button 1.
            return isPets && !chosen.empty() && empty >= 0 ? ifSeen(fieldButtons[size_t(empty + 1)].Get()) : nullptr;
        }
        case PlotGuideTargetId::TeamUse:
            return ifSeen(useButton.Get());
        case PlotGuideTargetId::TeamBack:
            return ifSeen(backButton.Get());
        case PlotGuideTargetId::TeamAutoTeam:
            return ifSeen(autoTeamButton.Get());
        case PlotGuideTargetId::TeamFirstTreasureSlot:
            return ifSeen(teamCommonInfo->teamMemberInfos[0]->itemIcon->button.Get());
        case PlotGuideTargetId::TeamCommanderSkill:
            return ifSeen(switchButtons[0].Get());
        case PlotGuideTargetId::TeamFirstCommanderSkill:
            return picker->Shown() == Kind::CommanderSkill ? ifSeen(picker->FirstSkill()) : nullptr;
        default:
            return nullptr;
    }
}

}  // namespace client
