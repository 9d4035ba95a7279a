#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>

#include "engine/task/task.h"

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

/// A message to agree to.
class EConfirmMessageUI : public EventBase {
 public:
    using EventBase::EventBase;
    void Emit(std::string title, std::string text, std::function<void()> confirm);

 private:
    void Open() override;

    std::string e_confirmTitleText, e_confirmMessageText;
    std::function<void()> e_confirmAction;
};

/// A question with two answers.
class EDoubleCheckUI : public EventBase {
 public:
    using EventBase::EventBase;
    void Emit(std::string title, std::string text, std::function<void()> confirm, std::function<void()> cancel,
              std::string confirmText = {}, std::string cancelText = {});

 private:
    void Open() override;

    std::string e_title, e_text, e_confirm_str, e_cancel_str;
    std::function<void()> e_confirm, e_cancel;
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
