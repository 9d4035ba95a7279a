/*
 * Lists the pets that others use on one stage, a role at a time. OnShow empties the list and asks
 * the server; the answer is announced by a notice, and OnAnswer draws from Player().rankings.
 * Until then isKnown is false and switching roles only records the choice, since the rankings may
 * still be those of another stage.
 */
#include "game/stages/screens/pet_recommend_ui.h"

#include <set>

#include "core/control_bindings.h"
#include "core/string_tool.h"
#include "data/state/data_center.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "game/pets/screens/beast_detail_ui.h"
#include "game/stages/rankings.h"
#include "net/mud_server_mgr.h"
#include "ui/framework/ui_manager.h"
#include "ui/widgets/icons/beast_icon.h"
#include "ui/widgets/scroll/scroll_focus_controller.h"

namespace client {

REGISTER(PetRankItem)
REGISTER(PetRecommendUI)

void PetRankItem::SetData(const PetRankData& data, bool isOwned, std::function<void()> selected) {
    // Made only for display, at the highest ability level. The click handler shares it, so it
    // lives on for the detail screen.
    const auto pet = std::make_shared<Pet>(data.petId, PetData::maxAbilityLevel);
    mRank->SetText(Text("rank_num_01", data.rank));
    mName->SetText(Text(pet->data.Name()));
    beastIcon->SetPet(*pet);
    beastIcon->SetGrey(!isOwned);
    Extensions::On(*buttonPlus, [pet, selected] {
        selected();
        UI().Show(UIType::BeastDetailUI, BeastDetailUI::OpenArgs{pet, true}).Forget();
    });
}

void PetRecommendUI::InitOnceEvents() {
    // Done before the handlers are attached, so setting the first toggle doesn't run SwitchKind.
    Extensions::SetOnly(kindToggles, size_t(nowSelectKind - 1));
    for (size_t i = 0; i < kindToggles.size(); ++i)
        Extensions::On(*kindToggles[i], [this, kind = int(i) + 1](bool isOn) {
            if (isOn) SwitchKind(kind);
        });
    subscriptions.Listen<&PetRecommendUI::OnAnswer>(NotifyKey::RefreshPetRecommend);
}

void PetRecommendUI::OnShow(const Arg& stageId) {
    isKnown = false;
    scrollFocus->Cancel();
    rows.Clear();
    emptyGroup->SetActive(false);
    asking.Fetch("what others bring",
                 {CommonServices::ServerManager().SClick, "ui_stage_stat", stageId.To<std::string>()},
                 NotifyKey::RefreshPetRecommend);
}

void PetRecommendUI::OnClose() {
    scrollFocus->Cancel();
}

void PetRecommendUI::SwitchKind(int kind) {
    // The new role is stored even when nothing is redrawn: picking 3 before the answer makes
    // OnAnswer list role 3. Picking the current role again returns too, and keeps the scroll
    // position.
    if (std::exchange(nowSelectKind, kind) == kind || !isKnown) return;
    RefreshList();
    scrollFocus->Get<ScrollArea>()->SetPosition({0, 1});
}

void PetRecommendUI::OnAnswer() {
    isKnown = true;
    RefreshList();
}

void PetRecommendUI::RefreshList() {
    std::set<std::string> owned;
    for (const auto& [guid, pet] : Player().pets) owned.insert(pet->data.Id());
    const auto& pets = Player().rankings->petUse[nowSelectKind];
    // The focus is on a row that is about to be refilled, so it is let go first.
    scrollFocus->Cancel();
    emptyGroup->SetActive(pets.empty());
    rows.Fill(pets, [&](PetRankItem& row, const PetRankData& data) {
        row.SetData(data, owned.contains(data.petId),
                    [this, place = Ref<RectTransform>(&row.Object().Rect())] { scrollFocus->Focus(place, false); });
    });
}

}  // namespace client
