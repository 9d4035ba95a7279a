/*
 * Fills the panel from two table rows: the one passed in, which holds the level and its cost, and
 * the detail row found by its uid. Tags, skills and learners come from the detail and take as many
 * rows as it has valid entries. If the panel has a button, ShowButton sets it for learning or
 * raising, and a tap leads through a question to UsePoints. The panel doesn't change after that by
 * itself: OnShow must be called again with the new row.
 */
#include "game/training/books/widgets/fable_detail_panel.h"

#include <fmt/ranges.h>

#include "app/assets/atlas_mgr.h"
#include "core/string_tool.h"
#include "data/state/data_center.h"
#include "data/tables/table.h"
#include "engine/base/split_reader.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "game/training/beast_master_data.h"
#include "game/training/books/fable_books.h"
#include "game/training/books/widgets/master_points.h"
#include "ui/system/confirm_dialogs.h"
#include "ui/widgets/buttons/button_plus.h"

namespace client {

REGISTER(FableTag)
REGISTER(FableDetailPanel)

namespace {

std::vector<std::string> ValidParts(const std::string& list) {
    auto parts = Split(list, ',');
    std::erase_if(parts, IsInvalid);
    return parts;
}

}  // namespace

void FableTag::Show(const std::string& sign, const std::string& textId) {
    // The drawn sprite is kept before the first picture replaces it. The row may be filled again
    // for another book, and "1" must then bring back the original.
    if (!defaultSprite) defaultSprite = image->GetSprite();
    if (sign == "1")
        image->SetSprite(defaultSprite);
    else
        image->Show(AtlasMgr::GetSpritePath(eAtlasType::BeastMaster, sign));
    text->SetText(IsValid(textId) ? Text(textId) : "");
}

void FableDetailPanel::OnShow(const user_fable_info& book) {
    constexpr const char* highestLevel = "5";
    // An empty detail stands in when the table has no row, so the code below needs no null tests.
    // The error is logged, and the title, level and text still show.
    static const user_fable_detail unknown;
    const auto* known = Find<user_fable_detail>(book.uid);
    if (!known) Log::Error("[FableDetailPanel] user_fable_detail has no {}", book.uid);
    const auto* detail = known ? known : &unknown;
    Object().SetActive(true);
    title->SetText(Text(book.fb_qq));
    picture->Show(known ? AtlasMgr::GetSpritePath(eAtlasType::BeastMaster, detail->fb_photo) : "");
    lv->SetText(ToText(book.fb_lv));
    maxLv->SetText(highestLevel);
    content->SetText(Text(book.fb_text));
    resourceText->SetText(Text(detail->fable_from));
    seasonSign->SetActive(detail->fb_type02 == 1);

    std::vector<FableEffect> effects(FableEffects().begin(), FableEffects().end());
    // Each effect names two members of the detail row, one for the sign and one for the text.
    // Those whose sign is invalid for this book are dropped, so no empty tag appears.
    std::erase_if(effects, [detail](const FableEffect& effect) { return IsInvalid(detail->*effect.sign); });
    tags.Fill(effects, [detail](FableTag& tag, const FableEffect& effect) {
        tag.Show(detail->*effect.sign, detail->*effect.text);
    });
    skills.Fill(ValidParts(detail->skill_id),
                [](SkillInfo& row, const std::string& id) { row.ShowPetDetail(id, true); });

    auto names = ValidParts(detail->learnable_pet_qq);
    // The parts are text ids, and each is replaced by its text before they are joined.
    for (auto& name : names) name = Text(name);
    learners->SetActive(!names.empty());
    beastName->SetText(fmt::format("{}", fmt::join(names, ",")));
    if (button) ShowButton(book);
}

void FableDetailPanel::ShowButton(const user_fable_info& book) {
    const auto& master = *Player().beastMasterData;
    // A cost of 0 counts as the top only above level 0. A book at level 0 isn't learned yet and
    // keeps its button whatever its cost.
    const bool isAtTop = book.fb_lv > 0 && book.fb_point == 0;
    button->Object().SetActive(!isAtTop);
    if (book.fb_lv > 0) {
        // Season books are paid for from a separate balance. A book that costs 30 with 20 points
        // in its balance shows the cost, but its button can't be used.
        const int points =
            BeastMasterData::IsSeasonBook(book.uid) ? master.BeastMasterSeasonPoints : master.BeastMasterPoints;
        Offer(Text("upgrade_fb") + ToText(book.fb_point), points >= book.fb_point);
    } else {
        // Learning depends on the unlocked books and not on points, so no cost is shown here.
        const bool canLearn = master.IsOwnUnlockProphecy(book.uid);
        Offer(Text(canLearn ? "fable_unlock" : "unlock_fb"), canLearn);
    }
    // The button keeps a copy of the row, since the reference is only sure to last for this call.
    Extensions::On(*button, [book] { AskToLearn(book); });
}

void FableDetailPanel::Offer(const std::string& text, bool canBeUsed) {
    buttonText->SetText(text);
    button->SetInteractable(canBeUsed);
}

void FableDetailPanel::AskToLearn(const user_fable_info& book) {
    const bool isNew = book.fb_lv == 0;
    const auto question = isNew ? InLanguage("是否解鎖此寓言書?", "Unlock this book?")
                                : InLanguage("是否升級此寓言書?", "Upgrade this book?");
    // Level 0 decides both the wording and the kind of request, so the two agree. Points are used
    // only when the player confirms.
    const auto learn = [how = isNew ? PointsUse::LearnBook : PointsUse::RaiseBook, uid = book.uid] {
        UsePoints(how, uid);
    };
    ShowConfirm(ConfirmMessageArgs{.content = question, .confirm = learn});
}

}  // namespace client
