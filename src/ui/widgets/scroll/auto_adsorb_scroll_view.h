#pragma once

#include "engine/ui/scroll_area.h"

namespace engine {
class GridLayout;
}

namespace client {

using namespace engine;

/// Makes a strip of pages out of a scroll area on the same object: after each drag it glides to a whole page. The pages
/// are the children of its content, in a grid of one line. While it runs in a circle, pages change places, and a page's
/// number is its place in the strip.
class AutoAdsorbScrollView : public Component, public DragHandler {
    DESCRIBE(AutoAdsorbScrollView, Component,
             FIELDS(sliderMultPage, sliderOnePageDis, sliderMultPageDis, duration, isCycle, isAuto))

 public:
    AutoAdsorbScrollView() : AutoAdsorbScrollView(0) {}

    /// After pages have come or gone.
    void Refresh();
    void DestoryContent();
    /// The next page, if there is one.
    void SetPage();
    void SetPage(int page);
    /// Two pages or fewer neither run in a circle nor turn by themselves.
    void SetAuto(int cellCount);

    int CurPage() const { return curPage; }
    /// While it is held from outside it does not turn by itself.
    bool IsPress = false;

    void OnBeginDrag(PointerEvent& event) override;
    void OnDrag(PointerEvent&) override {}
    void OnEndDrag(PointerEvent& event) override;

 protected:
    explicit AutoAdsorbScrollView(int scrollAxis) : axis(scrollAxis) {}
    virtual void DragEnded() {}
    void Disabled() override { isDrag = false; }

    const int axis;  // 0 for sideways, 1 for up and down

 private:
    void Created() override;
    void Update() override;

    GridLayout& Layout() const;
    void SetUpContent();
    float PositionOf(int page) const;
    void JumpTo(int page);
    void GlideTo(int page);
    int FindNearlyPage() const;

    bool sliderMultPage = false;                        // a long swipe leads to the first or last page
    float sliderOnePageDis = 0, sliderMultPageDis = 0;  // in pixels
    float duration = 0.3f;
    bool isCycle = false, isAuto = false;

    Ref<ScrollArea> scrollRect;
    int totalPage = 0, curPage = 0;
    float coe = 0;  // how much of the glide is over
    bool isDrag = false, isMove = false;
    glm::vec2 beginMousePos{0, 0};
};

/// The same from top to bottom. It tells on which page a drag has ended.
class AutoAdsorbScrollViewV2 : public AutoAdsorbScrollView {
    DESCRIBE(AutoAdsorbScrollViewV2, AutoAdsorbScrollView)

 public:
    AutoAdsorbScrollViewV2() : AutoAdsorbScrollView(1) {}

 private:
    void DragEnded() override;
    void Disabled() override;
};

}  // namespace client
