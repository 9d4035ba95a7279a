/*
 * Keeps an Album for each player: medals by kind of creature, which of them were rewarded, and
 * research notes with their claimed milestones. EnterTraining makes notes and medals grow, while
 * beasts and treasures are not stored but worked out from what the player has. Sets of numbers go
 * to the client as hexadecimal flags. Reached compares the notes with the quest table and decides
 * both which pages show a notice and what ClaimNotes pays out. Claims are marked in the album
 * before the reward is given, so a repeated request brings nothing.
 */
#include "standin/domains/collection.h"

#include "data/tables/rows/book_pet.h"
#include "data/tables/rows/book_pet_medal.h"
#include "data/tables/rows/book_pet_quest.h"
#include "data/tables/rows/book_treasure.h"
#include "engine/base/split_reader.h"
#include "net/mud_client_mgr.h"
#include "net/mud_server_mgr.h"
#include "standin/domains.h"
#include "standin/domains/quests.h"
#include "standin/game.h"
#include "standin/tables.h"
#include "story/quests/quest_data.h"

// What the player has met, owned and found out so far.
namespace standin {

using namespace DataPacket;
using boost::json::array;
using boost::json::object;

namespace {

/// His research on a kind of creature.
struct Notes {
    // The first counts finished trainings; the second is the highest number of skills that one
    // trained creature had, not a sum.
    int trainings = 0, skills = 0;
    std::set<int> claimed;  // milestones, from 0
};

struct Album {
    // A medal stands in the first once it is won and in the second once its reward is claimed.
    std::map<std::string, std::set<int>> medals, rewarded;  // by kind
    std::map<std::string, Notes> notes;
};

enum { Beasts = 1, Treasures, AllMedals, MedalsOfOne, AllRewards, OneReward, NotesNotices, NotesOfOne };
enum NotesQuest { Trainings = 1, Medals, Skills, Rewards = 99 };

/// As the client reads them: a hexadecimal digit for each four, the first one being its highest bit.
std::string Flags(const std::set<int>& numbers) {
    std::string digits;
    // {1, 4, 7} becomes "92": 1 to 4 give the bits 1001, 5 to 8 give 0010. An empty set passes
    // through once and becomes "0", never an empty text.
    for (int first = 1; numbers.empty() ? digits.empty() : first <= *numbers.rbegin(); first += 4) {
        int digit = 0;
        for (int i = 0; i < 4; ++i) digit = digit * 2 + int(numbers.contains(first + i));
        digits += "0123456789ABCDEF"[digit];
    }
    return digits;
}

object FlagsByKind(const std::map<std::string, std::set<int>>& medals) {
    object flags;
    for (const auto& [kind, numbers] : medals) flags[kind] = Flags(numbers);
    return flags;
}

// Pages and quests are joined by the page's sn. Null when the page has no quest of that type,
// which callers must expect.
const client::book_pet_quest* QuestOf(const client::book_pet& page, int type) {
    for (const auto& row : Table<client::book_pet_quest>())
        if (row.groupid == page.sn && row.type == type) return &row;
    return nullptr;
}

/// The milestones that he has reached and not claimed.
std::set<int> Reached(Album& album, const client::book_pet& page) {
    // Looking up with [] creates empty entries for kinds not met yet, which is why the album
    // cannot be const here.
    const auto& notes = album.notes[page.pt_ID];
    int done = 0;
    for (const auto& [type, count] : {std::pair<int, int>(Trainings, notes.trainings),
                                      {Medals, album.medals[page.pt_ID].size()},
                                      {Skills, notes.skills}})
        if (const auto* quest = QuestOf(page, type))
            for (const auto& threshold : engine::Split(quest->type_detail, ',')) done += count >= std::stoi(threshold);
    std::set<int> reached;
    const auto* rewards = QuestOf(page, Rewards);
    const engine::SplitReader milestones(rewards ? rewards->type_detail : "", ',');
    // A milestone is known by its position in the list, while the number written there is how many
    // thresholds it takes. With "2,4" and done = 3, only milestone 0 is reached.
    for (size_t i = 0; rewards && i < milestones.Size(); ++i)
        if (milestones.Number(i) <= done && !notes.claimed.contains(int(i))) reached.insert(int(i));
    return reached;
}

void TellNotices(Player& player) {
    std::set<int> pages;
    // The flags go by the sn of the pages that have something to claim, not by kind.
    for (const auto& page : Table<client::book_pet>())
        if (!Reached(player.Of<Album>(), page).empty()) pages.insert(page.sn);
    player.Send<CBookList>(NotesNotices, array{Flags(pages)});
}

void TellNotes(Player& player, const std::string& kind) {
    auto& album = player.Of<Album>();
    const auto& notes = album.notes[kind];
    array told{kind, notes.trainings, album.medals[kind].size(), notes.skills};
    // The client is told of five milestones, 0 to 4, each as 1 when claimed and 0 otherwise.
    for (int i = 0; i < 5; ++i) told.push_back(int(notes.claimed.contains(i)));
    player.Send<CBookList>(NotesOfOne, told);
}

/// Whatever he has owned he has met.
std::set<int> BeastsOf(const Player& player) {
    std::set<int> beasts;
    // Numbers are those of the pages in the book. A kind counts through its soul beast or through
    // a creature of that kind, and once even if both are there.
    for (const auto& page : Table<client::book_pet>())
        if (player.soulBeasts.contains(page.pt_ID) || std::ranges::count(player.pets, page.pt_ID, &Pet::kind) > 0)
            beasts.insert(page.sn);
    return beasts;
}
std::set<int> TreasuresOf(const Player& player) {
    std::set<int> treasures;
    for (const auto& page : Table<client::book_treasure>())
        if (std::ranges::count(player.treasures, page.pt_ID, &Treasure::kind) > 0) treasures.insert(page.sn);
    return treasures;
}

void TellKinds(Player& player) {
    player.Send<CBookList>(Beasts, array{Flags(BeastsOf(player))});
    player.Send<CBookList>(Treasures, array{Flags(TreasuresOf(player))});
}

void TellAlbum(Player& player) {
    TellKinds(player);
    const auto& album = player.Of<Album>();
    player.Send<CBookList>(AllMedals, array{FlagsByKind(album.medals)});
    player.Send<CBookList>(AllRewards, array{FlagsByKind(album.rewarded)});
    TellNotices(player);
}

void ClaimMedal(Player& player, const std::string& kind, int medal) {
    auto& album = player.Of<Album>();
    const auto& medals = Table<client::book_pet_medal>();
    const auto row =
        std::ranges::find_if(medals, [&](const auto& one) { return one.pt_ID == kind && one.medal_id == medal; });
    // The insertion has to come last: it marks the medal as rewarded, and that may happen only
    // when the table knows it and the player has won it. It fails for a medal already marked, so
    // no reward is given twice.
    if (row == medals.end() || !album.medals[kind].contains(medal) || !album.rewarded[kind].insert(medal).second)
        return;
    player.Send<CBookList>(OneReward, array{object{{kind, Flags(album.rewarded[kind])}}});
    const auto gifts = RewardOf(row->rw_id);
    player.Reward({gifts.begin(), gifts.end()});
}

void ClaimNotes(Player& player, const std::string& kind) {
    const auto* page = Find(&client::book_pet::pt_ID, kind);
    if (!page) return;
    // A copy taken before the milestones are marked as claimed; asked afterwards, Reached would
    // leave them out.
    const auto reached = Reached(player.Of<Album>(), *page);
    if (reached.empty()) return;
    player.Of<Album>().notes[kind].claimed.insert(reached.begin(), reached.end());
    TellNotes(player, kind);
    std::map<std::string, int> gifts;
    // The row must exist here, since Reached finds nothing without it. Its rewards stand in the
    // same order as its milestones, so one position serves both lists.
    const engine::SplitReader rewards(QuestOf(*page, Rewards)->reward, ',');
    // Amounts of the same thing from several milestones are added up and handed over in one go.
    for (const int milestone : reached)
        for (const auto& [id, amount] : RewardOf(rewards.Text(size_t(milestone)))) gifts[id] += amount;
    player.Reward(gifts);
}

}  // namespace

Collected CollectedBy(Player& player) {
    int medals = 0;
    // Sizes are summed instead of counting kinds, because Reached leaves empty sets for kinds
    // without medals.
    for (const auto& [kind, numbers] : player.Of<Album>().medals) medals += int(numbers.size());
    return {int(BeastsOf(player).size()), int(TreasuresOf(player).size()), medals};
}

void EnterTraining(Player& player, const Pet& pet) {
    auto& album = player.Of<Album>();
    auto& notes = album.notes[pet.kind];
    ++notes.trainings;
    notes.skills = std::max(notes.skills, int(pet.skills.size()));
    // A medal of 0 or less is none. The client hears of medals only when this one is new for the
    // kind, but the notes are told each time, as the trainings have grown.
    if (pet.medal > 0 && album.medals[pet.kind].insert(pet.medal).second)
        player.Send<CBookList>(MedalsOfOne, array{object{{pet.kind, Flags(album.medals[pet.kind])}}});
    TellNotes(player, pet.kind);
}

void AddCollection(Game& game) {
    game.AtBirth([](Player& player) {
        // Called with the kind that was found: those beginning with "PT" count for the quest of
        // the pet book, all others for that of the gem book.
        player.foundKind = [](Player& player, const std::string& kind) {
            const auto group = kind.starts_with("PT") ? client::QuestType::U_PET_BOOK : client::QuestType::U_GEM_BOOK;
            TellKinds(player);
            CountQuests(player, Deed::Collect, {int(group)});
        };
        // Whoever has not settled starts with an empty album. The others have medals 4 and 7 of
        // PT00002 still unrewarded, so there is something to claim.
        if (!player.IsSettled()) return;
        auto& album = player.Of<Album>();
        album.medals = {{"PT00001", {1, 2}}, {"PT00002", {1, 4, 7}}};
        album.rewarded = {{"PT00001", {1, 2}}, {"PT00002", {1}}};
        album.notes = {{"PT00001", {.trainings = 3, .skills = 1}}};
    });
    game.AtLogin(TellAlbum);
    game.On<SClick>("ui_pet_notes", [](Player& player, const SClick& request) { TellNotes(player, request.args); });

    enum { Medal = 2, Research = 7 };
    game.On<SReward>(Medal, [](Player& player, const SReward& request) {
        // An array of the kind and the number of the medal; at() throws when either is missing.
        const auto& data = request.data.Json().as_array();
        ClaimMedal(player, std::string(data.at(0).as_string()), data.at(1).to_number<int>());
    });
    game.On<SReward>(Research, [](Player& player, const SReward& request) {
        ClaimNotes(player, std::string(request.data.Json().as_array().at(0).as_string()));
    });
}

}  // namespace standin
