/*
 * Turns rows of the picture, frame, chat frame, title and label tables into entries with readable
 * names. Nothing is cached: lists are built anew from the tables on each call. The asynchronous
 * loops build their whole list first and then hand it to VisitAll, which awaits the action for one
 * entry after the other. Titles are visited synchronously instead. Lookups of unknown ids give
 * empty or zero values rather than failing.
 */
#include "collection/identity_catalogue.h"

#include <algorithm>

#include "core/string_tool.h"
#include "data/tables/rows/chat_frame_data.h"
#include "data/tables/rows/frame_data.h"
#include "data/tables/rows/label_data.h"
#include "data/tables/rows/picture_data.h"
#include "data/tables/rows/title_data.h"
#include "data/tables/table.h"
#include "engine/base/format.h"

namespace client {

namespace {

// These overloads hide that the two tables name their id column differently, so that EntryOf can
// serve both.
int IdOf(const picture_data& row) {
    return row.picture_id;
}
int IdOf(const frame_data& row) {
    return row.frame_id;
}

template <class Entry, class Row>
Entry EntryOf(const Row& row) {
    // In the id 10010523 the type is 01, the index 52 and raceAndGender 3. With exactly seven
    // signs raceAndGender is empty; with fewer, the type is empty too.
    constexpr size_t typeAt = 2, forWhomAt = 7;
    Entry entry;
    entry.id = ToText(IdOf(row));
    entry.index = PictureAndFrameSystem::GetIndexById(entry.id);
    if (entry.id.size() >= forWhomAt) {
        entry.type = entry.id.substr(typeAt, 2);
        // Decided at compile time: FrameBase has no such field, so the assignment is dropped for
        // it.
        if constexpr (requires { entry.raceAndGender; }) entry.raceAndGender = entry.id.substr(forWhomAt);
    }
    entry.name = StringTool::GetStrByCode(row.qq_id);
    return entry;
}

template <class Entry, class Row>
std::vector<Entry> Entries() {
    std::vector<Entry> entries;
    for (const auto* row : Rows<Row>()) entries.push_back(EntryOf<Entry>(*row));
    return entries;
}

// Both parameters are taken by value because the coroutine keeps them across its suspensions;
// references to the callers' temporaries would dangle. An empty action ends the task at once.
template <class Entry>
Task<> VisitAll(std::vector<Entry> entries, std::function<Task<>(Entry)> action) {
    if (!action) co_return;
    for (auto& entry : entries) co_await action(std::move(entry));
}

// Falls back to the last entry if the type is missing, and to a default one if there are no
// entries, so the caller must not take the result's type for granted.
template <class Entry>
Entry FirstOf(const std::vector<Entry>& entries, const std::string& type) {
    const auto found = std::ranges::find(entries, type, &Entry::type);
    if (found != entries.end()) return *found;
    return entries.empty() ? Entry() : entries.back();
}

std::vector<ChatFrameBase> ChatFrames() {
    constexpr size_t indexAt = 4;
    std::vector<ChatFrameBase> frames;
    for (const auto* row : Rows<chat_frame_data>()) {
        const auto& id = row->chat_frame_id;
        // Everything after the fourth sign is the number: abcd12 gives 12. An id of four signs or
        // fewer, or one whose rest is no number, gets 0.
        const auto index = id.size() > indexAt ? ToNumber<int>(id.substr(indexAt)) : std::nullopt;
        frames.push_back({id, index.value_or(0), StringTool::GetStrByCode(row->qq_id)});
    }
    return frames;
}

// An unknown id yields a shared row of default values. Being static, it can be returned by
// reference, and the getters below need no check of their own.
const title_data& TitleOf(int id) {
    static const title_data none;
    const auto* row = Find<title_data>(id);
    return row ? *row : none;
}

}  // namespace

// ---- portraits and frames

Task<> PictureAndFrameSystem::LoopPictureData(std::function<Task<>(PictureBase)> action) {
    return VisitAll(Entries<PictureBase, picture_data>(), std::move(action));
}

Task<> PictureAndFrameSystem::LoopFrameData(std::function<Task<>(FrameBase)> action) {
    return VisitAll(Entries<FrameBase, frame_data>(), std::move(action));
}

PictureBase PictureAndFrameSystem::GetFirstPicture(const std::string& type) {
    return FirstOf(Entries<PictureBase, picture_data>(), type);
}

FrameBase PictureAndFrameSystem::GetFirstFrame(const std::string& type) {
    return FirstOf(Entries<FrameBase, frame_data>(), type);
}

int PictureAndFrameSystem::GetIndexById(const std::string& id) {
    constexpr size_t indexAt = 5;
    if (IsInvalid(id)) return 0;
    // Must agree with EntryOf on the limit of seven signs. A shorter id is read whole, so 12 gives
    // 12; text that is no number gives 0.
    return ToNumber<int>(id.size() < indexAt + 2 ? id : id.substr(indexAt, 2)).value_or(0);
}

Task<> PictureAndFrameSystem::LoopChatFrameData(std::function<Task<>(ChatFrameBase)> action) {
    return VisitAll(ChatFrames(), std::move(action));
}

ChatFrameBase PictureAndFrameSystem::GetFirstChatFrame() {
    const auto frames = ChatFrames();
    // Index 0 also stands for ids without a readable number, so such a frame can be the one found
    // here. Without a match the last frame is taken.
    const auto first = std::ranges::find_if(frames, [](const ChatFrameBase& frame) { return frame.index <= 0; });
    if (first != frames.end()) return *first;
    return frames.empty() ? ChatFrameBase() : frames.back();
}

// ---- titles

void CharacterTitleSystem::LoopDBData(const std::function<void(const TitleBase&)>& action) {
    // The action must hold a function, as it is called without a check. A row whose id is no
    // number is passed on as 0, with the kind and name looked up for 0.
    for (const auto* row : Rows<title_data>()) {
        const int id = ToNumber<int>(row->title_data_id).value_or(0);
        action({id, GetTitleKind(id), GetTitleName(id)});
    }
}

int CharacterTitleSystem::GetTitleKind(int id) {
    return TitleOf(id).TLE_TYPE;
}
std::string CharacterTitleSystem::GetTitleName(int id) {
    return StringTool::GetStrByCode(TitleOf(id).qq_id);
}
std::string CharacterTitleSystem::GetTitlePicture(int id) {
    return TitleOf(id).title_icon;
}
std::string CharacterTitleSystem::GetTitleFrame(int id) {
    return TitleOf(id).TLE_FRAME;
}
std::string CharacterTitleSystem::GetStringColor(int id) {
    return TitleOf(id).TLE_COLOR;
}

// ---- labels

Task<> CharacterLabelSystem::LoopData(std::function<Task<>(CharacterLabelBase)> action) {
    std::vector<CharacterLabelBase> labels;
    // All names are looked up before the first action runs.
    for (const auto* row : Rows<label_data>()) labels.push_back({row->label_id, GetLabelName(row->label_id)});
    return VisitAll(std::move(labels), std::move(action));
}

std::string CharacterLabelSystem::GetLabelName(int id) {
    const auto* row = Find<label_data>(id);
    return row ? StringTool::GetStrByCode(row->tag_text_id) : "";
}

}  // namespace client
