#include "standin/domains/story.h"

#include "data/tables/rows/unlock.h"
#include "engine/base/split_reader.h"
#include "game/eggs/egg_care.h"
#include "game/pets/treasure.h"
#include "game/stages/episode.h"
#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"
#include "standin/domains.h"
#include "standin/domains/activities.h"
#include "standin/domains/dumplings.h"
#include "standin/domains/farm.h"
#include "standin/domains/hatchery.h"
#include "standin/domains/quests.h"
#include "standin/domains/stages.h"
#include "standin/domains/teams.h"
#include "standin/game.h"
#include "standin/tables.h"

// The main story, which only its own deeds move on. Whoever has just begun gets with each step what it takes.
namespace standin {

using namespace DataPacket;
using boost::json::array;

namespace {

constexpr int lastStep = 40;
constexpr const char *growthFruit = "IT00500", *otter = "PT00001",
                     *firstFind = "PT00011";  // in the grass
constexpr int reward = 100;                   // coins

struct Story {
    int count = 0;  ///< of the current step's deed
};

/// How often a step wants its deed done.
int NeededAt(int step) {
    static const std::map<int, int> counts{{5, 10}, {6, 2},  {15, 3}, {23, 3}, {28, 5}, {33, 8},
                                           {34, 3}, {35, 3}, {36, 3}, {38, 3}, {39, 5}};
    const auto count = counts.find(step);
    return count == counts.end() ? 1 : count->second;
}

/// Where a step wants a victory.
const std::map<int, std::string> stages{{11, "SG102002"}, {14, "SG102004"}, {18, "SG103001"}, {22, "SG103002"},
                                        {27, "SG103003"}, {30, "SG103004"}, {37, "SG201001"}};

/// Where the card offers to take him, at steps that the client has no guide for.
const std::map<int, const char*> ways{
    {11, "level"},          {13, "Avatar_store"}, {14, "level"},          {15, "Pet_Upgrade"},
    {17, "egg_hatch_main"}, {18, "level"},        {22, "level"},          {23, "egg_main"},
    {25, "ui_pvp_main"},    {27, "level"},        {28, "egg_hatch_main"}, {30, "level"},
    {33, "egg_main"},       {34, "egg_main"},     {35, "Pet_Upgrade"},    {36, "challenge_tower_main"},
    {37, "level"},          {38, "egg_main"},     {39, "QuestUI"}};

std::string IdOf(int step) {
    return fmt::format("PL{}", 10000 + step);
}

/// And whether the plaza is open by now.
void TellStep(Player& player) {
    constexpr int mainStory = 1;
    const std::string id = IdOf(player.step);
    const int needed = NeededAt(player.step);
    player.Send<CStoryline>(id, mainStory, id, id + "D", array{needed}, player.Of<Story>().count, needed, Money::coins,
                            reward);
    const bool isPlazaOpen = player.IsSettled() || HasOpened(player, "lobby_map");
    player.Send<CPropByte>(client::CPropByteType::Plaza, int(isPlazaOpen));
}

// ---- what a step takes

const std::map<int, std::map<std::string, int>> needs{
    {2, {{otter, 2}, {"IT17000", 1}, {Money::coins, 300}}},  // his first awakening costs another one and half a soul
    {5, {{"IT00015", 10}}},
    {7, {{"IT00700", 10}}},
    {8, {{"AT21001", 1}}},
    {13, {{Money::coins, 800}}},
    {15, {{growthFruit, 3}}},
    {24, {{Money::mobi, 200}}},
    {29, {{"IT10001", 1}}},  // one to take apart, later one to refine
    {31, {{"IT10001", 1}, {client::TreasureData::materialId, 10}}},
    {35, {{otter, 4}, {"IT17000", 4}, {Money::coins, 3200}}}};  // he may have one star already, and keeps an otter

int Owned(const Player& player, const std::string& id) {
    const auto ofKind = [&id](const auto& one) { return one.kind == id; };
    return player.Has(id) + int(player.clothes.count(id)) + int(std::ranges::count_if(player.pets, ofKind)) +
           int(std::ranges::count_if(player.treasures, ofKind));
}

/// Baskets with all that his eggs want and he lacks; of the things in them he chooses. A box without anything gets one.
void BringCare(Player& player) {
    constexpr int inBasket = 2;
    constexpr const char* basket = "IT90005";
    auto& hatchery = player.Of<Hatchery>();
    if (hatchery.boxes.empty()) {
        hatchery.boxes[1] = {.egg = EggOf(firstFind)};
        TellBox(player, 1);
    }
    int baskets = 0;
    for (const auto& [number, box] : hatchery.boxes)
        if (const auto* row = Find(&client::egg_hatch_data::egg_item_id, box.egg))
            for (const auto& [item, amount] : client::CareItemsOf(*row))
                baskets += (std::max(amount - player.Has(item), 0) + inBasket - 1) / inBasket;
    if (baskets > player.Has(basket)) player.Give(basket, baskets - player.Has(basket));
}

/// Nobody is stuck because he has spent what his step takes.
void BringWhatIsMissing(Player& player) {
    if (player.step == 4) BringCare(player);
    const auto needed = needs.find(player.step);
    if (needed == needs.end()) return;
    for (const auto& [id, amount] : needed->second) {
        const bool isForEachDeed = amount == NeededAt(player.step);
        const int missing = amount - (isForEachDeed ? player.Of<Story>().count : 0) - Owned(player, id);
        if (missing > 0) player.Give(id, missing);
    }
}

/// What comes only once.
void Bring(Player& player, int step) {
    switch (step) {
        case 1:
            player.Of<Hatchery>().boxes[1] = {.creature = player.NewPet(otter), .lastRound = 5};
            return TellBox(player, 1);
        case 6:  // one stands in his team, and others wait
            for (const char* kind : {"PT00002", "PT00004"}) player.Give(kind);
            return LineUp(player, 1);
        case 7:
            return OpenGarden(player);
        case 26:
            return TellSeason(player);
        case 39:  // he may have done all of today's
            return RenewDailyQuests(player);
        default:
            return;
    }
}

/// Whoever begins at a later step has what the ones before it have left him.
void CatchUp(Player& player) {
    auto& boxes = player.Of<Hatchery>().boxes;
    for (const auto& [step, kind] : {std::pair(1, otter), {17, "PT00010"}, {23, "PT00003"}, {23, "PT00008"}})
        if (player.step > step) player.Add(Trained({.creature = player.NewPet(kind), .rounds = mostRounds}));
    if (player.step == 4) boxes[1] = {.egg = EggOf(firstFind)};
    if (player.step > 4) boxes[1] = {.creature = player.NewPet(firstFind)};
    if (player.step > 5) player.Give("PT00006");
    for (const int step : {6, 7})
        if (player.step > step) Bring(player, step);
    if (player.step > 8) player.Give("AT21001");
    if (player.step > 6) HaveWonUpTo(player, "SG101002");
    for (const auto& [step, stage] : stages)
        if (player.step > step) HaveWonUpTo(player, stage);
    constexpr size_t all = 6;
    LineUp(player, all);
}

void Begin(Player& player, int step) {
    player.step = step;
    const auto stage = stages.find(step);
    const bool isDone = stage != stages.end() && HasWon(player, stage->second);
    player.Of<Story>().count = isDone ? 1 : 0;
    if (player.start != Player::Start::Newcomer) return;
    Bring(player, step);
    BringWhatIsMissing(player);
}

/// A word on what there is to do.
void TellHint(Player& player) {
    using enum client::ProtocolFunc::CMsgUIType;
    const auto hint = "<" + IdOf(player.step) + "H>";
    if (ways.contains(player.step))
        player.Send<CMsgUI>(MSG_UI_SURE, "lead\n<400115>\nlater\n<410004>\n" + hint);
    else
        player.Send<CMsgUI>(MSG_UI_TIP, "ok\n" + hint);
}

bool IsAt(const Player& player, const SStoryline& request) {
    return DataOf(request).Get<std::string>(0) == IdOf(player.step);
}

/// The last step stays as it is, done.
void GoOn(Player& player, const SStoryline& request) {
    if (!IsAt(player, request) || player.Of<Story>().count < NeededAt(player.step) || player.step == lastStep) return;
    player.Reward({{Money::coins, reward}});
    GoToStep(player, player.step + 1);
}

}  // namespace

bool Wants(Player& player, int step) {
    return player.step == step && player.Of<Story>().count < NeededAt(step);
}

void Count(Player& player, int step, int times) {
    if (!Wants(player, step)) return;
    int& count = player.Of<Story>().count;
    count = std::min(count + times, NeededAt(step));
    player.Send<CStorylineUpdate>(IdOf(step), count);
}

void CountVictory(Player& player, const std::string& stageId) {
    const auto* episode = EpisodeOf(stageId);
    for (const auto& [step, stage] : stages)
        if (stage == stageId) Count(player, step);
    namespace Type = client::EpisodeType;
    switch (episode ? episode->episode_type : 0) {
        case Type::Adventure:
        case Type::HardAdventure:
            CountQuests(player, Deed::Win);
            FindIngredients(player);
            return Count(player, 6);
        case Type::Tower:
            CountQuests(player, Deed::Tower);
            Count(player, 32);
            return Count(player, 36);
        case Type::Resource:
            CountQuests(player, Deed::Site);
            return Count(player, 12);
        case Type::Season:
            CountQuests(player, Deed::Cup);
            return Count(player, 26);
        case Type::WorldBoss:
            CountQuests(player, Deed::Boss);
            return Count(player, 20);
        default:
            return;
    }
}

bool HasOpened(const Player& player, const std::string& systemId) {
    const auto* row = Find(&client::unlock::unlock_sys_id, systemId);
    return !row || IdOf(player.step) > row->unlock_function_01;
}

void GoToStep(Player& player, int step) {
    player.Send<CStorylineUpdate>(IdOf(player.step), -1);
    const bool hadFestivals = HasFestivals(player);
    Begin(player, std::clamp(step, 1, lastStep));
    if (!hadFestivals && HasFestivals(player)) TellFestivals(player);
    TellStages(player);
    TellStep(player);
}

void AddStory(Game& game) {
    game.AtBirth([](Player& player) {
        if (player.start == Player::Start::Newcomer) CatchUp(player);
        Begin(player, player.step);
        if (player.step == lastStep && player.start == Player::Start::Rich) player.Of<Story>().count = 1;
    });
    game.AtLogin(TellStep);

    enum { Ask = 1, Done = 2 };
    // Whoever has read the hint knows how to ask, which is the deed of a step, too.
    game.On<SStoryline>(Ask, [](Player& player, const SStoryline& request) {
        constexpr int friends = 33;  // wants to know how many kinds he has met, and asks when he does
        Count(player, friends, int(player.soulBeasts.size()) - player.Of<Story>().count);
        if (player.start == Player::Start::Newcomer) BringWhatIsMissing(player);
        if (IsAt(player, request)) TellHint(player);
    });
    game.On<SInput>("reply ok",
                    [](Player& player, const SInput&) { player.After(0.5, [](Player& player) { Count(player, 9); }); });
    game.On<SInput>("reply lead", [](Player& player, const SInput&) {
        const auto way = ways.find(player.step);
        if (way != ways.end()) player.Send<CMsgUI>(client::ProtocolFunc::CMsgUIType::MSG_UI_NPC, way->second);
    });
    game.On<SInput>("reply later", [](Player&, const SInput&) {});
    game.On<SStoryline>(Done, GoOn);
    // The guide leads from a new creature straight into its training. Whoever comes home instead has hatched it, too.
    game.On<SClick>("backward", [](Player& player, const SClick&) {
        const auto isCreature = [](const auto& box) { return box.second.egg.empty(); };
        if (std::ranges::any_of(player.Of<Hatchery>().boxes, isCreature)) Count(player, 4);
    });
    // "step 7" takes him there.
    game.On<SInput>("step", [](Player& player, const SInput& input) {
        GoToStep(player, engine::SplitReader(input.arg, ' ').Number(1));
    });
}

}  // namespace standin
