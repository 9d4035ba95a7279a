#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/ordered_map.h"
#include "engine/base/ref.h"

namespace client {

using namespace engine;

/// The actors of one kind whom the server shows in a scene. Each is made once, however long that takes and however
/// often he is shown meanwhile: whoever is known only moves. Who leaves while he is on his way does not come, nor does
/// anybody whose scene has ended, and who could not be made may be shown again.
///
///     ActorsByGuid<PetBase> pets{this};
///
///     if (pets.Knows(packet.guid)) return Move(packet);
///
///     Task<> PetCtrl::AddPet(CCharShowPet show) {
///         const auto arrival = pets.Expect(show.guid);
///         const auto model = co_await Borrow<Template>(AddressOf(show));
///         if (!arrival || !model) co_return;
///         pets.Add(show.guid, *model->Make(&Object()).Get<PetBase>());
///     }
template <class Actor>
class ActorsByGuid {
    struct Coming {
        bool isWanted = true;
    };

 public:
    explicit ActorsByGuid(const Kept* of) : owner(of) {}

    /// Someone is on his way for as long as this is held. It says whether he is still wanted.
    class Arrival {
     public:
        explicit operator bool() const { return coming->isWanted && !owner.WasDestroyed(); }

     private:
        friend class ActorsByGuid;
        explicit Arrival(const Kept* of) : owner(of) {}
        Ref<const Kept> owner;
        std::shared_ptr<Coming> coming = std::make_shared<Coming>();
    };

    Arrival Expect(const std::string& guid) {
        Remove(guid);
        const Arrival arrival(owner);
        entries.Set(guid, Entry{{}, arrival.coming});
        return arrival;
    }
    /// He is there, also if more is to be done on him.
    void Add(const std::string& guid, Actor& actor) { entries[guid].actor = &actor; }

    /// There, or on his way.
    bool Knows(const std::string& guid) const {
        const auto* entry = entries.Find(guid);
        return entry && (entry->actor || !entry->coming.expired());
    }
    /// Null while he is not there.
    Actor* Find(const std::string& guid) const {
        const auto* entry = entries.Find(guid);
        return entry ? entry->actor.Get() : nullptr;
    }
    /// In the order in which they came.
    std::vector<Actor*> All() const {
        std::vector<Actor*> all;
        for (const auto& [guid, entry] : entries)
            if (entry.actor) all.push_back(entry.actor.Get());
        return all;
    }

    /// With his object, at the end of the frame.
    void Remove(const std::string& guid) {
        auto* entry = entries.Find(guid);
        if (!entry) return;
        entry->Forget();
        if (entry->actor) entry->actor->Object().Destroy();
        entries.Remove(guid);
    }
    void RemoveAll() {
        RemoveAll([](const Actor&) { return true; });
    }
    /// Of those who are there, only whom `leaves` names. Nobody who is on his way comes.
    template <class Leaves>
    void RemoveAll(Leaves leaves) {
        std::vector<std::string> leaving;
        for (const auto& [guid, entry] : entries)
            if (!entry.actor || leaves(*entry.actor)) leaving.push_back(guid);
        for (const auto& guid : leaving) Remove(guid);
    }

 private:
    struct Entry {
        Ref<Actor> actor;
        std::weak_ptr<Coming> coming;

        void Forget() {
            if (const auto arrival = coming.lock()) arrival->isWanted = false;
        }
    };
    const Kept* owner;
    OrderedMap<std::string, Entry> entries;
};

}  // namespace client
