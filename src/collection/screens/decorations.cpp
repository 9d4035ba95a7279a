/*
 * Lists the portraits, frames and titles a player can look at, tells which one he wears, and asks
 * the server for a change. The kind decides each time which table, which string of owned flags and
 * which picture address apply. DecorationGrid takes its order from All, lets FrameItem draw each
 * entry, and hands a tapped one back to its caller; nothing is worn until that caller calls Wear.
 */
#include "collection/screens/decorations.h"

#include "core/color_tool.h"
#include "core/int_tool.h"
#include "core/string_tool.h"
#include "data/state/data_center.h"
#include "data/tables/rows/frame_data.h"
#include "data/tables/rows/picture_data.h"
#include "data/tables/rows/title_data.h"
#include "data/tables/table.h"
#include "engine/scene/register.h"
#include "engine/ui/image.h"
#include "net/mud_server_mgr.h"

namespace client {

REGISTER(FrameItem)

namespace {

struct Words {
    std::string name, source;  // text ids
};

/// Nothing for one that the tables don't know.
std::optional<Words> WordsOf(Decoration::Kind kind, int id) {
    const auto words = [](const auto* row, auto source) {
        // The rows have different types and name their source column differently, so the column
        // comes in as a member pointer. A null row yields no words.
        return row ? std::optional(Words{row->qq_id, row->*source}) : std::nullopt;
    };
    switch (kind) {
        case Decoration::Picture:
            return words(Find<picture_data>(id), &picture_data::src_qq);
        case Decoration::Frame:
            return words(Find<frame_data>(id), &frame_data::src_qq);
        case Decoration::Title:
            return words(Find<title_data>(id), &title_data::title_source);
    }
    return std::nullopt;
}

// One character for each id, starting at id 1.
const std::string& OwnedFlags(Decoration::Kind kind) {
    const PlayerData& player = Player();
    return kind == Decoration::Picture ? player.pictureList
           : kind == Decoration::Frame ? player.frameList
                                       : player.titleList;
}

/// Pictures that nobody can choose.
bool IsHidden(const Decoration& decoration) {
    // Ids 2 to 4 are left out even when the player's flags say that he owns them.
    return decoration.kind == Decoration::Picture && decoration.id >= 2 && decoration.id <= 4;
}

}  // namespace

Decoration Decoration::Worn(Kind kind) {
    const PlayerData& player = Player();
    // isOwned keeps its default of true, so what he wears counts as owned without a look at the
    // flags.
    return {kind, kind == Picture ? player.picture : kind == Frame ? player.frame : player.title};
}

std::vector<Decoration> Decoration::All(const Decoration& chosen) {
    const auto kind = chosen.kind;
    std::vector<Decoration> all;
    // Only titles can be taken off. This entry counts as owned by default, so it can always be
    // confirmed.
    if (kind == Title) all.push_back({kind, 0});
    const auto owned = IntTool::ParsingStringFlag(OwnedFlags(kind));
    for (int id = 1; id <= int(owned.size()); ++id) {
        // Position 0 belongs to id 1: flags "101" make 1 and 3 owned and 2 not. Ids beyond the end
        // of the flags are not listed at all.
        const Decoration one{kind, id, owned[size_t(id - 1)] == '1'};
        if (WordsOf(kind, id) && !IsHidden(one)) all.push_back(one);
    }
    // False sorts before true, and the stable sort keeps ids ascending within a group. With title
    // 5 chosen out of 1 to 7, and 2, 5 and 7 owned, the order is 0, 5, 2, 7, 1, 3, 4, 6.
    std::ranges::stable_sort(
        all, {}, [&](const Decoration& one) { return std::tuple(one.id != 0, one.id != chosen.id, !one.isOwned); });
    return all;
}

void Decoration::Wear() const {
    constexpr int first = 7;  // the commands follow each other as the kinds do
    // Picture sends 7, Frame 8 and Title 9, so the order of the enum must stay as it is.
    if (id != Worn(kind).id) CommonServices::ServerManager().SSet.SendData(first + kind, {id});
}

std::string Decoration::Address() const {
    return kind == Picture ? PlayerData::PictureAddress(id)
           : kind == Frame ? PlayerData::FrameAddress(id)
                           : PlayerData::TitleAddress(id);
}

std::string Decoration::Name() const {
    const auto words = WordsOf(kind, id);
    return words ? StringTool::GetStrByCode(words->name) : "";
}

std::string Decoration::Source() const {
    const auto words = WordsOf(kind, id);
    return words ? StringTool::GetStrByCode(words->source) : "";
}

void FrameItem::Init(const Decoration& decoration) {
    Object().SetName("Choice" + ToText(decoration.id));
    const bool isNone = decoration.id == 0;
    bg->Object().SetActive(!isNone);
    image->Object().SetActive(!isNone);
    textUI->SetActive(isNone);
    // Null takes the grey off again when a cell is filled anew with an owned decoration.
    const auto material = decoration.isOwned ? nullptr : ColorTool::ColorManager().GrayScaleMaterial;
    for (const auto& part : {bg, image}) part->SetMaterial(material);
    image->Show(decoration.Address());
}

void DecorationGrid::Show(const Decoration& chosen, std::function<void(const Decoration&)> tapped) {
    cells.Fill(Decoration::All(chosen), [&](FrameItem& cell, const Decoration& decoration) {
        cell.Init(decoration);
        cell.OnSelect(decoration.id == chosen.id);
        // The handler runs after Show has returned, so it holds copies of the decoration and the
        // callback, and the cell by pointer.
        Extensions::On(*cell.buttonPlus, [cell = &cell, decoration, tapped] {
            cell->OnSelect(true);
            tapped(decoration);
        });
    });
}

}  // namespace client
