/*
 * Declares the page for a single treasure, which fits into DetailPage by overriding its hooks,
 * most of them privately, so that they are called through the base. The outcome of a refinement
 * enters by OnRefined, while ShowRefined is a task of its own that is told the ability and how it
 * went.
 */
#pragma once

#include "core/subscriptions.h"
#include "game/pets/screens/detail_page.h"
#include "ui/framework/plot_guide.h"

namespace DataPacket {
struct CPetGemRefine;
}

namespace client {

class TokenInfo;
class Treasure;
class TreasureAbilityInfo;
class TreasureCommonInfo;
class TreasureRefineInfo;

/// One of the player's treasures in full. He marks it, refines its abilities and takes it apart here.
class TreasureDetailUI : public DetailPage, public IPlotGuideHub {
    // The two ability infos match TreasureData::maxAbilityCount, so both numbers have to change
    // together.
    DESCRIBE(TreasureDetailUI, DetailPage,
             FIELDS(treasureCommonInfo, COUNT(treasureAbilityInfos, 2), treasureRefineInfo, materialTokenInfo,
                    coinTokenInfo),
             OPERATIONS(CheckDismantle))

 public:
    bool IsPlotGuideActive() const override { return IsDisplayed(); }
    Control* PlotGuideControl(PlotGuideTargetId target) const override;

 private:
    void InitOnceEvents() override;
    void OnShow(const Arg& shown) override;

    bool IsOwned(const std::string& other) const override;
    Task<AsyncAction> Prepare(std::string next) override;
    int TagOf(const std::string& owned) const override;
    Question AskForTag(const std::string& owned, int tag) const override;
    Reply TagArrives() const override;

    void CheckDismantle();
    void OnRefined(const DataPacket::CPetGemRefine& result);
    // The ability comes by value, since a task may outlast the arguments of its caller.
    Task<> ShowRefined(Ref<TreasureAbilityInfo> ability, bool isSuccess, bool hasSummary);

    Ref<TreasureCommonInfo> treasureCommonInfo;
    std::vector<Ref<TreasureAbilityInfo>> treasureAbilityInfos;
    Ref<TreasureRefineInfo> treasureRefineInfo;
    Ref<TokenInfo> materialTokenInfo, coinTokenInfo;

    Generation refinements{this};
    Subscriptions subscriptions{this};
};

}  // namespace client
