#pragma once

#include "engine/ui/template_rows.h"
#include "ui/widgets/icons/beast_icon.h"

namespace client {

struct egg_zone_base;

/// Some of the creatures of a zone, which appear under the same conditions.
class EggZoneGroup : public Component {
    DESCRIBE(EggZoneGroup, Component, FIELDS(ROW(mobIconObj), OPTIONAL(weatherIcon)))

 public:
    struct Conditions {
        int weather = -1;  ///< that they need, or like; below 0 for none
        bool isLocked = false;
        const std::vector<std::string>* sighted = nullptr;  ///< only these show themselves; null for all
    };
    /// Hidden when it is empty.
    void Show(const std::vector<std::string>& petIds, const Conditions& conditions);

 private:
    Ref<BeastIcon> mobIconObj;
    Ref<Image> weatherIcon;
    TemplateRows<BeastIcon> icons{mobIconObj};
};

/// Who can hatch from the eggs of a zone, as far as the player knows.
class EggZoneBeasts : public Component {
    DESCRIBE(EggZoneBeasts, Component, FIELDS(mobAnchor, weatherArea, rareArea, eventArea))

 public:
    void Show(const egg_zone_base& zone);

 private:
    Ref<EggZoneGroup> mobAnchor, weatherArea, rareArea, eventArea;
};

}  // namespace client
