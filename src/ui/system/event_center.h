#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>

#include "engine/task/task.h"
#include "ui/system/confirm_dialogs.h"

namespace client {

/// Something that data may name by a number: a dialog with what it is to say.
class EventBase {
 public:
    explicit EventBase(int funcId) : funcId(funcId) {}
    virtual ~EventBase() = default;

    int FuncId() const { return funcId; }
    /// Runs it with what it holds, which it then forgets.
    void HandleEvent();

 private:
    virtual void Open() = 0;

    int funcId;
};

/// The events that dialogues and servers call by number.
class EventCenter : public engine::ProcessWide {
 public:
    static constexpr int EDoubleCheckUI = 100007, EItemPopupUI = 100008, EConfirmMessageUI = 100048;

    static EventCenter& GetInstance();
    EventCenter();

    /// Null for an unknown number, or an event of another class.
    template <class Event>
    Event* GetEvent(int funcId) const {
        const auto found = events.find(funcId);
        return found == events.end() ? nullptr : dynamic_cast<Event*>(found->second.get());
    }
    /// Runs it with what it holds; does nothing for an unknown number.
    void DirectCall(int funcId) const;

 private:
    void Register(std::unique_ptr<EventBase> event);

    std::map<int, std::unique_ptr<EventBase>> events;
};

namespace EventRegister {

/// Asks by the confirm dialog.
class ConfirmEvent : public EventBase {
 public:
    using EventBase::EventBase;

 protected:
    void Ask(ConfirmMessageArgs question);

 private:
    void Open() override;

    ConfirmMessageArgs asked;
};

/// A message to agree to.
class EConfirmMessageUI : public ConfirmEvent {
 public:
    using ConfirmEvent::ConfirmEvent;
    void Emit(std::string title, std::string text, std::function<void()> confirm);
};

/// A question with two answers.
class EDoubleCheckUI : public ConfirmEvent {
 public:
    using ConfirmEvent::ConfirmEvent;
    void Emit(std::string title, std::string text, std::function<void()> confirm, std::function<void()> cancel,
              std::string confirmText = {}, std::string cancelText = {});
};

/// Data names it, but it opens nothing.
class EItemPopupUI : public EventBase {
 public:
    using EventBase::EventBase;

 private:
    void Open() override {}
};

}  // namespace EventRegister

}  // namespace client
