#include "collection/identity_catalogue.h"

#include <algorithm>

#include "core/string_tool.h"
#include "data/tables/rows/frame_data.h"
#include "data/tables/rows/picture_data.h"
#include "data/tables/rows/title_data.h"
#include "data/tables/table.h"
#include "engine/base/format.h"

namespace client {

namespace {

int IdOf(const picture_data& row) {
    return row.picture_id;
}
int IdOf(const frame_data& row) {
    return row.frame_id;
}

template <class Entry, class Row>
Entry EntryOf(const Row& row) {
    constexpr size_t typeAt = 2, forWhomAt = 7;
    Entry entry;
    entry.id = ToText(IdOf(row));
    entry.index = PictureAndFrameSystem::GetIndexById(entry.id);
    if (entry.id.size() >= forWhomAt) {
        entry.type = entry.id.substr(typeAt, 2);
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

template <class Entry>
Task<> VisitAll(std::vector<Entry> entries, std::function<Task<>(Entry)> action) {
    if (!action) co_return;
    for (auto& entry : entries) co_await action(std::move(entry));
}

template <class Entry>
Entry FirstOf(const std::vector<Entry>& entries, const std::string& type) {
    const auto found = std::ranges::find(entries, type, &Entry::type);
    if (found != entries.end()) return *found;
    return entries.empty() ? Entry() : entries.back();
}

}  // namespace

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
    return ToNumber<int>(id.size() < indexAt + 2 ? id : id.substr(indexAt, 2)).value_or(0);
}

void CharacterTitleSystem::LoopDBData(const std::function<void(const TitleBase&)>& action) {
    for (const auto* row : Rows<title_data>()) {
        const int id = ToNumber<int>(row->title_data_id).value_or(0);
        action({id, GetTitleKind(id), GetTitleName(id)});
    }
}

int CharacterTitleSystem::GetTitleKind(int) {
    return 0;
}

std::string CharacterTitleSystem::GetTitleName(int id) {
    const auto* row = Find<title_data>(id);
    return row ? StringTool::GetStrByCode(row->qq_id) : "";
}

std::string CharacterTitleSystem::GetTitlePicture(int id) {
    const auto* row = Find<title_data>(id);
    return row ? row->title_icon : "";
}

}  // namespace client
