/*
 * Hands out numbered slots whose generations tell whether an object still lives: a Ref remembers
 * both numbers, and destroying the object raises the generation, so old references stop matching.
 */
#include "engine/base/ref.h"

#include <vector>

namespace engine {
namespace {

// Slot 0 belongs to nobody: a reference that was never set points there.
struct Slots {
    std::vector<uint32_t> generations{1};
    std::vector<uint32_t> freed;
    int count = 0;
};

Slots& All() {
    // Never deleted, so objects destroyed while the program exits still find it.
    static auto* slots = new Slots;
    return *slots;
}

}  // namespace

Kept::Kept() {
    auto& slots = All();
    ++slots.count;
    if (slots.freed.empty()) {
        slot = static_cast<uint32_t>(slots.generations.size());
        slots.generations.push_back(1);
    } else {
        slot = slots.freed.back();
        slots.freed.pop_back();
    }
    generation = slots.generations[slot];
}

Kept::~Kept() {
    MarkDestroyed();
    --All().count;
}

void Kept::MarkDestroyed() {
    // The destructor calls this again for an object already marked; without the check slot 0 would
    // be freed.
    if (slot == 0) return;
    ++All().generations[slot];
    All().freed.push_back(slot);
    slot = 0;
}

bool Kept::Lives(uint32_t slot, uint32_t generation) {
    return All().generations[slot] == generation;
}

int Kept::Count() {
    return All().count;
}

}  // namespace engine
