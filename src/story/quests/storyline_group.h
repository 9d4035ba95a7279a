#pragma once

#include <array>
#include <memory>
#include <string>
#include <vector>

#include "core/deadline.h"
#include "engine/base/slot_map.h"
#include "net/packets/item_messages.h"

namespace client {

enum class StorylineType { None = -1, Main = 1, SubOne = 2, SubTwo = 3, SubeThree = 4, Activity = 5 };

/// A step of a storyline, as the server words it.
struct GuideQuestData {
    explicit GuideQuestData(const DataPacket::CStoryline& packet);

    std::string GuestId;  ///< "PL10001"
    int Type = 0;
    std::string Title, Desc;  ///< ready to be shown
    int Current = 0, Target = 0;
    std::string Guid;  ///< what it gives; "0" for nothing
    int Amount = 0;
    bool IsPet = false, GivpUp = false;

    /// The line is at its end: there is nothing to do in it.
    bool IsStorylineMianEnd() const { return Target == 0 && Current == 0; }
    bool IsComplete() const { return !IsStorylineMianEnd() && Current >= Target; }
};

/// The five storylines, each with one step that is shown. How far the main one is opens the features of the game.
class StorylineGroup {
 public:
    void SetStoryData(const DataPacket::CStoryline& packet);
    static constexpr int isOver = -1;  ///< in place of how much is done: the step goes
    void UpdateStoryData(const std::string& guestId, int ownedQty);

    /// The step of a line that is shown; null when it has none.
    std::shared_ptr<GuideQuestData> GetStoryLineData(int type) const;
    std::shared_ptr<GuideQuestData> GetStoryLineData(const std::string& guestId) const;

    /// Whether that step of the line is behind the player.
    bool CheckIsUnlock(int type, const std::string& questId) const;
    /// Whether the player is at that step, and it is not done.
    bool CheckIsNowMession(int type, const std::string& questId) const;
    /// Whether the main line stands at that step, done or not.
    bool IsMainPlot(const std::string& questId) const;
    /// Whether it stands there, and the step is done.
    bool IsMainPlotComplete(const std::string& questId) const;
    bool IsCheckAllComplete() const;

    /// Asks the server to go on from a step that is done.
    void HandIn(const std::string& guestId);
    /// The server has been asked, and may still answer.
    bool IsHandedIn(const std::string& guestId) const;

    /// The ids of all, also of those that do not show yet.
    std::vector<std::string> Steps() const;
    /// That line when it has a step, else the first one that has; -1 when none does.
    int CheckStoryLineRule(int type) const;

 private:
    /// Its steps by their ids. The one in the first slot is shown.
    using Line = engine::SlotMap<std::string, std::shared_ptr<GuideQuestData>>;
    static constexpr int lineCount = 5;

    void CheckUnlockData(const GuideQuestData& quest) const;

    std::array<Line, lineCount> lines;
    std::string handedIn;  // the last step; empty once the server has answered
    Deadline patience;
};

}  // namespace client
