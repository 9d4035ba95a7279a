#include "app/common_services.h"

#include "core/notify_proxy.h"

namespace client {

NotifyProxy& CommonServices::NotifyProxy() {
    return ServiceInstance::Default().GetService<client::NotifyProxy>();
}

}  // namespace client
