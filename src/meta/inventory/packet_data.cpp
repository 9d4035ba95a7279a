/*
 * Keeps the bag in step with the server and turns reward packets into windows. Full and single
 * updates both store through Put, which moves an id out of the other list to the end of its own;
 * the read state follows, and then listeners are told. A reward packet becomes one merged list,
 * shown at once or queued while a RewardDisplayHold is active. The bag has only a weak pointer to
 * that hold, so the screen that owns it decides how long rewards are kept back.
 */
#include "meta/inventory/packet_data.h"

#include "core/common_services.h"
#include "core/int_tool.h"
#include "core/popup_text.h"
#include "core/ui_type.h"
#include "core/value_extensions.h"
#include "data/state/data_center.h"
#include "data/tables/rows/pet_base.h"
#include "engine/base/array_reader.h"
#include "engine/base/format.h"
#include "engine/base/log.h"
#include "engine/base/scope_exit.h"

namespace client {

namespace {

constexpr const char* eggZoneBait = "IT40007";
constexpr const char* rewardTitle = "410015";

template <class Kind>
constexpr BagType bagTypeOf = std::is_same_v<Kind, PropItem> ? BagType::Item : BagType::Material;

}  // namespace

// Does not wait for the window to close. With no window service present the argument is dropped
// and nothing is shown.
void Announce(UIType type, Arg argument) {
    if (auto* windows = IAnnouncements::Current())
        windows->ShowInTurn(type, std::move(argument), Player().UntilRestart()).Forget();
}

void ShowRewards(ComnUIRewardArgs args) {
    Announce(UIType::ComnUI_Reward, std::move(args));
}

template <class Kind, class Other>
bool PacketData::Put(const std::string& gid, int amount, Items<Kind>& list, Items<Other>& others) {
    // The gid serves as guid too, since the bag has one entry for each id. False means that the
    // bag type was negative and neither list was touched.
    auto packet = PacketItem::OfBag(gid, gid, 0, 0, {}, amount);
    if (packet.bagType < 0) return false;
    packet.amount = amount;
    auto item = std::make_shared<Kind>();
    item->ParsingPacketItem(packet);
    // The list decides the type, whatever the parsed packet said, so an entry always agrees with
    // the list it stands in.
    item->bagType = int(bagTypeOf<Kind>);
    Player().loginStream.Name(gid);
    others.Remove(gid);
    list.PutLast(gid, std::move(item));
    return true;
}

template <class Kind, class Other>
void PacketData::Receive(const boost::json::array& data, Items<Kind>& list, Items<Other>& others) {
    // Rows are merged in: an id that the packet does not name keeps its entry. The read state is
    // synced for the whole list afterwards, and listeners are told once.
    ForEachRow("[PacketData]", data,
               [&](const ArrayReader& row) { Put(row.Get<std::string>(0), row.Get<int>(1), list, others); });
    for (const auto& [gid, item] : list) noticeReadState.SyncItem(*item);
    BagNoticeReadState::NotifyBagNoticeChanged();
}

template <class Kind, class Other>
void PacketData::Update(const std::string& gid, int amount, Items<Kind>& list, Items<Other>& others) {
    // Must be read before Put replaces the entry. Going from 3 to 5, the read state gets the new
    // item with 5 and the old amount 3.
    const int oldAmount = AmountOf(gid);
    // Zero or less means that nothing is left, so the id goes from both lists and its read state
    // is forgotten.
    if (amount < 1) {
        list.Remove(gid);
        others.Remove(gid);
        noticeReadState.ForgetItem(gid);
    } else if (Put(gid, amount, list, others)) {
        noticeReadState.TrackItemAmountChanged(**list.Find(gid), oldAmount);
    }
    BagNoticeReadState::NotifyBagNoticeChanged();
}

void PacketData::CItem(const boost::json::array& data) {
    Receive(data, propItemList, matItemList);
}

void PacketData::CMaterial(const boost::json::array& data) {
    Receive(data, matItemList, propItemList);
}

void PacketData::CItemUpdate(const std::string& gid, int amount) {
    Update(gid, amount, propItemList, matItemList);
}

void PacketData::CMaterialUpdate(const std::string& gid, int amount) {
    Update(gid, amount, matItemList, propItemList);
    Notify(NotifyKey::OnUpDataMaterialItem);
    if (gid == eggZoneBait) Notify(NotifyKey::OnUpEggZoneProbailityItem);
}

void PacketData::CReward(const boost::json::array& data) {
    ComnUIRewardArgs args{MakeRewardItems(data), rewardTitle};
    if (args.rewardData.empty()) return;
    // This also works while Release is showing windows, because ShowAll looks at the queue again
    // after each one.
    if (auto* held = HeldRewards())
        held->rewards.push_back(std::move(args));
    else
        ShowRewards(std::move(args));
}

std::shared_ptr<ItemBase> PacketData::GetAllItemByGid(const std::string& gid) const {
    if (const auto* prop = propItemList.Find(gid)) return *prop;
    if (const auto* material = matItemList.Find(gid)) return *material;
    return nullptr;
}

int PacketData::AmountOf(const std::string& gid) const {
    const auto item = GetAllItemByGid(gid);
    return item ? item->amount : 0;
}

std::vector<std::shared_ptr<MatItem>> PacketData::FillterByCategory(int category) const {
    std::vector<std::shared_ptr<MatItem>> found;
    for (const auto& [gid, item] : matItemList)
        if (item->category == category) found.push_back(item);
    return found;
}

// Rank decides and category breaks a tie: (3, 1) comes before (3, 2) when ascending. For
// descending order the sides are swapped rather than the result negated, so equal keys give false
// both ways, as sorting requires.
bool PacketData::IsBefore(const ItemBase& a, const ItemBase& b, bool ascending) {
    const auto keyOf = [](const ItemBase& item) { return std::pair(item.rank, item.category); };
    return ascending ? keyOf(a) < keyOf(b) : keyOf(b) < keyOf(a);
}

void PacketData::ConfirmAllCurrentItems() {
    for (const auto& [gid, item] : propItemList) noticeReadState.ConfirmItem(*item);
    for (const auto& [gid, item] : matItemList) noticeReadState.ConfirmItem(*item);
    BagNoticeReadState::NotifyBagNoticeChanged();
}

std::shared_ptr<PacketData::RewardDisplayHold> PacketData::BeginRewardDisplayHold() {
    if (HeldRewards()) throw std::logic_error("[PacketData] 前一次獎勵展示尚未結束，無法開始新的暫存");
    // The constructor is private, which rules out make_shared. The caller must keep the returned
    // pointer: with its last owner gone, the hold is destroyed and rewards are shown at once
    // again.
    const std::shared_ptr<RewardDisplayHold> hold(new RewardDisplayHold);
    rewardDisplayHold = hold;
    return hold;
}

void PacketData::CancelRewardDisplayHold() const {
    if (const auto hold = rewardDisplayHold.lock()) hold->source.Cancel();
}

// Null also for a hold that is over but still owned. The pointer does not keep the hold alive, so
// use it at once and do not store it.
PacketData::RewardDisplayHold::Held* PacketData::HeldRewards() const {
    const auto hold = rewardDisplayHold.lock();
    return hold && !hold->held->isOver ? hold->held.get() : nullptr;
}

Task<> PacketData::RewardDisplayHold::Release() {
    // A second call gets the task that already runs; starting another would show the same queue
    // twice.
    if (!showing) showing = ShowAll(held, source.Token());
    return *showing;
}

// Static, with its own share of held, so the queue outlives a hold that is destroyed while a
// window is open.
Task<> PacketData::RewardDisplayHold::ShowAll(std::shared_ptr<Held> held, CancelToken token) {
    // Set up before the first check of the token, so the hold ends on success, failure and
    // cancellation alike, and later rewards no longer queue.
    const ScopeExit end([&] { held->isOver = true; });
    token.ThrowIfCancelled();
    auto& rewards = held->rewards;
    while (!rewards.empty()) try {
            auto* windows = IAnnouncements::Current();
            if (!windows) throw std::runtime_error("there is no window of rewards");
            // A reward leaves the queue only after its window has closed, so one that fails is
            // still counted: if the second of three fails, the error reports 2.
            co_await windows->ShowInTurn(UIType::ComnUI_Reward, rewards.front(), token);
            rewards.pop_front();
        } catch (const OperationCancelled&) {
            // Passed on unchanged, so that callers can tell a cancellation from a failure.
            throw;
        } catch (const std::exception& error) {
            throw std::runtime_error(
                Format("[PacketData] 獎勵展示中斷，尚有 {0} 份未完成：{1}", rewards.size(), error.what()));
        }
}

std::vector<std::pair<std::string, int>> ReadRewardPairs(const boost::json::array& data) {
    std::vector<std::pair<std::string, int>> pairs;
    // The try stands inside the loop, so one unreadable pair is logged and the rest still count.
    // For [A, 2, B] the loop ends after A with 2, and B is logged below as lacking its count.
    for (size_t i = 0; i + 1 < data.size(); i += 2) try {
            pairs.emplace_back(ArrayReader(data).Get<std::string>(i), Extensions::ToInt(data[i + 1]));
        } catch (const std::exception& error) {
            Log::Error("[PacketData] reward {}: {}", i / 2, error.what());
        }
    if (data.size() % 2) Log::Error("[PacketData] a reward without its count: {}", boost::json::serialize(data));
    return pairs;
}

std::shared_ptr<ItemBase> MakeReward(const std::string& id, int amount) {
    if (!Find<pet_base>(id)) return ItemBase::Make(id, amount);
    auto pet = std::make_shared<ItemBase>();  // which has no row among the items
    pet->guid = pet->gid = id;
    pet->amount = amount;
    pet->bagType = int(BagType::RewardPet);
    return pet;
}

std::vector<std::shared_ptr<ItemBase>> MakeRewardItems(const boost::json::array& data) {
    OrderedMap<std::string, std::shared_ptr<ItemBase>> items;
    for (const auto& [gid, count] : ReadRewardPairs(data)) {
        // A 2, B 1, A 3 becomes A 5, B 1: the amount is raised in place, so A keeps its position.
        // An id for which MakeReward gives null is left out.
        if (auto* known = items.Find(gid)) {
            (*known)->amount = AddUp((*known)->amount, count);
        } else if (auto item = MakeReward(gid, count)) {
            items.Set(gid, std::move(item));
        }
    }
    std::vector<std::shared_ptr<ItemBase>> list;
    for (auto& [gid, item] : items) list.push_back(item);
    return list;
}

}  // namespace client
