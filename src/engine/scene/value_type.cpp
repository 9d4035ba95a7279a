/*
 * Holds the fallback for operations that only some kinds of field have. A kind overrides its own,
 * and a call to any other ends here in a std::logic_error, so callers must look at `kind` first.
 */
#include "engine/scene/value_type.h"

#include <stdexcept>

namespace engine {
namespace {

// Being noreturn, it lets the functions below that have a result end without a return statement.
[[noreturn]] void WrongKind() {
    throw std::logic_error("a field's type was asked for what its kind does not have");
}

}  // namespace

bool ValueType::Read(const boost::json::value&, void*) const {
    WrongKind();
}
Arg ValueType::ReadArg(const boost::json::value&) const {
    WrongKind();
}
const ComponentType* ValueType::Target() const {
    WrongKind();
}
Kept* ValueType::Get(const void*) const {
    WrongKind();
}
bool ValueType::Set(void*, Kept*) const {
    WrongKind();
}
std::string_view ValueType::AssetKind() const {
    WrongKind();
}
void ValueType::SetAsset(void*, std::shared_ptr<const void>) const {
    WrongKind();
}
const ValueType& ValueType::Element() const {
    WrongKind();
}
size_t ValueType::Size(const void*) const {
    WrongKind();
}
void ValueType::Resize(void*, size_t) const {
    WrongKind();
}
// Lists answer this and maps answer Entry, though both answer Element and Size.
void* ValueType::At(void*, size_t) const {
    WrongKind();
}
void* ValueType::Entry(void*, std::string_view) const {
    WrongKind();
}
std::vector<std::string> ValueType::Keys(const void*) const {
    WrongKind();
}
std::vector<ValueType::Part> ValueType::Parts(void*) const {
    WrongKind();
}

}  // namespace engine
