#include "login/creation/new_char_pages.h"

#include <algorithm>

#include "collection/fashion_base.h"
#include "core/control_bindings.h"
#include "data/tables/item_tables.h"
#include "data/tables/look_tables.h"
#include "data/tables/rows/avatar_data.h"
#include "engine/base/format.h"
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
REGISTER(Pal_NewRace)
REGISTER(Pal_SetName)

namespace {

constexpr int human = 1, firstCategory = 21, lastCategory = 30;
constexpr int nameLength = 7;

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
            const auto* look = Find<avatar_data>(item->IT_ID + ToText(item->IT_ATTR02 == "1" ? gender : 0));
            if (look && (look->gender == 0 || look->gender == gender)) pieces.push_back(item);
        }
    }
    return pieces;
}

}  // namespace

void NewCharItem::Show(const item_data& item, bool isWorn, std::function<void()> tapped) {
    select->Object().SetActive(isWorn);
    Object().FindDeep<Image>("Image")->Show("SuitIcon/" + item.IT_ICON);
    Extensions::On(*Get<ButtonPlus>(), std::move(tapped));
}

// ---- looks

void Pal_NewRace::Initialize() {
    Begin(GenderType::Female);
}

void Pal_NewRace::OnClickGender(int gender) {
    if (gender == mainChar->gender) return;
    toggleBtnAll->SetOn(true);
    Begin(GenderType(gender));
}

void Pal_NewRace::Begin(GenderType gender) {
    selectMale->Object().SetActive(gender == GenderType::Male);
    selectFemale->Object().SetActive(gender == GenderType::Female);
    mainChar = std::make_shared<Character>("", "", human, int(gender));
    mainChar->UpdateModelInfo();
    personSpine->Initialize();
    personSpine->SetSkeletonGraphic(mainChar).Forget();
    avatarNameInfo->SetText({});
    SortAllAvatar();
}

void Pal_NewRace::SortAvatar(int newCategory) {
    category = newCategory;
    Refresh();
}

void Pal_NewRace::SortAllAvatar() {
    SortAvatar(0);
}

void Pal_NewRace::Wear(const item_data& item) {
    const bool isWorn = mainChar->IsWearingAvatarPart(PartOf(item), item.IT_ID);
    mainChar->ApplyAvatarPart(PartOf(item), isWorn ? "0" : item.IT_ID);
    avatarNameInfo->SetText(isWorn ? "" : Text(item.IT_NAME));
    personSpine->SetAvatarRenderOrder(mainChar).Forget();
    Refresh();
}

/// What is worn comes first.
void Pal_NewRace::Refresh() {
    if (!mainChar) return;
    auto pieces = StarterPieces(mainChar->gender, category);
    const auto isWorn = [&](const item_data* item) {
        return mainChar->IsWearingAvatarPart(PartOf(*item), item->IT_ID);
    };
    std::ranges::stable_partition(pieces, isWorn);
    cells.Fill(pieces, [&](NewCharItem& cell, const item_data* item) {
        cell.Show(*item, isWorn(item), [this, item] { Wear(*item); });
    });
    EmptyPage->SetActive(pieces.empty());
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
    Present(std::make_shared<Character>(*character)).Forget();
}

/// The new character looks around, and off it goes.
Task<> Pal_SetName::Present(std::shared_ptr<Character> character) {
    const auto run = shows.Begin();
    co_await personSpine->SetSkeletonGraphic(character);
    if (!run) co_return;
    personSpine->SkeletonGraphicPlayAnim("Idle", false);
    co_await Delay(0.2, this);
    if (run) personSpine->SkeletonGraphicPlayAnim("Walk1", true);
}

std::string Pal_SetName::GetRandomName() {
    const std::string first = Table<firstname_dataMgr>().GetRandomName();
    const int left = nameLength - int(Utf16Length(first));
    const auto surnames =
        Rows<lastname_data>([left](const lastname_data& row) { return left > 0 && row.LN_WORD_COUNT == left; });
    if (surnames.empty()) return first;
    return first + surnames[size_t(Random::Range(0, int(surnames.size())))]->LN_WORD;
}

}  // namespace client
