#pragma once

#include "core/subscriptions.h"
#include "game/farm/pet_gene.h"
#include "game/farm/screens/gene_select_mob_page.h"
#include "ui/framework/covered_request.h"
#include "ui/framework/plot_guide.h"
#include "ui/framework/ui_base.h"

namespace engine {
class Image;
class Toggle;
struct Sprite;
}  // namespace engine

namespace client {

class FarmGenePreviewGroup;
class GeneParent;
class GeneSelectItemPage;
class GeneTime;
class PerfectHarmonyOption;
class TokenInfo;

/// The pairing house: in each of its places two pets can have an egg, which takes its time.
class FarmGeneUI : public UIBase, public IPlotGuideHub {
    DESCRIBE(FarmGeneUI, UIBase,
             FIELDS(mobiInfo, resonanceKeyInfo, COUNT(bottlesToggles, 4), eggSlotHasMobCountText, eggSlotMaxCountText,
                    COUNT(parents, 2), time, matingEgg, perfectHarmonyEgg, matingBackground,
                    normalMatingBackgroundSprite, perfectHarmonyBackgroundSprite, geneSelectMobPage, geneSelectItemPage,
                    previewGroup, perfectHarmony, choiceHint, btnStart, getGroup),
             OPERATIONS(DropLeftPet, DropRightPet, ClickStartMating, BtnGeneGetEgg))

 public:
    bool IsPlotGuideActive() const override { return Object().IsActive(); }
    Control* PlotGuideControl(PlotGuideTargetId) const override { return nullptr; }

 private:
    using Pair = GeneSelectMobPage::Pair;

    void InitOnceEvents() override;
    void OnShow(const Arg&) override;
    void OnDisplay() override { RefreshLater(); }
    bool UseDefaultBackTransition() const override { return true; }
    void Update() override;
    void Refresh();
    void RefreshLater() { isStale = true; }

    // The places.
    void ShowPlaces();
    void TapPlace(int tapped);
    void OpenPlace(int opened);
    void OfferPlace();
    enum class Payment { Mobi = 1, Keys = 2 };
    void Unlock(Payment by);

    // Who has an egg in the open one, or is to have one.
    void ShowPair(const PetGene::PetGeneMateData& pair);
    void ShowChoice();
    void ShowParents(const Pair& pair);
    void Choose(const std::string& guid);
    void DropLeftPet() { Drop(0); }
    void DropRightPet() { Drop(1); }
    void Drop(int side);
    void ForgetWhoIsBusy();
    void ClickStartMating() { StartMating().Forget(); }
    Task<> StartMating();

    // Where the eggs go.
    void RefreshEggSlotCountTexts();
    void BtnGeneGetEgg();

    // What the server tells.
    void OnFullInfo();

    Ref<TokenInfo> mobiInfo, resonanceKeyInfo;
    std::vector<Ref<Toggle>> bottlesToggles;
    Ref<Label> eggSlotHasMobCountText, eggSlotMaxCountText;  // of the hatchery: boxes in use, and all
    std::vector<Ref<GeneParent>> parents;                    // left and right
    Ref<GeneTime> time;
    Ref<SceneObject> matingEgg, perfectHarmonyEgg;
    Ref<Image> matingBackground;
    std::shared_ptr<const Sprite> normalMatingBackgroundSprite, perfectHarmonyBackgroundSprite;
    Ref<GeneSelectMobPage> geneSelectMobPage;
    Ref<GeneSelectItemPage> geneSelectItemPage;
    Ref<FarmGenePreviewGroup> previewGroup;
    Ref<PerfectHarmonyOption> perfectHarmony;
    Ref<SceneObject> choiceHint, btnStart, getGroup;

    bool isStale = false;                         // packets come in crowds; the screen follows once a frame
    int place = 0;                                // the open one
    std::array<Pair, PetGene::slotCount> chosen;  // for each place, until they begin
    CoveredRequest pairing{this}, collecting{this}, unlocking{this};
    Subscriptions subscriptions{this};
};

}  // namespace client
