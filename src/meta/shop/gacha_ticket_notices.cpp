/*
 * Decides for which pools the player has got tickets since he last looked. Refresh compares the
 * present number of tickets with the one stored for the account and the pool, and stores the new
 * number together with the mark. HasUnread and HasAnyUnread run it first, so their answers fit the
 * present inventory. MarkViewed takes the mark off and keeps it off for that pool until
 * ClearViewed.
 */
#include "meta/shop/gacha_ticket_notices.h"

#include "core/settings/player_setting.h"
#include "data/state/data_center.h"
#include "data/state/notice_id.h"
#include "story/events/activity_data.h"

namespace client {

namespace {

/// What is stored of a pool: the tickets last seen, and whether the mark is on.
struct Record {
    Record(const std::string& owner, const std::string& eventId)
        : stem("DataCenter.GachaTicketNotice.v1." + owner + "." + eventId) {}

    int Amount() const { return LocalRecord::Load<int>(stem + ".Amount"); }
    bool IsUnread() const { return LocalRecord::Load<bool>(stem + ".Unread"); }
    void Save(int amount, bool unread) const {
        // Writes only what differs. Contains is asked too, so that a first 0 or false is stored
        // even if loading a missing entry gives the same value.
        if (!LocalRecord::Contains(stem + ".Amount") || Amount() != amount) LocalRecord::Save(stem + ".Amount", amount);
        if (!LocalRecord::Contains(stem + ".Unread") || IsUnread() != unread)
            LocalRecord::Save(stem + ".Unread", unread);
    }

    std::string stem;
};

int TicketsFor(const wishing_pool_data& pool) {
    // A closed pool counts as having no tickets. If that 0 was stored, tickets already in hand
    // look like a gain once the pool opens, and the mark comes on.
    return GachaTicketNotices::IsPoolAvailable(pool) ? Player().GetMaterialAmount(pool.wishing_token) : 0;
}

bool IsUnread(const wishing_pool_data& pool) {
    const auto owner = PlayerSetting::Login::OwnerKey();
    return GachaTicketNotices::IsPoolAvailable(pool) && !owner.empty() && Record(owner, pool.EVENT_id).IsUnread();
}

}  // namespace

bool GachaTicketNotices::IsToken(const std::string& materialId) {
    return std::ranges::any_of(Rows<wishing_pool_data>(),
                               [&](const auto* pool) { return pool->wishing_token == materialId; });
}

bool GachaTicketNotices::IsPoolAvailable(const wishing_pool_data& pool) {
    return pool.pool_type == 0 || Player().activityData->HasActivity(pool.EVENT_id);
}

void GachaTicketNotices::Refresh() const {
    const auto owner = PlayerSetting::Login::OwnerKey();
    if (owner.empty()) return;
    for (const auto* pool : Rows<wishing_pool_data>()) {
        const Record record(owner, pool->EVENT_id);
        const int amount = TicketsFor(*pool);
        // Viewing counts only for the account that opened the pool; another account on the same
        // device still gets its mark.
        const bool isViewed = viewedPool == pool->EVENT_id && viewedBy == owner;
        // The old record is read before Save replaces it. From 3 stored tickets, 5 turns the mark
        // on, a drop to 4 keeps it, and 0 turns it off.
        record.Save(amount, amount >= 1 && !isViewed && (amount > record.Amount() || record.IsUnread()));
    }
}

bool GachaTicketNotices::HasUnread(const std::string& eventId) const {
    Refresh();
    const auto* pool = Find<wishing_pool_data>(eventId);
    return pool && IsUnread(*pool);
}

bool GachaTicketNotices::HasAnyUnread() const {
    Refresh();
    return std::ranges::any_of(Rows<wishing_pool_data>(), [](const auto* pool) { return IsUnread(*pool); });
}

void GachaTicketNotices::MarkViewed(const std::string& eventId) {
    // Comes first, so that an unknown pool or a missing login leaves no earlier pool counted as
    // viewed.
    ClearViewed();
    const auto owner = PlayerSetting::Login::OwnerKey();
    const auto* pool = Find<wishing_pool_data>(eventId);
    if (owner.empty() || !pool) return;
    viewedPool = eventId;
    viewedBy = owner;
    Record(owner, eventId).Save(TicketsFor(*pool), false);
    RefreshNotices({NoticeId::NoticeGachaToken});
}

}  // namespace client
