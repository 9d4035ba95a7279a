#pragma once

#include <epoxy/gl.h>

#include <glm/mat4x4.hpp>
#include <memory>
#include <string>
#include <vector>

namespace engine {

class Properties;
struct Shader;

/// A shader on the graphics card.
class GlProgram {
 public:
    /// Null, with the reason in the log, when the card does not take the code. Without a shader, the ordinary look.
    static std::shared_ptr<GlProgram> Build(const Shader* shader) { return Build(shader, false); }
    /// The ordinary look of gathered pictures. Renderers without a card look at all pages for each pixel, so it is not
    /// for what is large.
    static std::shared_ptr<GlProgram> BuildForGathered() { return Build(nullptr, true); }
    ~GlProgram();

    void Use() const { glUseProgram(program); }
    /// Values that a draw gives itself go before those of the material, and these before the global ones.
    void SetValues(const Properties* own, const Properties* materials) const;

    // Of the shape and its surroundings; see gl_program.cpp.
    GLint toClip, area, picture, screen, sky;
    // Of a mesh in its light.
    GLint toWorld, ambient, sun, toSun, eye, fogEnds, fogColor;

 private:
    static std::shared_ptr<GlProgram> Build(const Shader* shader, bool isForGathered);

    struct Value {
        std::string name;
        size_t kind;  // as Properties::Value counts
        GLint location = -1, place = -1;
        int unit = 0;  // of a texture
    };

    GLuint program = 0;
    const Shader* shader = nullptr;
    std::vector<Value> values;
};

/// Units that hold the picture and the glyphs of a shape; textures of materials come behind them.
constexpr int pictureUnit = 0, glyphUnit = 1, firstFreeUnit = 2;
/// Gathered pictures lie on several pages at once. A corner's source then says on which.
constexpr int firstPageUnit = 2, pageUnits = 8, firstPageSource = 3;

}  // namespace engine
