/*
 * Picks and orders books by what their rows say. One table of column pairs lists the effects; a
 * filter reads the sign columns through it, while the recommendation compares tags and a few
 * columns with the pet. Both look up the detail row by the book's uid and have to cope with a book
 * that has none. Neither changes the order of books within the groups it leaves.
 */
#include "game/training/books/fable_books.h"

#include <algorithm>
#include <array>

#include "core/string_tool.h"
#include "data/tables/table.h"
#include "game/pets/pet.h"

namespace client {

namespace {

using Detail = user_fable_detail;

// The order matters: SignOf uses a FableProperty's number as the index here, so a row that is
// added or moved must go along with the enum. There are 27 rows for 26 properties, because two
// skills stand at the end and only one can be searched for.
constexpr std::array<FableEffect, 27> effects{{
    {&Detail::fb_hp_tag, &Detail::fb_hp_qq},
    {&Detail::fb_atk_tag, &Detail::fb_atk_qq},
    {&Detail::fb_def_tag, &Detail::fb_def_qq},
    {&Detail::fb_matk_tag, &Detail::fb_matk_qq},
    {&Detail::fb_mdef_tag, &Detail::fb_mdef_qq},
    {&Detail::fb_spd_tag, &Detail::fb_spd_qq},
    {&Detail::fb_fate_atk, &Detail::fb_fate_qq_atk},
    {&Detail::fb_fate_water, &Detail::fb_fate_qq_water},
    {&Detail::fb_fate_fire, &Detail::fb_fate_qq_fire},
    {&Detail::fb_fate_wind, &Detail::fb_fate_qq_wind},
    {&Detail::fb_fate_datk, &Detail::fb_fate_qq_datk},
    {&Detail::fb_fate_dwater, &Detail::fb_fate_qq_dwater},
    {&Detail::fb_fate_dfire, &Detail::fb_fate_qq_dfire},
    {&Detail::fb_fate_dwind, &Detail::fb_fate_qq_dwind},
    {&Detail::fb_fate_choas, &Detail::fb_fate_qq_choas},
    {&Detail::fb_fate_rage, &Detail::fb_fate_qq_rage},
    {&Detail::fb_fate_para, &Detail::fb_fate_qq_para},
    {&Detail::fb_fate_blind, &Detail::fb_fate_qq_blind},
    {&Detail::fb_fate_flinch, &Detail::fb_fate_qq_flinch},
    {&Detail::fb_fate_cri, &Detail::fb_fate_qq_cri},
    {&Detail::fb_fate_dod, &Detail::fb_fate_qq_dod},
    {&Detail::fb_sp_01, &Detail::fb_sp_qq_01},
    {&Detail::fb_sp_02, &Detail::fb_sp_qq_02},
    {&Detail::fb_sp_03, &Detail::fb_sp_qq_03},
    {&Detail::fb_sp_04, &Detail::fb_sp_qq_04},
    {&Detail::fb_skill_01, &Detail::fb_skill_text_01},
    {&Detail::fb_skill_02, &Detail::fb_skill_text_02},
}};

/// The properties are the effects in their order, but for the first skill.
const std::string& SignOf(const Detail& detail, FableProperty property) {
    // SpecialSkill is number 25, where fb_skill_01 stands. It takes the last row instead, index
    // 26, which is fb_skill_02.
    return detail.*(property == FableProperty::SpecialSkill ? effects.back() : effects.at(size_t(property))).sign;
}

bool HasTag(const user_fable_info& book, const std::string& tag) {
    return book.fb_tag_qq_01 == tag || book.fb_tag_qq_02 == tag || book.fb_tag_qq_03 == tag;
}

// ---- what suits a pet; here an empty column is one that says something

bool SuitsRole(const Pet& pet, const user_fable_info& book, const Detail* detail) {
    enum Role { Attacker = 1, Defender = 2 };
    // A defender goes by the tag alone, so a book without a detail row can still suit it. An
    // attacker needs the row, and a pet of another type suits no book by its role.
    if (pet.data.Type() == Defender) return HasTag(book, "FT_tag_01");
    return pet.data.Type() == Attacker && detail && detail->fb_fate_cri != "0";
}

bool SuitsStrongestAttribute(const Pet& pet, const user_fable_info& book) {
    const auto& values = pet.fightQuality;
    const std::pair<int, const char*> tags[] = {{values.PhysicalAttack, "FT_tag_02"},
                                                {values.PhysicalDefense, "FT_tag_04"},
                                                {values.MagicAttack, "FT_tag_05"},
                                                {values.MagicDefense, "FT_tag_03"},
                                                {values.Speed, "FT_tag_06"}};
    const int highest = std::ranges::max_element(tags)->first;
    // Several attributes may share the highest value, and then the tag of any of them will do.
    // With 80 in both PhysicalAttack and Speed and less elsewhere, FT_tag_02 and FT_tag_06 both
    // count.
    return std::ranges::any_of(tags, [&](const auto& tag) { return tag.first == highest && HasTag(book, tag.second); });
}

bool SuitsElement(const Pet& pet, const Detail* detail) {
    if (!detail) return false;
    switch (pet.data.Element()) {
        case ElementType::Water:
            return detail->fb_fate_water != "0";
        case ElementType::Fire:
            return detail->fb_fate_fire != "0";
        case ElementType::Wind:
            return detail->fb_fate_wind != "0";
        default:
            return false;
    }
}

}  // namespace

std::span<const FableEffect> FableEffects() {
    return effects;
}

std::vector<user_fable_info> FilterBooks(std::vector<user_fable_info> books,
                                         const std::set<FableProperty>& properties) {
    // Without this, books that have no detail row would be dropped even when nothing is asked for.
    if (properties.empty()) return books;
    std::erase_if(books, [&](const user_fable_info& book) {
        const auto* detail = Find<Detail>(book.uid);
        return !detail || !std::ranges::all_of(properties, [detail](FableProperty property) {
            return IsValid(SignOf(*detail, property));
        });
    });
    return books;
}

size_t PutRecommendedFirst(std::vector<user_fable_info>& books, const Pet* pet) {
    if (!pet) return 0;
    const auto others = std::ranges::stable_partition(books, [pet](const user_fable_info& book) {
        const auto* detail = Find<Detail>(book.uid);
        return SuitsRole(*pet, book, detail) || SuitsStrongestAttribute(*pet, book) || SuitsElement(*pet, detail);
    });
    // The partition returns the range of the books that don't suit, so its start is also the
    // number of those that do: with 3 of 8 suitable, it begins at index 3.
    return size_t(others.begin() - books.begin());
}

}  // namespace client
