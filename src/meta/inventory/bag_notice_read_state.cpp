/*
 * Keeps the guids of unseen (pending) and seen (confirmed) items, apart for props and materials.
 * SyncItem makes a noticeable item pending unless it is confirmed, and ConfirmItem moves it
 * across. Apart from ResetForLogin, these changes do not refresh the red dots; that takes a call
 * of NotifyBagNoticeChanged.
 */
#include "meta/inventory/bag_notice_read_state.h"

#include "data/state/notice_id.h"

namespace client {

namespace {

bool IsNoticeable(const ItemBase& item) {
    return item.amount > 0 && !item.guid.empty() && BagNoticeReadState::HasNoticeCategory(item.category);
}

}  // namespace

bool BagNoticeReadState::HasNoticeCategory(int category) {
    return category == 910 || category == 920 || category == 2000 || category == 2001;
}

BagNoticeReadState::Marks* BagNoticeReadState::MarksOf(const ItemBase& item) {
    if (dynamic_cast<const PropItem*>(&item)) return &props;
    return dynamic_cast<const MatItem*>(&item) ? &materials : nullptr;
}

void BagNoticeReadState::TakeAlong(const std::string& guid, Marks& to) {
    // The source is whichever list is not the target. Erasing an absent guid yields 0, so an item
    // that has stayed in its list is left alone.
    auto& from = &to == &props ? materials : props;
    if (from.pending.erase(guid)) to.pending.insert(guid);
    if (from.confirmed.erase(guid)) to.confirmed.insert(guid);
}

void BagNoticeReadState::SyncItem(const ItemBase& item) {
    auto* marks = MarksOf(item);
    if (!marks) return;
    TakeAlong(item.guid, *marks);
    if (!IsNoticeable(item)) {
        // The confirmation goes too, so an item that was used up counts as new when it returns.
        marks->pending.erase(item.guid);
        marks->confirmed.erase(item.guid);
    } else if (!marks->confirmed.contains(item.guid)) {
        marks->pending.insert(item.guid);
    }
}

void BagNoticeReadState::TrackItemAmountChanged(const ItemBase& item, int oldAmount) {
    if (!IsNoticeable(item)) return ForgetItem(item.guid);
    // A rise from 3 to 5 makes a seen item unread again, a fall from 5 to 3 does not. Both lists
    // are cleared, as SyncItem would otherwise carry an old confirmation over from the other one.
    if (item.amount > oldAmount)
        for (auto* marks : {&props, &materials}) marks->confirmed.erase(item.guid);
    SyncItem(item);
}

void BagNoticeReadState::ForgetItem(const std::string& guid) {
    for (auto* marks : {&props, &materials}) {
        marks->pending.erase(guid);
        marks->confirmed.erase(guid);
    }
}

void BagNoticeReadState::ConfirmItem(const ItemBase& item) {
    auto* marks = MarksOf(item);
    if (!marks || !IsNoticeable(item)) return;
    marks->pending.erase(item.guid);
    marks->confirmed.insert(item.guid);
}

void BagNoticeReadState::ResetForLogin() {
    props = materials = {};
    NotifyBagNoticeChanged();
}

bool BagNoticeReadState::IsUnreadNoticeItem(const ItemBase& item) const {
    // MarksOf hands out a changeable pointer and so is not const; here the marks are only read.
    const auto* marks = const_cast<BagNoticeReadState*>(this)->MarksOf(item);
    return marks && IsNoticeable(item) && marks->pending.contains(item.guid);
}

void BagNoticeReadState::NotifyBagNoticeChanged() {
    RefreshNotices({NoticeId::NoticePropItemBag, NoticeId::NoticeMatItemBag, NoticeId::NoticePropItemBagCell,
                    NoticeId::NoticePropItemBagTab, NoticeId::NoticeMatItemBagTab});
}

}  // namespace client
