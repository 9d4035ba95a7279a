/*
 * Writes the data of a player card into its labels and images. Show fills everything, while
 * ShowName and ShowLooks can also be called alone after a change. Presence and guild switch whole
 * parts on or off, and the numbers go to two rows of labels matched by position.
 */
#include "collection/screens/player_card_info.h"

#include "collection/player_card_data.h"
#include "core/string_tool.h"
#include "data/state/player_data.h"
#include "data/tables/rows/stage_data.h"
#include "data/tables/table.h"
#include "engine/base/clock.h"
#include "engine/base/date_time.h"
#include "engine/scene/register.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "social/widgets/guild_emblem.h"
#include "ui/widgets/as_written.h"
#include "ui/widgets/buttons/button_plus.h"

namespace client {

REGISTER(PlayerCardInfo)

namespace {

constexpr const char* none = "--";

// Values below 1 count as no record: 0 gives "--", 1 gives "1".
std::string Record(int value) {
    return value < 1 ? none : ToText(value);
}

std::string StageName(const std::string& id) {
    const auto* stage = Find<stage_data>(id);
    // An id that isn't in the table gives the same dashes as a missing record.
    return stage ? StringTool::GetStrByCode(stage->stage_name) : none;
}

// Pairs texts and labels by position, so there must be at least as many labels as texts; the
// counts in DESCRIBE, 4 and 10, match the two calls below.
void Write(const std::vector<Ref<Label>>& labels, const std::vector<std::string>& texts) {
    for (size_t i = 0; i < texts.size(); ++i) labels[i]->SetText(texts[i]);
}

}  // namespace

void PlayerCardInfo::Show(const PlayerCardData& card, bool isSelf) {
    playerUid->SetText(card.Guid());
    ShowName(card.name);
    ShowLooks(card.picture, card.frame, card.title);
    ShowPresence(card, isSelf);
    ShowGuild(card);
    ShowNumbers(card);
}

void PlayerCardInfo::ShowName(const std::string& name) {
    ShowAsWritten(*playerName, name);
}

void PlayerCardInfo::ShowLooks(int picture, int frame, int title) {
    playerIcon->Show(PlayerData::PictureAddress(picture));
    playerFrame->Show(PlayerData::FrameAddress(frame));
    titleIcon->Show(PlayerData::TitleItemAddress(title));
    // Title 0 stands for none.
    noTitleObj->SetActive(title == 0);
}

/// The player knows that he is there.
void PlayerCardInfo::ShowPresence(const PlayerCardData& card, bool isSelf) {
    // Leaves three cases: one's own card shows no status at all, another player's shows either the
    // online icon with its text, or the offline text with the date of the logout.
    const bool isAway = !isSelf && !card.IsOnline();
    onlineIcon->SetActive(!isSelf && card.IsOnline());
    onlineStatusText->Object().SetActive(!isSelf);
    onlineStatusText->SetText(Text(isAway ? "off_line" : "userdata10027"));
    onlineTime->Object().SetActive(isAway);
    const int since = card.logoutTime;
    // Asks for the offset at the moment of the logout, not the present one, so the date holds
    // across a clock change.
    onlineTime->SetText(DateTime::AtUnix(since, Clock::ZoneOffset(since)).Format("yyyy-MM-dd"));
}

void PlayerCardInfo::ShowGuild(const PlayerCardData& card) {
    // Takes both a guid and a name; with only one of them the card shows the text for no guild,
    // and the button can't be pressed.
    const bool hasGuild = IsValid(card.guildGuid) && IsValid(card.guildName);
    guildNameButton->SetInteractable(hasGuild);
    guildPanel->SetActive(hasGuild);
    ShowAsWritten(*guildNameText, hasGuild ? card.guildName : Text("chat00019"));
    if (!hasGuild) return;
    guildEmblem->Show(card.guildPicture, card.guildFrame);
}

void PlayerCardInfo::ShowNumbers(const PlayerCardData& card) {
    Write(quantityMiddle, {ToText(card.beastBookNumber), ToText(card.treasureBookNumber), ToText(card.beastMedalNumber),
                           ToText(card.FashionNumber)});
    // The order must follow that of the labels: inserting a value in the middle would shift all
    // later ones to the wrong line.
    Write(quantityBttom,
          {ToText(card.SynchronizerLevel), StageName(card.mainLevel), Record(card.arenaRank), Record(card.pvpRank),
           Record(card.sleepySheepBossScore), Record(card.blackWitchBossScore), StageName(card.WaterBattleLevel),
           StageName(card.FireBattleLevel), StageName(card.WindBattleLevel), StageName(card.InfinityBattleLevel)});
}

}  // namespace client
