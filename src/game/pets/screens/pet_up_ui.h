#pragma once

#include "core/subscriptions.h"
#include "engine/task/generation.h"
#include "game/pets/screens/pet_up_part.h"
#include "game/pets/widgets/pet_portrait.h"
#include "ui/framework/plot_guide.h"
#include "ui/framework/ui_base.h"

namespace engine {
class CanvasGroup;
class Toggle;
}  // namespace engine

namespace DataPacket {
struct CSoulBeast;
struct CSoulBeastAdd;
}  // namespace DataPacket

namespace client {

class ButtonPlus;
class PetUpFeeding;
class PetUpList;
class PetUpResult;
class PetUpRole;
class PetUpSlots;
class TokenInfo;

/// The player chooses one of his kinds of pets, and awakens or feeds it. Everything about the chosen kind is done by
/// the parts of the screen, which fade over when he chooses another one.
class PetUpUI : public UIBase, public IPlotGuideHub {
    DESCRIBE(PetUpUI, UIBase,
             FIELDS(list, portrait, role, slots, result, feeding, COUNT(pages, 2), COUNT(pageToggles, 2), chosenContent,
                    coinInfo, returnButton),
             OPERATIONS(ShowPetPage, ShowFeedPage, OpenWebUrl))

 public:
    bool IsPlotGuideActive() const override { return Object().IsActive(); }
    Control* PlotGuideControl(PlotGuideTargetId target) const override;
    RectTransform* PlotGuideRect(PlotGuideTargetId target) const override;

 private:
    enum RightPanelPage { PetPage, FeedPage };
    /// What shows of a kind, ready before the old one has faded out.
    struct Prepared {
        std::shared_ptr<const PetUpKind> kind;
        PetPortrait::Prepared portrait;
    };

    void InitOnceEvents() override;
    void OnShow(const Arg&) override;
    void OnHide() override;
    void OnClose() override;
    bool UseDefaultBackTransition() const override { return true; }

    std::vector<PetUpPart*> Parts() const;
    void Leave();

    Task<> Open();
    Task<> Choose(std::string petId, bool isFirst);
    Task<> SwapTo(std::string petId, bool isFirst, Generation::Run run);
    Task<Prepared> Prepare(std::string petId);
    Task<bool> Apply(Prepared next);
    void OnSoulBeast(const DataPacket::CSoulBeast& packet);
    void OnSoulBeastAdd(const DataPacket::CSoulBeastAdd& packet);
    void ShowAnew(const std::string& petId);

    void ShowPetPage(bool isOn) { TurnTo(PetPage, isOn); }
    void ShowFeedPage(bool isOn) { TurnTo(FeedPage, isOn); }
    void TurnTo(RightPanelPage page, bool isOn);
    void OpenWebUrl();

    Ref<PetUpList> list;
    Ref<PetPortrait> portrait;
    Ref<PetUpRole> role;
    Ref<PetUpSlots> slots;
    Ref<PetUpResult> result;
    Ref<PetUpFeeding> feeding;
    std::vector<Ref<CanvasGroup>> pages;          // by RightPanelPage
    std::vector<Ref<Toggle>> pageToggles;         // the same
    std::vector<Ref<CanvasGroup>> chosenContent;  // all that is about the chosen kind
    Ref<TokenInfo> coinInfo;
    Ref<ButtonPlus> returnButton;

    std::string chosen;  // the kind; empty for none
    Generation choices{this}, turns{this};
    Subscriptions subscriptions{this};
};

}  // namespace client
