#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <variant>
#include <vector>

#include "data/state/notice_id.h"
#include "engine/base/ordered_map.h"
#include "engine/base/ref.h"

namespace client {

using namespace engine;

class NoticeItem;
class Pet;
struct ItemBase;

/// What the entry of an activity knows of itself.
struct ActivityNoticeContext {
    std::string ActivityId, ActionKey;
};

/// What a red dot stands for, where its condition asks for more than the id: a number, an id, an item and so on.
using NoticeData = std::variant<std::monostate, int, std::string, std::vector<std::string>,
                                std::shared_ptr<const ItemBase>, std::shared_ptr<const Pet>, ActivityNoticeContext>;
/// Whether something waits for the player.
using NoticeCondition = std::function<bool(const NoticeData&)>;

/// One thing that a red dot tells of.
struct NoticeInfo {
    NoticeId funcId;
    NoticeData data = {};
    std::string systemId = {};  ///< a part of the game that must be open first
};

/// Knows the condition of each notice and the red dots that show it. Dots look again only when they are told.
class NoticeManager final : public INotices {
 public:
    /// With all conditions of the game.
    NoticeManager();
    static NoticeManager& GetInstance();

    /// The first one for an id stays.
    void RegisterCondition(NoticeId id, NoticeCondition condition);
    /// One that sums up others: its dots look again with theirs.
    void RegisterSum(NoticeId id, const std::vector<NoticeId>& parts, NoticeCondition condition);
    /// False also for a condition that is missing or fails, which is logged.
    bool CheckCondition(NoticeId id, const NoticeData& data = {}) const;

    void RegisterNotice(NoticeId id, NoticeItem& dot);
    void DeregisterNotice(NoticeId id, const NoticeItem& dot);

    void Notify(NoticeId id);
    void Notify(const std::vector<NoticeId>& ids) override;
    void NotifyAll();

 private:
    OrderedMap<NoticeId, NoticeCondition> conditions;
    OrderedMap<NoticeId, std::vector<Ref<NoticeItem>>> dots;
    std::map<NoticeId, NoticeId> sums;  // by part
};

}  // namespace client
