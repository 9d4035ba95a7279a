/*
 * Gathers the packets that come from the servers as plain members of one manager. The constructor
 * walks over the class's own fields and hands each to Register of the base class, so a packet
 * becomes known there without a line of its own in the constructor. A new packet therefore needs
 * its header, a member and an entry in RECORD. The members are held by value and live exactly as
 * long as the manager.
 */
#pragma once

#include "net/mud_client_mgr_base.h"
#include "net/packets/fight_messages.h"
#include "net/packets/item_messages.h"
#include "net/packets/login_packets.h"
#include "net/packets/pet_messages.h"
#include "net/packets/property_messages.h"
#include "net/packets/world_messages.h"

namespace client {

/// Every packet that the servers send.
class MudClientMgr : public MudClientMgrBase {
 public:
    // The base class and all packet members are complete before the constructor's body runs, so
    // Register is given finished packets.
    MudClientMgr();
    // Members are destroyed before the base class, in the reverse of their order here. The
    // destructor of the base must therefore not use packets that it was given through Register.
    ~MudClientMgr();

    // Each member has the name of its type, which it hides inside this class. The DataPacket
    // prefix is what still reaches the type, so it has to stay in these declarations.
    DataPacket::MT_CVersion MT_CVersion;
    DataPacket::MT_CConnect MT_CConnect;
    DataPacket::MT_CToken MT_CToken;
    DataPacket::MT_CChar MT_CChar;
    // A different type from CTicket further down; the two are registered separately, and the
    // prefix is part of the name.
    DataPacket::MT_CTicket MT_CTicket;
    DataPacket::CDefaultMsg CDefaultMsg;
    // Five packets share the CProp prefix and differ in the ending: Byte, Short, Long, Str and
    // Mix.
    DataPacket::CPropByte CPropByte;
    DataPacket::CPropShort CPropShort;
    DataPacket::CPropLong CPropLong;
    DataPacket::CPropStr CPropStr;
    DataPacket::CPropMix CPropMix;
    // The same five endings as above, but with types of their own, so a change to one family does
    // not reach the other.
    DataPacket::CObjPropByte CObjPropByte;
    DataPacket::CObjPropShort CObjPropShort;
    DataPacket::CObjPropLong CObjPropLong;
    DataPacket::CObjPropStr CObjPropStr;
    DataPacket::CObjPropMix CObjPropMix;
    DataPacket::CSignal CSignal;
    DataPacket::CCharMove CCharMove;
    DataPacket::CCharShow CCharShow;
    DataPacket::CCharScore CCharScore;
    DataPacket::CCharQuit CCharQuit;
    DataPacket::CAvatarList CAvatarList;
    DataPacket::CMsgUI CMsgUI;
    DataPacket::CFight CFight;
    DataPacket::CFightInfo CFightInfo;
    DataPacket::CFightMob CFightMob;
    DataPacket::CFightParty CFightParty;
    DataPacket::CBuff CBuff;
    DataPacket::CFightEvent CFightEvent;
    DataPacket::CDayTime CDayTime;
    DataPacket::CEggHatch CEggHatch;
    DataPacket::CMaterial CMaterial;
    DataPacket::CMaterialUpdate CMaterialUpdate;
    DataPacket::CItem CItem;
    DataPacket::CItemUpdate CItemUpdate;
    DataPacket::CPetAdd CPetAdd;
    DataPacket::CPetDel CPetDel;
    DataPacket::CGemAdd CGemAdd;
    DataPacket::CGemUpdate CGemUpdate;
    DataPacket::CPetGene CPetGene;
    DataPacket::CMapInfo CMapInfo;
    DataPacket::CFightReward CFightReward;
    DataPacket::CEpisodeClear CEpisodeClear;
    DataPacket::CEpisodeStat CEpisodeStat;
    DataPacket::CMail CMail;
    DataPacket::CAvatarChange CAvatarChange;
    DataPacket::CQueryResult CQueryResult;
    DataPacket::CChannel CChannel;
    DataPacket::CPunchIn CPunchIn;
    DataPacket::CReLogin CReLogin;
    DataPacket::CEggHunt CEggHunt;
    DataPacket::CStoryline CStoryline;
    DataPacket::CQuest CQuest;
    DataPacket::CFashion CFashion;
    DataPacket::CAvatarWear CAvatarWear;
    DataPacket::CAvatarUnload CAvatarUnload;
    DataPacket::CPlayVideo CPlayVideo;
    DataPacket::CActivityCtl CActivityCtl;
    DataPacket::CEpisodeUnlock CEpisodeUnlock;
    DataPacket::CPetTag CPetTag;
    DataPacket::CServerList CServerList;
    DataPacket::CGarden CGarden;
    DataPacket::CCharShowPet CCharShowPet;
    DataPacket::CCharShowNPC CCharShowNPC;
    DataPacket::CCharForceMove CCharForceMove;
    DataPacket::CReward CReward;
    DataPacket::CEvent CEvent;
    DataPacket::CTicket CTicket;
    DataPacket::CPetGemRefine CPetGemRefine;
    DataPacket::CMiniMap CMiniMap;
    DataPacket::CAnimation CAnimation;
    DataPacket::CEpisodeChallenge CEpisodeChallenge;
    DataPacket::CStorylineUpdate CStorylineUpdate;
    DataPacket::CBookList CBookList;
    DataPacket::CResourceEpisode CResourceEpisode;
    DataPacket::CMall CMall;
    DataPacket::CBind CBind;
    DataPacket::CStore CStore;
    DataPacket::CLuckyBoxReward CLuckyBoxReward;
    DataPacket::CMelee CMelee;
    DataPacket::CNavigation CNavigation;
    DataPacket::CPetGemDestroy CPetGemDestroy;
    DataPacket::CGacha CGacha;
    DataPacket::CMonthlyCard CMonthlyCard;
    DataPacket::CGemTag CGemTag;
    DataPacket::CGuild CGuild;
    DataPacket::CPetParty CPetParty;
    DataPacket::COrder COrder;
    DataPacket::CBeastMaster CBeastMaster;
    DataPacket::CWeeklyCard CWeeklyCard;
    DataPacket::CTimeBundle CTimeBundle;
    DataPacket::CSoulBeastAdd CSoulBeastAdd;
    DataPacket::CSoulBeast CSoulBeast;

    // Lists the members above by name, in the order of their declaration. Keeping both lists in
    // step makes a gap easy to see, for the compiler does not demand that a new member is named
    // here. A renamed member has to be renamed in this list too.
    RECORD(MudClientMgr, MT_CVersion, MT_CConnect, MT_CToken, MT_CChar, MT_CTicket, CDefaultMsg, CPropByte, CPropShort,
           CPropLong, CPropStr, CPropMix, CObjPropByte, CObjPropShort, CObjPropLong, CObjPropStr, CObjPropMix, CSignal,
           CCharMove, CCharShow, CCharScore, CCharQuit, CAvatarList, CMsgUI, CFight, CFightInfo, CFightMob, CFightParty,
           CBuff, CFightEvent, CDayTime, CEggHatch, CMaterial, CMaterialUpdate, CItem, CItemUpdate, CPetAdd, CPetDel,
           CGemAdd, CGemUpdate, CPetGene, CMapInfo, CFightReward, CEpisodeClear, CEpisodeStat, CMail, CAvatarChange,
           CQueryResult, CChannel, CPunchIn, CReLogin, CEggHunt, CStoryline, CQuest, CFashion, CAvatarWear,
           CAvatarUnload, CPlayVideo, CActivityCtl, CEpisodeUnlock, CPetTag, CServerList, CGarden, CCharShowPet,
           CCharShowNPC, CCharForceMove, CReward, CEvent, CTicket, CPetGemRefine, CMiniMap, CAnimation,
           CEpisodeChallenge, CStorylineUpdate, CBookList, CResourceEpisode, CMall, CBind, CStore, CLuckyBoxReward,
           CMelee, CNavigation, CPetGemDestroy, CGacha, CMonthlyCard, CGemTag, CGuild, CPetParty, COrder, CBeastMaster,
           CWeeklyCard, CTimeBundle, CSoulBeastAdd, CSoulBeast)
};

}  // namespace client
