#include "collection/screens/frame_choice_popup.h"
#include "engine/scene/register.h"

namespace client {
namespace {

/// The player chooses a title, on a popup that no screen opens yet.
class SampleTitles : public Component {
    DESCRIBE(SampleTitles, Component, FIELDS(popup))

 private:
    void Started() override { popup->Open(); }

    Ref<TitleChoicePopup> popup;
};
REGISTER(SampleTitles)

}  // namespace
}  // namespace client
