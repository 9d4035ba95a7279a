/*
 * Passes a page's address on to Device::OpenAddress and returns its answer.
 */
#include "engine/device/web_page.h"

#include "engine/device/device.h"

namespace engine {

bool WebPage::Load(const std::string& address) {
    return Device::OpenAddress(address);
}

}  // namespace engine
