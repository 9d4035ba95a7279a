#pragma once

#include <string>
#include <vector>

#include "engine/asset/assets.h"

namespace client {

/// What players see of an attribute.
struct ValueDefine {
    std::string QQID;  ///< its name, a text id
    std::string icon;
    RECORD(ValueDefine, QQID, icon)
};

/// The names and signs of attributes, which tables give by their codes from 1 on.
struct ValueDataDefine {
    std::vector<ValueDefine> datas;
    RECORD(ValueDataDefine, datas)

    /// As the asset of a screen has it. Raises for a code that it lacks.
    static const ValueDefine& Of(const engine::TextAsset& asset, int code);
    /// Some codes stand for several attributes, and those that nobody has defined for none.
    static std::vector<int> SingleCodes(int code);
};

}  // namespace client
