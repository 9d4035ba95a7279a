#pragma once

#include "core/subscriptions.h"
#include "engine/ui/graphic.h"
#include "engine/ui/pointer.h"
#include "world/hub/hub_figure.h"

namespace client {

class Pet;

/// The first pet of the player's main team, on the hub's square. He can lift it and drop it.
class HubPet : public HubFigure {
    DESCRIBE(HubPet, HubFigure)

 public:
    // Points are on the screen.
    void Lift(glm::vec2 point);
    void Carry(glm::vec2 point);
    /// It drops to the ground.
    void LetGo();
    bool IsHeld() const { return state == Held; }

 private:
    enum State { Free, Held, Falling };

    void Enabled() override;
    void Disabled() override;

    Task<> Refresh();
    Task<> Show(Run run, std::shared_ptr<const Pet> pet);
    Task<> Live(Run run) override;
    Task<> Fall(Run run);
    std::optional<glm::vec2> PlaceAt(glm::vec2 point) const;

    State state = Free;
    glm::vec2 grip{0, 0};  // from its place to the finger that holds it
    float ceiling = 0;     // as high as it can be lifted

    std::string shownGuid;
    Generation loads{this};
    Subscriptions subscriptions{this};
};

/// Lets fingers feel the pet where it is drawn, and not in the holes of its picture.
class HubPetTouch : public Graphic, public PointerDownHandler, public DragHandler {
    DESCRIBE(HubPetTouch, Graphic, FIELDS(pet))

 private:
    bool IsHit(glm::vec2 point) const override;
    void Draw(DrawList&) override {}
    void OnPointerDown(PointerEvent& event) override;
    void OnPointerUp(PointerEvent& event) override;
    void OnBeginDrag(PointerEvent& event) override { OnDrag(event); }
    void OnDrag(PointerEvent& event) override;
    void OnEndDrag(PointerEvent&) override {}

    Ref<HubPet> pet;
    int holder = leftMouse;  // the finger that lifted it
};

}  // namespace client
