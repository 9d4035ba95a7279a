/*
 * Lists the levels of intimacy that grant something and marks those the pet has yet to reach,
 * taking the table rows whose add_attribute is not zero.
 */
#include "game/pets/screens/pet_intimacy_info.h"

#include <iterator>

#include "app/config.h"
#include "core/string_tool.h"
#include "data/tables/rows/pet_intimacy.h"
#include "data/tables/table.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "game/pets/pet.h"

namespace client {

REGISTER(IntimacyLevelInfo)
REGISTER(PetIntimacyInfo)

namespace {

// The two named values have texts of their own. Other values count from one, so 1 reads the first
// entry of AttributeNameDic, and a value outside that array gives an empty text.
std::string GrantOf(const pet_intimacy& level) {
    constexpr int nickname = 7, medal = 8;
    const int grant = level.add_attribute;
    if (grant == nickname) return Text("Intimacy00005");
    if (grant == medal) return Text("Intimacy00004");
    if (grant < 1 || grant > int(std::size(Config::AttributeName::AttributeNameDic))) return "";
    return Format("{0} +{1}", Text(Config::AttributeName::AttributeNameDic[grant - 1]), level.add_value);
}

}  // namespace

void IntimacyLevelInfo::SetUp(const pet_intimacy& level) {
    levelText->SetText(ToText(level.level));
    for (const auto& text : {descriptionText, lockDescriptionText}) text->SetText(GrantOf(level));
}

void PetIntimacyInfo::SetUp(const Pet& pet) {
    const auto granting = Rows<pet_intimacy>([](const pet_intimacy& level) { return level.add_attribute != 0; });
    levels.Fill(granting, [&](IntimacyLevelInfo& line, const pet_intimacy* level) {
        line.SetUp(*level);
        // A pet at level 3 has the line for level 3 open and the one for level 4 locked.
        line.Locked(pet.intimacyLv < level->level);
    });
}

}  // namespace client
