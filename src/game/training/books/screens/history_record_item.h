#pragma once

#include <functional>
#include <string>

#include "engine/ui/template_rows.h"
#include "game/training/books/widgets/fairytale_book.h"

namespace client {

class BeastIcon;
struct FableTrainingRecord;

/// What went along in an earlier training: the creature, and its books.
class HistoryRecordItem : public Component {
    DESCRIBE(HistoryRecordItem, Component,
             FIELDS(ROW(book), timer, beastIcon, beastName, mark, target, button, pinButton))

 public:
    void SetData(const FableTrainingRecord& record);
    /// Frames the covers of the book that shows in full.
    void Mark(const std::string& uid);
    std::function<void(const user_fable_info& book)> bookTapped;

    int64_t timestamp = 0;
    Ref<SceneObject> mark;    ///< on the record that was applied
    Ref<SceneObject> target;  ///< on one that is pinned
    Ref<ButtonPlus> button, pinButton;

 private:
    std::vector<const user_fable_info*> shown;
    Ref<BookItemSimple> book;
    Ref<Label> timer, beastName;
    Ref<BeastIcon> beastIcon;
    TemplateRows<BookItemSimple> books{book};
};

}  // namespace client
