#pragma once

#include "core/neighbour.h"
#include "engine/task/task.h"
#include "engine/tween/tween.h"

namespace client {

using namespace engine;

enum class UIType;
class UIBase;

/// A screen over a map: its panel comes and goes while the map zooms.
struct IMapTransitionBoundaryPanel {
    virtual Task<> PlayMapEnterTransitionAsync(float seconds) = 0;
    virtual Task<> PlayMapExitTransitionAsync(float seconds) = 0;
    /// Where the panel ends on the right now, as a part of the width that screens have. The map keeps clear of it.
    virtual float MapTransitionPanelRightFixedRatioX() const = 0;

 protected:
    ~IMapTransitionBoundaryPanel() = default;
};

/// The panel of such a screen.
class MapSidePanel {
 public:
    /// The area is a member of the screen.
    MapSidePanel(Component* screen, const Ref<RectTransform>& area) : owner(screen), panel(area) {}

    /// Set by a map just before it shows a panel, which then waits outside for SlideIn.
    static inline bool isEnterPending = false;

    /// In its place, or outside.
    void Show();
    Task<> SlideIn(float seconds);
    Task<> SlideOut(float seconds);
    float RightEdge() const;

 private:
    void SetUsable(bool canBeUsed);
    glm::vec2 Outside() const;
    Task<> Slide(glm::vec2 to, float seconds, Ease ease);

    Component* owner;
    const Ref<RectTransform>& panel;
    std::optional<glm::vec2> home;
    Tween slide;
};

/// A map that goes near a place while the panel of its screen comes.
struct IZoomingMap {
    /// Zooms back to the whole map while the panel of that screen leaves. False when the panel did not come by a zoom.
    virtual Task<bool> ZoomOutFrom(UIType panel) = 0;

 protected:
    ~IZoomingMap() = default;
};

/// Closes a screen whose panel stands beside that map, which goes back to where it was meanwhile.
void LeaveToMap(UIBase& screen, IZoomingMap& map);

/// The big map, which has one of these maps on it at a time.
struct IBigMap : Neighbour<IBigMap> {
    /// Its own buttons, which would lie under the panel.
    virtual void ShowControls(bool on) = 0;
};

/// The map of the zones where eggs are looked for.
struct IExploreMap : Neighbour<IExploreMap>, virtual IZoomingMap {
    /// The player has found something there, so the guide goes on.
    virtual void NotifyReturnedFromEggZone() = 0;
};

}  // namespace client
