/*
 * Turns table rows and short argument texts into the structures of the dialogue screen. Empty
 * lines, unknown events and arguments of another form are passed over without an error.
 */
#include "story/dialogue/dialogue_data.h"

#include "core/data_tools.h"
#include "core/string_tool.h"
#include "data/tables/numbered_fields.h"
#include "data/tables/rows/dialogue_event_data.h"
#include "data/tables/table.h"
#include "engine/base/split_reader.h"

namespace client {

namespace {

/// Ids have no other characters than these; tables do.
bool IsOfIdList(char character) {
    // The character functions are undefined for negative values, which a plain char can have;
    // hence the cast. Bytes from 128 up, as in UTF-8 text, are refused.
    const auto byte = static_cast<unsigned char>(character);
    return byte < 128 && (std::isalnum(byte) || std::isspace(byte) || byte == ',');
}

}  // namespace

DialogueData::ScriptList::ScriptList(const dialogue_data& row) : firstEvent(row.autorun_first_event != 0) {
    const auto lines = NumberedFields<std::string>(row, "txt_id_");
    for (size_t i = 0; i < lines.size(); ++i) {
        if (IsInvalid(lines[i])) continue;
        // Lines keep their places: if the first and third are filled, the second stays "" and
        // count is 2.
        tex_id[i] = lines[i];
        ++count;
    }

    auto options = row.event_options;
    std::erase_if(options, [](char character) { return !IsOfIdList(character); });
    const auto ids = Split(options, ',');
    // The index is the place in the table's list, unknown ids included: if the second of three is
    // unknown, the choices have 0 and 2.
    for (size_t i = 0; i < ids.size(); ++i)
        if (const auto* event = Find<dialogue_event_data>(ids[i]))
            eventDatas.push_back(
                {int(i), StringExtensions::ParsingQQID(event->event_desc), ids[i], event->event_unlock_condition});
}

DialogueData::CharacterArgument::CharacterArgument(const std::string& argument) {
    const SplitReader parts(argument, ',');
    // "CH0001,0,1" gives CH0001, dark. The middle part is not read, but it must be there.
    if (parts.Size() != 3 || IsInvalid(parts.Text(0))) return;
    characterId = parts.Text(0);
    isDark = parts.Text(2) == "1";
}

std::string DialogueData::TextOf(const std::string& id) {
    return IsValid(id) ? Text(id) : std::string();
}

}  // namespace client
