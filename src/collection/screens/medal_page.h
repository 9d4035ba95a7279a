#pragma once

#include "collection/book_list_data.h"
#include "core/subscriptions.h"
#include "engine/task/generation.h"
#include "engine/task/task.h"
#include "engine/ui/template_rows.h"

namespace engine {
class Image;
class Label;
class ScrollBar;
struct Sprite;
}  // namespace engine

namespace client {

class ButtonPlus;
class Comn_MedalIcon;
class ItemIcon;
class SpineMD;
struct PreparedBeastSkeletonGraphic;
struct book_pet_medal;

/// One medal in full: what earns it, and its reward, which the player takes here.
class MendalDetailUI : public Component {
    DESCRIBE(MendalDetailUI, Component,
             FIELDS(TITLE(TitleTxt), MedalIcon, COUNT(text_requirement, 6), COUNT(item_icons, 5), GetButton,
                    GetButtonText))

 public:
    void Show(const book_pet_medal& row);

 private:
    void Created() override;
    void Enabled() override { subscriptions.Listen<&MendalDetailUI::RefreshButton>(BookListData::changed); }
    void Disabled() override { subscriptions.Clear(); }
    void RefreshButton();
    Task<> Claim();

    Ref<Label> TitleTxt, GetButtonText;
    Ref<Comn_MedalIcon> MedalIcon;
    std::vector<Ref<Label>> text_requirement;  ///< each in a row of its own, which has a mark
    std::vector<Ref<ItemIcon>> item_icons;
    Ref<ButtonPlus> GetButton;

    const book_pet_medal* data = nullptr;
    Subscriptions subscriptions{this};
};

/// All medals of a kind of creature, which stands beside them in the glow of its element.
class MendalDisplayPage : public Component {
    DESCRIBE(MendalDisplayPage, Component,
             FIELDS(all, one, TITLE(TitleTxt), Quantity, Quantity_Max, scrollbar, spine, COUNT(elementBG, 3),
                    elementBGImg, ROW(medalPrefab)),
             OPERATIONS(ShowAll))

 public:
    using Model = std::shared_ptr<PreparedBeastSkeletonGraphic>;

    Task<Model> Prepare(const std::string& kind);
    void Show(const std::string& kind, const Model& model);
    /// The glow doesn't fade with the page: it comes after it, and goes before it.
    void SetGlow(bool isVisible) const;

 private:
    void Enabled() override { subscriptions.Listen<&MendalDisplayPage::RefreshMedals>(BookListData::changed); }
    void Disabled() override { subscriptions.Clear(); }

    Task<> ShowCreature(Model model);
    void RefreshMedals();
    /// Back from one medal.
    void ShowAll();
    void ShowOne(int medal);

    Ref<SceneObject> all;
    Ref<MendalDetailUI> one;
    Ref<Label> TitleTxt, Quantity, Quantity_Max;
    Ref<ScrollBar> scrollbar;
    Ref<SpineMD> spine;
    std::vector<std::shared_ptr<const Sprite>> elementBG;
    Ref<Image> elementBGImg;
    Ref<Comn_MedalIcon> medalPrefab;
    TemplateRows<Comn_MedalIcon> medals{medalPrefab};

    std::string petId;
    Generation displays{this};
    Subscriptions subscriptions{this};
};

}  // namespace client
