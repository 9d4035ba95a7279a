#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// The web pages that the game opens.
enum class WebUrlType {
    None,
    Register,
    ForgotPassword,
    ServiceAgreement,
    GameRules,
    PrivacyPolicy,
    CustomerService,
    Announcement,
    SocialFacebook,
    SocialDiscord,
    AdventureGuide,
    PetGet,
    TreasureGet,
    TeamEditor,
    Search,
    Gene,
    EggFactory,
    PetIncubation,
    StageInfo,
    Tower,
    Boss,
    Arena,
    Shuraba,
    FightIsland,
    Rainbow,
    MiniMap,
    FarmIdleInCome,
    Weather,
    EightDay,
    FightUIHelp,
    Synchro,
    ResourcesPlace,
    Mail,
    Gacha,
    PetDetail,
    PetTransform,
    TreasureDetail,
    TreasureUpcycling,
    BeastMaster,
    NewTraining,
    BookBeast,
    BookTreasure,
    BookMedal,
    BookCloth,
    WebEmbedVideo,
    EggCare,
    AdventureStage,
    PetUp,
    PetTrainingTutorial,
    LittleMary,
    PetUpTutorial,
    ExploreTutorial,
    EggCareTutorial,
    AdventureStageTutorial,
    TeamEditorTutorial,
    FightTutorial,
    FarmIdleInComeTutorial,
    PlayerCardOutfitTutorial,
    GeneTutorial,
    PlayerCardOutfit
};
ENUM_NAMES(WebUrlType, None, Register, ForgotPassword, ServiceAgreement, GameRules, PrivacyPolicy, CustomerService,
           Announcement, SocialFacebook, SocialDiscord, AdventureGuide, PetGet, TreasureGet, TeamEditor, Search, Gene,
           EggFactory, PetIncubation, StageInfo, Tower, Boss, Arena, Shuraba, FightIsland, Rainbow, MiniMap,
           FarmIdleInCome, Weather, EightDay, FightUIHelp, Synchro, ResourcesPlace, Mail, Gacha, PetDetail,
           PetTransform, TreasureDetail, TreasureUpcycling, BeastMaster, NewTraining, BookBeast, BookTreasure,
           BookMedal, BookCloth, WebEmbedVideo, EggCare, AdventureStage, PetUp, PetTrainingTutorial, LittleMary,
           PetUpTutorial, ExploreTutorial, EggCareTutorial, AdventureStageTutorial, TeamEditorTutorial, FightTutorial,
           FarmIdleInComeTutorial, PlayerCardOutfitTutorial, GeneTutorial, PlayerCardOutfit)

namespace Config::WebUrl {

/// How the addresses of pages begin that the game itself shows, from the texts "help_{name}_title" and "…_text".
inline constexpr std::string_view ownPage = "page:";

/// A page's address with the player's account and character, and the lesson that it is opened for. A type without a
/// page of its own gives the address of None, and without that the game's own page.
std::string GetEndpoint(WebUrlType type, int lesson);
/// The same for a page that plays a video.
std::string GetEndpoint(WebUrlType type, const std::string& videoId, int lesson);

}  // namespace Config::WebUrl

}  // namespace client
