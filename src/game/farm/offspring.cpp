/*
 * Works out from the tables what a pair of pets may bring forth: the kinds, the generation and the
 * element of the egg. Offspring::Of gathers the kinds in a fixed order, the event's kind first,
 * then the parents' own, then either the special kinds of this pair or the usual ones of both
 * mating groups. EggElement reads that finished list.
 */
#include "game/farm/offspring.h"

#include <algorithm>
#include <array>
#include <set>

#include "data/state/data_center.h"
#include "data/tables/rows/mating_probability.h"
#include "data/tables/training_tables.h"
#include "data/tables/world_tables.h"
#include "game/pets/pet.h"
#include "story/events/activity_data.h"
#include "story/events/event_definitions.h"

namespace client {

namespace {

/// The young of certain pairs are of a kind that no other pair has.
std::vector<std::string> SpecialKinds(const PetData& pet, const PetData& mate) {
    // Looks from one side only, so the caller asks twice with the pets exchanged.
    return pet.MatingSp1() == mate.Id() ? Split(pet.MatingSp2(), ',') : std::vector<std::string>();
}

std::vector<std::string> UsualKinds(const PetData& pet) {
    std::vector<std::string> kinds;
    const auto& groups = Table<mating_groupMgr>().MatingGroup;
    if (const auto group = groups.find(pet.MatingGroup()); group != groups.end())
        for (const auto* row : group->second) kinds.push_back(row->pt_id);
    return kinds;
}

/// Those of the parents' own kinds that are not too rare for this pair, the more common one first.
std::vector<std::string> ParentKinds(const PetData& left, const PetData& right) {
    // Two of the same kind need no row of chances and give that kind once.
    if (left.Id() == right.Id()) return {left.Id()};
    const auto [low, high] = std::minmax({left.Rarity(), right.Rarity()});
    // Rarities 4 and 2 become low 2 and high 4, which is row 24, whichever parent is on the left.
    const auto* chances = Find<mating_probability>(low * 10 + high);
    if (!chances) return {};
    const std::array byRarity{chances->C_Probability, chances->B_Probability, chances->A_Probability,
                              chances->S_Probability, chances->SS_Probability};
    std::vector<std::string> kinds;
    // Rarity 1 reads C_Probability and 5 reads SS_Probability. A chance of 0 leaves out parents of
    // that rarity; at equal rarity the left one comes first.
    for (int rarity = 1; rarity <= int(byRarity.size()); ++rarity)
        for (const auto* parent : {&left, &right})
            if (byRarity[size_t(rarity - 1)] != 0 && parent->Rarity() == rarity) kinds.push_back(parent->Id());
    return kinds;
}

/// Empty when no event wants this pair.
std::string EventKind(const PetData& left, const PetData& right) {
    using Event = EventMatingActivityHelper;
    if (!Event::TryGetActiveEventMating(left.Id(), right.Id())) return {};
    const auto event = Player().activityData->GetActivityById(Event::EventId);
    return Event::ParseActivityCoefficient(Event::EventId, event->Row().activity_coefficient).TargetPetId;
}

}  // namespace

Offspring Offspring::Of(const Pet& left, const Pet& right) {
    Offspring young{.eventKind = EventKind(left.data, right.data),
                    .generation = std::max(left.generation, right.generation) + 1};
    // Skips what is already listed, so a kind keeps the position of its first mention.
    const auto add = [&kinds = young.kinds](const std::vector<std::string>& more) {
        for (const auto& kind : more)
            if (IsValid(kind) && !std::ranges::count(kinds, kind)) kinds.push_back(kind);
    };
    add({young.eventKind});
    add(ParentKinds(left.data, right.data));
    auto others = SpecialKinds(left.data, right.data);
    std::ranges::copy(SpecialKinds(right.data, left.data), std::back_inserter(others));
    // A single valid special kind is enough to leave out the usual kinds of both parents.
    if (std::ranges::none_of(others, IsValid)) {
        others = UsualKinds(left.data);
        std::ranges::copy(UsualKinds(right.data), std::back_inserter(others));
    }
    add(others);
    return young;
}

bool Offspring::IsBeyondLastGeneration() const {
    return generation > Table<ArgsManager>().MaxGeneration();
}

int Offspring::EggElement() const {
    std::set<ElementType> elements;
    for (const auto& kind : kinds) elements.insert(PetData(kind).Element());
    // These two do not count: one Physics kind beside two of the same other element gives that
    // element, but two different others give 0.
    elements.erase(ElementType::None);
    elements.erase(ElementType::Physics);
    return elements.size() == 1 ? int(*elements.begin()) : 0;
}

}  // namespace client
