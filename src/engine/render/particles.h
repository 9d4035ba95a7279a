#pragma once

#include <glm/gtc/quaternion.hpp>
#include <memory>

#include "engine/base/color.h"
#include "engine/render/draw_list.h"
#include "engine/render/subject.h"
#include "engine/render/viewpoint.h"
#include "engine/scene/component.h"

namespace engine {

struct Sprite;

/// Whose axes particles keep once they have left.
enum class ParticleSpace { Local, World, Custom };
ENUM_NAMES(ParticleSpace, Local, World, Custom)

/// Many small pictures that come out of one place and fade.
class ParticleSystem : public Component, public Subject {
    DESCRIBE(ParticleSystem, Component,
             FIELDS(duration, loops, playsWhenEnabled, destroysWhenStopped, rate, most, lifetime, speed, startSize,
                    endSize, gravity, spread, area, spin, hasTrails, space, OPTIONAL(customSpace), OPTIONAL(sprite),
                    startColor, endColor, showsItself, sortingLayer, sortingOrder))

 public:
    float duration = 5;
    bool loops = true, playsWhenEnabled = true, destroysWhenStopped = false;
    float rate = 10;  ///< new ones a second
    int most = 1000;
    float lifetime = 1, speed = 1, startSize = 1, endSize = 0, gravity = 0;
    float spread = 30;        ///< degrees around the object's z axis
    glm::vec3 area{0, 0, 0};  ///< of the box around the object out of which they come, along its axes
    float spin = 0;           ///< degrees a second at most, to either side; each begins at an angle of its own
    bool hasTrails = false;
    ParticleSpace space = ParticleSpace::Local;
    Ref<Transform> customSpace;
    std::shared_ptr<const Sprite> sprite;
    Color startColor = Color::white, endColor = Color::white.WithAlpha(0);
    bool showsItself = true;  ///< to cameras; off where something else shows what it bakes

    void Play(bool withChildren = true);
    /// No new ones; those on their way go on, unless they are cleared.
    void Stop(bool withChildren = true, bool clears = false);
    void Restart();
    /// Still sending some out, or some are on their way.
    bool IsAlive(bool withChildren = true) const;
    int Count() const { return int(particles.size()); }

    /// The particles or their trails as seen from there, in world axes around the origin of their space.
    struct Baked {
        std::vector<MeshVertex> corners;
        std::vector<uint16_t> indices;
    };
    Baked Bake(const Viewpoint& from, bool trails) const;
    /// Where its space begins, in the world.
    glm::vec3 Origin() const;

    const DrawList* PictureFrom(const Viewpoint& from) override;
    glm::mat4 PictureToWorld() const override;

 private:
    struct Particle {
        glm::vec3 position, velocity;
        float age = 0;
        float whirl = 0;  // from -1 to 1: its part in the spin
    };
    void Enabled() override;
    void Disabled() override;
    void Update() override;
    void Emit();
    glm::quat Turn() const;

    std::vector<Particle> particles;
    bool isPlaying = false, wasAlive = false;
    float time = 0, due = 0;  // since it began to play; particles that are due
    DrawList picture;
    glm::quat facing{1, 0, 0, 0};  // and where the picture stands, from the origin
    glm::vec3 middle{0, 0, 0};
};

}  // namespace engine
