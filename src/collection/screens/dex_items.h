#pragma once

#include <string>

#include "engine/scene/component.h"

namespace engine {
class Label;
}

namespace client {

using namespace engine;

class BeastIcon;
class ItemIcon;
class NoticeItem;
class Pet;
class TreasureData;

/// One kind of pet in the collection book. Until the player has met it, only its element shows, in grey.
class BeastdexItem : public Component {
    DESCRIBE(BeastdexItem, Component, FIELDS(beastIcon, NAME(NameTxt), noticeItem))

 public:
    void SetData(const Pet& pet, bool isKnown);

    Ref<BeastIcon> beastIcon;  // takes the taps

 private:
    Ref<Label> NameTxt;
    Ref<NoticeItem> noticeItem;  // research that can be rewarded
};

/// One kind of treasure in the collection book, grey until the player has had it.
class TreasuredexItem : public Component {
    DESCRIBE(TreasuredexItem, Component, FIELDS(itemIcon, NAME(nameText)))

 public:
    void SetData(const TreasureData& kind, bool isKnown);

    Ref<ItemIcon> itemIcon;  // takes the taps

 private:
    Ref<Label> nameText;
};

}  // namespace client
