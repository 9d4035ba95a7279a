/*
 * Fills a range of screens and dialogs with fixed values as soon as each is created. Created
 * writes straight into the members that DESCRIBE names, so those must be bound by then, and hands
 * lists, mostly of numbers from UpTo, to TemplateRows, whose lambda gets a row and its entry. Most
 * rows work out their text, amounts and state from that number alone, so a screen comes out the
 * same each time. Buttons and operations do little more than change a label or toggle, switch
 * parts on and off or destroy the screen's object.
 */
#include <numeric>

#include "engine/scene/register.h"
#include "engine/ui/input_field.h"
#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "engine/ui/template_rows.h"
#include "game/pets/beast_data.h"
#include "render/spine_md.h"
#include "ui/widgets/buttons/count_adjust.h"
#include "ui/widgets/icons/beast_icon.h"
#include "ui/widgets/icons/item_icon.h"
#include "ui/widgets/icons/player_icon.h"
#include "ui/widgets/icons/skill_info.h"

/// One screen of each kind that is generated from its class and a few hints, with something in it and no game behind
/// it:
/// `./play --screen SampleGiftUI`. Their hints are in catalog/UI/, those of their rows in catalog/UI/Widgets/.
namespace client {
namespace {

using namespace engine;

struct Goods {
    const char *id, *name, *note;
};
// The longest that the game's own tables hold in both languages: a row that breaks is to break here.
constexpr Goods goods[] = {{"IT00002", "加速券・十分鐘", "培訓餵食：物防 +0.4%～0.8%"},
                           {"IT00018", "Pinecone Hedgehog Egg", "Brings a creature home, with skills of your choice"},
                           {"IT00500", "焰尾狐邀請函", "可用於培養力量、體力與技術"},
                           {"IT00700", "Hourglass of Lessons", "A coin that gleams violet. It buys almost anything"},
                           {"IT00800", "Leafwing Sparrow Egg", "Stands in for one of its own kind in an awakening"},
                           {"IT50004", "靈魂碎片", "合成時需要"}};
// Both are written by hand and do not follow the table above: longestItem repeats the name in
// goods[1], so a longer name added there has to be copied here too.
constexpr const char *longestCreature = "Pinecone Hedgehog", *longestItem = "Pinecone Hedgehog Egg";

/// As many of them as a sample wants, over and over.
std::vector<int> UpTo(int count) {
    // The cast turns a negative count into a huge size, so callers pass zero or more. UpTo(3) is
    // {0, 1, 2}, and zero gives an empty list.
    std::vector<int> numbers(static_cast<size_t>(count));
    std::iota(numbers.begin(), numbers.end(), 0);
    return numbers;
}

// Numbers start at 1 and come round after twelve: 0 gives BT001, 11 gives BT012 and 12 gives BT001
// again. The index must not be negative, as -1 would come out as BT000.
std::string BeastId(int index) {
    return fmt::format("BT{:03}", index % 12 + 1);
}

// ---- a list, fields and buttons: what a screen is without any layout

class SampleGiftRow : public Component {
    DESCRIBE(SampleGiftRow, Component, FIELDS(icon, title, note, amount))

 public:
    void Show(int index) {
        // The 6 is the number of entries in goods, here and wherever else a row picks one, so it
        // has to change with the table; a larger divisor would read past the end.
        const auto& thing = goods[index % 6];
        icon->SetItem(thing.id);
        title->SetText(thing.name);
        note->SetText(thing.note);
        // Odd rows get a wide amount and even rows a small one that grows, so both stand next to
        // each other: row 1 shows 99999, row 4 shows 13.
        amount->SetText("× " + std::to_string(index % 2 ? 99999 : index * 3 + 1));
    }

 private:
    Ref<ItemIcon> icon;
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
        monsterIcon->SetBeast(BeastId(1));
        monsterName->SetText(longestCreature);
        remaining->SetText("剩餘 <color=#DC2626>2</color> / 3");
        loyalty->SetSize(0.62f);
        region->SetOptions({"繁體中文", "English"});
        notifyMe->SetOn(true);
        musicVolume->SetValue(0.6f);
        gifts.Fill(UpTo(40), [](SampleGiftRow& row, int index) { row.Show(index); });
        claimAll->OnClick(&SampleGiftUI::ClaimAll, this);
    }
    void ClaimAll() {
        remaining->SetText("剩餘 0 / 3");
        claimAll->SetInteractable(false);
    }
    void ShowRules() { remaining->SetText("每天可以領取三次禮物，午夜重新計算；未領取的次數不會保留到第二天。"); }
    void InviteFriend() { notifyMe->SetOn(!notifyMe->IsOn()); }
    void OnBack() { Object().Destroy(); }

    Ref<BeastIcon> monsterIcon;
    Ref<Label> monsterName, remaining;
    Ref<ScrollBar> loyalty;
    Ref<InputField> playerName;
    Ref<Dropdown> region;
    Ref<Toggle> notifyMe;
    Ref<Slider> musicVolume;
    Ref<SampleGiftRow> giftRow;
    Ref<Button> claimAll, openShop;
    // Initialised from giftRow, so it has to be declared after it: members are set up in the order
    // in which they are declared. The same holds for the other TemplateRows in these screens.
    TemplateRows<SampleGiftRow> gifts{giftRow};
};
REGISTER(SampleGiftUI)

// ---- a grid beside what is chosen in it

class SampleBagUI : public Component {
    DESCRIBE(SampleBagUI, Component, FIELDS(itemIcon, NAME(itemName), owned, description, ROW(itemCell)),
             OPERATIONS(UseItem, SellItem, SortItems, OnBack))

 private:
    void Created() override {
        itemIcon->SetItem("IT00018");
        itemName->SetText(longestItem);
        owned->SetText("13");
        description->SetText("使用後可讓怪物的忠誠度提高 20 點，每天最多使用三次。");
        // Seven leaves 1 when divided by 6, so this picks the same good as index % 6. The amount
        // jumps about but is never 0: cell 5 gets 25 % 23 + 1 = 3.
        cells.Fill(UpTo(60),
                   [](ItemIcon& cell, int index) { cell.SetItem(goods[7 * index % 6].id, index * index % 23 + 1); });
    }
    void UseItem() { owned->SetText("12"); }
    void SellItem() {}
    void SortItems() {}
    void OnBack() { Object().Destroy(); }

    Ref<ItemIcon> itemIcon, itemCell;
    Ref<Label> itemName, owned, description;
    TemplateRows<ItemIcon> cells{itemCell};
};
REGISTER(SampleBagUI)

// ---- tabs over tasks with progress bars, rewards and a button each

class SampleTaskRow : public Component {
    DESCRIBE(SampleTaskRow, Component, FIELDS(reward, title, progress, done, needed, claim, go, finished))

 public:
    void Show(int index) {
        static const char* const titles[] = {"節慶期間累計儲值 1500 魔幣", "Look for eggs 10 times: Windmill Plains",
                                             "孵化一顆蛋", "Top up 6000 Mobi during the festival"};
        // The target runs from 2 to 5 and the remainder from 0 to 6, so it is cut off at the
        // target. Row 0 gets min(2, 3), which is 2 of 2 and complete; row 1 gets min(3, 1), which
        // is 1 of 3.
        const int all = index % 4 + 2, soFar = std::min(all, (index * 5 + 3) % 7);
        // Row 2 has reached its target, with min(4, 6) = 4 of 4, and must stay so if the sums
        // above change: otherwise it would show go and finished together.
        const bool isClaimed = index == 2;
        reward->SetItem(goods[index % 6].id, index * 10 + 5);
        title->SetText(titles[index % 4]);
        // Both are turned to float first, since whole numbers would give 0 for every unfinished
        // task; all is at least 2, so nothing is divided by zero.
        progress->SetSize(float(soFar) / float(all));
        done->SetText(std::to_string(soFar));
        needed->SetText(std::to_string(all));
        // Of claim, go and finished exactly one is on: row 0 can be claimed, row 1 still has to go
        // on, row 2 is finished.
        claim->Object().SetActive(soFar == all && !isClaimed);
        go->Object().SetActive(soFar < all);
        finished->SetActive(isClaimed);
    }

 private:
    Ref<ItemIcon> reward;
    Ref<Label> title, done, needed;
    Ref<ScrollBar> progress;
    Ref<ButtonPlus> claim, go;
    Ref<SceneObject> finished;
};
REGISTER(SampleTaskRow)

class SampleTasksUI : public Component {
    DESCRIBE(SampleTasksUI, Component,
             FIELDS(COUNT(kinds, 3), ROW(taskRow), chest, NAME(chestName), points, pointsNeeded, pointsBar, endsIn,
                    nothing, claimAll),
             OPERATIONS(ShowRules, OnBack))

 private:
    void Created() override {
        for (size_t i = 0; i < kinds.size(); ++i)
            kinds[i]->changed.Add([this, i](bool isOn) {
                // Changing tabs can turn one toggle off as another goes on; the one that goes off
                // must not fill the list.
                if (isOn) Show(int(i));
            });
        chest->SetItem("IT00700");
        chestName->SetText("每週寶箱");
        points->SetText("60");
        pointsNeeded->SetText("100");
        pointsBar->SetSize(0.6f);
        endsIn->SetText("2 days");
        // Comes after the listeners are in place, so that switching on the first tab can reach
        // Show(0) and fill the list.
        kinds[0]->SetOn(true);
    }
    void Show(int kind) {
        // Tab 0 has nine tasks, tab 1 five and tab 2 none; without the special case the sum would
        // give tab 2 one task and the empty state would not be seen.
        const int count = kind == 2 ? 0 : 9 - 4 * kind;
        tasks.Fill(UpTo(count), [](SampleTaskRow& row, int index) { row.Show(index); });
        nothing->SetActive(count == 0);
        claimAll->SetInteractable(count > 0);
    }
    void ShowRules() {}
    void OnBack() { Object().Destroy(); }

    std::vector<Ref<Toggle>> kinds;
    Ref<SampleTaskRow> taskRow;
    Ref<ItemIcon> chest;
    Ref<Label> chestName, points, pointsNeeded, endsIn;
    Ref<ScrollBar> pointsBar;
    Ref<SceneObject> nothing;
    Ref<Button> claimAll;
    TemplateRows<SampleTaskRow> tasks{taskRow};
};
REGISTER(SampleTasksUI)

// ---- rows with a team of six

class SampleRivalRow : public Component {
    DESCRIBE(SampleRivalRow, Component, FIELDS(playerIcon, nameText, rankText, scoreText, COUNT(beastIcons, 6), fight))

 public:
    void Show(int index) {
        static const char* const names[] = {"小星", "Captain Maple", "一隻很長名字的烏龜", "Ada"};
        playerIcon->SetUp(index % 4 + 1, 1, "");
        nameText->SetText(names[index % 4]);
        rankText->SetText(std::to_string(index + 1));
        // Falls by 169 a row, in step with the rank: 2480 in row 0, 1297 in row 7. It would drop
        // below zero from row 15 on.
        scoreText->SetText(std::to_string(2480 - 169 * index));
        for (size_t i = 0; i < beastIcons.size(); ++i) {
            // Leaves zero, one or two places free at the end of the team: row 0 fills all six, row
            // 1 five and row 2 four.
            if (int(i) > 5 - index % 3) {
                beastIcons[i]->SetEmpty(false);
                continue;
            }
            // Each row starts one creature further on than the row before, so neighbouring teams
            // overlap but are not alike. The highest number in the eight rows is 11, which gives
            // BT012.
            beastIcons[i]->SetBeast(BeastId(index + int(i)));
            beastIcons[i]->ShowPower(12480 - 913 * int(i));
        }
    }

 private:
    Ref<PlayerIcon> playerIcon;
    Ref<Label> nameText, rankText, scoreText;
    std::vector<Ref<BeastIcon>> beastIcons;
    Ref<ButtonPlus> fight;
};
REGISTER(SampleRivalRow)

class SampleRivalsUI : public Component {
    DESCRIBE(SampleRivalsUI, Component,
             FIELDS(ROW(rivalRow), rank, score, wins, losses, fightsLeft, mostFights, endsIn),
             OPERATIONS(Refresh, ShowHistory, EditTeam, OnBack))

 private:
    void Created() override {
        const char* const values[] = {"128", "1,204", "17", "9", "3", "5", "11:42:08"};
        size_t i = 0;
        // Labels and strings are paired by position alone, rank with 128 and endsIn with 11:42:08.
        // A label added here needs its string at the same place in values, or i runs past the end.
        for (auto* text : {&rank, &score, &wins, &losses, &fightsLeft, &mostFights, &endsIn})
            (*text)->SetText(values[i++]);
        rivals.Fill(UpTo(8), [](SampleRivalRow& row, int index) { row.Show(index); });
    }
    void Refresh() {}
    void ShowHistory() {}
    void EditTeam() {}
    void OnBack() { Object().Destroy(); }

    Ref<SampleRivalRow> rivalRow;
    Ref<Label> rank, score, wins, losses, fightsLeft, mostFights, endsIn;
    TemplateRows<SampleRivalRow> rivals{rivalRow};
};
REGISTER(SampleRivalsUI)

// ---- dialogs

class SamplePresentUI : public Component {
    DESCRIBE(SamplePresentUI, Component, FIELDS(message, ROW(itemIcon), take))

 private:
    void Created() override {
        message->SetText("Thank you for playing with us for a whole year!");
        items.Fill(UpTo(9), [](ItemIcon& icon, int index) { icon.SetItem(goods[index % 6].id, index * 50 + 1); });
        take->OnClick(&SamplePresentUI::Take, this);
    }
    void Take() { Object().Destroy(); }

    Ref<Label> message;
    Ref<ItemIcon> itemIcon;
    Ref<Button> take;
    TemplateRows<ItemIcon> items{itemIcon};
};
REGISTER(SamplePresentUI)

class SampleExchangeUI : public Component {
    DESCRIBE(SampleExchangeUI, Component,
             FIELDS(itemIcon, NAME(itemName), owned, count, message, COUNT(wrappings, 3), isSecret, price, send),
             OPERATIONS(OnBack))

 private:
    void Created() override {
        itemIcon->SetItem("IT00800");
        itemName->SetText(longestItem);
        owned->SetText("24");
        // The price is written in this handler alone, at 120 for each one: a count of 3 costs 360.
        // It has to be set before the two calls below, so that their changes can reach it.
        count->updateHandler = [this] { price->SetText(std::to_string(120 * count->Count())); };
        count->SetCount(3, 24, 1);
        count->UpdateCount();
        send->OnClick(&SampleExchangeUI::OnBack, this);
    }
    void OnBack() { Object().Destroy(); }

    Ref<ItemIcon> itemIcon;
    Ref<Label> itemName, owned, price;
    Ref<CountAdjust> count;
    Ref<InputField> message;
    std::vector<Ref<Toggle>> wrappings;
    Ref<Toggle> isSecret;
    Ref<Button> send;
};
REGISTER(SampleExchangeUI)

class SampleLeaveUI : public Component {
    DESCRIBE(SampleLeaveUI, Component, OPERATIONS(Confirm, Cancel))

 private:
    void Confirm() { Object().Destroy(); }
    void Cancel() { Object().Destroy(); }
};
REGISTER(SampleLeaveUI)

class SampleCreatureUI : public Component {
    DESCRIBE(SampleCreatureUI, Component,
             FIELDS(figure, NAME(nameText), hp, mostHp, hpBar, COUNT(values, 6), ROW(skill)), OPERATIONS(OnBack))

 private:
    void Created() override {
        figure->SetSkeletonGraphic(std::make_shared<const PetData>("PT00002")).Forget();
        nameText->SetText(longestCreature);
        hp->SetText("1,812");
        mostHp->SetText("3,120");
        hpBar->SetSize(0.58f);
        // Runs from 486 down to 181 over six labels. The index is unsigned, so the sum is too: a
        // ninth label would not show -2 but wrap round to a huge number.
        for (size_t i = 0; i < values.size(); ++i) values[i]->SetText(std::to_string(486 - 61 * i));
        skills.Fill(std::vector<std::string>{"SK100007", "SK100001", "SK100003"},
                    [](SkillInfo& row, const std::string& id) { row.ShowPetDetail(id, true); });
    }
    void OnBack() { Object().Destroy(); }

    Ref<SpineMD> figure;
    Ref<Label> nameText, hp, mostHp;
    Ref<ScrollBar> hpBar;
    std::vector<Ref<Label>> values;
    Ref<SkillInfo> skill;
    TemplateRows<SkillInfo> skills{skill};
};
REGISTER(SampleCreatureUI)

// ---- slots above a shelf, which gives way to the record of what stood in them

class SampleBook : public Component {
    DESCRIBE(SampleBook, Component, FIELDS(icon, level, recommended, button))

 public:
    void Show(int index) {
        // A negative number stands for an empty place, and has to be sorted out before the
        // remainder: -1 % 6 is -1, which would read before the start of goods.
        icon->SetItem(index < 0 ? "" : goods[index % 6].id);
        level->SetText(index < 0 ? "" : "Lv. " + std::to_string(index + 1));
        recommended->SetActive(index == 1);
    }

 private:
    Ref<ItemIcon> icon;
    Ref<Label> level;
    Ref<SceneObject> recommended;
    Ref<ButtonPlus> button;
};
REGISTER(SampleBook)

class SampleBooksUI : public Component {
    DESCRIBE(SampleBooksUI, Component,
             FIELDS(ROW(slot), shelf, ROW(book), record, ROW(entry), chosenIcon, NAME(chosenName), about, power),
             OPERATIONS(ShowBooks, ShowRecord, ForAttack, ForDefence, Train, OnBack))

 private:
    void Created() override {
        slots.Fill(UpTo(5), [](SampleBook& one, int index) { one.Show(index < 3 ? index : -1); });
        books.Fill(UpTo(23), [](SampleBook& one, int index) { one.Show(index); });
        entries.Fill(UpTo(6), [](SampleGiftRow& row, int index) { row.Show(index); });
        chosenIcon->SetItem(goods[1].id);
        chosenName->SetText("林間之歌");
        about->SetText("訓練時有機會多得到一點速度。Its keeper hears the wind.");
        power->SetText("1,204");
        // Comes at the end so that the screen opens with the shelf on and the record off, whatever
        // the layout had.
        ShowBooks();
    }
    void Turn(bool toRecord) {
        record->SetActive(toRecord);
        shelf->SetActive(!toRecord);
    }
    void ShowBooks() { Turn(false); }
    void ShowRecord() { Turn(true); }
    void ForAttack(bool) {}
    void ForDefence(bool) {}
    void Train() {}
    void OnBack() { Object().Destroy(); }

    Ref<SampleBook> slot, book;
    Ref<SampleGiftRow> entry;
    Ref<SceneObject> shelf, record;
    Ref<ItemIcon> chosenIcon;
    Ref<Label> chosenName, about, power;
    TemplateRows<SampleBook> slots{slot}, books{book};
    TemplateRows<SampleGiftRow> entries{entry};
};
REGISTER(SampleBooksUI)

// ---- more than anyone should put on one screen

class SampleMonsterUI : public Component {
    DESCRIBE(SampleMonsterUI, Component,
             FIELDS(portrait, NAME(monsterName), description, COUNT(facts, 14), COUNT(flags, 6), COUNT(levels, 5),
                    COUNT(gauges, 4), COUNT(inputs, 5)),
             OPERATIONS(Train, Awaken, Feed, Rename, Release, ChangeSkill, ChangeEquipment, ShareToFriends, SendToTeam,
                        ViewHistory, OnHelp, ResetPoints, OnBack))

 private:
    void Created() override {
        portrait->SetBeast(BeastId(1));
        monsterName->SetText(longestCreature);
        description->SetText(
            "怪物的<color=#DC2626>忠誠度</color>過低時，可能會拒絕訓練。Feed it well，並且多陪伴牠（每天三次）。");
        for (size_t i = 0; i < facts.size(); ++i) facts[i]->SetText(std::to_string(i * i * 37 + 12));
        // Gives 0.9, 0.77, 0.64 and 0.51 for the four gauges; an eighth would fall just below
        // zero.
        for (size_t i = 0; i < gauges.size(); ++i) gauges[i]->SetSize(0.9f - 0.13f * float(i));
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

    Ref<BeastIcon> portrait;
    Ref<Label> monsterName, description;
    std::vector<Ref<Label>> facts;
    std::vector<Ref<Toggle>> flags;
    std::vector<Ref<Slider>> levels;
    std::vector<Ref<ScrollBar>> gauges;
    std::vector<Ref<InputField>> inputs;
};
REGISTER(SampleMonsterUI)

}  // namespace
}  // namespace client
