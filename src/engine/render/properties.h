#pragma once

#include <glm/vec4.hpp>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <variant>

#include "engine/base/color.h"

namespace engine {

class Texture;

/// Values that shaders read, by name. Whole numbers and switches are kept as fractions, colours as vectors.
class Properties {
 public:
    using Value = std::variant<float, glm::vec4, std::shared_ptr<const Texture>>;

    void Set(std::string_view name, Value value);
    void SetFloat(std::string_view name, float value) { Set(name, value); }
    void SetVector(std::string_view name, glm::vec4 value) { Set(name, value); }
    void SetColor(std::string_view name, Color value) { Set(name, glm::vec4(value.r, value.g, value.b, value.a)); }
    void SetTexture(std::string_view name, std::shared_ptr<const Texture> value) { Set(name, std::move(value)); }

    /// Zero, or no texture, where there is no such value.
    float GetFloat(std::string_view name) const { return Get<float>(name); }
    glm::vec4 GetVector(std::string_view name) const { return Get<glm::vec4>(name); }
    Color GetColor(std::string_view name) const;
    std::shared_ptr<const Texture> GetTexture(std::string_view name) const {
        return Get<std::shared_ptr<const Texture>>(name);
    }

    /// Null where there is no such value.
    const Value* Find(std::string_view name) const;
    const std::map<std::string, Value, std::less<>>& All() const { return values; }
    void Clear();

    /// Another number after each change, in the whole program.
    uint64_t Revision() const { return revision; }

 private:
    template <class T>
    T Get(std::string_view name) const {
        const Value* value = Find(name);
        const T* held = value ? std::get_if<T>(value) : nullptr;
        return held ? *held : T{};
    }

    std::map<std::string, Value, std::less<>> values;
    uint64_t revision = 0;
};

}  // namespace engine
