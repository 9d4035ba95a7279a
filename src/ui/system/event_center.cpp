#include "ui/system/event_center.h"

#include "core/colorize.h"
#include "engine/base/log.h"
#include "engine/base/process_state.h"
#include "ui/system/confirm_dialogs.h"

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
    events.try_emplace(event->FuncId(), std::move(event));
}

void EventCenter::DirectCall(int funcId) const {
    const auto found = events.find(funcId);
    if (found == events.end()) return;
    Log::Info("EventCenter 直接呼叫事件: {}", funcId);
    found->second->HandleEvent();
}

namespace EventRegister {

void EConfirmMessageUI::Emit(std::string title, std::string text, std::function<void()> confirm) {
    e_confirmTitleText = std::move(title);
    e_confirmMessageText = std::move(text);
    e_confirmAction = std::move(confirm);
    HandleEvent();
}

void EConfirmMessageUI::Open() {
    ShowConfirm(ConfirmMessageArgs{.title = std::exchange(e_confirmTitleText, {}),
                                   .content = std::exchange(e_confirmMessageText, {}),
                                   .confirm = std::exchange(e_confirmAction, {})});
}

void EDoubleCheckUI::Emit(std::string title, std::string text, std::function<void()> confirm,
                          std::function<void()> cancel, std::string confirmText, std::string cancelText) {
    e_title = std::move(title);
    e_text = std::move(text);
    e_confirm = std::move(confirm);
    e_cancel = std::move(cancel);
    e_confirm_str = std::move(confirmText);
    e_cancel_str = std::move(cancelText);
    HandleEvent();
}

void EDoubleCheckUI::Open() {
    ShowConfirm(ConfirmMessageArgs{.title = std::exchange(e_title, {}),
                                   .content = std::exchange(e_text, {}),
                                   .confirm = std::exchange(e_confirm, {}),
                                   .cancel = std::exchange(e_cancel, {}),
                                   .confirmText = std::exchange(e_confirm_str, {}),
                                   .cancelText = std::exchange(e_cancel_str, {})});
}

}  // namespace EventRegister

}  // namespace client
