/*
 * Looks shaders up by name and makes materials that start with a copy of their shader's values. An
 * unknown name gives null.
 */
#include "engine/render/material.h"

#include "engine/base/process_state.h"
#include "engine/render/shaders.h"

namespace engine {
namespace {

ProcessState<Properties> sharedValues;

}  // namespace

std::shared_ptr<const Shader> Shader::Find(std::string_view name) {
    for (const auto& shader : AllShaders())
        if (shader->name == name) return shader;
    return nullptr;
}

Properties& Shader::Globals() {
    return *sharedValues;
}

// Here shader is the parameter, not the member. It is moved from last, after the base and name
// have read it.
Material::Material(std::shared_ptr<const Shader> shader)
    : Properties(shader->values), name(shader->name), shader(std::move(shader)) {}

std::shared_ptr<Material> Material::Make(std::string_view shader) {
    auto found = Shader::Find(shader);
    return found ? std::make_shared<Material>(std::move(found)) : nullptr;
}

void Material::SetShader(std::shared_ptr<const Shader> newShader) {
    shader = std::move(newShader);
    // Fills in only what is missing; existing values stay, even those the new shader lacks.
    for (const auto& [property, value] : shader->values.All())
        if (!Find(property)) Set(property, value);
}

}  // namespace engine
