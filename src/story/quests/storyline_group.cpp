/*
 * Holds the steps of the storylines, one map per line, as server packets describe them.
 * SetStoryData adds or overwrites a step, and UpdateStoryData changes its count or removes it. The
 * checks that take a type judge only the first step of that line, which is the one shown. HandIn
 * remembers a single step with a deadline, until the next accepted packet clears it.
 */
#include "story/quests/storyline_group.h"

#include "core/common_services.h"
#include "core/string_tool.h"
#include "data/state/data_center.h"
#include "data/state/unlock_data.h"
#include "engine/base/array_reader.h"
#include "net/mud_server_mgr.h"

namespace client {

namespace {

// Copies the ids out, so that a caller can remove steps from the line while going through them.
template <class Line>
std::vector<std::string> StepsOf(const Line& line) {
    std::vector<std::string> ids;
    line.ForEach([&](const std::string& id, const auto&) { ids.push_back(id); });
    return ids;
}

}  // namespace

GuideQuestData::GuideQuestData(const DataPacket::CStoryline& packet)
    : GuestId(packet.plotId),
      Type(packet.type),
      Title(Text(packet.title)),
      Current(packet.ownedQty),
      Target(packet.neededQty),
      Guid(packet.itemId),
      Amount(packet.amount),
      IsPet(packet.itemId.starts_with("PT")),
      GivpUp(packet.giveUp == 1) {
    Desc = StringTool::Text(packet.desc, ArrayReader(packet.args).All<std::string>());
}

void StorylineGroup::SetStoryData(const DataPacket::CStoryline& packet) {
    // Types count from 1 and the array from 0, so type 5 uses lines[4], while 0 and 6 are dropped
    // here. A dropped packet does not clear handedIn.
    if (packet.type < 1 || packet.type > lineCount) return;
    // An accepted packet ends the wait for an answer, whichever line it belongs to.
    handedIn.clear();
    const auto quest = std::make_shared<GuideQuestData>(packet);
    // The first step of all: a new story, in which nothing has been opened yet.
    if (quest->GuestId == "PL10001" && quest->Current >= quest->Target) Player().unlockData->ResetAllKey();

    auto& line = lines[size_t(packet.type - 1)];
    auto& login = Player().loginStream;
    // Has to come before the loop below, or the step that has just arrived could itself be removed
    // as unnamed.
    login.Name(quest->GuestId);
    // What the server has finished while the connection was lost must not stand before it.
    for (const auto& id : StepsOf(line))
        if (!login.IsNamed(id)) line.Remove(id);
    // A known step is overwritten inside its object, so that whoever holds the pointer sees the
    // new values and the step keeps its place in the line.
    if (const auto* known = line.Find(quest->GuestId))
        **known = *quest;
    else
        line.Set(quest->GuestId, quest);
    if (packet.type == int(StorylineType::Main)) CheckUnlockData(*quest);
}

void StorylineGroup::CheckUnlockData(const GuideQuestData& quest) const {
    const bool isDone = quest.Current >= quest.Target;
    auto& unlocks = *Player().unlockData;
    // The list can hold entries of other quest groups. Those are announced at once, while entries
    // of this very step wait until it is done: at 2 of 3 they are skipped, at 3 of 3 they go
    // through. A step with 0 of 0 counts as done here, unlike in IsComplete.
    for (const auto& info : unlocks.HasUnlockInfoByQuestGroup(quest.GuestId))
        if (isDone || info->questGroupId != quest.GuestId) unlocks.SetUnlockIconAniList(info->systemId);
}

void StorylineGroup::UpdateStoryData(const std::string& guestId, int ownedQty) {
    for (auto& line : lines) {
        const auto* quest = line.Find(guestId);
        if (!quest) continue;
        if (ownedQty == isOver)
            line.Remove(guestId);
        else
            (*quest)->Current = ownedQty;
        // Only the first line that holds the id is changed. An id found in no line changes
        // nothing.
        return;
    }
}

std::shared_ptr<GuideQuestData> StorylineGroup::GetStoryLineData(int type) const {
    if (type < 1 || type > lineCount) return nullptr;
    std::shared_ptr<GuideQuestData> first;
    lines[size_t(type - 1)].ForEach([&](const auto&, const auto& quest) {
        // ForEach visits every step, so the later ones have to be passed over here.
        if (!first) first = quest;
    });
    return first;
}

std::shared_ptr<GuideQuestData> StorylineGroup::GetStoryLineData(const std::string& guestId) const {
    for (const auto& line : lines)
        if (const auto* quest = line.Find(guestId)) return *quest;
    return nullptr;
}

bool StorylineGroup::CheckIsUnlock(int type, const std::string& questId) const {
    const auto current = GetStoryLineData(type);
    const auto asked = PlotNumber(questId), reached = current ? PlotNumber(current->GuestId) : std::nullopt;
    if (!asked || !reached) return false;
    // With the line at PL10008 and 3 of 5 done, PL10007 is behind the player and PL10008 is not
    // until 5 of 5. An id without a number, or a line without a step, has already given false.
    return *asked < *reached || (*asked == *reached && current->IsComplete());
}

bool StorylineGroup::CheckIsNowMession(int type, const std::string& questId) const {
    const auto current = GetStoryLineData(type);
    const auto asked = PlotNumber(questId);
    // The number asked for is tested by itself first, because two missing numbers would compare as
    // equal.
    return current && asked && asked == PlotNumber(current->GuestId) && !current->IsComplete();
}

bool StorylineGroup::IsMainPlot(const std::string& questId) const {
    const auto current = GetStoryLineData(int(StorylineType::Main));
    return current && current->GuestId == questId;
}

bool StorylineGroup::IsMainPlotComplete(const std::string& questId) const {
    return IsMainPlot(questId) && GetStoryLineData(int(StorylineType::Main))->IsComplete();
}

// True as soon as one step in any line is complete, even one that is not shown. With no steps it
// is false.
bool StorylineGroup::IsCheckAllComplete() const {
    bool isAnyComplete = false;
    for (const auto& line : lines)
        line.ForEach([&](const auto&, const auto& quest) { isAnyComplete |= quest->IsComplete(); });
    return isAnyComplete;
}

void StorylineGroup::HandIn(const std::string& guestId) {
    enum { GoOn = 2 };
    constexpr int seconds = 15;
    // Only one step is remembered, so handing in another replaces it. If no answer comes within 15
    // seconds, IsHandedIn turns false again and the step no longer counts as waiting.
    handedIn = guestId;
    patience = Deadline(seconds);
    CommonServices::ServerManager().SStoryline.SendData(GoOn, {guestId});
}

bool StorylineGroup::IsHandedIn(const std::string& guestId) const {
    return handedIn == guestId && patience.SecondsLeft() > 0;
}

std::vector<std::string> StorylineGroup::Steps() const {
    std::vector<std::string> ids;
    for (const auto& line : lines) std::ranges::copy(StepsOf(line), std::back_inserter(ids));
    return ids;
}

int StorylineGroup::CheckStoryLineRule(int type) const {
    if (GetStoryLineData(type)) return type;
    // Searches from 1 upwards, so the main line comes first: if type 3 is empty while 1 and 4 have
    // steps, the result is 1. A type out of range falls back in the same way.
    for (int other = 1; other <= lineCount; ++other)
        if (GetStoryLineData(other)) return other;
    return int(StorylineType::None);
}

}  // namespace client
