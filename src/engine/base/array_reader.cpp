#include "engine/base/array_reader.h"

#include <fmt/format.h>

#include <boost/json/serialize.hpp>

namespace engine {

void ArrayReader::Raise(size_t index) const {
    if (index >= Size()) throw BadElement(fmt::format("element {} of only {}", index, Size()));
    throw BadElement(fmt::format("element {} is {}", index, boost::json::serialize((*array)[index]).substr(0, 100)));
}

}  // namespace engine
