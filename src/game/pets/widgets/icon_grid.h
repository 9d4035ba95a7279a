#pragma once

#include "engine/task/task.h"
#include "engine/ui/virtual_list.h"
#include "ui/widgets/buttons/button_plus.h"

namespace client {

using namespace engine;

/// A grid with an icon for each entry, of any number. Entries are told apart by their keys.
///
///     grid->fill = [](BeastIcon& icon, const std::shared_ptr<Pet>& pet) { icon.ShowPower(pet->Power()); };
///     grid->tapped = [this](const std::shared_ptr<Pet>& pet) { Choose(pet->guid); };
///     grid->Show(Player().pets.Values());
template <class Icon, class Entry>
class IconGrid : public VirtualList {
 public:
    IconGrid() {
        SetSource({.count = [this] { return int(entries->size()); },
                   .fill = [this](SceneObject& cell, int index) { Fill(*cell.Get<Icon>(), index); }});
    }

    /// Adds to an icon that shows its entry already.
    std::function<void(Icon& icon, const Entry& entry)> fill;
    /// The latter for half a second. They get a copy, as they may well show other entries.
    std::function<void(Entry entry)> tapped, held;

    void Show(std::vector<Entry> newEntries) {
        entries = std::make_shared<const std::vector<Entry>>(std::move(newEntries));
        Refresh();
    }
    /// Frames that one and no other.
    void Mark(std::string key) {
        marked = std::move(key);
        Refresh();
    }
    /// Scrolls to that one, if there is one.
    void Focus(const std::string& key) {
        const auto found = std::ranges::find(*entries, key, [this](const Entry& entry) { return KeyOf(entry); });
        if (found != entries->end()) ScrollTo(int(found - entries->begin()));
    }
    const std::vector<Entry>& Entries() const { return *entries; }
    /// What still loads for the icons in sight.
    const std::vector<Task<>>& Pictures() const { return pictures; }

 protected:
    virtual std::string KeyOf(const Entry& entry) const = 0;
    virtual Task<> ShowEntry(Icon& icon, const Entry& entry) const = 0;

 private:
    void Fill(Icon& icon, int index) {
        const auto shown = entries;  // stays, whatever is shown meanwhile
        if (size_t(index) >= shown->size()) return icon.Object().SetActive(false);
        const Entry& entry = (*shown)[size_t(index)];
        std::erase_if(pictures, [](const Task<>& picture) { return picture.IsDone(); });
        pictures.push_back(ShowEntry(icon, entry));
        icon.Select(KeyOf(entry) == marked);
        if (fill) fill(icon, entry);
        Extensions::Holding holding{.holdTime = 0.5f};
        if (held) holding.longPress = [this, entry] { held(entry); };
        Extensions::On(
            *icon.button,
            [this, entry] {
                if (tapped) tapped(entry);
            },
            ButtonClickSoundType::Common, std::move(holding));
    }

    std::shared_ptr<const std::vector<Entry>> entries = std::make_shared<const std::vector<Entry>>();
    std::string marked;
    std::vector<Task<>> pictures;
};

}  // namespace client
