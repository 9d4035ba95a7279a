#pragma once

#include "engine/task/generation.h"
#include "engine/tween/tween.h"
#include "game/training/books/widgets/fairytale_book.h"

namespace engine {
class CanvasGroup;
}

namespace client {

/// A place for a book that goes along into the training.
class BookUpItem : public Component {
    DESCRIBE(BookUpItem, Component, FIELDS(book, cover, details, plus, select, recommendation, button))

 public:
    /// Nothing lies there.
    void Init();
    /// The book may jump in from below.
    void SetData(const user_fable_info& shown, bool isRecommended, bool playEquipAnimation);

    Ref<SceneObject> select;
    Ref<ButtonPlus> button;

 private:
    Task<> PlayEquipAnimation(Task<> pictures);
    void RestoreEquipVisualState();

    Ref<FairytaleBook> book;
    Ref<CanvasGroup> cover, details;  // what stands below the cover
    Ref<SceneObject> plus, recommendation;

    Tween entry;
    Generation entries{this};
};

}  // namespace client
