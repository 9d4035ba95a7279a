#pragma once

#include <boost/json/array.hpp>
#include <cstdint>
#include <string>
#include <vector>

namespace client {

enum class FieldType { NONE, BYTE, SHORT, LONG, STRING, JARRAY, JOBJECT, JSTRING };

/// A field that tells its own type, for records that are put together at run time. Packets do without: their classes
/// describe them.
struct DataBase {
    DataBase(const DataBase&) = delete;
    FieldType fieldType;

 protected:
    DataBase(FieldType type, std::vector<DataBase*>& record) : fieldType(type) { record.push_back(this); }
    ~DataBase() = default;
};

template <class T, FieldType type>
struct DataField : DataBase {
    explicit DataField(std::vector<DataBase*>& record) : DataBase(type, record) {}
    T value{};
};
using DataByte = DataField<uint8_t, FieldType::BYTE>;
using DataShort = DataField<int16_t, FieldType::SHORT>;
using DataLong = DataField<int32_t, FieldType::LONG>;
using DataString = DataField<std::string, FieldType::STRING>;
using DataJArray = DataField<boost::json::array, FieldType::JARRAY>;
using DataJString = DataField<std::string, FieldType::JSTRING>;

}  // namespace client
