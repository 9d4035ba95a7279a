#pragma once

#include "engine/ui/image.h"

namespace engine {
class Label;
}

namespace client {

using namespace engine;

class ButtonPlus;
struct user_fable_info;

/// A fable book at a glance: its cover, name, level and stars, and up to three things that it favours.
class FairytaleBook : public Component {
    DESCRIBE(FairytaleBook, Component,
             FIELDS(icon, OPTIONAL(name), OPTIONAL(level), OPTIONAL(stars), OPTIONAL(tagIcons), OPTIONAL(tagTexts)))

 public:
    /// Over when its pictures are there, or known to be missing.
    Task<> ShowAsync(const user_fable_info& book);
    void Show(const user_fable_info& book) { ShowAsync(book).Forget(); }

 private:
    Ref<Image> icon;
    Ref<Label> name, level;
    std::vector<Ref<SceneObject>> stars;
    std::vector<Ref<Image>> tagIcons;
    std::vector<Ref<Label>> tagTexts;
};

/// A book that shows in full when it is tapped.
class BookItemSimple : public Component {
    DESCRIBE(BookItemSimple, Component, FIELDS(book, select, button))

 public:
    Ref<FairytaleBook> book;
    Ref<SceneObject> select;  ///< the frame of the one that does
    Ref<ButtonPlus> button;
};

/// One of a list of today's books.
class BookItem : public BookItemSimple {
    DESCRIBE(BookItem, BookItemSimple, FIELDS(recommendation, lock))

 public:
    Ref<SceneObject> recommendation;  ///< the mark of one that suits the creature
    Ref<SceneObject> lock;            ///< lies over one that can't be learned yet
};

}  // namespace client
