#pragma once

#include <boost/json/array.hpp>
#include <memory>
#include <string>
#include <vector>

#include "core/neighbour.h"

namespace client {

/// A mail as the list shows it. Texts are ready to be shown.
struct MailData {
    std::string MailId, Sender;
    int SendTime = 0;
    std::string Title;
    int ExpirationTime = 0;
    bool HasReward = false, IsRead = false, IsRewarded = false;
};

/// A mail that was opened.
struct MailDetailData {
    struct MailRewardItem {
        std::string Gid;
        int Amount = 0;
    };
    std::string Content;
    std::vector<MailRewardItem> RewardItems;
    std::shared_ptr<MailData> mail;
};

/// The screen of the mail.
struct IMailView : Neighbour<IMailView> {
    virtual void RefreshMail() = 0;
    virtual void ShowMailDetail(const MailDetailData& detail) = 0;
    virtual void MailDeleted(const std::string& mailId) = 0;
    virtual void MailRewardReceived(const std::string& mailId) = 0;
};

/// The player's mail, as the server last sent it.
class MailBoxData {
 public:
    void CMail(int cmd, const boost::json::array& data);
    /// Asks for the list.
    static void RefreshMail();

    const std::vector<std::shared_ptr<MailData>>& Mails() const { return mailDataList; }
    int UnreadMailCount = 0, TotalMailCount = 0;

 private:
    void SetList(const boost::json::array& data);
    void ShowDetail(const boost::json::array& data);
    std::shared_ptr<MailData> Find(const std::string& mailId) const;

    std::vector<std::shared_ptr<MailData>> mailDataList;
};

}  // namespace client
