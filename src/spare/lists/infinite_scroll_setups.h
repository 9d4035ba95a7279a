#pragma once

#include "engine/ui/image.h"
#include "spare/lists/infinite_scroll.h"

namespace engine {
class Label;
}

namespace client {

/// An item's place in a row. Screens derive their own cells from it.
class ScrollItem : public Component {
    DESCRIBE(ScrollItem, Component, FIELDS(OPTIONAL(uiText), OPTIONAL(uiBackground), OPTIONAL(uiIcon)))

 public:
    virtual void UpdateItem(int itemNumber, SceneObject& object);

 protected:
    Ref<Label> uiText;
    Ref<Image> uiBackground, uiIcon;
};

/// Gives a list an end: it shows so many items, several in a row.
class ItemControllerLimited : public Component, public IInfiniteScrollSetup {
    DESCRIBE(ItemControllerLimited, Component, FIELDS(max, OPTIONAL(itemPrototype), cell))

 public:
    int max = 30;
    int cell = 1;  ///< items per row

    /// Another number of items, the rows staying where they are, or made anew from the first item on.
    void OnRefreshCount(int count);
    void OnResetView(int count);

    void OnPostSetupItems() override;
    void OnUpdateItem(int rowNumber, SceneObject& row) override;
    void OnRefreshCellToOffset() override;

 private:
    int Rows() const;
    Ref<SceneObject> itemPrototype;
};

/// Lets a few banners run in a circle.
class BannerItemLoop : public Component, public IInfiniteScrollSetup {
    DESCRIBE(BannerItemLoop, Component, FIELDS(bannerList))

 public:
    void OnPostSetupItems() override;
    void OnUpdateItem(int itemNumber, SceneObject& row) override;
    void OnRefreshCellToOffset() override {}

 private:
    std::vector<std::shared_ptr<const Sprite>> bannerList;
};

/// What a banner leads to.
class BannerItem : public Component {
    DESCRIBE(BannerItem, Component, FIELDS(id, OPTIONAL(image), activityId))

 public:
    int id = 0;
    Ref<Image> image;
    std::string activityId;
};

}  // namespace client
