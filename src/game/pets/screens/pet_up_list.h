#pragma once

#include "engine/task/generation.h"
#include "engine/ui/template_rows.h"
#include "game/pets/widgets/pet_grid.h"

namespace engine {
class Dropdown;
}

namespace client {

class PetFilterInfo;
class ScrollFocusController;

/// The kinds of pets that the player has: on top those that he has pinned, then those that can awaken now, then all
/// others in the order that he likes.
class PetUpList : public Component {
    DESCRIBE(PetUpList, Component,
             FIELDS(beastScroll, scrollFocus, orderDropdown, petFilterInfo, emptyInfo, pinItemGroup,
                    ROW(pinItemTemplate), pinButton, pinButtonMark),
             OPERATIONS(ShowFilter, ChangeOption, SwitchOrder, TogglePinnedSelectedPet))

 public:
    std::function<void(const std::string& petId)> tapped;

    /// Takes what the player has now. Over when the pictures in sight are there.
    Task<> Build();
    /// The same while the player looks on, so behind a fade.
    void Refresh();
    /// Frames that kind. It can be pinned.
    void Select(const std::string& petId);
    /// The kind that lies first; empty for none.
    std::string First() const;

 private:
    enum class SortMode { AwakeningStar, AcquisitionTime };
    using Kinds = std::vector<std::shared_ptr<Pet>>;  // each stands for its kind

    void Created() override;

    static Kinds OwnedKinds();
    Kinds PinnedKinds() const;
    Kinds SortedKinds() const;
    bool IsPinned(const std::string& petId) const;

    Task<> ShowKinds();
    std::vector<Task<>> ShowPins();
    Task<> ShowAnew();
    void ShowPinButton();

    void ShowFilter();
    void ChangeOption(int option);
    void SwitchOrder();
    void TogglePinnedSelectedPet();

    Ref<PetGrid> beastScroll;
    Ref<ScrollFocusController> scrollFocus;
    Ref<Dropdown> orderDropdown;
    Ref<PetFilterInfo> petFilterInfo;
    Ref<SceneObject> emptyInfo, pinItemGroup, pinButton, pinButtonMark;
    Ref<BeastIcon> pinItemTemplate;

    Kinds owned;
    std::vector<std::string> pinned;  // in the order of pinning, also kinds that he does not have now
    TemplateRows<BeastIcon> pins{pinItemTemplate};
    std::string selected;
    SortMode sortMode = SortMode::AwakeningStar;
    bool isDescending = true;
    float topPadding = 0;  // of the grid, without pins
    Generation sortings{this};
};

}  // namespace client
