#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/ui/template_rows.h"
#include "ui/widgets/buttons/button_plus.h"

namespace engine {
class Image;
}  // namespace engine

namespace client {

/// What a player shows beside his name: a portrait, the frame around it, and a title.
struct Decoration {
    enum Kind { Picture, Frame, Title };

    Kind kind = Picture;
    int id = 0;  ///< 0 is no title
    bool isOwned = true;

    /// The one that the player wears.
    static Decoration Worn(Kind kind);
    /// All that he can look at in place of the chosen one: no title, then that one, then what he owns, then the others.
    static std::vector<Decoration> All(const Decoration& chosen);
    /// Asks the server for it, unless he wears it already.
    void Wear() const;

    std::string Address() const;  ///< of its picture
    std::string Name() const;
    std::string Source() const;  ///< how it is earned

    friend bool operator==(const Decoration&, const Decoration&) = default;
};

/// A decoration to choose.
class FrameItem : public Component {
    DESCRIBE(FrameItem, Component, FIELDS(buttonPlus, bg, image, selectToggle, textUI))

 public:
    void Init(const Decoration& decoration);
    void OnSelect(bool isChosen) { selectToggle->SetOnSilently(isChosen); }

    Ref<ButtonPlus> buttonPlus;

 private:
    Ref<Image> bg, image;
    Ref<Toggle> selectToggle;
    Ref<SceneObject> textUI;
};

/// All decorations of a kind, of which one is chosen.
class DecorationGrid {
 public:
    explicit DecorationGrid(const Ref<FrameItem>& pattern) : cells(pattern) {}

    void Show(const Decoration& chosen, std::function<void(const Decoration&)> tapped);

 private:
    TemplateRows<FrameItem> cells;
};

}  // namespace client
