#pragma once

#include "engine/ui/template_rows.h"
#include "meta/shop/screens/gacha_widgets.h"
#include "ui/framework/covered_request.h"
#include "ui/framework/ui_base.h"
#include "ui/widgets/buttons/button_plus.h"
#include "ui/widgets/turning_content.h"

namespace DataPacket {
struct CGacha;
}

namespace client {

class NoticeItem;
class TokenInfo;
enum class TutorialMark;

/// The tab of a pool.
class GachaTab : public Component {
    DESCRIBE(GachaTab, Component, FIELDS(toggle, textOn, textOff, eventImage, notice))

 public:
    void Show(const wishing_pool_data& pool);

    Ref<Toggle> toggle;

 private:
    Ref<Label> textOn, textOff;
    Ref<SceneObject> eventImage;
    Ref<NoticeItem> notice;
};

/// The wishing springs, from which the player draws pets and things: a tab for each pool that is open.
class GachaUI : public UIBase {
    DESCRIBE(GachaUI, UIBase,
             FIELDS(ROW(tab), mobiInfo, topTicketInfo, wishTokenInfo, poolView, bannerBg, period, timeStart, timeEnd,
                    bonusBtn, bonusProgress, bonusNotice, detailBtn, recordBtn, helpBtn, shopBtn, one, ten))

 public:
    /// At the press of a button here, or beside what the last draw brought. It comes to one draw, however quickly that
    /// is pressed again.
    void Draw(const wishing_pool_data& pool, GachaponType type);
    /// Takes what a pool offers first.
    void AcceptOffer(const wishing_pool_data& pool);

 private:
    void InitOnceEvents() override;
    void OnShow(const Arg&) override;
    void OnDisplay() override;
    void OnHide() override;
    void OnClose() override { OnHide(); }
    bool UseDefaultBackTransition() const override { return true; }

    void ShowPools(const wishing_pool_data* wanted);
    void RefreshPools() { ShowPools(pool); }
    /// Over when its picture is there.
    Task<> ShowPool(const wishing_pool_data& chosen);
    Task<> ShowBackground(std::string name);
    void ShowPeriod();

    Task<> AskAndDraw(wishing_pool_data from, GachaponType type);
    void Send(const wishing_pool_data& to, int cmd, std::vector<int> data);
    /// Opens what an answer leads to, also when nobody waits for it any more.
    void OpenAnswer(const AsyncAction& open);
    void OnGacha(const DataPacket::CGacha& packet);
    void Reveal(const std::string& eventId);
    void OnOfferAccepted();

    void ShowDetail();
    void ShowRecord();
    void ShowBonus();

    void MakeReviewDue(TutorialMark mark);
    void OnShowEvaluateMsg();

    Ref<GachaTab> tab;
    TemplateRows<GachaTab> tabs{tab};
    Ref<TokenInfo> mobiInfo, wishTokenInfo;
    Ref<TurningContent> poolView;
    Ref<SceneObject> topTicketInfo, bannerBg, period;
    Ref<Label> timeStart, timeEnd;
    Ref<GachaProgress> bonusProgress;
    Ref<NoticeItem> bonusNotice;
    Ref<ButtonPlus> bonusBtn, detailBtn, recordBtn, helpBtn, shopBtn;
    Ref<GachaDrawButton> one, ten;

    std::vector<const wishing_pool_data*> pools;  ///< in the order of their tabs
    const wishing_pool_data* pool = nullptr;
    Ref<SceneObject> background;
    std::string backgroundName;
    Generation backgrounds{this};
    bool isReviewDue = false;  ///< once the player has seen what he drew
    CoveredRequest drawing{this};
    Subscriptions subscriptions{this};
};

}  // namespace client
