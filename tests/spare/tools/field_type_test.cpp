/*
 * Checks that fields made with a record add their own addresses to it, in the order of their
 * construction.
 */
#include "spare/tools/field_type.h"

#include <gmock/gmock.h>

namespace client {
namespace {

TEST(FieldType, FieldsJoinTheirRecordInOrder) {
    std::vector<DataBase*> record;
    DataString name(record);
    DataByte level(record);
    DataJArray pets(record);
    EXPECT_THAT(record, testing::ElementsAre(&name, &level, &pets));
    EXPECT_EQ(record[1]->fieldType, FieldType::BYTE);
}

}  // namespace
}  // namespace client
