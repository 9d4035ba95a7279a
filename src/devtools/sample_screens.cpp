#include "engine/scene/register.h"
#include "engine/ui/generated/panel_art.h"
#include "engine/ui/image.h"
#include "engine/ui/input_field.h"
#include "engine/ui/label.h"
#include "engine/ui/slider.h"

/// Screens without a game behind them, to look at what is generated from a class's description:
/// `./play --screen SampleGiftUI`.
namespace client {
namespace {

using namespace engine;

/// Fills a list with copies of its inactive template.
template <class Row, class Show>
void FillRows(const Ref<Row>& pattern, int count, Show show) {
    for (int i = 0; i < count; ++i) {
        auto& row = pattern->Object().Copy(pattern->Object().Parent());
        show(*row.template Get<Row>(), i);
        row.SetActive(true);
    }
}

class SampleGiftRow : public Component {
    DESCRIBE(SampleGiftRow, Component, FIELDS(icon, title, note, amount))

 public:
    void Show(int index) {
        static const char* const titles[] = {"赤尾獸的蛋", "Golden feather", "森林之鑰（限時）",
                                             "訓練點數",   "覺醒石",         "靈魂碎片"};
        static const char* const notes[] = {"孵化後可得到一隻怪物",       "Raises loyalty by 20", "僅能在活動期間使用",
                                            "可用於培養力量、體力與技術", "讓怪物進入下一個階段", "合成時需要"};
        icon->SetSprite(PanelArt::Egg(index));
        title->SetText(titles[index % 6]);
        note->SetText(notes[index % 6]);
        amount->SetText("× " + std::to_string(index * 3 + 1));
    }

 private:
    Ref<Image> icon;
    Ref<Label> title, note, amount;
};
REGISTER(SampleGiftRow)

class SampleGiftUI : public Component {
    DESCRIBE(SampleGiftUI, Component,
             FIELDS(monsterIcon, NAME(monsterName), remaining, loyalty, playerName, region, notifyMe, musicVolume,
                    ROW(giftRow), claimAll, openShop),
             OPERATIONS(ShowRules, InviteFriend, OnBack))

 private:
    void Created() override {
        monsterName->SetText("赤尾獸");
        remaining->SetText("剩餘 <color=#DC2626>2</color> / 3");
        loyalty->SetSize(0.62f);
        region->SetOptions({"繁體中文", "English"});
        notifyMe->SetOn(true);
        musicVolume->SetValue(0.6f);
        FillRows(giftRow, 40, [](SampleGiftRow& row, int index) { row.Show(index); });
        claimAll->OnClick(&SampleGiftUI::ClaimAll, this);
    }
    void ClaimAll() {
        remaining->SetText("剩餘 0 / 3");
        claimAll->SetInteractable(false);
    }
    void ShowRules() { remaining->SetText("每天可以領取三次禮物，午夜重新計算；未領取的次數不會保留到第二天。"); }
    void InviteFriend() { notifyMe->SetOn(!notifyMe->IsOn()); }
    void OnBack() { Object().Destroy(); }

    Ref<Image> monsterIcon;
    Ref<Label> monsterName, remaining;
    Ref<ScrollBar> loyalty;
    Ref<InputField> playerName;
    Ref<Dropdown> region;
    Ref<Toggle> notifyMe;
    Ref<Slider> musicVolume;
    Ref<SampleGiftRow> giftRow;
    Ref<Button> claimAll, openShop;
};
REGISTER(SampleGiftUI)

class SampleItemCell : public Component {
    DESCRIBE(SampleItemCell, Component, FIELDS(icon, amount))

 public:
    void Show(int index) {
        icon->SetSprite(PanelArt::Egg(7 * index / 3));
        amount->SetText(std::to_string(index * index % 23 + 1));
    }

 private:
    Ref<Image> icon;
    Ref<Label> amount;
};
REGISTER(SampleItemCell)

class SampleBagUI : public Component {
    DESCRIBE(SampleBagUI, Component, FIELDS(itemIcon, NAME(itemName), owned, description, ROW(itemCell)),
             OPERATIONS(UseItem, SellItem, SortItems, OnBack))

 private:
    void Created() override {
        itemName->SetText("Golden feather");
        owned->SetText("13");
        description->SetText("使用後可讓怪物的忠誠度提高 20 點，每天最多使用三次。");
        FillRows(itemCell, 60, [](SampleItemCell& cell, int index) { cell.Show(index); });
    }
    void UseItem() { owned->SetText("12"); }
    void SellItem() {}
    void SortItems() {}
    void OnBack() { Object().Destroy(); }

    Ref<Image> itemIcon;
    Ref<Label> itemName, owned, description;
    Ref<SampleItemCell> itemCell;
};
REGISTER(SampleBagUI)

class SampleMonsterUI : public Component {
    DESCRIBE(SampleMonsterUI, Component,
             FIELDS(NAME(monsterName), description, portrait, COUNT(facts, 14), COUNT(pictures, 5), COUNT(flags, 6),
                    COUNT(levels, 5), COUNT(gauges, 4), COUNT(inputs, 5), ROW(skillRow), ROW(equipmentRow)),
             OPERATIONS(Train, Awaken, Feed, Rename, Release, ChangeSkill, ChangeEquipment, ShareToFriends, SendToTeam,
                        ViewHistory, OnHelp, ResetPoints, OnBack))

 private:
    void Created() override {
        monsterName->SetText("赤尾獸");
        description->SetText(
            "怪物的<color=#DC2626>忠誠度</color>過低時，可能會拒絕訓練。Feed it well，並且多陪伴牠（每天三次）。");
        for (size_t i = 0; i < facts.size(); ++i) facts[i]->SetText(std::to_string(i * i * 37 + 12));
        for (size_t i = 0; i < gauges.size(); ++i) gauges[i]->SetSize(0.9f - 0.13f * float(i));
        FillRows(skillRow, 12, [](SampleGiftRow& row, int index) { row.Show(index); });
        FillRows(equipmentRow, 40, [](SampleGiftRow& row, int index) { row.Show(index + 3); });
    }
    void Train() {}
    void Awaken() {}
    void Feed() {}
    void Rename() {}
    void Release() {}
    void ChangeSkill() {}
    void ChangeEquipment() {}
    void ShareToFriends() {}
    void SendToTeam() {}
    void ViewHistory() {}
    void OnHelp() {}
    void ResetPoints() {}
    void OnBack() { Object().Destroy(); }

    Ref<Label> monsterName, description;
    Ref<Image> portrait;
    std::vector<Ref<Label>> facts;
    std::vector<Ref<Image>> pictures;
    std::vector<Ref<Toggle>> flags;
    std::vector<Ref<Slider>> levels;
    std::vector<Ref<ScrollBar>> gauges;
    std::vector<Ref<InputField>> inputs;
    Ref<SampleGiftRow> skillRow, equipmentRow;
};
REGISTER(SampleMonsterUI)

class SampleLeaveUI : public Component {
    DESCRIBE(SampleLeaveUI, Component, OPERATIONS(Confirm, Cancel))

 private:
    void Confirm() { Object().Destroy(); }
    void Cancel() { Object().Destroy(); }
};
REGISTER(SampleLeaveUI)

}  // namespace
}  // namespace client
