/*
 * Holds one purchasable product as a plain row: the struct gives the fields their defaults, and
 * the RECORD line names the same 19 fields in the same order.
 */
#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// What players buy for money. `gift_reward` lists several entries separated by commas. Text id: `gift_tag`.
struct product_data {
    std::string product_id;
    // The zeros matter: without them these numbers would be indeterminate in a default-initialised
    // row.
    int twd_cost = 0, buy_type = 0, buy_amount = 0, permanent_receive = 0, receive_type = 0, receive_amount = 0;
    std::string gift_reward, gift_tag;
    int normal_recharge = 0, first_recharge = 0;
    std::string product_name, product_description, product_icon;
    int deadline = 0, Instant_valuable_mobi = 0, day_free_mobi = 0;
    std::string product_effect, event_id;

    RECORD(product_data, product_id, twd_cost, buy_type, buy_amount, permanent_receive, receive_type, receive_amount,
           gift_reward, gift_tag, normal_recharge, first_recharge, product_name, product_description, product_icon,
           deadline, Instant_valuable_mobi, day_free_mobi, product_effect, event_id)
};

}  // namespace client
