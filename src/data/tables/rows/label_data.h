#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// A word by which players describe themselves. Text id: `tag_text_id`.
struct label_data {
    int label_id = 0;
    std::string tag_text_id;

    RECORD(label_data, label_id, tag_text_id)
};

}  // namespace client
