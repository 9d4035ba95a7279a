/*
 * Leads from an activity to the address of its page in two steps: the event function becomes a
 * key, and the key is looked up in a fixed table. Several keys may share one page, which then has
 * to tell its activities apart itself.
 */
#include "story/events/screens/activity_pages.h"

#include <map>

#include "core/ui_type.h"
#include "engine/base/split_reader.h"
#include "story/events/activity_data.h"

namespace client {

std::string ActivityPageKeyOf(const ActivityBase& activity) {
    const auto eventFunc = activity.EventFunc();
    // Compares the part before the first underscore: "Raid_X" becomes "Raid", while
    // "Battle_Pass01" begins with "Battle" and stays whole.
    return SplitReader(eventFunc, '_').Text(0) == "Raid" ? "Raid" : eventFunc;
}

std::string ActivityPageOf(const std::string& key) {
    using enum UIType;
    // Keys must match exactly, capitals and apostrophe included. Some of them, such as "Raid" and
    // "nightmare_stage", are also compared in activity_pref.cpp, so a renamed key has to change
    // there too.
    static const std::map<std::string, UIType, std::less<>> pages{
        {"First_Recharge_Bonus", FirstRechargeUI},
        {"8_Day_Challenge", EightDayUI},
        {"Accumulated_Recharge", ChargeTotalUI},
        {"Accumulated_Consumption", ChargeTotalUI},
        {"Duanwu_Accumulated_Recharge", ChargeTotalUI},
        {"Battle_Pass01", BattlePassUI},
        {"Battle_Pass02", BattlePassUI},
        {"Raid", BossActivityUI},
        {"Rainbow_Cup", PVEActivityUI},
        {"Training_Competition", PVEActivityUI},
        {"Training_Quest", PVEActivityUI},
        {"Perfect_Harmony", PVEActivityUI},
        {"Ruins_Mania", PVEActivityUI},
        {"Rainbow_Egg_map", ActivityAnnoucementUI},
        {"pvp_mirror_challenge", ActivityAnnoucementUI},
        {"mobi_support", ActivityAnnoucementUI},
        {"Purchase_Rebate", BiweeklyActivityUI},
        {"Level_Title", BiweeklyActivityUI},
        {"Level_Rush", BiweeklyActivityUI},
        {"chain_pack", ChainGiftUI},
        {"Zodi's_Request", RemoveActivityUI},
        {"Moon_Festival", MoonFesActivityUI},
        {"Moon_Festival_lumbering", MoonFesActivityUI},
        {"Zongzi_Coalition", ZongziActivityUI},
        {"Dish_Out_the_Power", TrainMateActivityUI},
        {"Meow_Flag", QixiFestivalUI},
        {"nightmare_stage", NightMareActivityUI},
    };
    // Stands apart from the table because its address does not follow the "UI/" pattern built
    // below.
    if (key == "Bridge_Meeting") return "Gacha/MeetingMagpieBridge_024.prefab";
    const auto found = pages.find(key);
    return found == pages.end() ? "" : "UI/" + std::string(NameOf(found->second));
}

}  // namespace client
