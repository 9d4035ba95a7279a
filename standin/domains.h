#pragma once

namespace standin {

class Game;

/// Everything below, in the order in which a player is told of it at the login: what others depend on comes first.
void AddDomains(Game& game);

// One file each in domains/.
void AddAccounts(Game& game);
void AddProfile(Game& game);
void AddActivities(Game& game);
void AddBridge(Game& game);
void AddPets(Game& game);
void AddTreasures(Game& game);
void AddBag(Game& game);
void AddDumplings(Game& game);
void AddQuiz(Game& game);
void AddSoulBeasts(Game& game);
void AddTeams(Game& game);
void AddBeastMaster(Game& game);
void AddHatchery(Game& game);
void AddTraining(Game& game);
void AddFeeding(Game& game);
void AddFarm(Game& game);
void AddPairing(Game& game);
void AddFights(Game& game);
void AddNightmare(Game& game);
void AddStages(Game& game);
void AddEggZones(Game& game);
void AddSky(Game& game);
void AddPlaza(Game& game);
void AddResidents(Game& game);
void AddPeople(Game& game);
void AddIsland(Game& game);
void AddStory(Game& game);
void AddQuests(Game& game);
void AddSignIn(Game& game);
void AddCollection(Game& game);
void AddShops(Game& game);
void AddMall(Game& game);
void AddWishes(Game& game);
void AddOffers(Game& game);
void AddMail(Game& game);
void AddChat(Game& game);
void AddGuilds(Game& game);
void AddBoards(Game& game);
void AddCards(Game& game);
void AddVersus(Game& game);
void AddCup(Game& game);
void AddMessages(Game& game);

}  // namespace standin
