/*
 * Writes and reads the packet fields that take more than one plain buffer call: strings, JSON
 * lists, objects and Values. Each Get starts at pos and moves it past its field, so fields must be
 * read in the order in which they were written.
 */
#include "net/packet_fields.h"

#include <boost/json/parse.hpp>
#include <boost/json/serialize.hpp>

#include "engine/base/log.h"

namespace client::PacketFields {

void Put(const boost::json::array& value, Bytes& to) {
    BufferTool::PutString(boost::json::serialize(value), to);
}

void Put(const Values& value, Bytes& to) {
    BufferTool::PutString(boost::json::serialize(value.Json()), to);
}

void Get(std::string& value, ByteView from, size_t& pos) {
    BufferTool::GetString(from, pos, value);
}

void Get(boost::json::array& value, ByteView from, size_t& pos) {
    const std::string_view raw = BufferTool::GetRawString(from, pos);
    value.clear();
    // An empty text counts as an empty list, not as an error.
    if (raw.empty()) return;
    boost::json::error_code error;
    // The raw bytes are tried first; they are decoded and parsed again only if that fails.
    boost::json::value json = boost::json::parse(raw, error);
    if (error) {
        std::string text;
        BufferTool::DecodeUTF8ToStr(raw, text);
        json = boost::json::parse(text, error);
        if (error) throw DecodeError(fmt::format("<{}>\n{}", text, error.message()));
    }
    if (!json.is_array()) throw DecodeError(fmt::format("<{}>\nis no list", raw));
    value = std::move(json.get_array());
}

void Get(boost::json::object& value, ByteView from, size_t& pos) {
    std::string text;
    BufferTool::GetString(from, pos, text);
    value.clear();
    if (text.empty()) return;
    engine::Log::Info("【封包】JSON_OBJECT : {}", text);
    boost::json::error_code error;
    boost::json::value json = boost::json::parse(text, error);
    // A failed parse yields a null value, so this one test catches broken text and JSON of another
    // kind.
    if (json.is_object())
        value = std::move(json.get_object());
    else
        engine::Log::Error("<{}>\n{}", text, error ? error.message() : "is no object");
}

void Get(Values& value, ByteView from, size_t& pos) {
    // Peeks with a copy of pos, so a field other than null is read again from its start.
    if (size_t end = pos; BufferTool::GetRawString(from, end) == "null") {
        pos = end;
        value = nullptr;
        return;
    }
    boost::json::array list;
    Get(list, from, pos);
    value = std::move(list);
}

}  // namespace client::PacketFields
