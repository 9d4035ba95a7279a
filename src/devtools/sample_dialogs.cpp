#include "core/string_tool.h"
#include "engine/scene/register.h"
#include "ui/framework/ui_base.h"
#include "ui/system/confirm_dialogs.h"

/// Opens the dialogs of the system with something in them: `./play --screen SampleConfirmMessage`.
namespace client {
namespace {

using namespace engine;

/// One sample for each dialog; it shows nothing itself.
template <void (*open)()>
class SampleDialog : public Component {
 private:
    void Created() override { open(); }
};

void OpenMessage() {
    ShowConfirm({.title = "放生幻獸",
                 .isAlert = true,
                 .content = "放生後無法復原，確定要放生赤尾獸嗎？\nYou will get these things in return:",
                 .items = {Item("IT00002", 500), Item("IT00018", 3), Item("IT00700", 12)},
                 .confirm = [] {}});
}
void OpenOptions() {
    AskOptions(
        {.title = "訓練師", .content = "今天想做什麼呢？", .optionTexts = {"學習技能", "Ask about the island", "離開"}})
        .Forget();
}
void OpenSpend() {
    ShowConfirm({.title = "加速孵化",
                 .itemId = "IT00001",
                 .amountOwned = 30,
                 .amountSpent = 50,
                 .content = "立即完成孵化？",
                 .contentDisable = "還差 20 顆寶石",
                 .confirmDisable = [] {}});
}

class SampleConfirmMessage : public SampleDialog<OpenMessage> {
    DESCRIBE(SampleConfirmMessage, Component)
};
REGISTER(SampleConfirmMessage)
class SampleConfirmOptions : public SampleDialog<OpenOptions> {
    DESCRIBE(SampleConfirmOptions, Component)
};
REGISTER(SampleConfirmOptions)
class SampleConfirmSpend : public SampleDialog<OpenSpend> {
    DESCRIBE(SampleConfirmSpend, Component)
};
REGISTER(SampleConfirmSpend)

}  // namespace
}  // namespace client
