#pragma once

#include "engine/ui/template_rows.h"
#include "game/training/books/widgets/fairytale_book.h"
#include "ui/framework/ui_base.h"

namespace client {

struct BeastMasterMSGArgs {
    std::function<void()> Confirm;
};

/// One book, with its tale.
class BeastMasterMSGItem : public Component {
    DESCRIBE(BeastMasterMSGItem, Component, FIELDS(book, fbText, level, COUNT(levelPlates, 2)))

 public:
    void SetData(const user_fable_info& shown);

 private:
    Ref<FairytaleBook> book;
    Ref<Label> fbText;
    Ref<SceneObject> level;
    std::vector<Ref<SceneObject>> levelPlates;  // by the type of the book, from 1; others show no level
};

/// Lists the books that go along into a training. With BeastMasterMSGArgs it asks whether to begin.
class BeastMasterMSG : public UIBase {
    DESCRIBE(BeastMasterMSG, UIBase, FIELDS(ROW(clone), noUsetTitle, buttonPlus))

 private:
    void OnShow(const Arg& obj) override;

    Ref<BeastMasterMSGItem> clone;
    Ref<Label> noUsetTitle;
    Ref<ButtonPlus> buttonPlus;
    TemplateRows<BeastMasterMSGItem> rows{clone};
};

}  // namespace client
