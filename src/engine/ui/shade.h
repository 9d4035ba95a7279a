#pragma once

#include "engine/ui/graphic.h"

namespace engine {

/// A rectangle that goes over from one colour at its upper edge to another at its lower one.
class Shade : public Graphic {
    DESCRIBE(Shade, Graphic, FIELDS(top, bottom))

 public:
    void Draw(DrawList& list) override;

 private:
    Color top = Color::white, bottom = Color::white;
};

}  // namespace engine
