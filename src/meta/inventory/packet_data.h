#pragma once

#include <deque>

#include "core/neighbour.h"
#include "engine/base/arg.h"
#include "engine/base/ordered_map.h"
#include "engine/task/cancellation.h"
#include "engine/task/task.h"
#include "meta/inventory/bag_notice_read_state.h"
#include "net/packets/item_messages.h"

namespace client {

enum class UIType;

/// What the window of rewards lists. The title is a text id.
struct ComnUIRewardArgs {
    std::vector<std::shared_ptr<ItemBase>> rewardData;
    std::string title;
};

/// Windows that tell the player of rewards or a new level. Each opens when the one before it has closed.
struct IAnnouncements : Neighbour<IAnnouncements> {
    /// Ends when it closes. Raises when it cannot be opened.
    virtual Task<> ShowInTurn(UIType type, Arg argument, CancelToken token) = 0;
};

/// Opens it in its turn, and goes on.
void Announce(UIType type, Arg argument);
void ShowRewards(ComnUIRewardArgs args);

/// The player's bag: props and materials, each once, the last changed one at the end.
class PacketData {
 public:
    template <class Item>
    using Items = OrderedMap<std::string, std::shared_ptr<Item>>;  ///< by item id

    Items<MatItem> matItemList;
    Items<PropItem> propItemList;
    BagNoticeReadState noticeReadState;

    // What the server says. An id is in one of the lists only: the last packet that names it decides.
    void CItem(const boost::json::array& data);
    void CMaterial(const boost::json::array& data);
    void CItemUpdate(const std::string& gid, int amount);
    void CMaterialUpdate(const std::string& gid, int amount);
    void CReward(const boost::json::array& data);

    /// Null when the player has none of it.
    std::shared_ptr<ItemBase> GetAllItemByGid(const std::string& gid) const;
    int AmountOf(const std::string& gid) const;
    std::vector<std::shared_ptr<MatItem>> FillterByCategory(int category) const;
    /// By rarity, then by category: whether one belongs before another.
    static bool IsBefore(const ItemBase& a, const ItemBase& b, bool ascending);
    void ConfirmAllCurrentItems();

    /// Keeps the windows of rewards back while a screen plays its animation; one screen at a time. Letting go of it
    /// drops those that were not shown.
    class RewardDisplayHold {
     public:
        RewardDisplayHold(const RewardDisplayHold&) = delete;
        ~RewardDisplayHold() { source.Cancel(); }
        /// Shows them one after the other, also those that arrive meanwhile; then nothing is held back any more. Raises
        /// when one cannot be shown.
        Task<> Release();

     private:
        friend class PacketData;
        struct Held {
            std::deque<ComnUIRewardArgs> rewards;
            bool isOver = false;
        };
        RewardDisplayHold() = default;
        static Task<> ShowAll(std::shared_ptr<Held> held, CancelToken token);

        std::shared_ptr<Held> held = std::make_shared<Held>();
        std::optional<Task<>> showing;
        CancelSource source;
    };
    std::shared_ptr<RewardDisplayHold> BeginRewardDisplayHold();
    /// Whoever waits for the windows of rewards waits no more.
    void CancelRewardDisplayHold() const;

 private:
    template <class Kind, class Other>
    void Receive(const boost::json::array& data, Items<Kind>& list, Items<Other>& others);
    template <class Kind, class Other>
    void Update(const std::string& gid, int amount, Items<Kind>& list, Items<Other>& others);
    template <class Kind, class Other>
    bool Put(const std::string& gid, int amount, Items<Kind>& list, Items<Other>& others);

    /// Null when nobody holds rewards back.
    RewardDisplayHold::Held* HeldRewards() const;

    std::weak_ptr<RewardDisplayHold> rewardDisplayHold;
};

/// The server lists rewards as id, count, id, count and so on. What cannot be read is left out, with a line in the log.
std::vector<std::pair<std::string, int>> ReadRewardPairs(const boost::json::array& data);
/// What the player gets: an item or a creature. Null for an id that is neither.
std::shared_ptr<ItemBase> MakeReward(const std::string& id, int amount);
/// The rewards of those pairs, each id once with its whole amount.
std::vector<std::shared_ptr<ItemBase>> MakeRewardItems(const boost::json::array& data);

/// How much fits into the player's storages.
struct BagData {
    int itemCapacity = 0, materialCapacity = 0, treasureCapacity = 0, petCapacity = 0;

    enum class Storage { Pet = 0, Item = 2, Treasure = 4 };
};

}  // namespace client
