/*
 * Draws one book into whatever parts its layout has: name, level, stars, and up to three tags as
 * icons, texts or both. Texts and visibility are set at once, while the pictures are gathered and
 * loaded together, so the task covers the icon and the tags as one.
 */
#include "game/training/books/widgets/fairytale_book.h"

#include "app/assets/atlas_mgr.h"
#include "core/string_tool.h"
#include "data/tables/rows/user_fable_detail.h"
#include "data/tables/rows/user_fable_info.h"
#include "data/tables/table.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "ui/widgets/buttons/button_plus.h"

namespace client {

REGISTER(FairytaleBook)
REGISTER(BookItemSimple)
REGISTER(BookItem)

Task<> FairytaleBook::ShowAsync(const user_fable_info& book) {
    if (name) name->SetText(Text(book.fb_qq));
    if (level) level->SetText(Format("Lv.{0}", book.fb_lv));
    // The rank is the number of stars that are lit from the left: rank 3 switches on indexes 0 to
    // 2.
    if (const auto* detail = Find<user_fable_detail>(book.uid))
        for (size_t i = 0; i < stars.size(); ++i) stars[i]->SetActive(int(i) < detail->fb_rank);

    std::vector<Image::Request> pictures{{icon, AtlasMgr::GetSpritePath(eAtlasType::BeastMaster, book.fb_icon)}};
    const std::pair<const std::string&, const std::string&> tags[] = {{book.fb_tag_icon_01, book.fb_tag_qq_01},
                                                                      {book.fb_tag_icon_02, book.fb_tag_qq_02},
                                                                      {book.fb_tag_icon_03, book.fb_tag_qq_03}};
    for (size_t i = 0; i < std::size(tags); ++i) {
        const auto& [sign, text] = tags[i];
        const bool hasTag = IsValid(sign) && sign != "empty";
        // Layouts may have fewer icons or texts than there are tags, so each list is tested by
        // itself. Unused tags are hidden, which also clears what an earlier book left in a reused
        // item.
        if (i < tagIcons.size()) {
            tagIcons[i]->Object().SetActive(hasTag);
            if (hasTag) pictures.push_back({tagIcons[i], AtlasMgr::GetSpritePath(eAtlasType::BeastMaster, sign)});
        }
        if (i < tagTexts.size()) {
            tagTexts[i]->Object().SetActive(hasTag);
            if (hasTag) tagTexts[i]->SetText(Text(text));
        }
    }
    return Image::ShowAll(std::move(pictures));
}

}  // namespace client
