#pragma once

#include "core/subscriptions.h"
#include "social/guild_data.h"
#include "ui/framework/covered_request.h"

namespace client {

/// Opens the screens of guilds once the server has sent what they show. One thing at a time.
class GuildViews : public Component, public IGuildViews {
    DESCRIBE(GuildViews, Component)

 public:
    void ShowGuildListWithTransition() override;
    void ShowGuildCardWithTransition(const std::string& guildId) override;
    void JoinGuildWithTransition(GuildCommand command, const std::string& guildId) override;
    void LeaveGuildWithTransition() override;

    bool IsGuildListShowing() const override;
    bool NotifyGuildChanged(const std::string& guildId) override;

 private:
    enum class Wish { None, Card, Join, Leave };

    void Created() override;
    void Ask(Wish newWish, const Question& ask, const std::string& guildId = {});
    bool IsWaitingFor(Wish what) const { return wish == what && asking.IsWaiting(); }
    void OnCard(bool isOwn);
    Task<> Present(bool isOwn);

    Wish wish = Wish::None;
    std::string wantedGuild;
    std::function<bool()> isStillHere;  // where he asked; a late answer opens nothing elsewhere
    CoveredRequest asking{this};
    Subscriptions subscriptions{this};
};

}  // namespace client
