#pragma once

#include "core/subscriptions.h"
#include "ui/framework/covered_request.h"
#include "ui/framework/ui_base.h"

namespace engine {
class VirtualList;
}

namespace client {

class ButtonPlus;
class MailDetail;
class ScrollFocusController;
struct MailData;
struct MailDetailData;

/// The player's letters, and one of them opened. He takes what lies in them, and throws them away.
class MailUI : public UIBase {
    DESCRIBE(MailUI, UIBase,
             FIELDS(scroll, scrollFocus, noneMail, QuantityTxt, QuantityMaxTxt, deleteAllBtn, ClaimAllBtn, mailDetail),
             OPERATIONS(ClickInfoBtn))

 private:
    void InitOnceEvents() override;
    void OnShow(const Arg&) override;
    void OnClose() override;
    bool UseDefaultBackTransition() const override { return true; }

    void OnList();
    void OnDetail(const MailDetailData& opened);
    void OnDeleted(const std::string& mailId);

    void Refresh();
    void RefreshButtons();
    void Read(const std::string& mailId);
    void Ask(int cmd, const std::string& mailId = {});
    void AskToDelete(int cmd, const char* question);
    void ClickInfoBtn();

    Ref<VirtualList> scroll;
    Ref<ScrollFocusController> scrollFocus;
    Ref<SceneObject> noneMail;
    Ref<Label> QuantityTxt, QuantityMaxTxt;
    Ref<ButtonPlus> deleteAllBtn, ClaimAllBtn;
    Ref<MailDetail> mailDetail;

    CoveredRequest reading{this};
    CoveredRequest changing{this};  // takes or throws away; one thing at a time
    Subscriptions subscriptions{this};
};

}  // namespace client
