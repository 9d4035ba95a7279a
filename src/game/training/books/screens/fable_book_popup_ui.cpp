/*
 * Fills a popup for one book: the title and text ids are made from the uid, while the icon comes
 * from the book's row.
 */
#include "game/training/books/screens/fable_book_popup_ui.h"

#include "app/assets/atlas_mgr.h"
#include "core/string_tool.h"
#include "data/state/data_center.h"
#include "engine/scene/register.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/training/beast_master_data.h"

namespace client {

REGISTER(FableBookPopUpUI)

void FableBookPopUpUI::OnShow(const Arg& obj) {
    const auto uid = obj.To<std::string>();
    // With no uid the popup keeps whatever it held before.
    if (uid.empty()) return;
    title->SetText(Text(uid + "_title"));
    text->SetText(Text(uid + "_text"));
    const auto& book = Player().beastMasterData->GetServerToUserFableInfo(uid);
    icon->Show(IsValid(book.fb_icon) ? AtlasMgr::GetSpritePath(eAtlasType::BeastMaster, book.fb_icon) : "");
}

}  // namespace client
