#pragma once

#include "core/subscriptions.h"
#include "engine/ui/template_rows.h"
#include "ui/framework/covered_request.h"
#include "ui/framework/ui_base.h"

namespace engine {
class Toggle;
}

namespace client {

class BeastIcon;
class ButtonPlus;
class ScrollFocusController;
struct PetRankData;

/// A kind of pet that others use on a stage. A tap tells more of it.
class PetRankItem : public Component {
    DESCRIBE(PetRankItem, Component, FIELDS(mRank, mName, beastIcon, buttonPlus))

 public:
    void SetData(const PetRankData& data, bool isOwned, std::function<void()> selected);

 private:
    Ref<Label> mRank, mName;
    Ref<BeastIcon> beastIcon;
    Ref<ButtonPlus> buttonPlus;
};

/// Which pets other players use most on a stage, role by role. Its argument is the id of the stage.
class PetRecommendUI : public UIBase {
    DESCRIBE(PetRecommendUI, UIBase, FIELDS(COUNT(kindToggles, 4), scrollFocus, ROW(clone), emptyGroup))

 private:
    void InitOnceEvents() override;
    void OnShow(const Arg& stageId) override;
    void OnClose() override;

    void SwitchKind(int kind);
    void OnAnswer();
    void RefreshList();

    std::vector<Ref<Toggle>> kindToggles;  ///< attackers, tanks, healers, supporters
    Ref<ScrollFocusController> scrollFocus;
    Ref<PetRankItem> clone;
    Ref<SceneObject> emptyGroup;

    int nowSelectKind = 1;  ///< a role, as PetData::Type() has them
    bool isKnown = false;   ///< what others use on that stage
    CoveredRequest asking{this};
    TemplateRows<PetRankItem> rows{clone};
    Subscriptions subscriptions{this};
};

}  // namespace client
