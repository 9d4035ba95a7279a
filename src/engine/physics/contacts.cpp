/*
 * Compares who touches whom in one physics step with the step before and tells the components of
 * the colliders' objects. FindContacts asks Bullet about each collider whose object has a live
 * handler, and ContactsOf turns the reported points into contacts. TellContacts swaps the new list
 * for the kept one and derives exit, enter and stay from the difference. A contact is seen from
 * its own side, so a touching pair gives two entries when both objects listen.
 */
#include <algorithm>

#include "engine/base/process_state.h"
#include "engine/base/unhandled_error.h"
#include "engine/physics/physics_world.h"
#include "engine/physics/trigger.h"
#include "engine/scene/frame.h"

namespace engine {
namespace {

struct Contact {
    Ref<Collider> own, other;
    bool isTrigger;
    glm::vec3 where;

    // Leaves out the point of touch, which may move while the contact lasts. The trigger flag does
    // count: if a collider turns into a trigger while touching, its handlers get a collision exit
    // and then a trigger enter.
    bool IsSameAs(const Contact& before) const {
        return own == before.own && other == before.other && isTrigger == before.isTrigger;
    }
};
ProcessState<std::vector<Contact>> contacts;

/// Everything that touches one collider.
struct ContactsOf : btCollisionWorld::ContactResultCallback {
    // Without this threshold Bullet would not report points that are still a small gap apart.
    explicit ContactsOf(Collider& of) : own(of) { m_closestDistanceThreshold = nearly; }

    bool needsCollision(btBroadphaseProxy* proxy) const override {
        return &PhysicsWorld::ColliderOf(proxy).Object() != &own.Object();
    }
    btScalar addSingleResult(btManifoldPoint& point, const btCollisionObjectWrapper* first, int, int,
                             const btCollisionObjectWrapper* second, int, int) override {
        // The tested collider may come as either of the two, so the other one is whichever is not
        // `own`.
        auto* other = &PhysicsWorld::ColliderOf(first->getCollisionObject());
        if (other == &own) other = &PhysicsWorld::ColliderOf(second->getCollisionObject());
        const bool isTrigger = own.IsTrigger() || other->IsTrigger();
        const Contact contact{&own, other, isTrigger, FromBullet(point.getPositionWorldOnA())};
        const bool isKnown = std::ranges::any_of(found, [&](const Contact& one) { return one.IsSameAs(contact); });
        // Bullet can report several points for a pair; the first near enough gives the contact its
        // place. At a gap of 0.015 two solids touch, while a trigger needs a distance of 0 or
        // less.
        if (!isKnown && point.getDistance() <= (isTrigger ? 0 : nearly)) found.push_back(contact);
        return 0;
    }

    static constexpr float nearly = 0.02f;  // what lies on something is that near to it
    Collider& own;
    std::vector<Contact> found;
};

bool HasListener(const Collider& collider) {
    return std::ranges::any_of(collider.Object().Components(), [](Component* component) {
        return component->IsLive() && (component->As<TriggerHandler>() || component->As<CollisionHandler>());
    });
}

std::vector<Contact> FindContacts() {
    std::vector<Contact> found;
    auto& solids = PhysicsWorld::Now();
    for (auto* collider : solids.colliders) {
        if (!HasListener(*collider)) continue;
        ContactsOf own(*collider);
        solids.world.contactTest(&PhysicsWorld::SolidOf(*collider), own);
        std::ranges::move(own.found, std::back_inserter(found));
    }
    return found;
}

template <class Handler, class... Values>
void Tell(const Contact& contact, void (Handler::*what)(Collider&, Values...), Values... values) {
    if (!contact.own || !contact.other) return;
    // Runs over a copy, as a handler may add or remove components. The other collider is checked
    // again for each component, because an earlier handler may have done away with it.
    for (auto* component : std::vector(contact.own->Object().Components())) {
        auto* handler = contact.other && component->IsLive() ? component->As<Handler>() : nullptr;
        if (handler)
            Guard([&] { return "contact of " + component->Place(); },
                  [&] { (handler->*what)(*contact.other, values...); });
    }
}

void TellContacts() {
    // The new list is stored before any handler runs, so the next step compares with what was
    // found here, whatever the handlers do.
    const auto before = std::exchange(*contacts, FindContacts());
    const auto now = *contacts;  // who hears of one may do away with others
    const auto isIn = [](const std::vector<Contact>& list, const Contact& contact) {
        return std::ranges::any_of(list, [&](const Contact& one) { return one.IsSameAs(contact); });
    };
    for (const auto& contact : before) {
        if (isIn(now, contact)) continue;
        if (contact.isTrigger)
            Tell(contact, &TriggerHandler::OnTriggerExit);
        else
            Tell(contact, &CollisionHandler::OnCollisionExit);
    }
    for (const auto& contact : now) {
        const bool isNew = !isIn(before, contact);
        if (contact.isTrigger)
            Tell(contact, isNew ? &TriggerHandler::OnTriggerEnter : &TriggerHandler::OnTriggerStay);
        else
            Tell(contact, isNew ? &CollisionHandler::OnCollisionEnter : &CollisionHandler::OnCollisionStay,
                 contact.where);
    }
}
const Frame::Step step{Frame::Place::Physics, &TellContacts};

}  // namespace
}  // namespace engine
