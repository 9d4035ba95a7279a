#pragma once

#include <functional>

#include "engine/scene/scene_object.h"
#include "game/training/books/fable_books.h"
#include "ui/framework/panel.h"

namespace engine {
class Toggle;
}

namespace client {

using namespace engine;

/// A box to tick for one property of books.
class FableFilterToggle : public Component {
    DESCRIBE(FableFilterToggle, Component, FIELDS(property, toggle))

 public:
    FableProperty property = FableProperty::HP;
    Ref<Toggle> toggle;
};

/// Here the player says what books must have. It keeps what was ticked.
class FableFilterPanel : public Panel {
    DESCRIBE(FableFilterPanel, Panel, FIELDS(toggles), OPERATIONS(OnBtn, OnRest, OnClose))

 public:
    std::set<FableProperty> GetFilters() const;
    std::function<void()> action;  ///< when the player confirms

 private:
    void OnBtn();
    void OnRest();
    void OnClose() { Close(); }

    std::vector<Ref<FableFilterToggle>> toggles;
};

}  // namespace client
