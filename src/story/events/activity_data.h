#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "data/tables/rows/activity_group.h"
#include "data/tables/table_row.h"
#include "engine/base/ordered_map.h"

namespace client {

/// One activity that the server announced: when it runs, and what the tables say of it.
class ActivityBase {
 public:
    /// From an announcement. Raises BadElement.
    explicit ActivityBase(const boost::json::array& data);

    std::string activityId;  ///< "EVENT002"
    int playable = 0;        ///< from 1 it takes part in the game
    int64_t timeStampActivityStart = 0, timeStampActivityEnd = 0;
    int64_t timeStampActivityEndRecently = 0;  ///< for those that end several times
    std::vector<std::string> effectId;
    std::optional<std::vector<int64_t>> activityInfoData;  ///< what the activity counts; nothing before the server told
    std::string extraInfo;

    std::string name, activity_des;  ///< ready to be shown
    /// The rest of the tables' row. Its coefficient is a list of values that each activity reads in its own way.
    const activity_group& Row() const { return *row; }
    std::string BannerAddress() const { return "BannerImage/" + row->primary_banner + ".png"; }
    std::string PageBannerAddress() const { return "BannerImage/" + row->secondary_banner + ".png"; }

    /// It runs now, by the server's time. One that the tables don't know never does.
    bool IsActivityActive() const;
    /// Which page it opens; empty, with a line in the log, when the tables name none.
    std::string EventFunc() const;

 private:
    TableRow<activity_group> row;
    mutable bool hasLoggedInvalidNavigation = false;
};

/// All activities of the server, in the order of their first announcement.
class ActivityData {
 public:
    using Activities = OrderedMap<std::string, std::shared_ptr<ActivityBase>>;

    enum { Open = 1, Close = 2 };
    void CActivityCtl(int type, const boost::json::array& data);
    // More about a playable activity. No packet leads here yet.
    void COperationEvent(const std::string& eventId, const boost::json::array& data);
    void UpdateActivityExtraInfo(const boost::json::array& attrs);

    /// The playable ones.
    const Activities& All() const { return dictActivityBase; }
    const Activities& Announced() const { return dictActivityCtlBase; }
    bool HasActivity(const std::string& id) const { return dictActivityBase.Contains(id); }
    /// Null when it is not playable.
    std::shared_ptr<ActivityBase> GetActivityById(const std::string& id) const { return Find(dictActivityBase, id); }
    /// Also those that are announced but not playable.
    std::shared_ptr<ActivityBase> GetActivityCtlBase(const std::string& id) const {
        return Find(dictActivityCtlBase, id);
    }
    /// Playable, and running now.
    bool IsActive(const std::string& id) const;
    /// The first running activity with a banner that opens that page; null when there is none.
    std::shared_ptr<ActivityBase> FindActiveBannerActivity(const std::string& actionKey) const;

    /// Whether one belongs before another: running ones first, then by the order of their banners.
    static bool IsBefore(const ActivityBase& a, const ActivityBase& b);
    /// Asks about an activity, or claims a reward; what `idx` means is each activity's own.
    static void SActivityReward(const std::string& eventId, int idx);

 private:
    static std::shared_ptr<ActivityBase> Find(const Activities& activities, const std::string& id);

    Activities dictActivityBase, dictActivityCtlBase;
};

/// The page that a row of the activities' table opens; empty when it names none.
std::string ActionKeyOf(const activity_group& row);

}  // namespace client
