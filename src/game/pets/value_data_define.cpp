/*
 * Looks up how an attribute is shown and splits group codes into single ones.
 */
#include "game/pets/value_data_define.h"

#include <map>

#include "app/assets/json_convert_utility.h"

namespace client {

const ValueDefine& ValueDataDefine::Of(const engine::TextAsset& asset, int code) {
    // Parsed by the first call only; later calls use that result, whatever asset they pass.
    static const auto define = JsonConvertUtility::DeserializeObject<ValueDataDefine>(asset.text);
    // Code 1 is at index 0. Code 0 wraps to a huge index, at which at() raises.
    return define.datas.at(size_t(code - 1));
}

std::vector<int> ValueDataDefine::SingleCodes(int code) {
    constexpr int singles = 22;
    static const std::map<int, std::vector<int>> groups{
        {23, {3, 4, 5, 6, 7}}, {24, {3, 5}}, {25, {4, 6}}, {26, {10, 11, 12, 13}}, {27, {14, 15, 16, 17}}};
    const auto group = groups.find(code);
    if (group != groups.end()) return group->second;
    return code >= 1 && code <= singles ? std::vector{code} : std::vector<int>();
}

}  // namespace client
