/*
 * Gives icon tests a small world of data and pictures. Its constructor fills the item, pet and
 * beast tables and registers one tiny picture under each address that the icons ask for. Tests
 * then set an icon, call Load so that pending reads can finish, and compare the sprite names that
 * Seen returns.
 */
#pragma once

#include "data/tables/game_data_manager.h"
#include "data/tables/rows/beast_base.h"
#include "data/tables/rows/item_data.h"
#include "data/tables/rows/pet_base.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "tests/support/engine_test.h"
#include "tests/support/pictures.h"
#include "tests/support/screens.h"
#include "tests/support/test_catalog.h"

namespace client {

/// Two items and two pets, and all pictures that icons can ask for.
class IconTest : public EngineTest {
 protected:
    IconTest() {
        Tables().Initialize();
        for (const char* id : {"IT1", "IT2"}) {
            item_data item;
            item.IT_ID = item.IT_ICON = id;
            // Rank 5 leads to the frame comn_icon_ss, and the pets' rank 3 below to comn_icon_a;
            // the list of pictures holds just these two frames.
            item.IT_RANK = 5;
            item.IT_ATTR05 = "2";
            Table<item_data>().Alter(item);
        }
        for (const char* id : {"1", "2"}) {
            pet_base pet;
            pet.pt_ID = std::string("PT") + id;
            pet.bt_ID = std::string("BT") + id;
            pet.pt_rank = 3;
            Table<pet_base>().Alter(pet);
            Table<beast_base>().Alter({.bt_ID = pet.bt_ID, .pet_tag = 2, .pet_race = 1, .BT_icon = pet.bt_ID});
        }
        for (const char* name :
             {"ItemIcon/IT1", "ItemIcon/IT2", "GemIcon/IT1", "BeastIcon/BT1", "BeastIcon/BT2", "Image/icon_empty",
              "Image/icon_empty_2", "Image/comn_icon_a", "Image/comn_icon_ss", "TagIcon/tag_a002", "TagIcon/tag_a011",
              "Image/Red_Egg", "SkillIcon/SK1", "SkillIcon/SK2", "SkillIcon/icon_sk_switch"})
            catalog.files[std::string(name) + ".png"] = onePixel;
    }

    // Pictures arrive over later frames, so a check made before this would still see the old
    // state. Pictures held by the catalog stay pending.
    static void Load() { Pass(0.1); }
    // An image that shows no picture gives an empty string. The reference itself must be set.
    static std::string Seen(const Ref<Image>& image) { return image->SpriteName(); }

    // Initialized before the constructor's body runs, which already fills its files.
    TestCatalog& catalog = TestCatalog::Install();
};

}  // namespace client
