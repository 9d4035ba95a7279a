#pragma once

#include "core/subscriptions.h"
#include "engine/base/color.h"
#include "engine/task/generation.h"
#include "meta/shop/screens/gacha_draw.h"

namespace engine {
class Image;
class Label;
class ScrollBar;
}  // namespace engine

namespace client {

class BeastIcon;
class ButtonPlus;
class ItemIcon;

/// Draws once or ten times, and shows what that costs. Too few tickets show in red.
class GachaDrawButton : public Component {
    DESCRIBE(GachaDrawButton, Component, FIELDS(button, costGroup, tokenImage, tokenText, freeText))

 public:
    void Show(const wishing_pool_data& pool, GachaponType type);

    Ref<ButtonPlus> button;

 private:
    void RefreshTokenColor();

    Ref<SceneObject> costGroup, freeText;
    Ref<Image> tokenImage;
    Ref<Label> tokenText;
    std::string token;
    int cost = 0;
    std::optional<Color> myColor;  // as it was drawn
    Subscriptions subscriptions{this};
};

/// How many draws a pool has seen on the way to its extra rewards. Not there for a pool without any.
class GachaProgress : public Component {
    DESCRIBE(GachaProgress, Component, FIELDS(bonusNow, bonusMax, OPTIONAL(bar)))

 public:
    void Show(const wishing_pool_data& pool);

 private:
    void OnGacha();

    Ref<Label> bonusNow, bonusMax;
    Ref<ScrollBar> bar;
    const wishing_pool_data* shown = nullptr;
    Subscriptions subscriptions{this};
};

/// Something that can be drawn: a pet or an item.
class GachaIcon : public Component {
    DESCRIBE(GachaIcon, Component, FIELDS(beastIcon, itemIcon))

 public:
    /// An amount of 0 is hidden.
    void Show(const std::string& id, int amount);
    /// Of what shows.
    ButtonPlus& Button() const;

 private:
    Ref<BeastIcon> beastIcon;
    Ref<ItemIcon> itemIcon;
};

/// Tells more of something that can be drawn: pets, treasures and clothes show in the collection book.
void ShowGachaDetail(const std::string& id);

}  // namespace client
