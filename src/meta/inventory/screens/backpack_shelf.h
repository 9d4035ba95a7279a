#pragma once

#include <functional>
#include <set>

#include "engine/task/generation.h"
#include "engine/task/task.h"
#include "engine/ui/virtual_list.h"

namespace engine {
class Label;
}

namespace client {

using namespace engine;

class ButtonPlus;
class CoveredRequest;
class PetOrderBar;
class ScrollFocusController;
enum class WebUrlType;
struct RemoveActivityRewardPreview;

/// What the storage holds of one kind, pets or treasures: a list of them, and in full the one that the player has
/// tapped. They are told by their guids, and whoever is gone is forgotten.
class BackpackShelf : public Component {
    DESCRIBE(BackpackShelf, Component,
             FIELDS(orderBar, filterButton, room, countText, capacityText, listFocus, page, invitation, infoButton),
             OPERATIONS(AddRoom, ShowFilter, ShowDetail))

 public:
    /// What is said about its kind: text ids, pages of help, and lessons.
    struct Words {
        const char* title;
        WebUrlType help;
        int lesson;

        // While the player parts with some.
        const char *partingTitle, *tip, *part, *dialogTitle, *question, *alertQuestion;
        WebUrlType partingHelp;
        int partingLesson;
    };
    virtual const Words& GetWords() const = 0;

    /// The player wants to see others, or the same in another order.
    std::function<void()> rearranged;
    /// Others are marked or chosen now.
    std::function<void()> marked;

    void Open(bool isOpen);
    /// Shows what the player owns now; over when the pictures in sight are there.
    Task<> Refresh();
    bool IsEmpty() const { return Guids().empty(); }
    virtual VirtualList& List() const = 0;
    virtual bool IsOwned(const std::string& guid) const = 0;

    /// Shows that one in full, or none.
    void Choose(std::string guid);
    const std::string& Chosen() const { return chosen; }

    // ---- several of them

    /// From now on a tap marks one, of those that may go, or shows it in full.
    void LetMark(bool isMarking);
    void MarkAll(bool isMarked);
    /// Those that the list shows as marked, in its order.
    std::vector<std::string> Marked() const;
    bool AreAllMarked() const { return !IsEmpty() && Marked().size() == Guids().size(); }

    /// What the player gets for them.
    virtual RemoveActivityRewardPreview RewardFor(const std::vector<std::string>& guids) const = 0;
    virtual bool IsPrecious(const std::string& guid) const = 0;
    /// Asks the server to take them away; over when the first of them is gone.
    virtual Task<bool> PartWith(const std::vector<std::string>& guids, CoveredRequest& request) const = 0;

    // ---- for the guide

    ButtonPlus* InfoButton() const { return infoButton.Get(); }
    ButtonPlus* FirstButton() const;
    /// Scrolls there.
    ButtonPlus* LastButton() const;

 protected:
    void Tap(const std::string& guid);
    bool IsFramed(const std::string& guid) const { return isMarking ? marks.contains(guid) : guid == chosen; }
    bool IsMarking() const { return isMarking; }

    virtual size_t Owned() const = 0;
    virtual int Capacity() const = 0;
    /// Puts those that it is to show into the list, in order; over when the pictures in sight are there.
    virtual Task<> FillList() = 0;
    /// Those in the list.
    virtual std::vector<std::string> Guids() const = 0;
    virtual ButtonPlus* ButtonOf(const SceneObject& cell) const = 0;
    /// Loads one ahead. What this returns shows it on the page.
    virtual Task<std::function<void()>> Prepare(std::string guid) = 0;

    virtual void AddRoom() = 0;
    virtual void ShowFilter() = 0;
    virtual void ShowDetail() = 0;

    Ref<PetOrderBar> orderBar;

 private:
    Task<> ShowInFull(std::string guid);
    void InviteToChoose();
    Task<bool> Apply(std::function<void()> show);
    ButtonPlus* ButtonAt(int index) const;

    Ref<ButtonPlus> filterButton, infoButton;
    Ref<SceneObject> room, page;
    Ref<SceneObject> invitation;  // to choose one, in place of the page
    Ref<Label> countText, capacityText;
    Ref<ScrollFocusController> listFocus;

    std::string chosen;
    bool isMarking = false;
    std::set<std::string> marks;
    Generation pages{this};
};

}  // namespace client
