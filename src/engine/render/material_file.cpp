/*
 * Loads a material by its address, which is tried as the name of a shader first and as a JSON file
 * second. The file names a shader, whose values the new material begins with, and SetValue() then
 * replaces those that the file lists. A value that does not fit only brings a warning, while an
 * unknown shader makes the whole load fail.
 */
#include "engine/asset/assets.h"
#include "engine/asset/texture.h"
#include "engine/base/log.h"
#include "engine/base/record.h"
#include "engine/render/material.h"

namespace engine {
namespace {

/// Of the kind that the shader has; a texture by its address.
Task<bool> SetValue(std::shared_ptr<Material> material, std::string name, boost::json::value json) {
    // The value that the shader gave the material decides how the JSON is read, so a name it does
    // not know is refused.
    const auto* known = material->Find(name);
    if (!known) co_return false;
    if (float number = 0; std::holds_alternative<float>(*known)) {
        if (!ReadValue(json, number)) co_return false;
        material->SetFloat(name, number);
    } else if (std::holds_alternative<glm::vec4>(*known)) {
        Color color;
        glm::vec4 vector;
        if (json.is_string() && ReadValue(json, color))
            material->SetColor(name, color);
        else if (ReadValue(json, vector))
            material->SetVector(name, vector);
        else
            co_return false;
    } else {
        std::string address;
        if (!ReadText(json, address)) co_return false;
        const auto texture = co_await Assets::Load<Texture>(address);
        // A texture that did not load is set as null and still counts as fitting;
        // GlProgram::SetValues() shows WhiteTexture() for it.
        material->SetTexture(name, texture);
        if (texture) Assets::Release(texture);  // the material keeps it
    }
    co_return true;
}

Task<AnyAsset> LoadMaterial(std::string address) {
    if (auto plain = Material::Make(address)) co_return plain;
    const auto text = co_await Assets::GetCatalog().Read(address + ".json");
    std::string error = "neither a shader nor a file", shader;
    const auto json = text ? ParseJson(*text, &error) : std::nullopt;
    // Anything but an object becomes an empty one, which also selects the message in the warning
    // below.
    const boost::json::object file = json && json->is_object() ? json->get_object() : boost::json::object();
    if (const auto* name = file.if_contains("shader")) ReadText(*name, shader);
    auto material = Material::Make(shader);
    if (!material) {
        Log::Warning("Material {}: {}", address, file.empty() ? error : "no shader " + shader);
        co_return nullptr;
    }
    if (const auto* queue = file.if_contains("renderQueue")) ReadValue(*queue, material->renderQueue);
    const auto* values = file.if_contains("values");
    if (!values || !values->is_object()) co_return material;
    for (const auto& [name, value] : values->get_object())
        if (!co_await SetValue(material, name, value)) Log::Warning("Material {}: {} does not fit", address, name);
    co_return material;
}
const AssetLoader materials{assetKind<Material>, &LoadMaterial};

}  // namespace
}  // namespace engine
