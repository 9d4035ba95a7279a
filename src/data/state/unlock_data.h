#pragma once

#include <deque>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "data/tables/rows/unlock.h"
#include "engine/base/ordered_map.h"

namespace client {

using namespace engine;

/// The number of a step of a storyline, "PL10005", by which steps are compared; nothing for another id.
std::optional<int> PlotNumber(const std::string& questId);

/// A part of the game that opens when the player has done something. Texts are ready to be shown.
struct UnlockInfo {
    /// Raises for a row that the other tables don't fit.
    explicit UnlockInfo(const unlock& row);

    std::string systemId, questGroupId, unlockIcon, unlockTitle, unlockSystemName, unlockDes;
    std::string courseTip;  ///< what to do for it
    std::string sysSRC, uiEntrance;
    std::string uiOpen;  ///< a screen that opens with it; "0" for none
};

/// Which parts of the game are open, and which are still to be presented to the player.
class UnlockData {
 public:
    using Infos = std::vector<std::shared_ptr<const UnlockInfo>>;

    UnlockData();
    /// Reads the tables.
    void InitUnlockData();

    /// By the quests that open them.
    const OrderedMap<std::string, Infos>& All() const { return dictUnlockInfo; }
    /// What a quest opens.
    const Infos& GetUnlockInfo(const std::string& questGroupId) const;
    std::shared_ptr<const UnlockInfo> GetSystemUnlockInfo(const std::string& systemId) const;
    /// What the steps before that one have opened.
    Infos HasUnlockInfoByQuestGroup(const std::string& questId) const;

    void SetUnlockIconAniList(const std::string& systemId);
    bool IsUnlockSystem(const std::string& systemId) const;
    /// So is one that the tables do not know.
    bool IsOpen(const std::string& systemId) const;
    /// The same; a closed one tells the player what to do for it.
    bool IsUnlockNpc(const std::string& systemId) const;

    // Presentations: of each part that a quest opened, then the screens that belong to them, then the next step.
    void EnqueueUnlockAni(const std::string& questId, const std::string& questFollowingQuestId);
    void PlayUnlockAni();
    bool HasUnlockAni() const { return !unlockAnimationList.empty(); }
    void CheckUnlockAni() { isShowUnlockAni = !unlockAnimationList.empty(); }
    /// Goes on where one never showed, once it can't be loading any more.
    void ResumeUnlockAni();
    bool isShowUnlockAni = false;  ///< the hub is to play the next one

    // Whether the hub's icon has shown that it is open, once on each device.
    bool IsPlayIconUnlockAnimation(const std::string& systemId) const;
    void SavePlayerPrefsUnlockData(const std::string& systemId) { SetPlayed(systemId, true); }

    void ResetAllKey();
    // For those who test the game.
    void ResetAllKey(bool isAll);
    void ResetKey(const std::string& systemId);

 private:
    static void SetPlayed(const std::string& systemId, bool played);

    OrderedMap<std::string, Infos> dictUnlockInfo;  // by quest, in the order of the table
    OrderedMap<std::string, std::shared_ptr<const UnlockInfo>> dictUnlockInfoDB;
    std::deque<std::string> unlockAnimationList;
    double latest = 0;  // by then the one that was begun last shows, or never will
    std::vector<std::string> unlockIconAniList;
};

}  // namespace client
