/*
 * Shows a time as text and bar, either standing still or counting down. Show keeps a copy of the
 * pair, and Update writes its remaining time until none is left, then turns to the full bar and
 * calls ended. Clear and ShowAhead end a count without that call.
 */
#include "game/farm/screens/gene_time.h"

#include "core/time_tools.h"
#include "data/state/data_center.h"
#include "engine/scene/register.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "game/pets/pet.h"

namespace client {

REGISTER(GeneTime)

namespace {

constexpr Color ahead(251 / 255.f, 134 / 255.f, 46 / 255.f), running(0, 1, 0);

}  // namespace

void GeneTime::Clear() {
    isCounting = false;
    for (const auto& sign : {countDown, perfectHarmonyCountDown}) sign->SetActive(false);
    Write("", 0, ahead);
}

void GeneTime::ShowAhead(int seconds) {
    Clear();
    Write(TimeHelper::FormatTime(seconds, true), 1, ahead);
}

void GeneTime::Show(const PetGene::PetGeneMateData& pair) {
    shown = pair;
    const auto *left = Player().pets.Find(pair.guid01), *right = Player().pets.Find(pair.guid02);
    // Stays 0 if either pet is no longer among the player's, while the remaining time still comes
    // from the pair itself.
    wholeTime = left && right ? PetGene::MatingTime(**left, **right, false) : 0;
    isCounting = pair.GetRemainingTime() > 0;
    countDown->SetActive(isCounting && !pair.IsInHarmony());
    perfectHarmonyCountDown->SetActive(isCounting && pair.IsInHarmony());
    if (isCounting)
        Update();
    else
        Write("", 1, running);
}

void GeneTime::Update() {
    if (!isCounting) return;
    const int left = shown.GetRemainingTime();
    // With 3600 seconds in all and 900 left, the progress is worked out from 2700 of 3600.
    if (left > 0)
        return Write(TimeHelper::FormatTime(left, true),
                     TimeHelper::CalculateProgress(float(wholeTime - left), float(wholeTime)), running);
    // Ends the count, so that ended is not called again in the next frame. It comes before the
    // call, so whatever the handler shows here stays.
    Show(shown);
    if (ended) ended();
}

void GeneTime::Write(const std::string& text, float part, Color color) {
    matingTimeText->SetText(text);
    // A count that has just begun has no progress but has a text, and a finished one has the
    // reverse; both keep the bar. Clear leaves neither, which hides it.
    matingTimeBar->Object().SetActive(part > 0 || !text.empty());
    matingTimeBar->SetSize(part);
    matingTimeBarImage->SetColor(color);
}

}  // namespace client
