/*
 * Shows the clothes for one part of the body, tries them on the figure in the mirror and asks the
 * server to put them on or take them off. Three values steer it: the open part, the piece chosen
 * there and the change last asked for. Taps and tabs set them and end in Choose, whose Refresh
 * brings the mark in the list, the info page, the buttons and the figure into line. The packets
 * about clothes lead to Refresh too, so the screen follows the player's data.
 */
#include "collection/screens/wardrobe.h"

#include "collection/book_ui_open_args.h"
#include "collection/screens/fashion_items.h"
#include "data/state/data_center.h"
#include "engine/scene/register.h"
#include "engine/task/combine.h"
#include "net/mud_client_mgr.h"
#include "notices/notice_item.h"
#include "render/screen_person.h"
#include "story/quests/story_gate.h"
#include "ui/framework/ui_manager.h"
#include "ui/widgets/scroll/scroll_focus_controller.h"

namespace client {

REGISTER(Wardrobe)
REGISTER(AvatarUI)

namespace {

/// What he has there when he takes off what he put on.
std::string Below(int part) {
    if (part != int(AvatarType::Hair)) return "0";
    const auto own = Player().GetOwnedDefaultHair();
    return IsValid(own) ? own : std::string(StarterAvatarItems(Player().character->gender).front());
}

}  // namespace

void Wardrobe::Created() {
    auto& packets = CommonServices::ClientManager();
    subscriptions.Listen<&Wardrobe::Refresh>(packets.CAvatarWear);
    subscriptions.Listen<&Wardrobe::Refresh>(packets.CAvatarUnload);
    subscriptions.Listen<&Wardrobe::Refresh>(packets.CFashion);

    // Kinds count from 1 and the vectors from 0, so kind 1 belongs to kindTabs[0] and
    // noticeItems[0].
    for (int kind = 1; kind <= int(kindTabs.size()); ++kind) {
        Extensions::On(*kindTabs[size_t(kind - 1)], [this, kind](bool isOn) {
            if (isOn) SwitchKind(kind);
        });
        noticeItems[size_t(kind - 1)]->RegisterNotice({{NoticeId::NoticeFashion, kind}});
    }
    scroll->tapped = [this](const FashionData& piece) { TryOn(piece.item->IT_ID); };
    Extensions::On(*BtnUse, [this] { Ask({part, chosen}); });
    Extensions::On(*RemoveBtn, [this] { Ask({part, ""}); });
}

Task<> Wardrobe::Open() {
    mirror->Act("idle", true);
    ResetCameraZoom();
    // The pieces must be in the list before RestNowServerAvatar, because Worn searches the list's
    // entries. The task is returned only afterwards, so the caller can wait for the pictures while
    // the figure is already being dressed.
    const auto clothes = ShowPieces();
    RestNowServerAvatar();
    return clothes;
}

void Wardrobe::SwitchKind(int newPart) {
    if (part == newPart) return;
    // Must change before the two calls below, which both read it.
    part = newPart;
    ShowPieces().Forget();
    RestNowServerAvatar();
}

/// From the top, and in a new order.
Task<> Wardrobe::ShowPieces() {
    scrollFocus->Cancel();
    scroll->Show(Player().fashionBase->GetSortAvatarData(part + FashionBase::Offset));
    scroll->ScrollTo(0);
    entrance.Reset();
    // Comes after ScrollTo, so that the cells made transparent here are the ones at the top, which
    // then fade in.
    for (auto* piece : scroll->CellsInSight()) entrance.SetAlpha(piece->GetOrAdd<ItemAnimation>(), 0);
    entrance.FadeIn();
    EmptyPage->SetActive(scroll->Entries().empty());
    return All(scroll->Pictures());
}

/// Everything stays where it is.
void Wardrobe::Refresh() {
    scroll->Mark(chosen);
    ShowChosen();
    LookInMirror();
}

// ---- before the mirror

std::string Wardrobe::Worn() const {
    // Parts count from 1, hence the index part - 1. An id that no listed piece has gives an empty
    // text.
    const auto id = Player().GetOwnedAvatarData().parts[size_t(part - 1)];
    const auto hangsHere = [&](const FashionData& piece) { return piece.item->IT_ID == id; };
    return std::ranges::any_of(scroll->Entries(), hangsHere) ? id : "";
}

void Wardrobe::TryOn(const std::string& itemId) {
    auto& clothes = *Player().fashionBase;
    // Only a piece he owns is marked as viewed; trying on a foreign one leaves its mark alone.
    if (clothes.IsOwned(itemId)) clothes.MarkFashionAsViewed(itemId);
    Choose(itemId);
    const auto place =
        std::ranges::find(scroll->Entries(), itemId, [](const auto& piece) { return piece.item->IT_ID; });
    if (const auto* cell = scroll->CellOf(int(place - scroll->Entries().begin())))
        scrollFocus->Focus(&cell->Rect(), false);
}

void Wardrobe::Choose(const std::string& itemId) {
    chosen = itemId;
    Refresh();
}

void Wardrobe::ShowChosen() {
    if (chosen.empty())
        fashionInfoPage->SetEmpty();
    else
        fashionInfoPage->OnShow(ItemBase(chosen));
    ShowButtons();
}

void Wardrobe::ShowButtons() {
    // isWorn picks which of the two buttons shows, isFree whether it can be pressed. Without the
    // test for an empty choice, nothing chosen and nothing worn would compare equal and bring up
    // RemoveBtn.
    const bool isWorn = !chosen.empty() && chosen == Worn(), isFree = !changing.IsPending();
    BtnUse->Object().SetActive(!isWorn);
    BtnUse->SetInteractable(isFree && Player().fashionBase->IsOwned(chosen));
    RemoveBtn->Object().SetActive(isWorn);
    RemoveBtn->SetInteractable(isFree);
}

void Wardrobe::LookInMirror() {
    // Three layers, the later one winning: the clothes in the player's data, the change still
    // under way, the piece he is looking at. With "A" asked for part 2 and "B" chosen in open part
    // 1, the figure gets "A" in parts[1] and "B" in parts[0].
    auto look = Player().GetOwnedAvatarData();
    if (changing.IsPending())
        look.parts[size_t(asked.part - 1)] = asked.itemId.empty() ? Below(asked.part) : asked.itemId;
    if (!chosen.empty()) look.parts[size_t(part - 1)] = chosen;
    mirror->Dress(std::move(look)).Forget();
}

void Wardrobe::CameraZoomInOut(float zoom) {
    constexpr float seconds = 0.25f, face = 440;  // above the ground
    cameraZoom = zoom == cameraZoom ? 1 : zoom;
    auto& person = mirror->Rect();
    Tween::KillTarget(person);
    TweenScale(person, {cameraZoom, cameraZoom, 1}, seconds);
    // Moves the figure down as it grows. At zoom 1.5 the offset is (1 - 1.5) * 440 = -220, which
    // takes a face scaled from 440 to 660 back to 440. At zoom 1 or below it is 0.
    TweenAnchoredPosition(person, {0, std::min(1 - cameraZoom, 0.0f) * face}, seconds);
}

void Wardrobe::OnPointerClick(PointerEvent& event) {
    if (!event.under || !event.under->IsBelow(scroll->Object())) Choose("");
}

// ---- dressing, and more clothes

void Wardrobe::Ask(Change wanted) {
    // One change at a time: a second one would overwrite asked, which LookInMirror still shows.
    if (changing.IsPending()) return;
    asked = wanted;
    const auto ask = [](const Change& change) {
        if (change.itemId.empty())
            FashionBase::SAvatarUnload(change.part);
        else
            Player().fashionBase->SAvatarWear(change.part, change.itemId);
    };
    // Part and item must both match, so a packet about another piece does not count as the answer.
    const auto isOn = [](const Change& change, const DataPacket::CAvatarWear& packet) {
        return change == Change{packet.idx, packet.guid};
    };
    const auto isOff = [](const Change& change, const DataPacket::CAvatarUnload& packet) {
        return change == Change{packet.idx, ""};
    };
    // Otherwise the chosen piece would cover the bare look in LookInMirror while the removal is
    // under way.
    if (wanted.itemId.empty()) chosen.clear();
    changing.changed = [this] {
        const bool isOver = !changing.IsPending();
        Choose(isOver && chosen.empty() ? Worn() : chosen);  // the server may want him to keep it on
    };
    auto& packets = CommonServices::ClientManager();
    changing
        .Ask("change clothes", {ask, wanted},
             Reply(packets.CAvatarWear, isOn, wanted).Or({packets.CAvatarUnload, isOff, wanted}))
        .Forget();
}

void Wardrobe::GoToFashiondex() {
    if (!CheckStoryBeyond("PL10013")) return;
    UI().ShowNextWithUITransition(UIType::BookUI, BookUIOpenArgs{.Type = BestiaryType::Cloth}).Forget();
}

}  // namespace client
