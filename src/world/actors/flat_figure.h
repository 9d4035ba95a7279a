#pragma once

#include "render/character.h"

namespace client {

class SpineMD;

/// People and creatures in the world are flat: they stand across the camera's view, and look left or right.
namespace FlatFigure {

/// To be called once a frame, for the camera may turn.
void FaceCamera(SpineMD& figure);
void Look(SpineMD& figure, Facing facing);

}  // namespace FlatFigure

}  // namespace client
