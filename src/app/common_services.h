#pragma once

namespace client {

class NotifyProxy;

/// The hub through which every part reaches the long-lived managers and services. What is made here is made on first
/// use and stays for the whole run; singletons that stand in a scene are null while they don't.
class CommonServices {
 public:
    static client::NotifyProxy& NotifyProxy();
};

}  // namespace client
