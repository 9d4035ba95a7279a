#pragma once

#include <functional>
#include <memory>

#include "collection/book_ui_open_args.h"
#include "engine/scene/component.h"
#include "engine/task/generation.h"
#include "engine/task/task.h"

namespace engine {
class CanvasGroup;
}

namespace client {

using namespace engine;

class BookTreasureInfo;
class FashionDetailPage;
class MendalDisplayPage;
class PetDetailInfo;
struct BookAvatarData;

/// The right page of the collection book: all about the entry that the player has chosen on the left one, or a word
/// that there is none. Of several that he chooses quickly the last one shows.
class BookDetails : public Component {
    DESCRIBE(BookDetails, Component, FIELDS(COUNT(details, 4), COUNT(emptyPages, 4), pet, treasure, medals, clothes))

 public:
    /// Nothing is chosen on that page yet.
    void Open(BestiaryType newPage);

    static constexpr float quickly = 0.1f;  ///< seconds in which they fade, unless the whole page fades in
    void ShowPet(std::shared_ptr<Pet> shown, bool hidesSources, float fadeInSeconds = quickly);
    void ShowTreasure(std::shared_ptr<Treasure> shown, float fadeInSeconds = quickly);
    void ShowMedals(const std::string& petId);
    void ShowClothes(const BookAvatarData& set, const std::string& itemId, float fadeInSeconds = quickly);

    /// Nothing is chosen any more. False when nothing was.
    bool Cancel();

    Ref<PetDetailInfo> pet;

 private:
    using Fill = std::function<void()>;  // writes an entry on the page, once all that it needs is loaded
    using Prepare = std::function<Task<Fill>()>;
    Task<Fill> PreparePet(std::shared_ptr<Pet> shown, bool hidesSources);
    Task<Fill> PrepareMedals(std::string petId);
    Task<bool> Apply(Fill fill);
    Task<> TurnTo(Prepare prepare, float fadeInSeconds);
    Task<> FadeToEmpty();
    void SetGlow(bool isVisible) const;

    std::vector<Ref<CanvasGroup>> details, emptyPages;  ///< by the book's pages
    Ref<BookTreasureInfo> treasure;
    Ref<MendalDisplayPage> medals;
    Ref<FashionDetailPage> clothes;

    size_t page = 0;
    Generation turns{this};
};

}  // namespace client
