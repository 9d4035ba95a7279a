/*
 * The pages share one character: the gender page makes it, the hair and outfit pages get the same
 * shared pointer and change it in place, and the name page shows a copy of it. A change is written
 * to the character first, and then personSpine redraws from it. The gender and outfit pages both
 * leave the clothes to a StarterShelf, which refills its cells after a tap. A page needs its
 * character before it is used: Initialize or Show comes before any tap.
 */
#include "login/creation/new_char_pages.h"

#include <algorithm>
#include <ranges>
#include <set>

#include "collection/fashion_base.h"
#include "core/control_bindings.h"
#include "data/tables/item_tables.h"
#include "data/tables/look_tables.h"
#include "data/tables/numbered_fields.h"
#include "data/tables/rows/avatar_data.h"
#include "engine/base/format.h"
#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/base/utf16.h"
#include "engine/scene/register.h"
#include "engine/task/waits.h"
#include "engine/ui/image.h"
#include "engine/ui/input_field.h"
#include "engine/ui/label.h"
#include "render/spine_md.h"
#include "ui/widgets/buttons/button_plus.h"

namespace client {

REGISTER(NewCharItem)
REGISTER(StarterShelf)
REGISTER(Pal_NewRace)
REGISTER(Pal_Hair)
REGISTER(Pal_SetAvatar)
REGISTER(Pal_SetName)

namespace {

// Both category bounds are inclusive, which makes ten places. Category 0 lies outside them and so
// can stand for all in StarterPieces.
constexpr int human = 1, firstCategory = 21, lastCategory = 30;
constexpr int nameLength = 7, hairColors = 3;

// Turns the category of an item into the part number that the character's avatar methods take.
int PartOf(const item_data& item) {
    return item.IT_CATEGORY - FashionBase::Offset;
}

/// What a new character of that gender may choose from, in the order of its places.
std::vector<const item_data*> StarterPieces(int gender, int onlyCategory) {
    const auto starters = StarterAvatarItems(gender);
    std::vector<const item_data*> pieces;
    for (int category = firstCategory; category <= lastCategory; ++category) {
        if (onlyCategory != 0 && category != onlyCategory) continue;
        for (const auto* item : Table<ItemDataManager>().GetItemsByCategory(category)) {
            if (std::ranges::find(starters, item->IT_ID) == starters.end()) continue;
            // The key of a look is the item id followed by a gender digit. With IT_ATTR02 "1" and
            // gender 1 it ends in 1; with another IT_ATTR02 it ends in 0. An item without a look
            // row is left out, and a look of gender 0 suits both.
            const auto* look = Find<avatar_data>(item->IT_ID + ToText(item->IT_ATTR02 == "1" ? gender : 0));
            if (look && (look->gender == 0 || look->gender == gender)) pieces.push_back(item);
        }
    }
    return pieces;
}

}  // namespace

void NewCharItem::Show(const std::string& address, bool isChosen, std::function<void()> tapped) {
    picture->Show(address);
    Choose(isChosen, std::move(tapped));
}

void NewCharItem::Show(Color color, bool isChosen, std::function<void()> tapped) {
    picture->SetColor(color);
    Choose(isChosen, std::move(tapped));
}

void NewCharItem::Choose(bool isChosen, std::function<void()> tapped) {
    select->Object().SetActive(isChosen);
    Extensions::On(*Get<ButtonPlus>(), std::move(tapped));
}

// ---- clothes

void StarterShelf::Show(std::shared_ptr<Character> character) {
    mainChar = std::move(character);
    avatarNameInfo->SetText({});
    // The toggle only shows the choice; the next call resets the category itself, so a filter from
    // an earlier visit does not stay.
    toggleBtnAll->SetOn(true);
    SortAllAvatar();
}

void StarterShelf::SortAvatar(int newCategory) {
    category = newCategory;
    Refresh();
}

void StarterShelf::SortAllAvatar() {
    SortAvatar(0);
}

void StarterShelf::Wear(const item_data& item) {
    // Must be read before the part changes, since it decides both the new id and the label. The id
    // "0" empties the part.
    const bool isWorn = mainChar->IsWearingAvatarPart(PartOf(item), item.IT_ID);
    mainChar->ApplyAvatarPart(PartOf(item), isWorn ? "0" : item.IT_ID);
    avatarNameInfo->SetText(isWorn ? "" : Text(item.IT_NAME));
    UpdateAvatar();
}

void StarterShelf::UpdateAvatar() {
    // The drawing runs as a task of its own, and the cells are filled without waiting for it.
    personSpine->SetAvatarRenderOrder(mainChar).Forget();
    Refresh();
}

/// What is worn comes first.
void StarterShelf::Refresh() {
    // The category buttons may call before Show has given a character; the category is kept then,
    // and the next Show sets it back to all.
    if (!mainChar) return;
    auto pieces = StarterPieces(mainChar->gender, category);
    const auto isWorn = [&](const item_data* item) {
        return mainChar->IsWearingAvatarPart(PartOf(*item), item->IT_ID);
    };
    // Stable, so both groups keep the order of the categories: A, B, C with only C worn becomes C,
    // A, B.
    std::ranges::stable_partition(pieces, isWorn);
    // The tap handler holds the row pointer by value, because the list of pieces is gone when the
    // player taps.
    cells.Fill(pieces, [&](NewCharItem& cell, const item_data* item) {
        cell.Show("SuitIcon/" + item->IT_ICON, isWorn(item), [this, item] { Wear(*item); });
    });
    EmptyPage->SetActive(pieces.empty());
}

// ---- a girl or a boy

void Pal_NewRace::Initialize() {
    Begin(GenderType::Female);
}

void Pal_NewRace::OnClickGender(int gender) {
    // A tap on the gender already shown keeps the character with all that was tried on; the other
    // gender starts a new one.
    if (gender != mainChar->gender) Begin(GenderType(gender));
}

void Pal_NewRace::Begin(GenderType gender) {
    selectMale->Object().SetActive(gender == GenderType::Male);
    selectFemale->Object().SetActive(gender == GenderType::Female);
    // A new object each time, so pages that still hold the former character must be given this one
    // through their Show.
    mainChar = std::make_shared<Character>("", "", human, int(gender));
    mainChar->UpdateModelInfo();
    personSpine->Initialize();
    personSpine->SetSkeletonGraphic(mainChar).Forget();
    shelf->Show(mainChar);
}

// ---- hair

void Pal_Hair::Show(std::shared_ptr<Character> character) {
    mainChar = std::move(character);
    new_char_datas = Table<new_char_dataMgr>().GetHairByRaceAndGender(mainChar->race, mainChar->gender);
    // Leaves before anything is changed: choosing would index into an empty list.
    if (new_char_datas.empty()) return Log::Error("no hair for a new character of gender {}", mainChar->gender);
    mainChar->ApplyAvatarPart(int(AvatarType::Hair), "0");  // it would cover all that is chosen here
    // Whoever already has default hair gets the style and colour last chosen on this page, so
    // coming back does not draw lots again. The upper bound of Range is exclusive, as it is used
    // for indices here.
    if (mainChar->defaultHair.empty())
        Choose(Random::Range(0, int(new_char_datas.size())), Random::Range(0, hairColors));
    else
        Choose(hairStyleIndex, hairColorIndex);
}

void Pal_Hair::Choose(int newStyle, int newColor) {
    hairStyleIndex = newStyle;
    hairColorIndex = newColor;
    // Picks the field for the chosen colour among the numbered columns with that prefix; at()
    // throws if the row has too few. Hair and icons both go through it, so a new colour also
    // changes the icons of all styles.
    const auto in = [newColor](const new_char_hair* row, std::string_view column) {
        return NumberedFields<std::string>(*row, column).at(size_t(newColor));
    };
    const auto* chosen = new_char_datas[size_t(newStyle)];
    mainChar->defaultHair = in(chosen, "de_hair_aid_");
    personSpine->SetAvatarRenderOrder(mainChar).Forget();

    styles.Fill(std::views::iota(0, int(new_char_datas.size())), [&](NewCharItem& cell, int i) {
        // The colour is read at the time of the tap, not when the cell is filled.
        cell.Show("ItemIcon/" + in(new_char_datas[size_t(i)], "de_hair_icon_") + ".png", i == newStyle,
                  [this, i] { Choose(i, hairColorIndex); });
    });
    colors.Fill(std::views::iota(0, hairColors), [&](NewCharItem& cell, int i) {
        // The shades belong to the chosen style, so choosing another style changes this row too. A
        // shade that cannot be read shows as clear.
        const auto shade = NumberedFields<std::string>(*chosen, "de_hair_color_").at(size_t(i));
        cell.Show(Color::Read(shade).value_or(Color::clear), i == newColor, [this, i] { Choose(hairStyleIndex, i); });
    });
}

// ---- an outfit

void Pal_SetAvatar::Show(std::shared_ptr<Character> character) {
    mainChar = std::move(character);
    shelf->Show(mainChar);
}

void Pal_SetAvatar::OnUnload() {
    // Parts count from 1. Only items are taken off; defaultHair is a field of its own and is not
    // touched.
    for (int part = 1; part <= int(mainChar->parts.size()); ++part) mainChar->ApplyAvatarPart(part, "0");
    shelf->UpdateAvatar();
}

/// Something for about two places out of three.
void Pal_SetAvatar::RandomAvatar() {
    // Ten draws from ten categories, where repeats fall together in the set. A category is missed
    // with a chance of 0.9^10, about 0.35, so about 6.5 of them remain.
    std::set<int> drawn;
    for (int category = firstCategory; category <= lastCategory; ++category)
        drawn.insert(Random::Range(firstCategory, lastCategory + 1));
    // Undressing first leaves the places that are not drawn empty instead of keeping their old
    // pieces.
    OnUnload();
    for (const int category : drawn) {
        const auto pieces = StarterPieces(mainChar->gender, category);
        if (pieces.empty()) continue;
        const auto& item = *pieces[size_t(Random::Range(0, int(pieces.size())))];
        // Applied directly, as Wear would take off a piece already worn and redraw for each one.
        mainChar->ApplyAvatarPart(PartOf(item), item.IT_ID);
    }
    shelf->UpdateAvatar();
}

// ---- the name

void Pal_SetName::Initialize() {
    input_name->SetCharacterLimit(nameLength);
    Extensions::On(*btnRandomName, [this] { input_name->SetText(GetRandomName()); });
}

std::string Pal_SetName::Name() const {
    return input_name->Text();
}

void Pal_SetName::Show(std::shared_ptr<const Character> character) {
    input_name->SetText({});
    Object().SetActive(true);
    personSpine->Initialize();
    // The page presents its own copy, which the task keeps alive through the pointer.
    Present(std::make_shared<Character>(*character)).Forget();
}

/// The new character looks around, and off it goes.
Task<> Pal_SetName::Present(std::shared_ptr<Character> character) {
    // Checked again after each wait, so that a showing that no longer counts starts no animation.
    const auto run = shows.Begin();
    co_await personSpine->SetSkeletonGraphic(character);
    if (!run) co_return;
    personSpine->SkeletonGraphicPlayAnim("Idle", false);
    co_await Delay(0.2, this);
    if (run) personSpine->SkeletonGraphicPlayAnim("Walk1", true);
}

std::string Pal_SetName::GetRandomName() {
    // The tables hold words of both languages.
    const auto isReadable = [isEnglish = !InLanguage("", "en").empty()](const std::string& word) {
        // Only the first byte decides. In UTF-8 a character beyond ASCII begins with a byte
        // outside A to z, whether char is signed or not, so such words count as the other
        // language.
        return !word.empty() && (word.front() >= 'A' && word.front() <= 'z') == isEnglish;
    };
    // Needs at least one row, so callers check for an empty list first.
    const auto anyOf = [](const auto& rows) { return rows[size_t(Random::Range(0, int(rows.size())))]; };
    const auto beginnings = Rows<firstname_data>([&](const firstname_data& row) { return isReadable(row.FN_WORD); });
    if (beginnings.empty()) return {};
    const std::string& first = anyOf(beginnings)->FN_WORD;
    // The second word must fill the limit exactly: after a first word of 3 units, only rows with a
    // count of 4 fit. If none fits or nothing is left, the first word stands alone.
    const int left = nameLength - int(Utf16Length(first));
    const auto ends = Rows<lastname_data>(
        [&](const lastname_data& row) { return left > 0 && row.LN_WORD_COUNT == left && isReadable(row.LN_WORD); });
    return ends.empty() ? first : first + anyOf(ends)->LN_WORD;
}

}  // namespace client
