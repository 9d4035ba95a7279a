/*
 * Turns messages from the event bus into rows that stack upwards, separately for each kind. Append
 * puts a message in the buffer of its kind; Update has Flush take out at most one at a time, and
 * Show gets a row from the pool, has the fill function write it and pushes the older rows up by
 * its height. Rows return to the pool once their alpha is zero, when the stack is too high, or
 * when the panel closes.
 */
#include "ui/system/popup_msg_ui.h"

#include "core/scene_extensions.h"
#include "core/string_tool.h"
#include "core/value_extensions.h"
#include "engine/base/split_reader.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/register.h"
#include "engine/scene/scenes.h"
#include "engine/tween/tween.h"
#include "engine/ui/canvas.h"
#include "engine/ui/input_field.h"
#include "engine/ui/layout.h"
#include "engine/ui/pointer.h"
#include "ui/framework/loading_ui.h"
#include "ui/widgets/icons/beast_icon.h"
#include "ui/widgets/icons/item_icon.h"
#include "ui/widgets/localized_components.h"

namespace client {

REGISTER(PopupMsgIcon)
REGISTER(PopupMsgUI)

// ---- the picture

void PopupMsgIcon::SetItemIcon(const ItemBase& item) {
    itemIcon->Object().SetActive(true);
    beastIcon->Object().SetActive(false);
    itemIcon->SetItem(item.gid);
}

void PopupMsgIcon::SetBeastIcon(const std::string& petId) {
    itemIcon->Object().SetActive(false);
    beastIcon->Object().SetActive(true);
    beastIcon->SetPet(Pet(petId, PetData::maxAbilityLevel));
}

void PopupMsgIcon::SetEmpty() {
    itemIcon->Object().SetActive(false);
    beastIcon->Object().SetActive(false);
}

// ---- messages come in

void PopupMsgUI::InitOnceEvents() {
    subscriptions.Listen<&PopupMsgUI::AppendTextBg>(NotifyKey::AppendTextBgBuffer);
    subscriptions.Listen<&PopupMsgUI::AppendText>(NotifyKey::AppendTextBuffer);
    subscriptions.Listen<&PopupMsgUI::AppendTextIcon>(NotifyKey::AppendTextIconBuffer);
    subscriptions.Listen<&PopupMsgUI::AppendTextQuest>(NotifyKey::AppendTextQuestBuffer);
    subscriptions.Listen<&PopupMsgUI::AppendTextGem>(NotifyKey::AppendTextGemBuffer);
    subscriptions.Listen<&PopupMsgUI::AppendTextPetSkill>(NotifyKey::AppendTextPetSkillBuffer);
}

void PopupMsgUI::Enabled() {
    popupMsgTextBg.container = Object().FindDeep("_Node@TextBgContainer");
    popupMsgText.container = Object().FindDeep("_Node@TextContainer");
    popupMsgTextIcon.container = Object().FindDeep("_Node@TextIconContainer");
    popupMsgQuest.container = Object().FindDeep("_Node@TextQuestContainer");
    popupMsgGem.container = Object().FindDeep("_Node@TextGemContainer");
    popupMsgPetSkill.container = Object().FindDeep("_Node@TextPetSkillContainer");
}

void PopupMsgUI::Append(PopupMsg& kind, const std::string& msg) {
    Object().SetActive(true);
    kind.buffer.push_back(msg);
    // The wait starts anew with each arrival, and runs down only while Update calls Flush.
    kind.timer.SetTimer(kind.flushTime);
}

void PopupMsgUI::AppendTextPetSkill(const std::string& msg, const std::string& result, const ItemBase&) {
    Append(popupMsgPetSkill, IsValid(result) ? msg + " " + result : msg);
}

// ---- and become rows

void PopupMsgUI::Update() {
    // Returning here also halts the timers and leaves the buffers alone, so messages wait for the
    // loading to end.
    if (LoadingUI::Showing()) return;  // they would pass unseen behind it
    Flush(popupMsgTextBg, &FillPlate);
    Flush(popupMsgText, &FillText);
    Flush(popupMsgTextIcon, &FillIcon);
    Flush(popupMsgQuest, &FillPlate);
    Flush(popupMsgGem, &FillIcon);
    Flush(popupMsgPetSkill, &FillText);
}

void PopupMsgUI::Flush(PopupMsg& kind, Fill fill) {
    kind.timer.UpdateTimer(Clock::Delta());
    // One row may lie below the full stack: the newest.
    const int tooMany = int(kind.rows.size()) - 1 - kind.maxDisplayCount;
    // With 12 rows and a limit of 10, tooMany is 1, so rows 0 and 1 go and ten stay. They are only
    // nulled here, because erasing at once would shift the places that i is compared by.
    for (int i = 0; i < int(kind.rows.size()); ++i) {
        auto& row = kind.rows[size_t(i)];
        if (row && i > tooMany && row->Get<CanvasGroup>()->Alpha() > 0) continue;
        kind.pool->Put(row);
        row = nullptr;
    }
    std::erase(kind.rows, nullptr);
    if (kind.buffer.empty() || !kind.timer.IsTimerTimeout()) return;
    const auto msg = std::move(kind.buffer.front());
    kind.buffer.pop_front();
    // This spaces out a burst: at 0.15 seconds, five waiting messages need about 0.6 seconds from
    // the first row to the last.
    kind.timer.SetTimer(kind.flushTime);
    Show(kind, fill, msg);
}

void PopupMsgUI::Show(PopupMsg& kind, Fill fill, const std::string& msg) {
    if (!kind.container || !kind.pool) return;
    const Ref<SceneObject> row = kind.pool->Get(kind.container.Get(), {0, 0, 0});
    if (!row) return;
    // The place is chosen only for an empty stack; rows in sight would otherwise jump with the
    // container.
    if (kind.rows.empty()) KeepClearOfControls(kind, row->Rect().Width());
    // A row from the pool may still carry the rise and the zero alpha of its last use.
    Tween::KillTarget(row->GetTransform());
    row->Get<CanvasGroup>()->SetAlpha(1);
    const auto height = fill(kind, *row, msg);
    // The row goes back before the older ones have moved, so no gap opens for a message that
    // cannot be shown.
    if (!height) return kind.pool->Put(row);
    for (const auto& older : kind.rows) {
        auto& place = older->GetTransform();
        const auto up = place.LocalPosition() + glm::vec3(0, *height + float(kind.spacing), 0);
        // By default the rise takes 0.125 of the 0.15 seconds, so it is over when the next row
        // reads these positions; read halfway, they would leave the rows too close together.
        TweenLocalPosition(place, up, kind.flushTime - 0.025f);
    }
    kind.rows.push_back(row);
}

void PopupMsgUI::KeepClearOfControls(PopupMsg& kind, float width) {
    constexpr float room = 100;
    auto& place = kind.container->Rect();
    const auto& screen = kind.container->Parent()->Rect();
    // Kept from the first call, because later ones may find the container where this function has
    // moved it.
    if (!kind.usualHeight) kind.usualHeight = place.AnchoredPosition().y;

    std::vector<Rectangle> taken;
    for (const auto* field : Scenes::FindAll<InputField>()) taken.push_back(field->Rect().BoundsIn(screen));
    if (const auto* used = Pointers::Selected()) taken.push_back(used->Rect().BoundsIn(screen));
    const auto isFree = [&taken, left = place.AnchoredPosition().x - width / 2, width](float height) {
        const Rectangle row{left, height - room, width, 2 * room};
        return std::ranges::none_of(taken, [&row](const Rectangle& control) { return row.Overlaps(control); });
    };
    const auto bounds = screen.Bounds();
    // In order of preference: the usual height, then the top and the bottom of the screen, 100
    // inside the edge. On a screen from -540 to 540 the last two are 440 and -440. If all three
    // are taken, the usual height is used in spite of the overlap.
    const float heights[] = {*kind.usualHeight, bounds.Top() - room, bounds.y + room};
    const auto* free = std::ranges::find_if(heights, isFree);
    place.SetAnchoredPosition({place.AnchoredPosition().x, free == std::end(heights) ? heights[0] : *free});
}

std::optional<float> PopupMsgUI::FillText(const PopupMsg&, SceneObject& row, const std::string& msg) {
    auto& label = *row.GetBelow<Label>();
    label.SetText(msg);
    LayoutNow(row);  // a long text takes several lines
    return label.Rect().Height();
}

std::optional<float> PopupMsgUI::FillPlate(const PopupMsg& kind, SceneObject& row, const std::string& msg) {
    auto& label = *row.GetBelow<Label>();
    label.SetText(msg);
    Extensions::Break(label, kind.breakCount);
    LayoutNow(row);
    auto& plate = row.FindDeep("Bg")->Rect();
    // The layout has to run first, for only then is the height of the broken text known. A label
    // 40 high with an offset of 80 gives a plate of 120, and the older rows must rise by the
    // plate, not by the text.
    plate.SetSize({plate.Width(), label.Rect().Height() + float(kind.heightOffset)});
    return plate.Height();
}

/// The message is the id of what the player got, a blank and how many.
std::optional<float> PopupMsgUI::FillIcon(const PopupMsg&, SceneObject& row, const std::string& msg) {
    const auto words = Split(msg, ' ');
    const auto& id = words[0];
    auto& icon = *row.GetBelow<PopupMsgIcon>(Among::All);
    std::string name;
    // A missing count means one, and a pet is one whatever the message says. An id that yields no
    // pet or item returns nothing, which makes Show put the row back.
    int amount = words.size() > 1 ? Extensions::ToInt(words[1]) : 1;
    if (id.starts_with("PT")) {
        const PetData pet(id);
        if (!pet.Check()) return {};
        icon.SetBeastIcon(id);
        name = Text(pet.Name());
        amount = 1;
    } else {
        const auto item = ItemBase::Make(id, amount);
        if (!item) return {};
        icon.SetItemIcon(*item);
        name = item->name;
    }
    const auto write = [&](const char* place, const std::string& text, bool isBold) {
        Extensions::TMPMaterial(*row.Find(place)->Get<Label>(), text, "#FFED94", FontMaterials::standard, isBold);
    };
    write("Group/Name", name, false);
    write("Group/Amount", "x" + std::to_string(amount), true);
    return row.Rect().Height();
}

/// Messages that wait show once it is open again.
void PopupMsgUI::OnClose() {
    for (auto* kind :
         {&popupMsgTextBg, &popupMsgText, &popupMsgTextIcon, &popupMsgQuest, &popupMsgGem, &popupMsgPetSkill})
        for (const auto& row : std::exchange(kind->rows, {}))
            if (kind->pool) kind->pool->Put(row);
}

}  // namespace client
