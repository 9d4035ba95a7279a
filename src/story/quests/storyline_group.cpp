#include "story/quests/storyline_group.h"

#include "core/string_tool.h"
#include "data/state/data_center.h"
#include "data/state/unlock_data.h"
#include "engine/base/array_reader.h"

namespace client {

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
    std::vector<std::string> values;
    for (size_t i = 0; i < packet.args.size(); ++i) values.push_back(ArrayReader(packet.args).Get<std::string>(i));
    Desc = StringTool::Text(packet.desc, values);
}

void StorylineGroup::SetStoryData(const DataPacket::CStoryline& packet) {
    if (packet.type < 1 || packet.type > lineCount) return;
    const auto quest = std::make_shared<GuideQuestData>(packet);
    // The first step of all: a new story, in which nothing has been opened yet.
    if (quest->GuestId == "PL10001" && quest->Current >= quest->Target)
        CommonServices::DataCenter().unlockData->ResetAllKey();

    if (const auto known = GetStoryLineData(quest->GuestId); known && known->Type == packet.type) {
        *known = *quest;
    } else {
        auto& line = lines[size_t(packet.type - 1)];
        if (line.freed.empty()) {
            line.places.push_back(quest);
        } else {
            line.places[line.freed.back()] = quest;
            line.freed.pop_back();
        }
    }
    if (packet.type == int(StorylineType::Main)) CheckUnlockData(*quest);
}

void StorylineGroup::CheckUnlockData(const GuideQuestData& quest) const {
    const bool isDone = quest.Current >= quest.Target;
    auto& unlocks = *CommonServices::DataCenter().unlockData;
    for (const auto& info : unlocks.HasUnlockInfoByQuestGroup(quest.GuestId))
        if (isDone || info->questGroupId != quest.GuestId) unlocks.SetUnlockIconAniList(info->systemId);
}

void StorylineGroup::UpdateStoryData(const std::string& guestId, int ownedQty) {
    constexpr int isOver = -1;
    for (auto& line : lines)
        for (size_t i = 0; i < line.places.size(); ++i) {
            auto& quest = line.places[i];
            if (!quest || quest->GuestId != guestId) continue;
            if (ownedQty == isOver) {
                quest = nullptr;
                line.freed.push_back(i);
            } else {
                quest->Current = ownedQty;
            }
            return;
        }
}

std::shared_ptr<GuideQuestData> StorylineGroup::GetStoryLineData(int type) const {
    if (type < 1 || type > lineCount) return nullptr;
    for (const auto& quest : lines[size_t(type - 1)].places)
        if (quest) return quest;
    return nullptr;
}

std::shared_ptr<GuideQuestData> StorylineGroup::GetStoryLineData(const std::string& guestId) const {
    for (const auto& line : lines)
        for (const auto& quest : line.places)
            if (quest && quest->GuestId == guestId) return quest;
    return nullptr;
}

bool StorylineGroup::CheckIsUnlock(int type, const std::string& questId) const {
    const auto current = GetStoryLineData(type);
    const auto asked = PlotNumber(questId), reached = current ? PlotNumber(current->GuestId) : std::nullopt;
    if (!asked || !reached) return false;
    return *asked < *reached || (*asked == *reached && current->IsComplete());
}

bool StorylineGroup::CheckIsNowMession(int type, const std::string& questId) const {
    const auto current = GetStoryLineData(type);
    const auto asked = PlotNumber(questId);
    return current && asked && asked == PlotNumber(current->GuestId) && !current->IsComplete();
}

bool StorylineGroup::IsCheckAllComplete() const {
    for (const auto& line : lines)
        for (const auto& quest : line.places)
            if (quest && quest->IsComplete()) return true;
    return false;
}

int StorylineGroup::CheckStoryLineRule(int type) const {
    if (GetStoryLineData(type)) return type;
    for (int other = 1; other <= lineCount; ++other)
        if (GetStoryLineData(other)) return other;
    return int(StorylineType::None);
}

}  // namespace client
