/*
 * Holds the client's outgoing packets as public members of one object, so that callers fill and
 * send them through it. RECORD lists the members for the constructor, which registers each with
 * this manager and its connection. A packet that is missing from the list keeps a null manager,
 * and its Send only logs an error.
 */
#pragma once

#include "net/mud_server_mgr_base.h"
#include "net/packets/fight_requests.h"
#include "net/packets/item_requests.h"
#include "net/packets/login_packets.h"
#include "net/packets/pet_requests.h"
#include "net/packets/world_requests.h"

namespace client {

/// Every packet that the client sends.
class MudServerMgr : public MudServerMgrBase {
 public:
    // The packets keep the address of this object. They can't be copied, so the manager can't be
    // copied or moved away from under them either.
    MudServerMgr();
    ~MudServerMgr();

    /// A connection has just opened: begins with the version tag.
    void FirstPacketLPCTalkVersion(uint8_t connection, CipherMasks masks);

    // Each member bears the name of its type, so the type needs DataPacket:: in front of it.
    // FirstPacketLPCTalkVersion sends this one for connections other than GAME_SERVER_ID.
    DataPacket::LPCTalkVersion LPCTalkVersion;
    DataPacket::MT_LVersion MT_LVersion;
    DataPacket::MT_LLogin MT_LLogin;
    DataPacket::MT_LToken MT_LToken;
    DataPacket::MT_LNewChar MT_LNewChar;
    DataPacket::MT_LRefreshToken MT_LRefreshToken;
    // The counterpart for GAME_SERVER_ID. A packet is tied to a single connection, so the tag
    // needs one for either server.
    DataPacket::LPCTalkVersionGame LPCTalkVersionGame;
    // Sending turns the fields into bytes at once. The same member can therefore be filled and
    // sent again while its earlier message still waits in the queue.
    DataPacket::SLogin SLogin;
    DataPacket::SMoveTo SMoveTo;
    DataPacket::SInput SInput;
    DataPacket::SSignal SSignal;
    DataPacket::SLook SLook;
    DataPacket::SReward SReward;
    DataPacket::SFight SFight;
    DataPacket::SFightCmd SFightCmd;
    DataPacket::SFightDemo SFightDemo;
    DataPacket::SClick SClick;
    DataPacket::SEggHunt SEggHunt;
    DataPacket::SEggHatch SEggHatch;
    DataPacket::SGoto SGoto;
    DataPacket::SUse SUse;
    DataPacket::SPetParty SPetParty;
    DataPacket::SPetDestroy SPetDestroy;
    DataPacket::SPetGemRefine SPetGemRefine;
    DataPacket::SPetGemDestroy SPetGemDestroy;
    DataPacket::SShuraba SShuraba;
    DataPacket::SMail SMail;
    DataPacket::SPetWalk SPetWalk;
    DataPacket::SPetNickname SPetNickname;
    DataPacket::SQuery SQuery;
    DataPacket::SChannel SChannel;
    DataPacket::SRainbow SRainbow;
    DataPacket::SSet SSet;
    DataPacket::SPetGene SPetGene;
    DataPacket::SPetAbilityLv SPetAbilityLv;
    DataPacket::SPetAbilityReset SPetAbilityReset;
    DataPacket::SGarden SGarden;
    DataPacket::SResourceEpisode SResourceEpisode;
    DataPacket::SAvatarWear SAvatarWear;
    DataPacket::SAvatarUnload SAvatarUnload;
    DataPacket::SBuyBpExp SBuyBpExp;
    DataPacket::SMelee SMelee;
    DataPacket::SStoryline SStoryline;
    DataPacket::SQuest SQuest;
    DataPacket::SGacha SGacha;
    DataPacket::SRevokeLogin SRevokeLogin;
    DataPacket::SEvent SEvent;
    DataPacket::SMapInfo SMapInfo;
    DataPacket::SAnimation SAnimation;
    DataPacket::STop STop;
    DataPacket::SGemTag SGemTag;
    DataPacket::SGuild SGuild;
    DataPacket::SOrder SOrder;
    DataPacket::SBeastMaster SBeastMaster;
    DataPacket::SSoulBeast SSoulBeast;
    DataPacket::SPlayVideo SPlayVideo;
    DataPacket::SChainPack SChainPack;
    DataPacket::SMall SMall;
    DataPacket::SBind SBind;
    DataPacket::SStore SStore;
    DataPacket::SGiftCard SGiftCard;
    DataPacket::SPunchIn SPunchIn;
    DataPacket::SPetLove SPetLove;
    DataPacket::SPetTag SPetTag;

    // A new member has to be added here as well. The order doesn't matter for registering, since
    // Register writes only to the packet itself.
    RECORD(MudServerMgr, LPCTalkVersion, MT_LVersion, MT_LLogin, MT_LToken, MT_LNewChar, MT_LRefreshToken,
           LPCTalkVersionGame, SLogin, SMoveTo, SInput, SSignal, SLook, SReward, SFight, SFightCmd, SFightDemo, SClick,
           SEggHunt, SEggHatch, SGoto, SUse, SPetParty, SPetDestroy, SPetGemRefine, SPetGemDestroy, SShuraba, SMail,
           SPetWalk, SPetNickname, SQuery, SChannel, SRainbow, SSet, SPetGene, SPetAbilityLv, SPetAbilityReset, SGarden,
           SResourceEpisode, SAvatarWear, SAvatarUnload, SBuyBpExp, SMelee, SStoryline, SQuest, SGacha, SRevokeLogin,
           SEvent, SMapInfo, SAnimation, STop, SGemTag, SGuild, SOrder, SBeastMaster, SSoulBeast, SPlayVideo,
           SChainPack, SMall, SBind, SStore, SGiftCard, SPunchIn, SPetLove, SPetTag)
};

}  // namespace client
