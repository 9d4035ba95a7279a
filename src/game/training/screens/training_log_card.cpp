/*
 * Fills the card that tells of one day of training: a round that is over, a challenge on offer, or
 * a journey not yet begun. Each public way in chooses one of four pages and its texts, and all go
 * through Open, which shows that page and hides the others. Stories come from the tables by the
 * event's id; where these give none, medals and skills fall back on their names. Pages are used
 * again, so each call has to undo what another may have left.
 */
#include "game/training/screens/training_log_card.h"

#include <algorithm>

#include "data/tables/rows/pet_common_event.h"
#include "data/tables/rows/pet_option_event.h"
#include "data/tables/table.h"
#include "engine/asset/sprite.h"
#include "engine/base/log.h"
#include "engine/scene/register.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/pets/pet.h"
#include "game/training/training_texts.h"
#include "ui/widgets/icons/beast_icon.h"

namespace client {

REGISTER(TrainingLogCard)

namespace {

std::string DayTitle(int round) {
    return InLanguage(Format("第{0}天", round), Format("Day {0}", round));
}

/// What the tables tell of an event; empty when they don't know it.
std::string StoryOf(const std::string& optionEvent, const std::vector<std::string>& values) {
    // An unknown event and one without a story both give an empty text, which lets the caller put
    // its own in place.
    const auto* row = Find<pet_option_event>(optionEvent);
    return row && IsValid(row->event_story) ? StringTool::Text(row->event_story, values) : "";
}

std::string ChallengeTold(const BattleCheckResult& duel) {
    switch (duel.Win) {
        case BattleCheckResult::Won:
            return InLanguage("挑戰成功", "The challenge was won");
        case BattleCheckResult::Lost:
            return InLanguage("挑戰失敗", "The challenge was lost");
        default:
            // Reached when the duel was neither won nor lost. The name is set between spaces to
            // stand apart in the sentence, and a general word replaces a missing one.
            return Text("Incubate_nobattle01",
                        duel.PlayerId.empty() ? InLanguage(" 玩家 ", " a player") : " " + duel.PlayerId + " ");
    }
}

}  // namespace

void TrainingLogCard::Open(const Page& page, const std::string& title, const std::string& detail,
                           const std::vector<AttrChange>& changes) {
    // Pages are told apart by address, so the page passed in has to be one of these four members;
    // a copy would hide them all.
    for (const Page* each : {&offerPage, &eventPage, &fatePage, &resultPage}) each->root->SetActive(each == &page);
    page.title->SetText(title);
    page.detail->SetText(detail);
    // The page sets how many changes can be seen. With four tags and two changes, the last two
    // tags are hidden; with five changes, the fifth is not shown.
    for (size_t i = 0; i < page.tags.size(); ++i) {
        const auto& tag = page.tags[i];
        tag->Object().SetActive(i < changes.size());
        if (i >= changes.size()) continue;
        const auto [attribute, change] = changes[i];
        // Red is for losses only; a change of 0 is green like a gain.
        tag->SetColor(change < 0 ? Color::Hex(0xDA3438) : Color::Hex(0x187A17));
        tag->Object()
            .GetBelow<Label>(Among::All)
            ->SetText(AttributeName(attribute) + " " + AttributeChange(attribute, change));
    }
}

void TrainingLogCard::ShowFate(const std::string& title, const std::string& detail, const std::string& picture) {
    // No changes are passed, so tags left on this page by an earlier call are hidden.
    Open(fatePage, title, detail);
    fatePage.picture->Show(picture);
}

void TrainingLogCard::ShowRound(const HatchData& box, const TrainingRoundResult& round) {
    const auto title = DayTitle(round.RoundIndex), creature = CreatureName(box);
    // The kinds are tried one after another. A round that is none of them leaves the card as it
    // was.
    if (const auto* small = round.As<SmallEventResult>()) {
        const auto* row = Find<pet_common_event>(small->BaseEventId);
        // A missing row or story leaves the text empty, yet the changes are still listed.
        Open(eventPage, title, row && IsValid(row->train_story) ? Text(row->train_story, creature) : "",
             small->AttrChanges);
        // Whatever is neither a great nor a small success gets the normal background, failures
        // included.
        eventPage.picture->SetSprite(
            small->Fortune == SmallEventResult::GreatSuccess   ? eventBackgroundGreatSuccessSprite
            : small->Fortune == SmallEventResult::SmallSuccess ? eventBackgroundSmallSuccessSprite
                                                               : eventBackgroundNormalSprite);
    } else if (const auto* value = round.As<ValueEventResult>()) {
        Open(eventPage, title, StoryOf(value->ValueEventId, {creature}), {value->Change});
        eventPage.picture->SetSprite(eventBackgroundNormalSprite);
    } else if (const auto* duel = round.As<BattleCheckResult>()) {
        Open(resultPage, title, ChallengeTold(*duel), duel->RewardAttrChanges);
        resultPage.picture->SetSprite(duel->Win == BattleCheckResult::Won    ? battleResultWinSprite
                                      : duel->Win == BattleCheckResult::Lost ? battleResultLoseSprite
                                                                             : battleResultSkipSprite);
        // ShowNotStarted uses the same page and hides its picture, so it has to be switched on
        // again here.
        resultPage.picture->Object().SetActive(true);
    } else if (const auto* medal = round.As<MedalEventResult>()) {
        const auto name = MedalName(box.PetId, medal->MedalId);
        auto story = StoryOf(medal->MedalEventId, {creature, name});
        // Without a story the card names the medal, and without a name it gives its number.
        if (story.empty())
            story = InLanguage("獲得獎章：", "A medal: ") + (name.empty() ? std::to_string(medal->MedalId) : name);
        ShowFate(title, story, MedalIconKey(medal->MedalId));
    } else if (const auto* skill = round.As<SkillEventResult>()) {
        // A skill that was turned down has no data to look up, so this case returns before
        // SkillData is made.
        if (IsInvalid(skill->SelectedSkillId)) return ShowFate(title, Text("Incubate_skip_skill", creature), "");
        const SkillData learned(skill->SelectedSkillId);
        const auto name = Text(learned.Name());
        const auto story = StoryOf(skill->SkillEventId, {creature, name});
        // The name of the skill stands on a line of its own below the story, or alone when there
        // is none.
        ShowFate(title, story.empty() ? name : story + "\n" + name, IsValid(learned.Icon()) ? learned.IconKey() : "");
    }
}

void TrainingLogCard::ShowOffer(const HatchData& box, const BattleCheckOption& offer) {
    // The offer belongs to the coming day: after round 4 of 30 it says 5, and after round 30 it
    // stays at 30. A maximum of 0 sets no upper limit, as std::clamp must not get an upper bound
    // below the lower one.
    const int round =
        box.MaxTrainingRound > 0 ? std::clamp(box.TrainingRound + 1, 1, box.MaxTrainingRound) : box.TrainingRound + 1;
    const auto name = offer.PlayerId.empty() ? InLanguage("玩家", "Somebody") : offer.PlayerId;
    Open(offerPage, DayTitle(round), name + InLanguage("玩家對你發起了挑戰", " challenges you"));
    powerText->SetText(std::to_string(offer.Power));
    // Keeps the shown chance a percentage: 130 reads as 100, and -5 as 0.
    const int chance = std::clamp(offer.WinRate, 0, 100);
    chanceText->SetText(InLanguage(Format("勝率 {0}%", chance), Format("Chance {0}%", chance)));
    // A creature the data does not know is logged and its icon left unset, while the rest of the
    // offer is still shown.
    if (const PetData opponent(offer.PetId); opponent.Check())
        beastIcon->SetBeast(opponent.BeastId(), "", true);
    else
        Log::Error("[TrainingLogCard] nobody knows the creature {}", offer.PetId);
    if (beastIcon->button) beastIcon->button->SetInteractable(false);
}

void TrainingLogCard::ShowNotStarted() {
    Open(resultPage, InLanguage("未開始", "Not begun"), InLanguage("冒險即將啟程", "The adventure is about to begin"));
    // Hides the result picture, which may still show an earlier duel.
    resultPage.picture->Object().SetActive(false);
}

}  // namespace client
