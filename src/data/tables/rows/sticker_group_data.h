/*
 * Holds one group of chat stickers as a flat row: the group's id, a preview and 20 numbered
 * sticker ids, all of them strings.
 */
#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// Stickers for the chat.
struct sticker_group_data {
    std::string sticker_group_id, sticker_preview_cid;
    // Strings start out empty without an initialiser, so a group with fewer than 20 stickers
    // leaves empty ids in the slots it does not fill.
    std::string sticker_id_1, sticker_id_2, sticker_id_3, sticker_id_4, sticker_id_5, sticker_id_6, sticker_id_7,
        sticker_id_8, sticker_id_9, sticker_id_10, sticker_id_11, sticker_id_12, sticker_id_13, sticker_id_14,
        sticker_id_15, sticker_id_16, sticker_id_17, sticker_id_18, sticker_id_19, sticker_id_20;

    RECORD(sticker_group_data, sticker_group_id, sticker_preview_cid, sticker_id_1, sticker_id_2, sticker_id_3,
           sticker_id_4, sticker_id_5, sticker_id_6, sticker_id_7, sticker_id_8, sticker_id_9, sticker_id_10,
           sticker_id_11, sticker_id_12, sticker_id_13, sticker_id_14, sticker_id_15, sticker_id_16, sticker_id_17,
           sticker_id_18, sticker_id_19, sticker_id_20)
};

}  // namespace client
