/*
 * Serves two events with one page and tells them apart by the activity id. Each opening sets the
 * title and the button text, then fills one list with items and their daily counts and another
 * with silhouettes of creatures. Both lists are read from the activity_coefficient of the event
 * row, but each event has its own format for it. A notification about new progress refills the
 * items alone.
 */
#include "app/config.h"
#include "core/control_bindings.h"
#include "core/string_tool.h"
#include "core/subscriptions.h"
#include "data/state/data_center.h"
#include "engine/base/log.h"
#include "engine/base/split_reader.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "engine/ui/layout.h"
#include "engine/ui/template_rows.h"
#include "router/go_to.h"
#include "story/events/event_definitions.h"
#include "story/events/event_models.h"
#include "story/events/screens/activity_page.h"
#include "story/events/screens/event_pets.h"
#include "ui/widgets/icons/item_icon.h"

namespace client {

/// Two festivals that are played in a facility: for the picnic creatures bring things back from their training, and
/// pairs of them may have a special young.
class TrainMateActivityUI : public ActivityPage {
    DESCRIBE(TrainMateActivityUI, ActivityPage,
             FIELDS(ShowMeowFlagIconList, rewardTitleText, rewardGridLayout, ROW(cloneDishOutThePower),
                    ROW(cloneMeowFlag), meowFlagDetailBtn, gotoBtn, gotoBtnText))

 private:
    void InitOnceEvents() override;
    void ShowActivity() override;
    bool IsPicnic() const { return Activity().activityId == Config::GameValues::Dish_Out_the_Power; }
    bool IsOfPairs() const { return Activity().activityId == EventMatingActivityHelper::EventId; }
    void ShowThings();
    void ShowPets();

    Silhouettes ShowMeowFlagIconList;
    Ref<Label> rewardTitleText;
    Ref<GridLayout> rewardGridLayout;
    Ref<ItemIcon> cloneDishOutThePower;  // a thing of the picnic
    Ref<Image> cloneMeowFlag;            // the silhouette of a creature
    // Members are initialised in the order of their declaration, so the template that a list takes
    // is declared before the list.
    TemplateRows<ItemIcon> things{cloneDishOutThePower};
    TemplateRows<Image> pets{cloneMeowFlag};
    Ref<ButtonPlus> meowFlagDetailBtn, gotoBtn;
    Ref<Label> gotoBtnText;
    // Written by ShowPets at each opening and read when the detail button is tapped.
    EventMatingActivityHelper::Definition pairs;
    Subscriptions subscriptions{this};
};
REGISTER(TrainMateActivityUI)

void TrainMateActivityUI::InitOnceEvents() {
    // Bound once for the life of the page, so it can also fire while the page is closed or shows
    // the other event; ShowThings checks for both.
    subscriptions.Listen<&TrainMateActivityUI::ShowThings>(NotifyKey::RefreshDishOutThePowerActivity);
    Extensions::On(*gotoBtn, [this] { GoTo(IsPicnic() ? "NC00002" : "NC00005"); });
    // Reads pairs at the tap, not at the binding, when it is still empty.
    Extensions::On(*meowFlagDetailBtn, [this] { TellOfPetKind(pairs.TargetPetId); });
}

void TrainMateActivityUI::ShowActivity() {
    rewardTitleText->SetText(Text(IsPicnic() ? "activity_10058" : "activity_10075"));
    gotoBtnText->SetText(Text(IsPicnic() ? "SRC00011" : "SRC00005"));
    ShowThings();
    ShowPets();
}

/// How many of each the player has found today, as far as the server has told.
void TrainMateActivityUI::ShowThings() {
    if (!IsOpen() || !IsPicnic()) return;
    struct Thing {
        std::string id;
        CountPair found;
    };
    std::vector<Thing> shown;
    const SplitReader parts(Activity().Row().activity_coefficient, ',');
    // Field 0 is skipped. With "x,A,50,1,5,B,30,1,3" the groups start at 1 and 5, giving A with a
    // limit of 5 and B with a limit of 3.
    constexpr size_t first = 1, length = 4;  // its id, its chance, how many at once, and how many a day
    for (size_t i = first; i < parts.Size(); i += length) {
        const auto id = parts.Text(i);
        // The length is tested first, so that a group cut off at the end is refused before its
        // numbers are read. A bad group is logged and skipped; the step of four stays the same, so
        // the groups after it still show.
        if (i + length > parts.Size() || parts.Number(i + 2, -1) < 0 || parts.Number(i + 3, -1) < 0) {
            Log::Error("[TrainMateActivityUI] activity_coefficient 道具格式錯誤：{}", id);
            continue;
        }
        // Progress told by the server wins; the numbers of the coefficient stand in for an id it
        // has not named.
        const auto* found = Player().dishOutThePowerActivityData->TryGetProgress(id);
        shown.push_back({id, found ? *found : CountPair{parts.Number(i + 2), parts.Number(i + 3)}});
    }
    things.Fill(shown, [this](ItemIcon& icon, const Thing& thing) {
        Track(icon.SetItemAsync(thing.id, 0, {.showInfoUI = true}), "夥伴活動獎勵圖示");
        icon.SetAmountAndTotal(thing.found.count, thing.found.max, false);
    });
}

void TrainMateActivityUI::ShowPets() {
    // Cleared first, so that nothing of an earlier activity remains: outside the pairs event the
    // detail button is hidden and the list of silhouettes is filled with nothing.
    pairs = {};
    if (IsOfPairs())
        pairs = EventMatingActivityHelper::ParseActivityCoefficient(Activity().activityId,
                                                                    Activity().Row().activity_coefficient);
    meowFlagDetailBtn->Object().SetActive(!pairs.TargetPetId.empty());
    // The line is fitted to the number of creatures, so an empty list must not get here.
    if (!pairs.DisplayPetIds.empty()) FitInOneLine(*rewardGridLayout, pairs.DisplayPetIds.size());
    Silhouettes shown;
    // A creature without a silhouette is left out and takes up no empty image.
    for (const auto& petId : pairs.DisplayPetIds)
        if (const auto silhouette = SilhouetteOf(ShowMeowFlagIconList, petId)) shown.push_back(silhouette);
    pets.Fill(shown,
              [](Image& image, const std::shared_ptr<const Sprite>& silhouette) { image.SetSprite(silhouette); });
}

}  // namespace client
