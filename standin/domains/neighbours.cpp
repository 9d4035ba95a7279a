/*
 * Makes up the people of the plaza by arithmetic on their index, with looks, pictures and frames
 * drawn from the tables. Nothing is random, so the same tables give the same people on each call.
 * A player can be put into the same shape, so that whoever shows characters needs only one way to
 * do it.
 */
#include "standin/domains/neighbours.h"

#include "data/tables/rows/avatar_data.h"
#include "data/tables/rows/frame_data.h"
#include "data/tables/rows/picture_data.h"
#include "standin/tables.h"

namespace standin {

namespace {

/// Something that fits, or nothing where not everybody wears something.
std::string Wear(int part, const Neighbour& who, size_t number) {
    constexpr int hair = 2, suit = 4, expression = 9, ears = 10;
    std::vector<std::string> fitting;
    // Part 2 takes the rows that start with AT22, part 10 those with AT30. Gender 0 fits
    // everybody.
    for (const auto& row : Table<client::avatar_data>())
        if (row.aid.starts_with("AT" + std::to_string(20 + part)) && (row.gender == 0 || row.gender == who.gender))
            fitting.push_back(row.aid);
    const bool isNeeded = part == hair || part == suit || part == expression || part == ears;
    // "0" means that nothing is worn. A part that is not needed goes to one in four: part 1 to
    // numbers 3, 7 and 11.
    if (fitting.empty() || (!isNeeded && (number + size_t(part)) % 4 != 0)) return "0";
    return fitting[(number * 5 + size_t(part)) % fitting.size()];
}

}  // namespace

std::vector<Neighbour> Neighbours() {
    constexpr std::array names{"小葵", "Toby", "阿月", "Nora", "大熊", "Rolf",
                               "芽芽", "Ines", "小武", "Paco", "雪兒", "Otto"};
    constexpr std::array guilds{"guild-1", "guild-1", "guild-1", "guild-1", "guild-2", "guild-2",
                                "guild-2", "guild-3", "guild-3", "",        "",        ""};
    const auto& pictures = Table<client::picture_data>();
    const auto& frames = Table<client::frame_data>();
    std::vector<Neighbour> all;
    for (size_t i = 0; i < names.size(); ++i) {
        Neighbour who{.guid = "neighbour-" + std::to_string(i + 1), .name = names[i], .guild = guilds[i]};
        who.race = 1 + int(i % 3);
        who.gender = 1 + int(i % 2);
        // Numbers 0, 4 and 8 get the titles 1, 2 and 3.
        who.title = i % 4 == 0 ? 1 + int(i / 4) : 0;
        // An empty table leaves the default and avoids a remainder by zero.
        if (!pictures.empty()) who.picture = pictures[i % pictures.size()].picture_id;
        if (!frames.empty()) who.frame = frames[i % frames.size()].frame_id;
        // Wear reads the gender, so it must be set before this.
        for (int part = 1; part <= int(who.look.size()); ++part) who.look[size_t(part - 1)] = Wear(part, who, i);
        all.push_back(who);
    }
    return all;
}

Neighbour AsNeighbour(const Player& player) {
    return {.guid = player.guid,
            .name = player.name,
            .race = player.race,
            .gender = player.gender,
            .title = player.title,
            .picture = player.picture,
            .frame = player.frame,
            .look = player.look,
            .guild = player.guild};
}

}  // namespace standin
