#pragma once

#include <glm/vec2.hpp>
#include <glm/vec3.hpp>

#include "core/singleton_base.h"
#include "core/subscriptions.h"
#include "world/actors/actors_by_guid.h"

namespace client {

class SpineMD;

/// Walks to and fro between two places.
class FarmPet : public Component {
    DESCRIBE(FarmPet, Component)

 public:
    std::string guid;

    /// The pace is a part of the way in a second.
    void Walk(glm::vec3 start, glm::vec3 end, float pace);

 private:
    void Update() override;

    Ref<SpineMD> figure;
    glm::vec3 from{0, 0, 0}, to{0, 0, 0};
    float speed = 0, morph = 0;  // so many ways a second, and so many until now
};

/// The yard of the farm: the pets that earn something there walk about, each as it likes.
class FarmCtrl : public SingletonBase<FarmCtrl> {
    DESCRIBE(FarmCtrl, SingletonBase<FarmCtrl>, FIELDS(COUNT(petWalkRect, 4), speed))

 public:
    FarmCtrl() { dontDestroy = false; }

 private:
    void Started() override;
    void RefreshPets();
    Task<> AddPet(std::string guid);
    /// Somewhere between two of the yard's corners.
    glm::vec3 PlaceBetween(size_t corner, size_t other) const;

    std::vector<Ref<Transform>> petWalkRect;  // they begin between the first two, and turn between the others
    glm::vec2 speed{0.02f, 1};                // the slowest and the fastest of them

    ActorsByGuid<FarmPet> farmPets{this};
    Subscriptions subscriptions{this};
};

}  // namespace client
