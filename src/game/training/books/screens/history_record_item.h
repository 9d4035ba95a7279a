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
    std::function<void(const std::string& uid)> bookTapped;

    int64_t timestamp = 0;
    Ref<SceneObject> mark;    ///< on the record that was applied
    Ref<SceneObject> target;  ///< on one that is pinned
    Ref<ButtonPlus> button, pinButton;

 private:
    Ref<FairytaleBook> book;
    Ref<Label> timer, beastName;
    Ref<BeastIcon> beastIcon;
    TemplateRows<FairytaleBook> books{book};
};

}  // namespace client
