#pragma once

#include <boost/json/array.hpp>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/event.h"

namespace client {

using namespace engine;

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

/// The player's mail, as the server last sent it.
class MailBoxData {
 public:
    static inline Event<> listArrived;
    static inline Event<const MailDetailData&> detailArrived;
    static inline Event<const std::string&> deleted, rewardReceived;  ///< the mail's id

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
