/*
 * Keeps the limited bundles the server offers, each with its packs and a deadline, and asks for a
 * screen when a new one comes. CTimeBundle is the entry for the server's messages: it replaces the
 * list, adds one bundle, or updates one that is known. Unknown commands, packs and bundle numbers
 * throw, so the caller has to expect exceptions.
 */
#include "meta/offers/bundle.h"

#include "core/time_tools.h"
#include "core/ui_type.h"
#include "data/state/data_center.h"
#include "data/state/neighbours.h"
#include "engine/base/array_reader.h"
#include "engine/base/format.h"
#include "engine/base/split_reader.h"
#include "net/packets/item_messages.h"

namespace client {

Bundle::Bundle(const boost::json::array& data) {
    const ArrayReader row(data);
    row.ReadInto(number);
    name = "triggered_bundle_" + ToText(number);
    for (size_t i = 0; i < maxCount; ++i) {
        auto& option = options[i];
        // After the number at 0 come pairs of pack code and amount: the third pack, i = 2, is read
        // from 5 and 6, and the seconds left from 7.
        const auto code = row.Get<std::string>(1 + 2 * i);
        option.product = TableRow<product_data>(code, "Bundle");
        if (!option.product) throw std::invalid_argument(Format("offer {0} has an unknown pack, {1}", number, code));
        option.amount = row.Get<int>(2 + 2 * i);
        for (const auto& reward : Split(option.product->gift_reward, ',')) option.rewards.emplace_back(reward);
    }
    end = Deadline(row.Get<int>(7));
}

std::string Bundle::TimeLeftText(int64_t seconds) {
    constexpr int day = 24 * 3600;
    // Whole days are dropped: 90000 seconds are formatted as 3600.
    return TimeHelper::FormatTime(double(seconds % day), false);
}

void Bundles::CTimeBundle(int cmd, const boost::json::array& data) {
    const ArrayReader row(data);
    switch (CTimeBundleCmd(cmd)) {
        case CTimeBundleCmd::UpdateList:
            bundles.Clear();
            ForEachRow("bundle", data, [this](const ArrayReader& bundle) { Add(bundle.Json()); });
            break;
        case CTimeBundleCmd::Increase:
            // Must come before ShowNew, whose check looks the number up in the list.
            Add(data);
            ShowNew(row.Get<int>(0));
            break;
        case CTimeBundleCmd::UpdateState: {
            int number, first, second, third, countdown;
            row.ReadInto(number, first, second, third, countdown);
            const auto* bundle = bundles.Find(number);
            if (!bundle) throw std::invalid_argument(Format("no bundle {0}", number));
            auto& options = (*bundle)->options;
            // Only the amounts and the deadline change; packs and rewards stay as they were.
            options[0].amount = first, options[1].amount = second, options[2].amount = third;
            (*bundle)->end = Deadline(countdown);
            break;
        }
        default:
            throw std::out_of_range(Format("CTimeBundle has no command {0}", cmd));
    }
}

void Bundles::Add(const boost::json::array& data) {
    auto bundle = std::make_shared<Bundle>(data);
    bundles.Set(bundle->number, bundle);
}

void Bundles::ShowNew(int number) {
    // Holds only the number and looks it up when asked, so it also notices that a bundle was
    // removed in the meantime.
    const auto stillRuns = [number] { return Player().bundles->All().Contains(number); };
    Tell(&IWantedScreens::ShowScreenWhenFree, UIType::LimitedTimeBundleUI, number, stillRuns);
}

int Bundles::BundlesMinCountdown() const {
    // The minimum of an empty list would be its end, which must not be read.
    if (bundles.IsEmpty()) return 0;
    const auto secondsLeft = [](const auto& entry) { return entry.second->end.SecondsLeft(); };
    return secondsLeft(*std::ranges::min_element(bundles, {}, secondsLeft));
}

}  // namespace client
