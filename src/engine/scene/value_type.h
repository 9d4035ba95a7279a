#pragma once

#include <boost/json/value.hpp>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/asset/asset_kind.h"
#include "engine/base/arg.h"
#include "engine/base/ref.h"

namespace engine {

class ComponentType;

/// What templates, copies and generated panels need to know of a field's type at run time. Each kind answers to its own
/// operations only. ValueTypeOf<T>() in value_type_of.h gives the description of a type.
class ValueType {
 public:
    enum class Kind {
        Plain,      ///< read from JSON as it stands: numbers, texts, enumerations, vectors, records of such
        Reference,  ///< to a component or scene object
        Asset,      ///< a loaded asset; JSON holds its address
        List,       ///< a vector or array of references, assets or records that hold some
        Map,        ///< from texts or plain keys to such values
        Record,     ///< a record that holds such values, field by field
    };
    const Kind kind;

    virtual ~ValueType() = default;
    virtual void Copy(const void* from, void* to) const = 0;

    /// Plain: false when the JSON does not fit, and the value stays as it was.
    virtual bool Read(const boost::json::value& json, void* value) const;
    /// Plain: the value as an operation takes it, or nothing.
    virtual Arg ReadArg(const boost::json::value& json) const;

    /// Reference: null for scene objects.
    virtual const ComponentType* Target() const;
    virtual Kept* Get(const void* reference) const;
    /// Reference: false when the object is of another class.
    virtual bool Set(void* reference, Kept* object) const;

    /// Asset: its kind as the catalog knows it.
    virtual std::string_view AssetKind() const;
    /// Asset: of that very kind, or null.
    virtual void SetAsset(void* value, std::shared_ptr<const void> asset) const;

    /// List, Map.
    virtual const ValueType& Element() const;
    virtual size_t Size(const void* list) const;
    virtual bool IsFixedSize() const { return false; }
    /// List; does nothing to one of fixed size.
    virtual void Resize(void* list, size_t size) const;
    virtual void* At(void* list, size_t index) const;
    /// Map: the value of a key, made if need be; null when the key does not fit.
    virtual void* Entry(void* map, std::string_view key) const;
    /// Map: all keys.
    virtual std::vector<std::string> Keys(const void* map) const;

    /// Record.
    struct Part {
        std::string name;
        const ValueType* type;
        void* value;
    };
    virtual std::vector<Part> Parts(void* record) const;

 protected:
    explicit ValueType(Kind of) : kind(of) {}
};

}  // namespace engine
