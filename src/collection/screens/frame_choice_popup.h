#pragma once

#include <array>

#include "collection/screens/decorations.h"
#include "ui/framework/panel.h"

namespace engine {
class Label;
}

namespace client {

/// The player chooses portrait, frame and title. Others see them once the server agrees.
class FrameChoicePopup : public Panel {
    DESCRIBE(FrameChoicePopup, Panel,
             FIELDS(COUNT(objToggle, 3), playerIcon, playerFrame, titleIcon, titleIconNoneText, cloneFrameItem,
                    scrollRect, iconNameText, sourceText, selectBtn),
             OPERATIONS(OnSelectEnter))

 public:
    void Open();
    /// Null while it is not to be seen.
    Toggle* TitleToggle() const;

 private:
    void Created() override;
    void TurnTo(Decoration::Kind kind);
    void Choose(const Decoration& decoration);
    void Refresh();
    void OnSelectEnter();

    std::vector<Ref<Toggle>> objToggle;  ///< by the kind of decoration
    Ref<Image> playerIcon, playerFrame, titleIcon;
    Ref<SceneObject> titleIconNoneText;
    Ref<FrameItem> cloneFrameItem;
    Ref<ScrollArea> scrollRect;
    Ref<Label> iconNameText, sourceText;
    Ref<ButtonPlus> selectBtn;

    DecorationGrid grid{cloneFrameItem};
    std::array<Decoration, 3> chosen;
    Decoration::Kind shown = Decoration::Picture;
};

/// The same for titles alone.
class TitleChoicePopup : public Panel {
    DESCRIBE(TitleChoicePopup, Panel, FIELDS(titleIcon, titleIconNoneText, cloneFrameItem, sourceText, selectBtn),
             OPERATIONS(Submit))

 public:
    void Open();

 private:
    void Choose(const Decoration& title);
    void Submit();

    Ref<Image> titleIcon;
    Ref<SceneObject> titleIconNoneText;
    Ref<FrameItem> cloneFrameItem;
    Ref<Label> sourceText;
    Ref<ButtonPlus> selectBtn;

    DecorationGrid grid{cloneFrameItem};
    Decoration chosen;
};

}  // namespace client
