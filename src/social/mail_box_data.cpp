/*
 * Keeps the player's mail in step with what the server sends. CMail takes a command with its array
 * of values, changes the counts or the shared mail records, and tells listeners only once the new
 * state is in place. Titles and bodies pass through ParseMailString, which joins a text id with
 * its values. RefreshMail merely asks: the list itself changes when a List command comes in
 * through CMail.
 */
#include "social/mail_box_data.h"

#include <map>

#include "core/common_services.h"
#include "core/string_tool.h"
#include "data/state/notice_id.h"
#include "engine/base/array_reader.h"
#include "engine/base/format.h"
#include "engine/base/log.h"
#include "net/mud_server_mgr.h"

namespace client {

namespace {

// A text id and its values, in the order of their keys as texts: "10" comes before "2".
std::string ParseMailString(const ArrayReader& row, size_t index) {
    // The id goes first and the values follow by key. With {"2": "a<b", "10": "7"} the parts are
    // the id, "7" and "ab"; a value that begins with '<' and ends with '>' is kept whole.
    std::vector<std::string> parts = {row.Get<std::string>(index)};
    if (IsInvalid(parts[0])) return {};
    if (const auto* values = row.At(index + 1).if_object()) {
        std::map<std::string, std::string> sorted;
        for (const auto& [key, value] : *values) {
            std::string text;
            ReadValue(value, text);
            const bool isId = text.starts_with('<') && text.ends_with('>');
            if (!isId) std::erase(text, '<');  // a name must not act as a tag
            sorted[key] = text;
        }
        for (const auto& [key, value] : sorted) parts.push_back(value);
    }
    return StringTool::ParsingMailContent(parts);
}

}  // namespace

void MailBoxData::CMail(int cmd, const boost::json::array& data) {
    // The numbers are the server's, counted on from Total, so List is 2 and Unread is 6. A name
    // put in between would shift those after it.
    enum { Total = 1, List, Detail, Deleted, Rewarded, Unread };
    Log::Info("CMail cmd: {}, data: {}", cmd, boost::json::serialize(data));
    const ArrayReader row(data);
    switch (cmd) {
        case Total:
            row.ReadInto(TotalMailCount);
            break;
        case List:
            SetList(data);
            listArrived();
            break;
        case Detail:
            ShowDetail(data);
            break;
        case Deleted: {
            const auto id = row.Get<std::string>(0);
            // Find gives null for an unknown id, and the list holds no null, so then nothing is
            // erased and no listener is told.
            if (!std::erase(mailDataList, Find(id))) return Log::Warning("找不到信件 - ID: {}", id);
            deleted(id);
            break;
        }
        case Rewarded: {
            const auto id = row.Get<std::string>(0);
            const auto mail = Find(id);
            if (!mail) return;
            mail->IsRead = mail->IsRewarded = true;
            rewardReceived(id);
            break;
        }
        case Unread:
            row.ReadInto(UnreadMailCount);
            RefreshNotices({NoticeId::NoticeNewMail});
            break;
        default:
            Log::Warning("未處理的 CMail 指令: {}", cmd);
    }
}

void MailBoxData::SetList(const boost::json::array& data) {
    std::vector<std::shared_ptr<MailData>> mails;
    // Find has to search the old list while the new one is built, so mailDataList is replaced only
    // after the last row.
    ForEachRow("mail", data, [&](const ArrayReader& row) {
        MailData mail;
        row.ReadInto(mail.MailId, mail.Sender, mail.SendTime);
        mail.Title = ParseMailString(row, 3);
        mail.ExpirationTime = row.Get<int>(5);
        mail.HasReward = row.Get<int>(6) == 1;
        mail.IsRead = row.Get<int>(7) == 1;
        mail.IsRewarded = row.Get<int>(8) == 1;
        // Whoever shows a mail goes on showing the same.
        auto known = Find(mail.MailId);
        if (!known) known = std::make_shared<MailData>();
        *known = std::move(mail);
        mails.push_back(std::move(known));
    });
    mailDataList = std::move(mails);
}

void MailBoxData::ShowDetail(const boost::json::array& data) {
    const ArrayReader row(data);
    MailDetailData detail{.mail = Find(row.Get<std::string>(0))};
    if (!detail.mail) return Log::Error("找不到信件 - ID: {}", row.Get<std::string>(0));
    detail.Content = ParseMailString(row, 1);
    // Rewards stand in pairs from index 5 on. With 10 entries, 5-6 and 7-8 are read, and a lone
    // entry at 9 is passed over.
    for (size_t i = 5; i + 1 < row.Size(); i += 2) {
        const MailDetailData::MailRewardItem item{row.Get<std::string>(i), row.Get<int>(i + 1)};
        if (item.Amount >= 1 && IsValid(item.Gid)) detail.RewardItems.push_back(item);
    }
    const bool isRead = row.Get<int>(3) == 1, isRewarded = row.Get<int>(4) == 1;
    // The record is the one in the list, so the list sees the flags too, and listeners find them
    // set.
    detail.mail->IsRead = isRead;
    detail.mail->IsRewarded = isRewarded;
    detailArrived(detail);
}

std::shared_ptr<MailData> MailBoxData::Find(const std::string& mailId) const {
    const auto found = std::ranges::find(mailDataList, mailId, &MailData::MailId);
    return found == mailDataList.end() ? nullptr : *found;
}

void MailBoxData::RefreshMail() {
    enum { AskList = 2 };
    CommonServices::ServerManager().SMail.SendData(AskList, {0});
}

}  // namespace client
