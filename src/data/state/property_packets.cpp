/*
 * Stores single values that the server changes, one packet type for each size or kind of value,
 * with propId naming the place. Packets with a guid concern a pet, a treasure or someone in the
 * world; the others concern the player. A handler stores the value first and then tells screens,
 * red dots or models, because listeners may read it at once. An unknown propId, or a pet or
 * treasure that the player lacks, mostly ends in an exception, which PacketHandlers::Listen
 * catches and logs.
 */
#include "app/advertisement_data.h"
#include "app/analytics_events.h"
#include "app/config.h"
#include "app/login_neighbour.h"
#include "app/main_flow.h"
#include "collection/book_list_data.h"
#include "core/common_services.h"
#include "core/int_tool.h"
#include "core/settings/player_setting.h"
#include "core/subscriptions.h"
#include "core/time_tools.h"
#include "core/value_extensions.h"
#include "data/state/neighbours.h"
#include "data/state/notice_id.h"
#include "data/state/packet_handlers.h"
#include "engine/base/array_reader.h"
#include "engine/base/format.h"
#include "game/pets/pet.h"
#include "game/pets/treasure.h"
#include "game/stages/contests.h"
#include "game/training/beast_master_data.h"
#include "meta/inventory/owned_amounts.h"
#include "meta/inventory/packet_data.h"
#include "meta/offers/battle_pass_data.h"
#include "social/channels.h"
#include "social/guild_data.h"
#include "story/events/event_models.h"
#include "world/maps/areas.h"
#include "world/maps/neighbours.h"
#include "world/maps/world_state.h"

// Single values that the server changes: of the player, and of pets, treasures and others by their guid.
namespace client {

namespace {

// Ends the handling of a packet whose propId has no place here. The text gets the value, or the
// data if that is a string; data of another type is left out. As this doesn't return, callers can
// go on below it as if the propId were known.
template <class Packet>
[[noreturn]] void Unhandled(const Packet& packet) {
    auto text = Format("Unhandled {0} propId:{1}", Access::Name<Packet>(), packet.propId);
    if constexpr (requires { packet.value; })
        text += Format(", value:{0}", packet.value);
    else if constexpr (std::is_same_v<decltype(packet.data), std::string>)
        text += Format(", data:{0}", packet.data);
    throw std::out_of_range(text);
}

/// Raises for a guid that the player doesn't own.
template <class T>
T& OwnedBy(DataCenter::Owned<T>& owned, const std::string& guid) {
    // Find gives a pointer to the stored pointer, hence the two steps at the end. Raising keeps
    // callers from writing to a missing object.
    auto* found = owned.Find(guid);
    if (!found) throw std::invalid_argument("the player has no " + guid);
    return **found;
}

void SetPetBaseAttr(const DataPacket::CObjPropMix& packet) {
    auto& player = Player();
    if (packet.propId != int(CObjPropMixType::PetBaseAttr)) Unhandled(packet);
    const auto* pet = player.pets.Find(packet.guid);
    // A pet that the player doesn't have is passed over in silence here, unlike in OwnedBy.
    if (!pet) return;
    constexpr size_t firstAttribute = 2;
    const ArrayReader row(packet.data);
    std::array<int, 6> attributes;
    // Position 1 holds the status and 2 to 7 the six attributes: i = 0 reads 2, i = 5 reads 7.
    // They are read before the pet is touched, so a bad element can't leave it half changed.
    for (size_t i = 0; i < attributes.size(); ++i) attributes[i] = row.Get<int>(firstAttribute + i);
    (*pet)->SetStatus(row.Get<int>(1));
    (*pet)->fightQuality.SetValues(attributes);
}

// The account was deleted: this device forgets it and begins anew.
void SetRevokeLogin() {
    using Login = PlayerSetting::Login;
    enum { GUEST = 0, CORVANE = 1, GOOGLE = 2, APPLE = 3 };
    // Read before it is reset below, since it decides which stored id to empty.
    const int type = Login::userLoginType();
    Log::Info("【帳號資料刪除流程】成功刪除的帳號種類 : {}", type);
    // Empties the id of the kind of account in use; ids stored for the other kinds stay on the
    // device.
    if (type == GUEST) Login::userGuestUUID.Set("");
    if (type == CORVANE) Login::userCorvaneUUID.Set("");
    if (type == APPLE) Login::userAppleUUID.Set("");
    if (type == GOOGLE) {
        Login::userGoogleUUID.Set("");
        Tell(&ILogin::DisconnectGoogle);
    }
    // Matches none of the four kinds above, so no login counts as chosen.
    Login::userLoginType.Set(-1);
    Login::userLoginNid.Set("");
    // Comes last, so that the game starts again with the stored login already cleared.
    CommonServices::MainFlowManager().RestartGame();
}

// An invalid id means that the player has left the guild. The chat is cleared in both cases, as
// its lines belong to the guild before.
void SetGuild(const std::string& guildId) {
    auto& player = Player();
    AnalyticsEvents::guildArrived(guildId);
    player.chGuild->Clear();
    player.guildData->SetGuild(IsValid(guildId) ? guildId : "");
    // Null while no guild views exist; the state is kept up to date all the same.
    auto* screens = IGuildViews::Current();
    if (IsInvalid(guildId)) {
        // Nothing is left to read in the emptied chat, so its mark for new messages goes too.
        player.chGuild->isNew = false;
        if (screens) screens->NotifyGuildChanged(guildId);
        Log::Info("[Guild] Server 通知離開公會 CPropStr.SetGuild: {}", guildId);
    } else {
        player.chGuild->RequestHistory(0);
        // The views are told first, whatever is showing. The card is requested only if
        // NotifyGuildChanged returned false and the guild list is open.
        if (screens && !screens->NotifyGuildChanged(guildId) && screens->IsGuildListShowing())
            GuildData::RequestGuildCard(guildId);
        Log::Info("[Guild] Server 通知加入公會 CPropStr.SetGuild: {}", guildId);
    }
}

void SetAnimationList(const std::string& list) {
    auto& player = Player();
    // Keeps the former list, which is needed below to tell a first list from a change.
    const auto before = std::exchange(player.animationList, list);
    const bool isLogin = CommonServices::curSceneName() == Config::SceneName::Login;
    // After a lost connection the record has begun anew, wherever the player is.
    if (isLogin || before.empty()) {
        // A first list is the starting point: its emotes count as seen by the panel. Load needs
        // the guid, so the player's record has to be there before this packet.
        player.originalAnimationList = list;
        player.unplayedActions.Load(player.Guid(), list);
    } else {
        // A later list is registered against the one before, and originalAnimationList stays as it
        // was.
        player.unplayedActions.Register(before, list);
    }
    // No red dot is refreshed while the login scene is up.
    if (!isLogin) RefreshNotices({NoticeId::NoticeNewAction});
}

void CPropByte(const DataPacket::CPropByte& packet) {
    auto& player = Player();
    const int value = packet.value;
    const auto dot = [](NoticeId notice) { RefreshNotices({notice}); };
    switch (CPropByteType(packet.propId)) {
        using enum CPropByteType;
        // Known but not used here. Without these cases they would end in Unhandled and fill the
        // log.
        case Race:
        case Gender:
            return;
        case ShurabaTimes:
            player.shurabaTimes = value;
            return dot(NoticeId::NoticeMiniMapShuraba);
        case GuildReward:
            Log::Info("[CPropByte-PROP_GUILD_REWARD] rewardState:{}", value);
            player.guildRewardState = value;
            Notify(NotifyKey::RefreshGuildInfo);
            return dot(NoticeId::NoticeGuildDailyReward);
        case Event015:
        case Event016: {
            // Both events share the code, the message and the red dot; this picks the field and
            // the text for the log.
            const bool isFirst = packet.propId == int(Event015);
            Log::Info("[CPropByte-{}] rewardState:{}", isFirst ? "EVENT015" : "EVENT016", value);
            (isFirst ? player.event015RewardState : player.event016RewardState) = value;
            Notify(NotifyKey::RefreshBiweeklyActivity);
            return dot(NoticeId::NoticeBiweeklyActivityReward);
        }
        case Rename:
            player.isRename = value != 0;
            return;
        case RevokeLogin:
            // Acts on 1 alone, since it makes the device forget the login and restarts the game.
            if (value == 1) SetRevokeLogin();
            return;
        case RainbowMode:
            player.seasonData->SetRainbowMode(value);
            // The scene is matched to the mode only after the season data has it.
            return TrySyncRainbowSeasonScene();
        case Admob:
            // Needs exactly 1, while Rename, Plaza and Wizard take any value but 0 as set.
            player.advertisementData->isAdMobOn = value == 1;
            return;
        case ArenaTimes:
            player.arenaTimes = value;
            return dot(NoticeId::NoticeMiniMapArena);
        case ArenaRefreshTimes:
            player.arenaRefreshTimes = value;
            return;
        case BattlePass:
            // One model keeps both passes, and PassKind tells them apart; SeasonBattlePass below
            // differs in nothing else.
            return player.battlePassData->SetIsBuyBattlePass(PassKind::Festival, value);
        case ChainPack:
            player.chainPack = value;
            return;
        case SeasonBattlePass:
            return player.battlePassData->SetIsBuyBattlePass(PassKind::Season, value);
        case Event090:
            Log::Info("[CPropByte-EVENT090] rewardState:{}", value);
            player.event090RewardState = value;
            return Notify(NotifyKey::RefreshGachaUiLayoutState);
        case Plaza:
            player.isPlazaOpen = value != 0;
            Log::Info("[CPropByte-PROP_PLAZA] plazaOpen:{}", player.isPlazaOpen);
            return Notify(NotifyKey::RefreshPlazaMap);
        case PetMedalEffect:
            Tell(&IWalkingPet::SetMedalFX, value);
            return;
        case Wizard:
            player.isGm = value != 0;
            return;
        default:
            Unhandled(packet);
    }
}

void CPropShort(const DataPacket::CPropShort& packet) {
    auto& player = Player();
    // Values that just need storing, each with its place. The table is built anew for each packet,
    // so its pointers belong to the player's present models. Another such value takes one more
    // line here.
    const std::map<CPropShortType, int*> places = {{CPropShortType::PetCapacity, &player.bagData->petCapacity},
                                                   {CPropShortType::ItemCapacity, &player.bagData->itemCapacity},
                                                   {CPropShortType::MatCapacity, &player.bagData->materialCapacity},
                                                   {CPropShortType::GemCapacity, &player.bagData->treasureCapacity},
                                                   {CPropShortType::Picture, &player.picture},
                                                   {CPropShortType::Frame, &player.frame},
                                                   {CPropShortType::Title, &player.title}};
    const auto place = places.find(CPropShortType(packet.propId));
    // No message goes out for these, so screens that show them have to read them again by
    // themselves.
    if (place != places.end())
        *place->second = packet.value;
    else if (packet.propId == int(CPropShortType::GuildServer))
        Log::Info("[SetGuildServer] value: {}", packet.value);
    else
        Unhandled(packet);
}

void CPropLong(const DataPacket::CPropLong& packet) {
    auto& player = Player();
    const int value = packet.value;
    // Stores and then announces, in this order, because a listener may read the place at once.
    const auto set = [&](int& place, NotifyKey::Key<> key) {
        place = value;
        Notify(key);
    };
    // For what counts as an owned amount: besides the message for the one currency, those who
    // watch amounts in general are told.
    const auto setAmount = [&](int& place, NotifyKey::Key<> key) {
        set(place, key);
        amountsChanged();
    };
    switch (CPropLongType(packet.propId)) {
        using enum CPropLongType;
        // Known to the client but not kept; returning here keeps them out of Unhandled.
        case MaxHp:
        case Hp:
        case HeartCoin:
        case Intimacy:
        case Event001:
        case ArenaCountdown:
        case PvpCountdown:
            return;
        case Mobi:
            // Hears the new amount while `player.mobi` still holds the old one.
            AnalyticsEvents::mobiArrived(value);
            return setAmount(player.mobi, NotifyKey::RefreshMobiInfo);
        case Coin:
            AnalyticsEvents::coinArrived(value);
            return setAmount(player.coin, NotifyKey::RefreshCoinInfo);
        case HatchCoin:
            return setAmount(player.hatchCoin, NotifyKey::RefreshHatchCoinInfo);
        case Exp:
            player.exp = value;
            // Experience has no message of its own, just the general one about amounts.
            return amountsChanged();
        case Cash:
            Log::Info("[CPropLong-PROP_CASH 儲值返利] cash:{}", value);
            // Uses `set` and not `setAmount`, so watchers of amounts hear nothing of it.
            return set(player.chargeRebateCash, NotifyKey::RefreshBiweeklyActivity);
        case FestivalBpExp:
            Log::Info("[CPropLong 節慶通行證點數] value:{}", value);
            return player.battlePassData->SetEXP(PassKind::Festival, value);
        case SeasonBpExp:
            Log::Info("[CPropLong 盃賽通行證點數] value:{}", value);
            return player.battlePassData->SetEXP(PassKind::Season, value);
        case ChallCoin:
            return setAmount(player.challCoin, NotifyKey::RefreshChallCoinInfo);
        case FablePoint:
            Log::Info("[CPropLong 賽季寓言點數] value:{}", value);
            return player.beastMasterData->SetSeasonPoints(value);
        case FableRebate:
            Log::Info("[CPropLong 下一賽季寓言返還點數] value:{}", value);
            return player.beastMasterData->SetLastSeasonPoints(value);
        case MateCoin:
            // Kept as resonanceKey, which GetValue gives out under its item id.
            return setAmount(player.resonanceKey, NotifyKey::RefreshGeneInfo);
        case GuildCoin:
            return setAmount(player.guildCoin, NotifyKey::RefreshGuildCoinInfo);
        case PunchTicket:
            return setAmount(player.punchTicket, NotifyKey::RefreshPunchTicket);
        case IdleTime:
            Log::Info("[幻獸園地-掛機收益累計秒數] count:{}", value);
            // Taken before `set`, which notifies at once. With 600 stored at device time 1000, a
            // reader at 1060 can tell that the figure is 60 seconds old.
            player.idleClientUpdateTime = TimeHelper::GetUnixTimestamp();
            return set(player.idleTime, NotifyKey::RefreshIdleTime);
        case Timestamp:
            // The same pairing for the server's clock: the device's time of arrival has to be in
            // place before listeners hear of the new timestamp.
            ServerClock::Last().systemTimestampRefreshTime = TimeHelper::GetUnixTimestamp();
            return set(ServerClock::Last().systemTimestamp, NotifyKey::RefreshSystemTimestamp);
        case SeasonCoin:
            return setAmount(player.seasonCoin, NotifyKey::RefreshSeasonCoinInfo);
        case WorldBossScore:
            return set(player.worldBossScore, NotifyKey::RefreshWorldBossScore);
        case MeleeCoin:
            return setAmount(player.meleeCoin, NotifyKey::RefreshMeleeCoinInfo);
    }
    // Each case above returns, so only a propId without a case gets here.
    Unhandled(packet);
}

void CPropStr(const DataPacket::CPropStr& packet) {
    auto& player = Player();
    const auto& data = packet.data;
    switch (CPropStrType(packet.propId)) {
        using enum CPropStrType;
        case NewbieCourse:
            // The server also confirms a new name this way.
            if (player.TryApplyPendingRenameName(data)) return;
            // Reached only if the text was no name that the player had asked for; otherwise a name
            // would be read as flags and overwrite the lessons.
            player.lessons = IntTool::ParsingStringFlag(data);
            Log::Info("更新介面式教學進度 : {}", player.lessons);
            if (auto* tutorial = ITutorial::Current()) {
                constexpr int lastLesson = 51;
                // Asked after the lessons are stored. Without a tutorial there is nobody to ask,
                // and nothing is reported.
                AnalyticsEvents::tutorialArrived(tutorial->IsDoTutorial(lastLesson));
            }
            return;
        case Guild:
            return SetGuild(data);
        case PictureList:
            player.pictureList = data;
            return;
        case FrameList:
            player.frameList = data;
            return;
        case TitleList:
            player.titleList = data;
            return;
        case AnimationList:
            return SetAnimationList(data);
        case GeneralBattlePassRecord:
            // The general and the special track of a pass have separate records, for each of the
            // two kinds of pass.
            Log::Info("[CPropStr 節慶通行證[一般]領取紀錄 data:{}", data);
            return player.battlePassData->SetGeneralBattlePassRecord(PassKind::Festival, data);
        case SpecialBattlePassRecord:
            Log::Info("[CPropStr 節態通行證[特別]領取紀錄 data:{}", data);
            return player.battlePassData->SetSpecialBattlePassRecord(PassKind::Festival, data);
        case Area:
            return SetArea(data);
        case SeasonGeneralBattlePassRecord:
            Log::Info("[CPropStr 盃賽通行證[一般]領取紀錄 data:{}", data);
            return player.battlePassData->SetGeneralBattlePassRecord(PassKind::Season, data);
        case SeasonSpecialBattlePassRecord:
            Log::Info("[CPropStr 盃賽通行證[特別]領取紀錄 data:{}", data);
            return player.battlePassData->SetSpecialBattlePassRecord(PassKind::Season, data);
    }
    Unhandled(packet);
}

void CPropMix(const DataPacket::CPropMix& packet) {
    auto& player = Player();
    const auto& data = packet.data;
    switch (CPropMixType(packet.propId)) {
        using enum CPropMixType;
        case BagInfo:
            // The order of the arguments is the order in the array. CPropShort changes the same
            // four capacities one at a time.
            return ArrayReader(data).ReadInto(player.bagData->itemCapacity, player.bagData->materialCapacity,
                                              player.bagData->treasureCapacity, player.bagData->petCapacity);
        case Event018:
            // Data first, then the open screen, then the red dot, as both of these depend on what
            // was stored.
            player.zongziCoalitionActivityData->SetServerData(data);
            Notify(NotifyKey::RefreshZongziCoalitionActivity);
            return RefreshNotices({NoticeId::NoticeZongziCoalition});
        case Event020:
            player.dishOutThePowerActivityData->SetServerData(data);
            return Notify(NotifyKey::RefreshDishOutThePowerActivity);
        case EpisodeReward:
        case CrusadeBossInfo:
            return;
        case RainbowPets:
            return player.seasonData->SetRainbowPets(data);
        case CommandSkill: {
            // Collected apart and then moved in, so the packet replaces the whole set: with A and
            // B owned, ["B", "C"] leaves B and C. If reading fails, the old set stays.
            DataCenter::Owned<CommanderSkill> skills;
            for (const auto& id : ArrayReader(data).All<std::string>())
                skills.Set(id, std::make_shared<CommanderSkill>(id));
            player.commanderSkills = std::move(skills);
            return;
        }
        case PetMedal:
            return player.BookListData->MergeFullMedalPetIds(data);
        case RainbowRecord:
            return player.seasonData->SetRainbowRecord(data);
        case WeatherForcast:
            player.weatherForecastInformation->CWeaterForcast(data);
            return Notify(NotifyKey::OnUpdateWeaterForcast);
    }
    Unhandled(packet);
}

}  // namespace

// Packets about the player have their functions above; those with a guid are mostly handled in
// place. The exceptions of Unhandled and OwnedBy end in the log, and later packets are still
// handled.
void PacketHandlers::ListenToProperties() {
    Listen(packets.CPropByte, CPropByte);
    Listen(packets.CPropShort, CPropShort);
    Listen(packets.CPropLong, CPropLong);
    Listen(packets.CPropStr, CPropStr);
    Listen(packets.CPropMix, CPropMix);
    Listen(packets.CObjPropByte, [](const DataPacket::CObjPropByte& packet) {
        switch (CObjPropByteType(packet.propId)) {
            using enum CObjPropByteType;
            case PetStatus:
                OwnedBy(Player().pets, packet.guid).SetStatus(packet.value);
                // Passes the propId along, so that listeners can tell which property has changed.
                return Notify(NotifyKey::CObjPropByte, int(packet.propId));
            case PetAbilityLv:
                OwnedBy(Player().pets, packet.guid).SetAbilityLevel(packet.value);
                return RefreshNotices({NoticeId::NoticePetMedicine});
            case GemStatus:
                OwnedBy(Player().treasures, packet.guid).isFormation = packet.value != 0;
                return;
            case PlayerFlags:
                Log::Info("[更新玩家或NPC的 FLAGS - CObjPropByte.SetPlayerFlags] guid:{},flags:{}", packet.guid,
                          packet.value);
                // The guid may be that of another player or an NPC, so it isn't looked up among
                // the things owned.
                Player().flags[packet.guid] = packet.value;
                return;
        }
        Unhandled(packet);
    });
    Listen(packets.CObjPropShort, [](const DataPacket::CObjPropShort& packet) {
        const auto& guid = packet.guid;
        const int propId = packet.propId, value = packet.value;
        if (propId == int(CObjPropShortType::PetIntimacyLv)) {
            Log::Info("[更新幻獸親密等級] guid:{},flags:{}", guid, value);
            OwnedBy(Player().pets, guid).intimacyLv = value;
        } else if (propId == int(CObjPropShortType::PlayerTitle)) {
            Log::Info("[更新玩家的頭銜顯示] guid:{},flags:{}", guid, value);
            // Titles shown in the world are kept by guid as well; the player's own `title` comes
            // through CPropShort.
            Player().titles[guid] = value;
        } else {
            Unhandled(packet);
        }
    });
    Listen(packets.CObjPropLong, [](const DataPacket::CObjPropLong& packet) {
        // Unhandled raises, so the next line runs for intimacy experience alone. The level comes
        // in a packet of its own, CObjPropShort, and isn't worked out from this.
        if (packet.propId != int(CObjPropLongType::PetIntimacyExp)) Unhandled(packet);
        OwnedBy(Player().pets, packet.guid).intimacyExp = packet.value;
    });
    Listen(packets.CObjPropStr, [](const DataPacket::CObjPropStr& packet) {
        if (packet.propId != int(CObjPropStrType::PetNick)) Unhandled(packet);
        // Replaces the nickname of an owned pet without a message, so a screen that shows it has
        // to read it again.
        OwnedBy(Player().pets, packet.guid).nickname = packet.data;
    });
    Listen(packets.CObjPropMix, SetPetBaseAttr);
}

}  // namespace client
