#pragma once

#include <algorithm>
#include <utility>
#include <vector>

namespace engine {

class Component;

/// Live components in the order of their class's number, then of becoming live. A place that is given up while the
/// list runs stays empty until it is through; who joins meanwhile has its turn at the next run.
class HookList {
 public:
    void Add(Component& component, int order) {
        if (running > 0) {
            joining.push_back({&component, order});
            return;
        }
        const auto place = std::ranges::upper_bound(all, order, {}, &Entry::order);
        all.insert(place, {&component, order});
    }
    void Remove(const Component& component) {
        std::erase_if(joining, [&](const Entry& entry) { return entry.component == &component; });
        const auto found = std::ranges::find(all, &component, &Entry::component);
        if (found == all.end()) return;
        if (running > 0)
            found->component = nullptr;
        else
            all.erase(found);
    }
    template <class Call>
    void Run(Call call) {
        ++running;
        for (size_t i = 0; i < all.size(); ++i)
            if (all[i].component) call(*all[i].component);
        if (--running > 0) return;
        std::erase_if(all, [](const Entry& entry) { return !entry.component; });
        for (const auto& entry : std::exchange(joining, {})) Add(*entry.component, entry.order);
    }

 private:
    struct Entry {
        Component* component;
        int order;
    };
    std::vector<Entry> all, joining;
    int running = 0;
};

}  // namespace engine
