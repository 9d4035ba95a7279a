#pragma once

#include "engine/scene/component.h"

namespace engine {
class Image;
class Label;
struct Sprite;
}  // namespace engine

namespace client {

using namespace engine;

class ButtonPlus;
class Episode;

/// An episode on a map. The map shows picture and name; what else there is, it fills for its own kind of icon.
class PlaceIcon : public Component {
    DESCRIBE(PlaceIcon, Component, FIELDS(icon, nameText, clear, button))

 public:
    Ref<Image> icon;
    Ref<Label> nameText;
    Ref<SceneObject> clear;
    Ref<ButtonPlus> button;  ///< pressed by a MouseReceiver, since it stands in the world
};

class AdventurePlaceIcon : public PlaceIcon {
    DESCRIBE(AdventurePlaceIcon, PlaceIcon, FIELDS(locked, newest))

 public:
    Ref<SceneObject> locked, newest;
};

class ExplorePlaceIcon : public PlaceIcon {
    DESCRIBE(ExplorePlaceIcon, PlaceIcon, FIELDS(huntCountText, mark))

 public:
    Ref<Label> huntCountText;
    Ref<SceneObject> mark;  ///< the weather brings rare beasts there
};

class TowerPlaceIcon : public PlaceIcon {
    DESCRIBE(TowerPlaceIcon, PlaceIcon, FIELDS(resetTimeText))

 public:
    Ref<Label> resetTimeText;
};

class ResourcePlaceIcon : public PlaceIcon {
    DESCRIBE(ResourcePlaceIcon, PlaceIcon,
             FIELDS(sweepButton, image, text, enabledSweepButtonSprite, disabledSweepButtonSprite, objTicket))

 public:
    void SetData(const Episode& episode);

    /// Clears its latest stage again at once. It can always be pressed: the map says why it won't.
    Ref<ButtonPlus> sweepButton;

 private:
    Ref<Image> image;
    Ref<Label> text;
    std::shared_ptr<const Sprite> enabledSweepButtonSprite, disabledSweepButtonSprite;
    Ref<SceneObject> objTicket;
};

}  // namespace client
