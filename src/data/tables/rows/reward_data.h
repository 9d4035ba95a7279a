/*
 * Holds one reward as a flat row of an id and 50 numbered slots. A slot is spread over two fields
 * that only their shared number ties together, a string for the item and an int for its amount.
 * The struct declares all ids first and then all amounts, while the RECORD line brings each pair
 * back together.
 */
#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// A reward: up to 50 items with their amounts.
struct reward_data {
    std::string reward_id;
    // Separate members, not an array, so code cannot index them by slot number; a new slot needs
    // an id here, an amount below and both names in the RECORD list.
    std::string item_id_1, item_id_2, item_id_3, item_id_4, item_id_5, item_id_6, item_id_7, item_id_8, item_id_9,
        item_id_10, item_id_11, item_id_12, item_id_13, item_id_14, item_id_15, item_id_16, item_id_17, item_id_18,
        item_id_19, item_id_20, item_id_21, item_id_22, item_id_23, item_id_24, item_id_25, item_id_26, item_id_27,
        item_id_28, item_id_29, item_id_30, item_id_31, item_id_32, item_id_33, item_id_34, item_id_35, item_id_36,
        item_id_37, item_id_38, item_id_39, item_id_40, item_id_41, item_id_42, item_id_43, item_id_44, item_id_45,
        item_id_46, item_id_47, item_id_48, item_id_49, item_id_50;
    // An amount belongs to the id with the same number: item_amount_7 counts item_id_7. A slot
    // that nothing fills keeps an empty id and the amount 0.
    int item_amount_1 = 0, item_amount_2 = 0, item_amount_3 = 0, item_amount_4 = 0, item_amount_5 = 0,
        item_amount_6 = 0, item_amount_7 = 0, item_amount_8 = 0, item_amount_9 = 0, item_amount_10 = 0,
        item_amount_11 = 0, item_amount_12 = 0, item_amount_13 = 0, item_amount_14 = 0, item_amount_15 = 0,
        item_amount_16 = 0, item_amount_17 = 0, item_amount_18 = 0, item_amount_19 = 0, item_amount_20 = 0,
        item_amount_21 = 0, item_amount_22 = 0, item_amount_23 = 0, item_amount_24 = 0, item_amount_25 = 0,
        item_amount_26 = 0, item_amount_27 = 0, item_amount_28 = 0, item_amount_29 = 0, item_amount_30 = 0,
        item_amount_31 = 0, item_amount_32 = 0, item_amount_33 = 0, item_amount_34 = 0, item_amount_35 = 0,
        item_amount_36 = 0, item_amount_37 = 0, item_amount_38 = 0, item_amount_39 = 0, item_amount_40 = 0,
        item_amount_41 = 0, item_amount_42 = 0, item_amount_43 = 0, item_amount_44 = 0, item_amount_45 = 0,
        item_amount_46 = 0, item_amount_47 = 0, item_amount_48 = 0, item_amount_49 = 0, item_amount_50 = 0;

    // The order differs from the declarations: after reward_id, slot n has its id at place 2n and
    // its amount at 2n + 1. Slot 1 is at 2 and 3, slot 50 at 100 and 101, which makes 101 fields
    // in all. Keep the pairs together when changing the list.
    RECORD(reward_data, reward_id, item_id_1, item_amount_1, item_id_2, item_amount_2, item_id_3, item_amount_3,
           item_id_4, item_amount_4, item_id_5, item_amount_5, item_id_6, item_amount_6, item_id_7, item_amount_7,
           item_id_8, item_amount_8, item_id_9, item_amount_9, item_id_10, item_amount_10, item_id_11, item_amount_11,
           item_id_12, item_amount_12, item_id_13, item_amount_13, item_id_14, item_amount_14, item_id_15,
           item_amount_15, item_id_16, item_amount_16, item_id_17, item_amount_17, item_id_18, item_amount_18,
           item_id_19, item_amount_19, item_id_20, item_amount_20, item_id_21, item_amount_21, item_id_22,
           item_amount_22, item_id_23, item_amount_23, item_id_24, item_amount_24, item_id_25, item_amount_25,
           item_id_26, item_amount_26, item_id_27, item_amount_27, item_id_28, item_amount_28, item_id_29,
           item_amount_29, item_id_30, item_amount_30, item_id_31, item_amount_31, item_id_32, item_amount_32,
           item_id_33, item_amount_33, item_id_34, item_amount_34, item_id_35, item_amount_35, item_id_36,
           item_amount_36, item_id_37, item_amount_37, item_id_38, item_amount_38, item_id_39, item_amount_39,
           item_id_40, item_amount_40, item_id_41, item_amount_41, item_id_42, item_amount_42, item_id_43,
           item_amount_43, item_id_44, item_amount_44, item_id_45, item_amount_45, item_id_46, item_amount_46,
           item_id_47, item_amount_47, item_id_48, item_amount_48, item_id_49, item_amount_49, item_id_50,
           item_amount_50)
};

}  // namespace client
