/*
 * Maps notice ids to their conditions, to the dots that show them and, for parts, to the id that
 * sums them up. The constructor fills in the conditions, and dots enrol and leave later. Notify
 * has each dot of an id check itself, which leads back here through CheckCondition with the dot's
 * own data, and then moves on to the sum. An exception from a condition ends as a logged false.
 */
#include "notices/notice_manager.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/base/process_state.h"
#include "game/pets/pet.h"
#include "meta/inventory/item.h"
#include "notices/notice_conditions.h"
#include "notices/notice_item.h"

namespace client {

namespace {

ProcessState<NoticeManager> manager;

// Names the data in error logs. A new kind in NoticeData needs an overload here for std::visit.
struct Describer {
    std::string operator()(std::monostate) const { return "null"; }
    std::string operator()(int number) const { return "int: " + std::to_string(number); }
    std::string operator()(const std::string& text) const { return "string: " + text; }
    std::string operator()(const std::vector<std::string>& texts) const {
        std::string all = "string[]:";
        for (const auto& text : texts) all += " " + text;
        return all;
    }
    std::string operator()(const std::shared_ptr<const ItemBase>& item) const {
        return "ItemBase: " + (item ? item->guid : "null");
    }
    std::string operator()(const std::shared_ptr<const Pet>& pet) const { return "Pet: " + (pet ? pet->guid : "null"); }
    std::string operator()(const ActivityNoticeContext& context) const {
        return "ActivityNoticeContext: " + context.ActivityId + " " + context.ActionKey;
    }
};

}  // namespace

NoticeManager::NoticeManager() {
    RegisterNoticeConditions(*this);
}

NoticeManager& NoticeManager::GetInstance() {
    return *manager;
}

void NoticeManager::RegisterCondition(NoticeId id, NoticeCondition condition) {
    if (conditions.Contains(id))
        return Log::Error("<color=#ff2355>Repeat registration. Notice funcId: {}</color>", int(id));
    conditions.Set(id, std::move(condition));
}

void NoticeManager::RegisterSum(NoticeId id, const std::vector<NoticeId>& parts, NoticeCondition condition) {
    RegisterCondition(id, std::move(condition));
    // A part has one sum: if a later sum names the same part, it replaces the earlier one.
    for (const auto part : parts) sums[part] = id;
}

bool NoticeManager::CheckCondition(NoticeId id, const NoticeData& data) const {
    const auto* condition = conditions.Find(id);
    if (!condition) {
        Log::Error("[NoticeManager] 找不到紅點條件。funcId：{}，輸入資料：{}", int(id), std::visit(Describer(), data));
        return false;
    }
    try {
        return (*condition)(data);
    } catch (const std::exception& error) {
        Log::Error("[NoticeManager] 紅點條件執行失敗。funcId：{}，輸入資料：{}\n{}", int(id),
                   std::visit(Describer(), data), error.what());
        return false;
    }
}

void NoticeManager::RegisterNotice(NoticeId id, NoticeItem& dot) {
    dots[id].push_back(&dot);
}

void NoticeManager::DeregisterNotice(NoticeId id, const NoticeItem& dot) {
    if (auto* known = dots.Find(id)) std::erase_if(*known, [&](const auto& other) { return other.Get() == &dot; });
}

void NoticeManager::Notify(NoticeId id) {
    if (!conditions.Contains(id)) return Log::Error("[NoticeManager] 找不到紅點條件。funcId：{}", int(id));
    if (auto* known = dots.Find(id)) {
        // Drops references that no longer lead to a dot.
        std::erase_if(*known, [](const auto& dot) { return !dot; });
        const auto current = *known;  // dots come and go meanwhile
        for (const auto& dot : current)
            if (dot) dot->CheckCondition();
    }
    // Climbs even if the part has no dots. Sums must not form a loop, or this would never end.
    if (const auto sum = sums.find(id); sum != sums.end()) Notify(sum->second);
}

void NoticeManager::Notify(const std::vector<NoticeId>& ids) {
    for (const auto id : ids) Notify(id);
}

void NoticeManager::NotifyAll() {
    // Sums are reached through their parts as well as directly: NoticeQuestUi, with three parts,
    // is notified four times.
    for (const auto& [id, condition] : conditions) Notify(id);
}

}  // namespace client
