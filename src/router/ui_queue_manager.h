#pragma once

#include <deque>

#include "core/singleton_base.h"
#include "core/subscriptions.h"

namespace client {

/// Opens things by name one after the other, and only while the player is free. Whatever was opened tells
/// CheckUiQueueFlag at its end.
class UiQueueManager : public SingletonBase<UiQueueManager> {
    DESCRIBE(UiQueueManager, SingletonBase<UiQueueManager>)

 public:
    void SetQueueData(const std::string& queueId) { queueList.push_back(queueId); }
    /// Lets the next one come, or ends when there is none.
    void CheckUiQueueFlag();

    std::function<void()> Action;  ///< run when all have been opened

 private:
    void OnAwake() override;
    void FixedUpdate() override { TryPlayNext(); }
    void TryPlayNext();

    std::deque<std::string> queueList;
    bool isShowQueue = false;
    Subscriptions subscriptions{this};
};

}  // namespace client
