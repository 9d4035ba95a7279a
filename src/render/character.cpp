/*
 * Turns the ids of worn things into the names of their drawings, and keeps what a character wears
 * in ten places. An id leads to an item, the item with the gender to a row of avatar_data, and
 * that row's aid to the table of its type, which names the skeleton data and skin.
 * UpdateModeAvatar rebuilds all places from a list of ids and GetAvatarPartIds gives such a list
 * back, so one part is changed by reading the list, altering one id and rebuilding.
 */
#include "render/character.h"

#include "core/string_tool.h"
#include "data/tables/rows/avatar_back_decor_data.h"
#include "data/tables/rows/avatar_data.h"
#include "data/tables/rows/avatar_define_data.h"
#include "data/tables/rows/avatar_ear_data.h"
#include "data/tables/rows/avatar_face_decor_data.h"
#include "data/tables/rows/avatar_facial_expression_data.h"
#include "data/tables/rows/avatar_floating_part_data.h"
#include "data/tables/rows/avatar_hair_data.h"
#include "data/tables/rows/avatar_hat_data.h"
#include "data/tables/rows/avatar_l_handobject_data.h"
#include "data/tables/rows/avatar_r_handobject_data.h"
#include "data/tables/rows/avatar_suit_data.h"
#include "engine/base/format.h"
#include "engine/base/log.h"

namespace client {

namespace {

// Hair that is no item is named by its drawings.
bool IsItemId(std::string_view id) {
    // So AT01 and at01 are items, while hair01 names drawings.
    return id.size() >= 2 && (id[0] == 'A' || id[0] == 'a') && (id[1] == 'T' || id[1] == 't');
}

struct Drawings {
    std::string spineName, skinName;
    bool hideHair = false;
};

template <class Row>
std::optional<Drawings> DrawingsIn(const std::string& aid) {
    const auto* row = Find<Row>(aid);
    if (!row) return std::nullopt;
    Drawings found{row->spine_nid, row->skins};
    // Rows without a hide_hair column leave the flag false; the check at compile time lets one
    // template serve all these tables.
    if constexpr (requires { row->hide_hair; }) found.hideHair = row->hide_hair == 1;
    return found;
}

std::optional<Drawings> FindDrawings(AvatarType type, const std::string& aid) {
    switch (type) {
        case AvatarType::Hat:
            return DrawingsIn<avatar_hat_data>(aid);
        case AvatarType::Hair:
            return DrawingsIn<avatar_hair_data>(aid);
        case AvatarType::FaceDecoration:
            return DrawingsIn<avatar_face_decor_data>(aid);
        case AvatarType::Suit:
            return DrawingsIn<avatar_suit_data>(aid);
        case AvatarType::BackDecoration:
            return DrawingsIn<avatar_back_decor_data>(aid);
        case AvatarType::LeftHand:
            return DrawingsIn<avatar_L_handobject_data>(aid);
        case AvatarType::RightHand:
            return DrawingsIn<avatar_R_handobject_data>(aid);
        case AvatarType::Floating:
            return DrawingsIn<avatar_floating_part_data>(aid);
        case AvatarType::Expression:
            return DrawingsIn<avatar_facial_expression_data>(aid);
        case AvatarType::Ears:
            return DrawingsIn<avatar_ear_data>(aid);
    }
    return std::nullopt;
}

// From an index to a type: 0 becomes Hat, 9 becomes Ears.
std::shared_ptr<AvatarBase> EmptyPart(size_t slot) {
    return std::make_shared<AvatarBase>(AvatarType(slot + 1));
}

}  // namespace

void AvatarBase::LoadDBDataIntoSub(const item_data& row) {
    const auto read = [this](const std::string& text, int& value, std::string_view column) {
        // Text that is no number is logged and leaves the field as it was. For a new part that is
        // 0, which is no place, so UpdateModeAvatar won't put it on.
        if (const auto number = ToNumber<int>(text))
            value = *number;
        else
            Log::Error("<color=red>LoadDBDataIntoSub({}) {} Error:{}</color>", gid, column, text);
    };
    read(row.IT_ATTR01, part, "IT_ATTR01");
    read(row.IT_ATTR02, genderLimit, "IT_ATTR02");
}

// Needs gid and genderLimit from the item first, as both go into the key.
void AvatarBase::UpdateAvatarItem(int gender) {
    if (IsInvalid(gid)) return;
    // For gid AT12 and gender 2 the key is AT122 if the item differs by gender, else AT120.
    const auto key = gid + ToText(genderLimit ? gender : 0);
    if (const auto* row = Find<avatar_data>(key))
        ParsingAvatarData(row->skel_aid);
    else
        Log::Error("Can't found name 【{}】 AvatarData. UpdateAvatarItem Failed !!!", key);
}

bool AvatarBase::ParsingAvatarData(const std::string& of) {
    aid = of;
    if (IsInvalid(aid)) return false;
    const auto* define = Find<avatar_define_data>(int(type));
    // The slots start afresh, each with its own name as attachment: loaded drawings and the "0"
    // marks of hidden hair are forgotten.
    slots.clear();
    if (define)
        for (const auto& name : define->slot_name) slots.push_back({name, name, nullptr});
    if (slots.empty()) return true;
    if (auto drawings = FindDrawings(type, aid)) {
        spineName = std::move(drawings->spineName);
        skinName = std::move(drawings->skinName);
        hideHair = drawings->hideHair;
    } else {
        Log::Error("avaData is null , aid : {} , type : {}", aid, NameOf(type));
    }
    // True means that the id was valid; its drawings may still be missing, which is just logged.
    return true;
}

std::shared_ptr<AvatarBase> AvatarBase::Hair(const std::string& id, int gender) {
    const auto hair = std::make_shared<AvatarBase>(AvatarType::Hair);
    if (IsItemId(id)) {
        hair->ParsingItemBase(id);
        hair->UpdateAvatarItem(gender);
    } else {
        hair->ParsingAvatarData(id);
    }
    return hair;
}

// What was asked for goes before the item's gid, so an id that the tables don't know is still
// reported and survives a rebuild.
std::string AvatarBase::ShownId() const {
    return IsValid(avatarId) ? avatarId : IsValid(gid) ? gid : "0";
}

// Other methods use the places without a null check, so each one holds at least an empty part from
// the start.
Character::Character() {
    for (size_t slot = 0; slot < parts.size(); ++slot) parts[slot] = EmptyPart(slot);
}

Character::Character(std::string newGuid, std::string newName, int newRace, int newGender) : Character() {
    guid = std::move(newGuid);
    name = std::move(newName);
    race = newRace;
    gender = newGender;
}

void Character::UpdateModelInfo() {
    // A male human has the key 2_1.
    const auto key = Format("{0}_{1}", gender, race);
    const auto* row = Find<user_model_data>(key);
    if (!row) {
        Log::Error("<color=#FF0000>{} no such model</color>", key);
        // The fields of a model found before stay as they are.
        return;
    }
    AddressableName = row->path + row->model;
    ModelName = row->model;
    Animator = row->anim_controller;
    defaultSkin = row->de_skin;
}

void Character::UpdateModeAvatar(int newRace, int newGender, const AvatarIds& ids) {
    race = newRace;
    gender = newGender;
    // Hair is 2, so its id stands at index 1. One that names drawings becomes the default hair; an
    // item or an invalid id empties the default.
    const auto& hair = ids[size_t(AvatarType::Hair) - 1];
    defaultHair = IsValid(hair) && !IsItemId(hair) ? hair : "";

    // All places are emptied before any is filled, since an item goes where its own row says: if
    // the id at index 0 belongs in place 4, a single loop would fill parts[3] and wipe it later.
    for (size_t slot = 0; slot < parts.size(); ++slot) {
        parts[slot] = EmptyPart(slot);
        if (IsValid(ids[slot])) parts[slot]->avatarId = ids[slot];
    }
    for (size_t slot = 0; slot < parts.size(); ++slot) {
        const auto& id = ids[slot];
        // Default hair is no item: its place keeps an empty part with the id, and Dress draws it
        // from defaultHair.
        if (IsInvalid(id) || (!defaultHair.empty() && id == defaultHair)) continue;
        auto worn = EmptyPart(slot);
        worn->ParsingItemBase(id);
        worn->avatarId = id;
        worn->UpdateAvatarItem(gender);
        // The item says where it belongs; one that the tables don't know leaves the place bare.
        if (worn->part >= 1 && worn->part <= int(parts.size()))
            parts[size_t(worn->part - 1)] = worn;
        else
            Log::Error("<color=red>WearAvatar</color> index error : {}", worn->part);
    }
}

void Character::ApplyAvatarPart(int idx, const std::string& model) {
    if (idx < 1 || idx > int(parts.size())) return;
    // UpdateModeAvatar derives the default hair from the ids and would empty it while hair that is
    // an item is worn, leaving nothing to show once that is taken off.
    const auto hairBelow = defaultHair;
    // All parts are made anew, not just this one, so pointers got from GetAvatarByGuid before no
    // longer belong to the character.
    auto ids = GetAvatarPartIds();
    ids[size_t(idx - 1)] = IsValid(model) ? model : "0";
    UpdateModeAvatar(race, gender, ids);
    defaultHair = hairBelow;
}

std::shared_ptr<AvatarBase> Character::GetAvatarByGuid(const std::string& itemGuid) const {
    const auto worn = std::ranges::find(parts, itemGuid, [](const auto& part) { return part->guid; });
    return worn == parts.end() ? nullptr : *worn;
}

bool Character::HasAvatarByGid(const std::string& gid) const {
    return std::ranges::any_of(parts, [&](const auto& part) { return part->gid == gid; });
}

AvatarIds Character::GetAvatarPartIds() const {
    AvatarIds ids;
    for (size_t slot = 0; slot < parts.size(); ++slot) ids[slot] = parts[slot]->ShownId();
    return ids;
}

// Compares with what was asked for, so it also holds for an item that the tables don't know.
bool Character::IsWearingAvatarPart(int idx, const std::string& itemId) const {
    return idx >= 1 && idx <= int(parts.size()) && IsValid(itemId) && parts[size_t(idx - 1)]->ShownId() == itemId;
}

bool Character::IsWearingAvatarPart(int idx) const {
    return idx >= 1 && idx <= int(parts.size()) && IsValid(parts[size_t(idx - 1)]->ShownId());
}

}  // namespace client
