#pragma once

#include <optional>
#include <string>

#include "engine/scene/component.h"
#include "engine/task/generation.h"
#include "engine/task/task.h"
#include "engine/tween/tween.h"

namespace client {

using namespace engine;

class PlaceIcon;
class SpineMD;

/// A rare beast of the rainbow event. It walks to and fro over the area where it can be found.
class ExploreGuest : public Component {
    DESCRIBE(ExploreGuest, Component, FIELDS(spine))

 public:
    struct Invitation {
        std::string areaId, petId;
        friend bool operator==(const Invitation&, const Invitation&) = default;
    };
    /// Nothing while there is no such event.
    static std::optional<Invitation> Invited();

    /// As wide as the icon of the area. Who walks there already goes on.
    void Come(const Invitation& invitation, const PlaceIcon& icon);
    void Leave();

 private:
    Task<> Appear(Invitation invitation, float reach);
    void Walk(float reach);

    Ref<SpineMD> spine;
    std::optional<Invitation> shown;
    Tween patrol;
    Generation visits{this};
};

}  // namespace client
