#pragma once

#include <boost/json/array.hpp>
#include <boost/json/object.hpp>

#include "engine/base/describe.h"
#include "net/buffer_tool.h"

namespace client {

/// The values that go with a request: `{petGuid, 3}`, or `{}` for none.
class Values {
 public:
    Values() = default;
    /// No list at all, which servers tell apart from an empty one.
    Values(std::nullptr_t) : json(nullptr) {}
    Values(std::initializer_list<boost::json::value_ref> values) : json(boost::json::array(values)) {}
    Values(boost::json::array values) : json(std::move(values)) {}
    template <class T>
    Values(const std::vector<T>& values) : json(boost::json::array(values.begin(), values.end())) {}

    const boost::json::value& Json() const { return json; }

 private:
    boost::json::value json = boost::json::array();
};

/// How the fields of packets travel, one after another, without names or lengths. Lists travel as JSON text.
namespace PacketFields {

inline void Put(uint8_t value, Bytes& to) {
    BufferTool::PutByte(value, to);
}
inline void Put(int16_t value, Bytes& to) {
    BufferTool::PutShortHTN(value, to);
}
inline void Put(int32_t value, Bytes& to) {
    BufferTool::PutLongHTN(value, to);
}
inline void Put(const std::string& value, Bytes& to) {
    BufferTool::PutString(value, to);
}
void Put(const boost::json::array& value, Bytes& to);
void Put(const Values& value, Bytes& to);

inline void Get(uint8_t& value, ByteView from, size_t& pos) {
    value = BufferTool::GetByte(from, pos);
}
inline void Get(int16_t& value, ByteView from, size_t& pos) {
    value = BufferTool::GetShortHTN(from, pos);
}
inline void Get(int32_t& value, ByteView from, size_t& pos) {
    value = BufferTool::GetLongHTN(from, pos);
}
void Get(std::string& value, ByteView from, size_t& pos);
void Get(boost::json::array& value, ByteView from, size_t& pos);
/// Unlike a list, an object that is broken only stays empty.
void Get(boost::json::object& value, ByteView from, size_t& pos);
void Get(Values& value, ByteView from, size_t& pos);

template <class Packet>
void PutAll(const Packet& packet, Bytes& to) {
    engine::Access::OwnFields<Packet>([&](std::string_view, auto field) { Put(packet.*field, to); });
}
template <class Packet>
void GetAll(Packet& packet, ByteView from, size_t& pos) {
    engine::Access::OwnFields<Packet>([&](std::string_view, auto field) { Get(packet.*field, from, pos); });
}

}  // namespace PacketFields
}  // namespace client
