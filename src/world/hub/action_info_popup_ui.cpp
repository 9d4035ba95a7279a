/*
 * Fills a popup for one item: its texts, where to get it, and a figure of the player that wears it
 * or performs it. OnShow finds the item and ends in ShowPreview, which builds a character for the
 * figure and chooses the movement. Dress waits for the skeleton before it plays the clip, and
 * brings out a sign for the movements that need one.
 */
#include "world/hub/action_info_popup_ui.h"

#include "core/string_tool.h"
#include "data/state/data_center.h"
#include "data/tables/rows/interaction.h"
#include "data/tables/rows/item_data.h"
#include "data/tables/table.h"
#include "engine/base/log.h"
#include "engine/base/split_reader.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "meta/inventory/screens/owned_count.h"
#include "render/screen_clips.h"
#include "render/spine_md.h"

namespace client {

REGISTER(ActionInfoPopupUI)

void ActionInfoPopupUI::OnShow(const Arg& argument) {
    const auto* asked = argument.As<ActionInfo>();
    // A bare id leaves isFirework false, so the held count stays hidden.
    const auto info = asked ? *asked : ActionInfo{argument.To<std::string>()};
    const auto* item = Find<item_data>(info.itemId);
    if (!item) {
        Log::Error("[ActionInfoPopupUI] 找不到道具資料：{}", info.itemId);
        return Close();
    }
    itemNameText->SetText(Text(item->IT_NAME));
    itemDescText->SetText(Text(item->IT_DESC));
    OwnedCount::On(*holdCountText).Show(ItemBase(item->IT_ID));
    holdCountText->Object().SetActive(info.isFirework);
    ShowSources(sources, sourceButtons, item->IT_SRC);
    ShowPreview(*item);
}

void ActionInfoPopupUI::ShowPreview(const item_data& item) {
    constexpr int firstOfFashion = 20;
    // Categories 21 to 30 are fashion. Less 20 they give the part to put on, so 23 changes part 3.
    const bool isFashion = item.IT_CATEGORY > firstOfFashion && item.IT_CATEGORY <= firstOfFashion + 10;
    titleText->SetText(Text(isFashion ? "avatar_detailed" : "interact10003"));

    const auto look = Player().GetOwnedAvatarData();
    const auto& self = *Player().character;
    // A character of its own, so that trying on a piece leaves the player's real one as it is.
    const auto character = std::make_shared<Character>(self.guid, self.name, self.race, self.gender);
    character->UpdateModeAvatar(self.race, self.gender, look.parts);
    if (isFashion) character->ApplyAvatarPart(item.IT_CATEGORY - firstOfFashion, item.IT_ID);
    character->UpdateModelInfo();

    // Signs from an earlier preview must go; Dress switches on the one it needs.
    signSpine->Object().SetActive(false);
    lookupSpine->Object().SetActive(false);
    // An attribute that is no number counts as 0. Without a row, and for all fashion, the figure
    // just idles.
    const auto* row = Find<interaction>(ToNumber<int>(item.IT_ATTR01).value_or(0));
    Dress(character, row && !isFashion ? row->interact_ID : "idle_001").Forget();
}

/// …and shows how he moves.
Task<> ActionInfoPopupUI::Dress(std::shared_ptr<Character> character, std::string movement) {
    try {
        co_await characterSpine->SetSkeletonGraphic(character, {.isAutoPlayIdle = false});
    } catch (const OperationCancelled&) {  // the popup shows something else by now
        co_return;
    } catch (const std::exception& error) {
        Log::Error("[ActionInfoPopupUI] {}", error.what());
        co_return;
    }
    // Cuts off the last underscore and what follows: "placard_003" becomes "placard". A name
    // without an underscore stays whole, since substr then takes everything.
    const std::string name = movement.substr(0, movement.rfind('_'));
    PlayScreenClip(*characterSpine, PlayerClip(character->gender, name), true);
    // A placard has one clip for all its looks, while a lookup uses the full movement name for
    // both look and clip.
    if (name == "placard") ShowSign(*signSpine, movement, "placard_animation");
    if (name == "lookup") ShowSign(*lookupSpine, movement, movement);
}

void ActionInfoPopupUI::ShowSign(SpineMD& sign, const std::string& look, const std::string& clip) {
    sign.Object().SetActive(true);
    sign.SetAvatarRenderOrder(look);
    PlayScreenClip(sign, clip, true);
}

}  // namespace client
