/*
 * Brings the screen into sight for a line and makes figures hop at size tags. PlayAvgEntryMotion
 * has characterRoot prepare, enter and rest, in that order, and fades the chrome in as well if
 * root was not active yet.
 */
#include <regex>

#include "engine/scene/scene_object.h"
#include "engine/ui/canvas.h"
#include "story/dialogue/screens/dialogue_ui.h"

// How what is said comes into sight.
namespace client {

void DialogueUI::SetNonCharacterMotionAlpha(float alpha) {
    const bool isWhole = alpha >= 1;
    for (const auto& group : chrome) {
        group->SetAlpha(alpha);
        group->SetInteractable(isWhole);
        // The group of the exit mask catches pointers even while the rest is faded.
        group->SetBlocksPointers(isWhole || &group->Object() == &backgroundMaskExit->Object());
    }
}

Task<> DialogueUI::PlayAvgEntryMotion(Places places, CancelToken talk) {
    constexpr float seconds = 0.3f, chromeDelay = 0.1f, chromeSeconds = 0.2f;
    characterRoot->PrepareEntry(places);
    entry = Tween::Sequence(this).Append(characterRoot->Enter(places)).SetUnscaled();
    if (!root->IsActive()) {  // afterwards only people come and go
        SetNonCharacterMotionAlpha(0);
        root->SetActive(true);
        for (const auto& group : chrome)
            entry.Insert(chromeDelay, TweenAlpha(*group, 1, chromeSeconds).SetEase(Ease::OutCubic));
    }
    // Long enough for both: the chrome needs 0.1 + 0.2 seconds, the figures 0.3. What follows sets
    // the final state outright, wherever the tweens had got to.
    co_await UnscaledDelay(seconds, talk);
    entry.Kill();
    characterRoot->Rest();
    SetNonCharacterMotionAlpha(1);
}

/// Loud words make people hop.
void DialogueUI::PlayDialogueTextSizeJump(const std::string& text, const Places& places) {
    // Matches "<size=40>" and "<size>", but not "</size>".
    static const std::regex sizeTag(R"(<\s*size(?:\s*=\s*[^>]+|>))", std::regex::icase);
    if (std::regex_search(text, sizeTag))
        characterRoot->PlayDialogueNpcJump(places.empty() ? characterRoot->Taken() : places);
}

}  // namespace client
