#pragma once

#include <algorithm>

#include "engine/ui/virtual_list.h"
#include "social/channels.h"

namespace client {

/// To measure a line takes its time, so lists begin with no more than these.
constexpr int chatLinesAtOnce = 100;

/// All that the height of a line depends on.
inline int64_t HeightKeyOf(const ChannelChatData& line) {
    return int64_t(std::hash<std::string>()(line.id + line.msg) << 3 | size_t(line.channel) << 1 | line.isShowDate);
}

/// Shows lines of the chat, each as high as its words, and no lower than a cell of the list. `fill` is the method of a
/// row that writes a line into it; the pattern of the list's cells measures them all.
template <auto fill, class Row>
void ShowChatLines(VirtualList& list, Row& pattern, std::vector<std::shared_ptr<ChannelChatData>> lines) {
    const auto kept = std::make_shared<const decltype(lines)>(std::move(lines));
    const auto at = [kept](int index) -> const ChannelChatData& { return *(*kept)[size_t(index)]; };
    list.SetSource({
        .count = [kept] { return int(kept->size()); },
        .fill = [at](SceneObject& cell, int index) { (cell.Get<Row>()->*fill)(at(index)); },
        .length = [&list, &pattern, at](int i) { return std::max(pattern.HeightOf(at(i)), list.CellSize().y); },
        .key = [at](int index) { return HeightKeyOf(at(index)); },
    });
    list.Refresh();
}

}  // namespace client
