#pragma once

#include "meta/inventory/packet_data.h"

namespace client {

/// Offers the player more room in that storage, for the premium currency.
void CheckAddCapcity(BagData::Storage storage);

}  // namespace client
