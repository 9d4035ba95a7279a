#pragma once

#include <memory>
#include <vector>

#include "engine/scene/component.h"
#include "game/eggs/hatch_data.h"

namespace engine {
class Image;
class Label;
struct Sprite;
}  // namespace engine

namespace client {

using namespace engine;

class BeastIcon;

/// A page of the diary: its day, and what happened.
class TrainingLogCard : public Component {
 public:
    struct Page {
        Ref<SceneObject> root;
        Ref<Label> title, detail;
        Ref<Image> picture;            ///< the sheet itself, or what lies on it
        std::vector<Ref<Image>> tags;  ///< what changed, each with a text on it
        RECORD(Page, root, title, detail, OPTIONAL(picture), OPTIONAL(tags))
    };

    void ShowRound(const HatchData& box, const TrainingRoundResult& round);
    /// A challenge that the player has not answered yet.
    void ShowOffer(const HatchData& box, const BattleCheckOption& offer);
    void ShowNotStarted();

 private:
    DESCRIBE(TrainingLogCard, Component,
             FIELDS(offerPage, powerText, chanceText, beastIcon, eventPage, fatePage, resultPage, battleResultWinSprite,
                    battleResultLoseSprite, battleResultSkipSprite, eventBackgroundNormalSprite,
                    eventBackgroundSmallSuccessSprite, eventBackgroundGreatSuccessSprite))

    /// The only one to be seen from now on.
    void Open(const Page& page, const std::string& title, const std::string& detail,
              const std::vector<AttrChange>& changes = {});
    void ShowFate(const std::string& title, const std::string& detail, const std::string& picture);

    Page offerPage, eventPage, fatePage, resultPage;
    Ref<Label> powerText, chanceText;
    Ref<BeastIcon> beastIcon;
    std::shared_ptr<const Sprite> battleResultWinSprite, battleResultLoseSprite, battleResultSkipSprite,
        eventBackgroundNormalSprite, eventBackgroundSmallSuccessSprite, eventBackgroundGreatSuccessSprite;
};

}  // namespace client
