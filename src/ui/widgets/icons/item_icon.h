#pragma once

#include "engine/ui/image.h"
#include "game/pets/treasure.h"
#include "ui/widgets/buttons/button_plus.h"

namespace engine {
class Label;
}

namespace client {

/// Shows one thing that the player can own: an item, a currency, a kind of pet, or a treasure. Whatever is asked for
/// last is what shows in the end. The forms that end in Async are over when the pictures are there, or known to be
/// missing.
class ItemIcon : public Component {
    DESCRIBE(ItemIcon, Component,
             FIELDS(icon, plus, select, orderText, rarityImage, tagImage, amountText, signText, amountSpentText,
                    OPTIONAL(valueText), button))

 public:
    /// A treasure whose pictures are there.
    struct PreparedTreasureIcon {
        Treasure treasure;
        bool hasTag = false;
        std::shared_ptr<PreparedPictures> pictures;
    };

    /// An empty slot, with a plus sign if something can be put there.
    Task<> SetEmptyAsync(bool canAdd);
    void SetEmpty(bool canAdd) { SetEmptyAsync(canAdd).Forget(); }

    /// An item with its rarity frame. An amount of 0 is hidden, or shown in red.
    Task<> SetItemAsync(const Item& item, bool showZero = false);
    void SetItem(const Item& item, bool showZero = false) { SetItemAsync(item, showZero).Forget(); }

    struct More {
        int amountSpent = 0;         ///< stands beside the amount
        bool isAutoLoadIcon = true;  ///< else whoever has a picture of their own puts it into `icon` after this
        bool showInfoUI = false;     ///< a tap tells more
    };
    /// An item by its id, without a frame, or a kind of pet: `SetItem(id, 5, {.showInfoUI = true})`.
    Task<> SetItemAsync(const std::string& id, int newAmount, More more);
    Task<> SetItemAsync(const std::string& id, int newAmount = 0) { return SetItemAsync(id, newAmount, More()); }
    void SetItem(const std::string& id, int newAmount, More more) { SetItemAsync(id, newAmount, more).Forget(); }
    void SetItem(const std::string& id, int newAmount = 0) { SetItemAsync(id, newAmount).Forget(); }

    /// An item of the farm's idle income: only its picture, or also a tap that tells more.
    void SetItemByIdleIncomeGrid(const std::string& id);
    void SetItemByIdleIncomeStrip(const std::string& id);

    Task<> SetTreasureAsync(const Treasure& treasure, bool hasTag);
    void SetTreasure(const Treasure& treasure, bool hasTag) { SetTreasureAsync(treasure, hasTag).Forget(); }
    Task<std::shared_ptr<PreparedTreasureIcon>> PrepareTreasureIconAsync(Treasure treasure, bool hasTag);
    void ApplyPreparedTreasureIcon(const PreparedTreasureIcon& prepared);

    // These change one thing and leave the others.
    Task<> SetRarityAsync(int newRarity);
    void SetRarity(int newRarity) { SetRarityAsync(newRarity).Forget(); }
    Task<> SetTagAsync(int tag);
    void SetTag(int tag) { SetTagAsync(tag).Forget(); }
    void SetAmount(int newAmount, bool showZero);
    void SetAmountSpent(int newAmountSpent);
    /// The amount shows in red while it is below the limit, if it is to be coloured.
    void SetAmountAndTotal(int newAmount, int limit, bool isColor);
    void Select(bool value) { select->SetActive(value); }
    /// Hidden for 0.
    void SetOrder(int order);

    static std::string LoadIconPath(const ItemData& data);

    std::string guid;  ///< of the treasure shown
    int rarity = 0, type = 0;
    int amount = 0, amountSpent = 0;

    Ref<Image> icon, plus, rarityImage, tagImage;
    Ref<SceneObject> select;
    Ref<Label> orderText, amountText, signText, amountSpentText;
    Ref<Label> valueText;  ///< for screens that write a word of their own
    Ref<ButtonPlus> button;

 private:
    void ShowMarks(bool canAdd, bool hasAmount);
    void WriteAmount(bool isShort);
    void ShowSpent(bool isShown);
    void Describe(const Treasure& treasure);
    Task<> ShowPictures(std::string picture, std::string frame = {}, std::string badge = {});
};

}  // namespace client
