#pragma once

#include <memory>

#include "engine/task/generation.h"
#include "engine/task/task.h"
#include "ui/framework/panel.h"

namespace engine {
class Animator;
class Image;
struct Sprite;
}  // namespace engine

namespace client {

using namespace engine;

class Pet;
class SpineMD;

/// A creature that jumps for joy, before the land of its element, because it has grown fonder of its master.
class IntimacyJoy : public Component, public IPanel {
    DESCRIBE(IntimacyJoy, Component, FIELDS(elementBgSprites, elementBgImage, spine, animator, waitsForTap),
             OPERATIONS(Hide))

 public:
    /// Over when it has calmed down, or somebody has hidden it.
    Task<> Play(std::shared_ptr<const Pet> pet);
    void Hide();
    void Close() override { Hide(); }

 private:
    std::vector<std::shared_ptr<const Sprite>> elementBgSprites;  // water, fire and wind
    Ref<Image> elementBgImage;
    Ref<SpineMD> spine;
    Ref<Animator> animator;
    bool waitsForTap = false;  // it goes on until it is hidden

    Generation joys{this};
};

}  // namespace client
