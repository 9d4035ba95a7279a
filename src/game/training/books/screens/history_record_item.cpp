/*
 * Shows one past training: its books, its date and the pet. The rows found for the record stay in
 * shown, in the order of the cells, so that Mark can later highlight a book by its uid.
 */
#include "game/training/books/screens/history_record_item.h"

#include "data/tables/rows/user_fable_info.h"
#include "data/tables/table.h"
#include "engine/base/clock.h"
#include "engine/base/date_time.h"
#include "engine/scene/register.h"
#include "engine/ui/label.h"
#include "game/training/books/fable_training_data.h"
#include "ui/widgets/buttons/button_plus.h"
#include "ui/widgets/icons/beast_icon.h"

namespace client {

REGISTER(HistoryRecordItem)

void HistoryRecordItem::SetData(const FableTrainingRecord& record) {
    // A book id without a table row gets neither an entry nor a cell, so the indices of both lists
    // still match.
    shown.clear();
    for (const auto& id : record.Books())
        if (const auto* row = Find<user_fable_info>(id)) shown.push_back(row);
    books.Fill(shown, [this](BookItemSimple& cell, const user_fable_info* row) {
        cell.book->Show(*row);
        Extensions::On(*cell.button, [this, row] { bookTapped(*row); });
    });

    timestamp = record.timestamp;
    // The zone offset is taken for the moment of the record, not for now.
    timer->SetText(DateTime::AtUnix(timestamp, Clock::ZoneOffset(timestamp)).Format("yyyy-MM-dd"));
    const Pet pet(record.beastId, PetData::maxAbilityLevel);
    beastIcon->SetPet(pet);
    beastName->SetText(pet.Nickname());
    mark->SetActive(false);
    target->SetActive(record.isPinned);
}

void HistoryRecordItem::Mark(const std::string& uid) {
    for (size_t i = 0; i < shown.size(); ++i) books[i].select->SetActive(shown[i]->uid == uid);
}

}  // namespace client
