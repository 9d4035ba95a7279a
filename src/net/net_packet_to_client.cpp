/*
 * Gives the packet base class its destructor in one place.
 */
#include "net/net_packet_to_client.h"

namespace client {

NetPacketToClient::~NetPacketToClient() = default;

}  // namespace client
