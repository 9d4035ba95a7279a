/*
 * Keeps dialogs under fixed numbers, so that data can open one by its number alone. The
 * constructor fills the map; after that a caller fetches an event by type and calls its Emit, or
 * runs it through DirectCall. Both ways end in HandleEvent, which logs and calls the virtual Open.
 * Emit first stores its question in the event and Open takes it out again, so a question serves
 * one opening.
 */
#include "ui/system/event_center.h"

#include "core/colorize.h"
#include "engine/base/log.h"
#include "engine/base/process_state.h"

namespace client {

namespace {
ProcessState<EventCenter> center;
}

void EventBase::HandleEvent() {
    LogIn(Colorize::Cyan, "【Handle Event】 -> FuncId: {}", funcId);
    Open();
}

EventCenter& EventCenter::GetInstance() {
    return *center;
}

EventCenter::EventCenter() {
    LogIn(Colorize::Green, "[註冊全部 EventCenter]");
    Register(std::make_unique<EventRegister::EDoubleCheckUI>(EDoubleCheckUI));
    Register(std::make_unique<EventRegister::EItemPopupUI>(EItemPopupUI));
    Register(std::make_unique<EventRegister::EConfirmMessageUI>(EConfirmMessageUI));
}

void EventCenter::Register(std::unique_ptr<EventBase> event) {
    Log::Info("EventCenter 註冊事件: {}", event->FuncId());
    // A number that is already taken keeps its first event, and the new one is destroyed when this
    // returns.
    events.try_emplace(event->FuncId(), std::move(event));
}

void EventCenter::DirectCall(int funcId) const {
    const auto found = events.find(funcId);
    if (found == events.end()) return;
    Log::Info("EventCenter 直接呼叫事件: {}", funcId);
    found->second->HandleEvent();
}

namespace EventRegister {

void ConfirmEvent::Ask(ConfirmMessageArgs question) {
    asked = std::move(question);
    HandleEvent();
}

void ConfirmEvent::Open() {
    // The store is emptied before the dialog opens, so a question asked from within that call is
    // not wiped afterwards.
    ShowConfirm(std::exchange(asked, {}));
}

void EConfirmMessageUI::Emit(std::string title, std::string text, std::function<void()> confirm) {
    Ask({.title = std::move(title), .content = std::move(text), .confirm = std::move(confirm)});
}

void EDoubleCheckUI::Emit(std::string title, std::string text, std::function<void()> confirm,
                          std::function<void()> cancel, std::string confirmText, std::string cancelText) {
    Ask({.title = std::move(title),
         .content = std::move(text),
         .confirm = std::move(confirm),
         .cancel = std::move(cancel),
         .confirmText = std::move(confirmText),
         .cancelText = std::move(cancelText)});
}

}  // namespace EventRegister

}  // namespace client
