#pragma once

#include <set>

#include "engine/asset/asset_kind.h"
#include "engine/render/card.h"
#include "engine/render/properties.h"

namespace engine {

/// A way to paint, under a name. What its code may use stands above the shaders in shaders.cpp.
struct Shader {
    std::string name;
    Properties values;   ///< what its materials have, and begin with
    Properties globals;  ///< what it reads of Globals(), and goes by until those are set
    std::string code;    ///< GLSL
    bool isForMeshes = false;
    mutable Card card = {};

    /// Null when there is none of that name.
    static std::shared_ptr<const Shader> Find(std::string_view name);
    /// Values that all shaders share.
    static Properties& Globals();
};

/// How one or several things are painted: a shader and its values. Whoever wears it sees a change at once; a copy has
/// values of its own.
class Material : public Properties {
 public:
    explicit Material(std::shared_ptr<const Shader> shader);
    /// Null when there is no shader of that name.
    static std::shared_ptr<Material> Make(std::string_view shader);

    const Shader& GetShader() const { return *shader; }
    /// Values that both shaders know stay.
    void SetShader(std::shared_ptr<const Shader> newShader);
    bool IsSeeThrough() const { return renderQueue >= 3000; }
    /// Whether its shader reads such a value.
    bool Has(std::string_view property) const { return shader->values.Find(property); }

    std::string name;
    int renderQueue = 2000;  ///< solid things from 2000, transparent ones from 3000, the lower first
    std::set<std::string> keywords;
    std::map<std::string, std::string> tags;

 private:
    std::shared_ptr<const Shader> shader;
};
/// Its address is the name of a shader, or a file with values for one. All that ask for one share it.
template <>
inline constexpr std::string_view assetKind<Material> = "Material";

}  // namespace engine
