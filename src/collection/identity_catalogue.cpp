#include "collection/identity_catalogue.h"

#include <algorithm>

#include "core/string_tool.h"
#include "data/tables/game_data_manager.h"
#include "data/tables/look_tables.h"
#include "engine/base/format.h"

namespace client {

namespace {

template <class Entry, class Row>
Entry EntryOf(int id, const Row& row) {
    constexpr size_t typeAt = 2, forWhomAt = 7;
    Entry entry;
    entry.id = ToText(id);
    entry.index = PictureAndFrameSystem::GetIndexById(entry.id);
    if (entry.id.size() >= forWhomAt) {
        entry.type = entry.id.substr(typeAt, 2);
        if constexpr (requires { entry.raceAndGender; }) entry.raceAndGender = entry.id.substr(forWhomAt);
    }
    entry.name = StringTool::GetStrByCode(row.qq_id);
    return entry;
}

template <class Entry, class Table>
std::vector<Entry> EntriesOf(const Table& table) {
    std::vector<Entry> entries;
    for (const auto& [id, row] : table.DataSet()) entries.push_back(EntryOf<Entry>(id, row));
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

const title_data* TitleOf(int id) {
    return Tables().Title_dataMgr->GetData(ToText(id));
}

}  // namespace

Task<> PictureAndFrameSystem::LoopPictureData(std::function<Task<>(PictureBase)> action) {
    return VisitAll(EntriesOf<PictureBase>(*Tables().Picture_dataMgr), std::move(action));
}

Task<> PictureAndFrameSystem::LoopFrameData(std::function<Task<>(FrameBase)> action) {
    return VisitAll(EntriesOf<FrameBase>(*Tables().Frame_dataMgr), std::move(action));
}

PictureBase PictureAndFrameSystem::GetFirstPicture(const std::string& type) {
    return FirstOf(EntriesOf<PictureBase>(*Tables().Picture_dataMgr), type);
}

FrameBase PictureAndFrameSystem::GetFirstFrame(const std::string& type) {
    return FirstOf(EntriesOf<FrameBase>(*Tables().Frame_dataMgr), type);
}

int PictureAndFrameSystem::GetIndexById(const std::string& id) {
    constexpr size_t indexAt = 5;
    if (IsInvalid(id)) return 0;
    return ToNumber<int>(id.size() < indexAt + 2 ? id : id.substr(indexAt, 2)).value_or(0);
}

void CharacterTitleSystem::LoopDBData(const std::function<void(const TitleBase&)>& action) {
    for (const auto& [key, row] : Tables().Title_dataMgr->DataSet()) {
        const int id = ToNumber<int>(key).value_or(0);
        action({id, GetTitleKind(id), GetTitleName(id)});
    }
}

int CharacterTitleSystem::GetTitleKind(int) {
    return 0;
}

std::string CharacterTitleSystem::GetTitleName(int id) {
    const auto* row = TitleOf(id);
    return row ? StringTool::GetStrByCode(row->qq_id) : "";
}

std::string CharacterTitleSystem::GetTitlePicture(int id) {
    const auto* row = TitleOf(id);
    return row ? row->title_icon : "";
}

}  // namespace client
