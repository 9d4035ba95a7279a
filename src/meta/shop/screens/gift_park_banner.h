#pragma once

#include "engine/task/generation.h"
#include "engine/ui/image.h"
#include "engine/ui/template_rows.h"
#include "meta/shop/mall_data.h"

namespace client {

using namespace engine;

class ButtonPlus;

/// Pictures of packages slide by, one every few seconds. A button leads to the package in sight.
class GiftParkBanner : public Component {
    DESCRIBE(GiftParkBanner, Component,
             FIELDS(bannerImage1, bannerImage2, arrowBtnLeft, arrowBtnRight, gotoBtn, ROW(dot), autoPlayInterval,
                    transitionDuration))

 public:
    /// Over when the first picture is there.
    Task<> Refresh();

 private:
    void Created() override;
    void Enabled() override { PlayLater(); }
    void Disabled() override;
    void PlayLater();
    /// By so many places, around the end.
    void Turn(int places);
    Task<> SlideTo(size_t next);
    void Mark(size_t marked);
    void PutInPlace();

    Ref<Image> bannerImage1, bannerImage2;  ///< take turns as the one that shows and the one that comes
    Ref<ButtonPlus> arrowBtnLeft, arrowBtnRight, gotoBtn;
    Ref<Image> dot;
    TemplateRows<Image> dots{dot};
    float autoPlayInterval = 3, transitionDuration = 0.5f;

    MallData::Packs packs;
    size_t current = 0;
    bool isTransitioning = false;
    Generation shows{this};
};

}  // namespace client
