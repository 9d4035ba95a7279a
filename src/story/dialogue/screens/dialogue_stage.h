#pragma once

#include <array>

#include "engine/tween/tween.h"
#include "story/dialogue/dialogue_data.h"

namespace engine {
class Image;
}

namespace client {

using namespace engine;

/// The people of a conversation: one on the left, one in the middle, one on the right.
class DialogueStage : public Component {
    DESCRIBE(DialogueStage, Component, FIELDS(COUNT(characterList, 3), COUNT(characterEmoji, 3), COUNT(movePoint, 6)))

 public:
    /// Numbers of places, from the left.
    using Places = std::vector<size_t>;

    /// Where they stand now is where they belong.
    void CaptureAvgCharacterDefaultPositions();

    /// Whoever is to stand there from now on, perhaps nobody; until he is loaded, the one before stays. True when
    /// someone has come, who is not seen before he enters. The same person in another mood is there at once.
    Task<bool> UpdateCharacter(size_t place, DialogueData::CharacterArgument who, CancelToken talk);
    /// Fades away, unless he only goes to another place.
    void LetLeave(size_t place);
    void ClearCharacter();
    /// Where someone stands.
    Places Taken() const;

    /// Where they stood before, or out of sight a step to the right of their places.
    void PrepareEntry(const Places& places);
    /// From there to where they belong, for a sequence.
    Tween Enter(const Places& places);
    /// They hop for joy, or for fear.
    void PlayDialogueNpcJump(const Places& places);
    /// They begin to speak.
    void Nod(const Places& places);
    /// Shakes everything that is on the stage, "kind,repeat": up and down, sideways, or both ways; again and again if
    /// repeat is 2.
    void CameraShock(const std::string& argument);

    // ---- what a story may let them do, by numbers as its tables have them

    /// "kind,repeat": a small or a big hop, coming into sight or leaving it, a tremor sideways, a bigger one, or one
    /// all over; again and again if repeat is 2, not at all below 1.
    void CharacterAni(size_t place, const std::string& argument);
    /// "from,to,seconds", between the points of DialogueData::MoveTypeName.
    void CharacterMove(size_t place, const std::string& argument);
    /// A sticker over his head.
    void LoadEmoji(size_t place, const std::string& name);

    /// Everyone stands still in his place, and can be seen.
    void Rest();
    void StopShaking();

 private:
    struct Character {
        Ref<SceneObject> object;
        std::string id;
        std::optional<size_t> from;  // the place where he stood before
    };

    void RemoveCharacter(size_t place);
    CanvasGroup* GroupAt(size_t place) const;
    void Bob(const Places& places, float height, float half, int times);

    std::vector<Ref<RectTransform>> characterList;  // the places
    std::vector<Ref<Image>> characterEmoji;         // one for each of them
    std::vector<Ref<RectTransform>> movePoint;

    std::array<Character, 3> characters;
    std::array<glm::vec2, 3> homes{};
    glm::vec2 home{0, 0};  // of the whole stage
    Tween movement, shaking;
};

}  // namespace client
