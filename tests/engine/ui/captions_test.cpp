/*
 * Checks that CaptionOf turns names from code into short captions without the prefixes and endings
 * that say what kind of thing they are, while InWords only splits a name into words.
 */
#include "engine/ui/generated/captions.h"

#include <gmock/gmock.h>

namespace engine {
namespace {

TEST(Captions, NamesInWords) {
    // An ending goes only if something remains, so Text stays, and island does not begin with the
    // prefix "is".
    const struct {
        const char *name, *caption;
    } cases[] = {
        {"m_showHPBar2", "Show HP bar 2"},
        {"claimAllButton", "Claim all"},
        {"OnClickClaimAll", "Claim all"},
        {"OnBack", "Back"},
        {"isLocked", "Locked"},
        {"monsterIcon", "Monster"},
        {"item_name", "Item name"},
        {"giftRows", "Gift"},
        {"Text", "Text"},
        {"island", "Island"},
        {"HPText", "HP"},
    };
    for (const auto& [name, caption] : cases) EXPECT_EQ(CaptionOf(name), caption) << name;
    EXPECT_EQ(InWords("MonsterDetail"), "Monster detail");
}

}  // namespace
}  // namespace engine
