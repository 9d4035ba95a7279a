/*
 * Moves particles frame by frame and turns them into flat pictures that face the viewer. Update
 * ages and moves the ones there are, drops those past their lifetime, and then lets Emit add what
 * the rate has made due. Positions are kept relative to Origin, in axes that Turn brings to the
 * world's. PictureFrom bakes corners from them and stores the facing and middle that
 * PictureToWorld reads, so it must run first for a given viewpoint.
 */
#include "engine/render/particles.h"

#include <glm/gtc/matrix_transform.hpp>

#include "engine/asset/sprite.h"
#include "engine/base/clock.h"
#include "engine/base/random.h"
#include "engine/scene/register.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/transform.h"

namespace engine {

REGISTER(ParticleSystem)

namespace {

// Bake gives a particle four corners and numbers them with 16 bits: 16383 particles make 65532
// corners, so the highest index, 65531, still fits.
constexpr int mostInOneMesh = 65535 / 4;

template <class Act>
void ForEachBelow(const ParticleSystem& system, bool withChildren, Act act) {
    if (!withChildren) return;
    // The search can return the system itself, which its caller has already dealt with. Callers
    // pass false on to those below, so that no system starts a search of its own.
    for (auto* below : system.Object().GetAllBelow<ParticleSystem>(Among::All))
        if (below != &system) act(*below);
}

/// Somewhere in a cone around the z axis.
glm::vec3 DirectionWithin(float degrees) {
    // The root spreads directions evenly over the cone; without it they would crowd around the
    // axis. At 30 degrees, a draw of 0.25 gives a tilt of 15.
    const float tilt = glm::radians(degrees) * std::sqrt(Random::Range(0.0f, 1.0f));
    const float turn = Random::Range(0.0f, 6.2831853f);
    return {std::sin(tilt) * std::cos(turn), std::sin(tilt) * std::sin(turn), std::cos(tilt)};
}

glm::vec3 PlaceWithin(glm::vec3 box) {
    if (box == glm::vec3(0)) return box;
    const auto part = [] { return Random::Range(-0.5f, 0.5f); };
    return box * glm::vec3(part(), part(), part());
}

}  // namespace

// ---- playing

void ParticleSystem::Enabled() {
    EnterView(*this);
    if (playsWhenEnabled) Play(false);
}

void ParticleSystem::Disabled() {
    LeaveView(*this);
    particles.clear();
}

void ParticleSystem::Play(bool withChildren) {
    // Playing again while it plays changes nothing here, so the duration is not begun anew;
    // Restart stops first for that reason.
    if (!isPlaying) time = due = 0;
    isPlaying = true;
    ForEachBelow(*this, withChildren, [](ParticleSystem& below) { below.Play(false); });
}

void ParticleSystem::Stop(bool withChildren, bool clears) {
    isPlaying = false;
    if (clears) particles.clear();
    ForEachBelow(*this, withChildren, [&](ParticleSystem& below) { below.Stop(false, clears); });
}

void ParticleSystem::Restart() {
    Stop(true, true);
    Play();
}

bool ParticleSystem::IsAlive(bool withChildren) const {
    bool isAlive = isPlaying || !particles.empty();
    ForEachBelow(*this, withChildren, [&](const ParticleSystem& below) { isAlive |= below.IsAlive(false); });
    return isAlive;
}

void ParticleSystem::Update() {
    // After a long pause, as of a phone put away, they go on where they were instead of setting off all at once.
    constexpr float longest = 0.1f;
    const float seconds = std::min(Clock::Delta(), longest);
    // Gravity pulls down in the world, while velocities are kept in the particles' own axes, so
    // the pull is turned back into those.
    const auto fall = glm::inverse(Turn()) * glm::vec3(0, -gravity * seconds, 0);
    for (auto& particle : particles) {
        particle.age += seconds;
        particle.velocity += fall;
        particle.position += particle.velocity * seconds;
    }
    // Done after ageing, so that the age which Bake divides by the lifetime stays below it.
    std::erase_if(particles, [this](const Particle& particle) { return particle.age >= lifetime; });
    if (isPlaying) {
        time += seconds;
        due += rate * seconds;
        // The fraction left over is carried to the next frame: at 10 a second and 0.04 seconds a
        // frame, the first comes in the third frame and 0.2 stays. What is due while the system is
        // full is dropped, not saved up.
        for (; due >= 1; --due)
            if (Count() < std::min(most, mostInOneMesh)) Emit();
        if (!loops && time >= duration) isPlaying = false;
    }
    // Its children may have ended since the last frame.
    if (std::exchange(wasAlive, IsAlive()) && !wasAlive && destroysWhenStopped) Object().Destroy();
}

void ParticleSystem::Emit() {
    const auto& own = GetTransform();
    auto way = DirectionWithin(spread) * speed, place = PlaceWithin(area);
    // From here on these keep the axes of the world, so later turns of the object do not bend
    // their way. With the origin at x = 5 and the object at x = 7, a particle without an area
    // starts at x = 2.
    if (space != ParticleSpace::Local) {
        way = own.Rotation() * way;
        place = own.Position() - Origin() + own.Rotation() * place;
    }
    particles.push_back({place, way, 0, spin == 0 ? 0 : Random::Range(-1.0f, 1.0f)});
}

// ---- seeing

glm::vec3 ParticleSystem::Origin() const {
    if (space == ParticleSpace::Local) return GetTransform().Position();
    return space == ParticleSpace::Custom && customSpace ? customSpace->Position() : glm::vec3(0);
}

/// Local particles turn with their object.
glm::quat ParticleSystem::Turn() const {
    return space == ParticleSpace::Local ? GetTransform().Rotation() : glm::quat(1, 0, 0, 0);
}

ParticleSystem::Baked ParticleSystem::Bake(const Viewpoint& from, bool trails) const {
    constexpr float trailSeconds = 0.15f;
    Baked baked;
    const auto toView = glm::inverse(from.rotation);
    const auto turn = Turn();
    for (const auto& particle : particles) {
        const float part = particle.age / lifetime;
        const float half = (startSize + (endSize - startSize) * part) / 2;
        const Color color = startColor * (1 - part) + endColor * part;
        const glm::vec2 center = toView * (turn * particle.position);
        // The whirl sets both the first angle and the speed: 0.5 with a spin of 90 begins at 90
        // degrees and stands at 135 a second later.
        const float angle = glm::radians(particle.whirl * (180 + spin * particle.age));
        glm::vec2 along(-half * std::sin(angle), half * std::cos(angle)), across(along.y, -along.x);
        glm::vec2 back = center - along, front = center + along;
        if (trails) {
            const glm::vec2 way = toView * (turn * particle.velocity);
            // Seen along its way a trail has no direction across the picture, and normalizing a
            // zero vector would give corners that are not numbers.
            if (glm::length(way) < 0.0001f) continue;
            across = glm::normalize(glm::vec2(way.y, -way.x)) * half;
            front = center;
            // Limited by the age, so that a young particle's trail does not reach back past where
            // it came out.
            back = center - way * std::min(trailSeconds, particle.age);
        }
        const auto first = uint16_t(baked.corners.size());
        const Color32 head = color, tail = trails ? color.WithAlpha(0) : color;
        baked.corners.push_back({back - across, {0, 0}, tail});
        baked.corners.push_back({front - across, {0, 1}, head});
        baked.corners.push_back({front + across, {1, 1}, head});
        baked.corners.push_back({back + across, {1, 0}, tail});
        for (const int corner : {0, 1, 2, 0, 2, 3}) baked.indices.push_back(uint16_t(first + corner));
    }
    return baked;
}

// The result points to a member that the next call fills again. Depth is flattened: the particles
// lie in one plane through their middle.
const DrawList* ParticleSystem::PictureFrom(const Viewpoint& from) {
    if (particles.empty() || !showsItself) return nullptr;
    facing = from.rotation;
    middle = {0, 0, 0};
    for (const auto& particle : particles) middle += Turn() * particle.position / float(particles.size());
    const glm::vec2 seenMiddle = glm::inverse(facing) * middle;
    picture.Begin(1, false);
    // Trails go in first, so that the particles are painted over them.
    for (const bool trails : {true, false}) {
        if (trails && !hasTrails) continue;
        auto baked = Bake(from, trails);
        for (auto& corner : baked.corners) corner.position -= seenMiddle;
        if (sprite && !trails)
            for (auto& corner : baked.corners)
                corner.uv = sprite->LowerLeft() + corner.uv * (sprite->UpperRight() - sprite->LowerLeft());
        picture.Triangles(sprite && !trails ? sprite->texture : nullptr, baked.corners, baked.indices);
    }
    return &picture;
}

/// The picture stands in the particles' middle and faces whoever looks at it.
glm::mat4 ParticleSystem::PictureToWorld() const {
    return glm::translate(glm::mat4(1), Origin() + middle) * glm::mat4_cast(facing);
}

}  // namespace engine
