/*
 * Lets the player try on portrait, frame and title, and wear them when he confirms. Open starts
 * from what he wears, a tap in the grid only changes chosen and the preview, and the confirming
 * button calls Wear and closes. The first popup keeps a choice for each of the three kinds while
 * he moves between them; the second handles titles alone.
 */
#include "collection/screens/frame_choice_popup.h"

#include "core/scene_extensions.h"
#include "engine/scene/register.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"

namespace client {

REGISTER(FrameChoicePopup)
REGISTER(TitleChoicePopup)

void FrameChoicePopup::Created() {
    for (const auto kind : {Decoration::Picture, Decoration::Frame, Decoration::Title})
        Extensions::On(*objToggle[kind], [this, kind](bool isOn) {
            // The toggle that goes off reports too; only the one that goes on may turn the page.
            if (isOn) TurnTo(kind);
        });
}

void FrameChoicePopup::Open() {
    Object().SetActive(true);
    for (const auto kind : {Decoration::Picture, Decoration::Frame, Decoration::Title})
        chosen[kind] = Decoration::Worn(kind);
    Extensions::SetOnly(objToggle, Decoration::Picture);
    // Called outright, so that the grid is filled even if the toggle was on already and reports no
    // change.
    TurnTo(Decoration::Picture);
}

Toggle* FrameChoicePopup::TitleToggle() const {
    auto* toggle = objToggle[Decoration::Title].Get();
    return toggle->Object().IsActive() ? toggle : nullptr;
}

void FrameChoicePopup::TurnTo(Decoration::Kind kind) {
    shown = kind;
    grid.Show(chosen[kind], [this](const Decoration& decoration) { Choose(decoration); });
    Extensions::ScrollToTop(*scrollRect);
    Refresh();
}

void FrameChoicePopup::Choose(const Decoration& decoration) {
    chosen[decoration.kind] = decoration;
    Refresh();
}

void FrameChoicePopup::Refresh() {
    // Unpacked in the order of Decoration::Kind, which also indexes chosen.
    const auto& [picture, frame, title] = chosen;
    playerIcon->Show(picture.Address());
    playerFrame->Show(frame.Address());
    titleIcon->Show(title.Address());
    titleIconNoneText->SetActive(title.id == 0);
    // The preview shows all three choices, name and source only that of the open page.
    iconNameText->SetText(chosen[shown].Name());
    sourceText->SetText(chosen[shown].Source());
    // One choice that he doesn't own blocks all: with an owned portrait and title, a frame he
    // lacks still keeps the button off.
    selectBtn->SetInteractable(std::ranges::all_of(chosen, &Decoration::isOwned));
}

void FrameChoicePopup::OnSelectEnter() {
    // Wear skips what he wears already, so a change of the frame alone sends one command.
    for (const auto& decoration : chosen) decoration.Wear();
    Close();
}

void TitleChoicePopup::Open() {
    Object().SetActive(true);
    const auto worn = Decoration::Worn(Decoration::Title);
    grid.Show(worn, [this](const Decoration& title) { Choose(title); });
    // The grid reports taps only, so the preview and the button need this first call.
    Choose(worn);
}

void TitleChoicePopup::Choose(const Decoration& title) {
    chosen = title;
    titleIcon->Show(title.Address());
    titleIconNoneText->SetActive(title.id == 0);
    sourceText->SetText(title.Source());
    selectBtn->SetInteractable(title.isOwned);
}

void TitleChoicePopup::Submit() {
    chosen.Wear();
    Close();
}

}  // namespace client
