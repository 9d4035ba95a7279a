/*
 * Registers the domains on one Game by calling their Add functions in turn. The sequence of calls
 * here is what counts, not that of the declarations in the header, where AddFights stands before
 * AddStages. A new domain belongs after those it depends on.
 */
#include "standin/domains.h"

namespace standin {

void AddDomains(Game& game) {
    AddAccounts(game);
    AddProfile(game);
    AddActivities(game);
    AddBridge(game);
    AddPets(game);
    AddTreasures(game);
    AddBag(game);
    AddDumplings(game);
    AddQuiz(game);
    AddSoulBeasts(game);
    AddTeams(game);
    AddBeastMaster(game);
    AddHatchery(game);
    AddTraining(game);
    AddFeeding(game);
    AddFarm(game);
    AddPairing(game);
    AddStages(game);
    AddFights(game);
    AddNightmare(game);
    AddEggZones(game);
    AddSky(game);
    AddPlaza(game);
    AddResidents(game);
    AddPeople(game);
    AddIsland(game);
    AddStory(game);
    AddQuests(game);
    AddSignIn(game);
    AddCollection(game);
    AddShops(game);
    AddMall(game);
    AddWishes(game);
    AddOffers(game);
    AddMail(game);
    AddChat(game);
    AddGuilds(game);
    AddBoards(game);
    AddCards(game);
    AddVersus(game);
    AddCup(game);
    AddMessages(game);
}

}  // namespace standin
