#include "core/string_tool.h"
#include "engine/base/process_state.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "notices/notice_item.h"

/// How a red dot gets its condition, and how it hears that it is to look again: `./play --screen NoticeDemo`.
namespace client {
namespace {

struct Wallet {
    int coin = 0;
};
ProcessState<Wallet> wallet;

// Beside those of the game, whose conditions would stay.
constexpr NoticeId TplCoinInWallet{-1}, TplCoinIsEven{-2};

class NoticeDemo : public Component {
    DESCRIBE(NoticeDemo, Component, FIELDS(coin, COUNT(noticeItems, 3)),
             OPERATIONS(IncreaseCoin, DecreaseCoin, ResetCoin))

 private:
    void Created() override {
        auto& notices = NoticeManager::GetInstance();
        notices.RegisterCondition(TplCoinInWallet, [](const NoticeData&) { return wallet->coin > 0; });
        notices.RegisterCondition(TplCoinIsEven,
                                  [](const NoticeData&) { return wallet->coin > 0 && wallet->coin % 2 == 0; });
        noticeItems[0]->RegisterNotice({{TplCoinInWallet}, {TplCoinIsEven}});
        noticeItems[1]->RegisterNotice({{TplCoinInWallet}});
        noticeItems[2]->RegisterNotice({{TplCoinIsEven}});
        ResetCoin();
    }
    void IncreaseCoin() { SetCoin(wallet->coin + 1); }
    void DecreaseCoin() { SetCoin(wallet->coin - 1); }
    void ResetCoin() { SetCoin(0); }
    void SetCoin(int count) {
        wallet->coin = count;
        coin->SetText("$" + ToText(count));
        NoticeManager::GetInstance().Notify({TplCoinInWallet, TplCoinIsEven});
    }

    Ref<Label> coin;
    std::vector<Ref<NoticeItem>> noticeItems;
};
REGISTER(NoticeDemo)

}  // namespace
}  // namespace client
