#pragma once

#include <memory>
#include <string>
#include <vector>

namespace client {

class ActionManager;

/// Something that goes on for a while: its own work, and with it the actions that it began. It can be run again.
class ActionBase {
 public:
    virtual ~ActionBase() = default;

    std::string uid;   ///< by which its manager finds it
    std::string name;  ///< for the log

    void SetActionMgr(ActionManager* manager) { actionMgr = manager; }
    /// In seconds; below 0 it goes on until MarkAsDone. Without any it ends in its first update.
    void SetDuration(float seconds) { duration = seconds; }

    void RunStart();
    /// Begins without a word: neither OnStart nor the log hears of it.
    void Init();
    void Reset();
    void RunUpdate(float dt);
    /// Its own work is done; what it began may go on.
    void MarkAsDone();
    void MarkAllDone();

    /// Begins at once, and is updated after this one's own work.
    void AddSubAction(std::shared_ptr<ActionBase> action);
    bool IsSubActionAllDone() const;

    bool IsStarted() const { return isStarted; }
    bool IsDone() const { return allDone; }
    /// Whether its time is up.
    bool CheckAndReduceTime() const { return duration > -1 && timeElapsed >= duration; }
    /// Beyond 1 when it takes longer than it should.
    float GetTimeElapsedRatio() const { return duration > 0 ? timeElapsed / duration : 0; }

 protected:
    virtual void OnStart() {}
    virtual void OnUpdate([[maybe_unused]] float dt) {}
    virtual void OnDone() {}

    ActionManager* actionMgr = nullptr;

 private:
    bool isStarted = false, isDone = false, allDone = false;
    float duration = 0, timeElapsed = 0;
    std::vector<std::shared_ptr<ActionBase>> subActions;
};

/// Runs actions; its owner updates it once a frame. Actions may begin and end others meanwhile.
class ActionManager {
 public:
    using ActionPtr = std::shared_ptr<ActionBase>;

    void OnUpdate(float dt);
    /// At once, in the place of all others: they are dropped without a word.
    void RunAction(ActionPtr action);
    /// Beside the others, from the end of the next update on.
    void QueueAction(ActionPtr action);
    /// Ends the first one with that id.
    void RemoveAction(const std::string& uid);
    void Release();

 private:
    void Start(const ActionPtr& action);

    std::vector<ActionPtr> running, queue;
};

}  // namespace client
