#pragma once

#include <functional>
#include <vector>

#include "ui/framework/panel.h"

namespace engine {
class Toggle;
}

namespace client {

using namespace engine;

/// The player marks something that he owns by one of ten tags, or takes the tag away.
class TagPage : public Panel {
    DESCRIBE(TagPage, Panel, FIELDS(COUNT(tagToggles, 11)), OPERATIONS(SetTag))

 public:
    /// Another tag than the one that was shown. The page has closed by then.
    std::function<void(int tag)> chosen;

    void Show(int newTag);

 private:
    void SetTag(bool isOn);

    std::vector<Ref<Toggle>> tagToggles;  // by tag, first the one for none
    int tag = 0;
};

}  // namespace client
