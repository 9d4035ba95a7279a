/*
 * Presents the result of a finished training and turns the player's decision into an exit.
 * ShowResult copies the record, keeps the leave callback and fills the modules; Celebrate then
 * animates the points, power and rank, which were left at their starting state. Collecting and
 * releasing hand an Exit to that callback instead of sending anything themselves. ResetPanelState
 * drops both record and callback, so the panel must be shown again before its buttons are used.
 */
#include "game/feeding/egg_training_result_panel.h"

#include <algorithm>
#include <cmath>

#include "core/popup_text.h"
#include "data/state/data_center.h"
#include "data/tables/rows/pet_tag.h"
#include "data/tables/table.h"
#include "engine/base/log.h"
#include "engine/scene/register.h"
#include "engine/tween/tween.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/feeding/result_comparison.h"
#include "game/pets/pet.h"
#include "game/training/screens/training_music.h"
#include "game/training/training_texts.h"
#include "game/training/widgets/training_board.h"
#include "game/training/widgets/training_mobview.h"
#include "game/training/widgets/training_power.h"
#include "game/training/widgets/training_rank_icon.h"
#include "net/mud_server_mgr.h"
#include "story/quests/story_gate.h"
#include "ui/framework/ui_manager.h"
#include "ui/system/confirm_dialogs.h"
#include "ui/widgets/buttons/button_plus.h"
#include "ui/widgets/icons/pet_level_star.h"
#include "world/maps/scene_root_ctrl.h"

namespace client {

REGISTER(EggTrainingResultPanel)

void EggTrainingResultPanel::Created() {
    Extensions::On(*collectBtn, [this] { OnClickCollect(); });
    Extensions::On(*abandonBtn, [this] { OnClickAbandon(); });
    moduleSkill->BindPanelClick([this] { UI().Show(UIType::BeastDetailUI, result->pet).Forget(); });
}

void EggTrainingResultPanel::ShowResult(const HatchData& box, Leave way) {
    // The panel holds its own copy, so the result outlasts whatever record the caller passed in.
    result = std::make_shared<HatchData>(box);
    leave = std::move(way);
    Object().SetActive(true);
    PlayMusic("1115");
    moduleMobview->RefreshUI(*result, false);
    moduleSkill->RefreshUI(*result);
    RefreshTrainingResultStarLevel();
    ShowSummary();
    RefreshTags();

    comparison->ShowBest(*result);
    // Has to follow ShowBest, because it reads whether the comparison is active; the single layout
    // shows just when the comparison doesn't.
    single->SetActive(!comparison->Object().IsActive());
    moduleBoardBG->RefreshUI(*result, TrainingUIModuleBoardBGDisplayMode::FinalTotalAttributes);
    moduleAbility->RefreshUI(*result);
    moduleMedal->RefreshUI(*result);
}

/// As many as the table has; none is chosen.
void EggTrainingResultPanel::RefreshTags() {
    const auto& tags = Rows<pet_tag>();
    if (tags.size() > tagToggles.size())
        Log::Error("[EggTrainingResultPanel] room for {} tags, but there are {}", tagToggles.size(), tags.size());
    for (size_t i = 0; i < tagToggles.size(); ++i) {
        // Tag ids start at 1, so toggle 0 shows tag 1; a toggle without a row is hidden.
        const auto* tag = Find<pet_tag>(int(i) + 1);
        auto& toggle = *tagToggles[i];
        toggle.SetOnSilently(false);
        toggle.Object().SetActive(tag != nullptr);
        if (tag) toggle.Object().FindDeep<Image>("Sign")->Show("TagIcon/" + tag->pt_tag_image + ".png");
    }
}

void EggTrainingResultPanel::ShowSummary() {
    const auto& summary = *result->trainingSummary;
    medalRoot->SetActive(summary.MedalId > 0);
    if (summary.MedalId > 0) medalIcon->Show(MedalIconKey(summary.MedalId));
    // Power starts at its initial value and points at 0, because Celebrate counts both up from
    // there.
    powerText->SetText(ToText(result->InitialPower));
    pointsText->SetText("0");
    rankIcon->Object().SetActive(false);
}

bool EggTrainingResultPanel::IsComparison() const {
    return comparison->Object().IsActive();
}

void EggTrainingResultPanel::RefreshTrainingResultStarLevel() {
    // Until the pet is among the player's own, there is no level to read and the stars stay empty.
    const auto* pet = Player().pets.Find(result->pet->guid);
    pet ? starLevel->SetLevelStar((*pet)->level) : starLevel->SetEmpty();
}

Task<> EggTrainingResultPanel::Celebrate() {
    const auto countUp = [](const Ref<Label>& label, int from, int to) {
        return TweenValue<float>(label.Get(), float(from), float(to), 0.8f,
                                 [label](float value) { label->SetText(ToText(int(std::lround(value)))); });
    };
    const auto& summary = *result->trainingSummary;
    // Not awaited, so the points run alongside the power. Both take 0.8 seconds, so waiting for
    // the second covers the first.
    countUp(pointsText, 0, summary.Exp);
    co_await countUp(powerText, result->InitialPower, summary.Power).Ended(this);

    auto& letter = rankIcon->GetTransform();
    rankIcon->SetRankIcon(TrainingPowerDisplayHelper::BuildRankDisplayData(*result).Rank);
    rankIcon->Object().SetActive(true);
    // The letter starts at three times its size and drops to 1 with growing speed; the sound and
    // the shake wait for the landing.
    letter.SetLocalScale(glm::vec3(3));
    co_await TweenScale(letter, glm::vec3(1), 0.25f).SetEase(Ease::InCubic).Ended(this);
    AudioCtrl::GetInstance().Play("20806");
    co_await TweenShake(GetTransform(), {8, 8, 0}, 0.3f).Ended(this);
}

void EggTrainingResultPanel::ResetPanelState() {
    // A result means that the music was changed, so without one the scene's own is left alone.
    if (result)
        if (auto* scene = SceneRootCtrl::Instance()) scene->PlayBGM();
    result = nullptr;
    leave = nullptr;
    Object().SetActive(false);
}

// ---- what the player decides

int EggTrainingResultPanel::SelectedPetTag() const {
    const auto chosen = Extensions::FirstOn(tagToggles);
    // Toggle 2 gives mark 3, the same id that its icon was loaded by.
    return chosen ? *chosen + 1 : 0;
}

void EggTrainingResultPanel::OnClickCollect() {
    // The guid, mark and name are copied now, because the panel may be reset before the message is
    // sent.
    leave({.name = "collect", .tell = [guid = result->pet->guid, tag = SelectedPetTag(), name = CreatureName(*result)] {
               if (IsInvalid(guid)) return;
               CommonServices::ServerManager().SPetTag.SendData(guid, tag);
               ShowPopupText(Text("pet_goto_bag_02", name));
           }});
}

void EggTrainingResultPanel::OnClickAbandon() {
    if (!CheckReleaseUnlocked()) return;
    const auto gifts = result->pet->data.GetReleaseItems();
    // The exit waits for a reward just when the release gives items.
    const Exit release{.name = "abandon",
                       .tell =
                           [guid = result->pet->guid] {
                               if (IsValid(guid)) CommonServices::ServerManager().SPetDestroy.SendData(guid);
                           },
                       .waitsForReward = !gifts.empty()};
    // Nothing is left or sent until the player confirms. By then the panel may be gone, or reset
    // with its callback cleared, so both are tested.
    ShowConfirm({.content = Text("pet_msg_02"),
                 .items = gifts,
                 .confirm = [panel = Ref<EggTrainingResultPanel>(this), release] {
                     if (panel && panel->leave) panel->leave(release);
                 }});
}

}  // namespace client
