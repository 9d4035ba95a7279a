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
    static std::shared_ptr<GlProgram> Build(const Shader* shader);
    ~GlProgram();

    void Use() const { glUseProgram(program); }
    /// Values that a draw gives itself go before those of the material, and these before the global ones.
    void SetValues(const Properties* own, const Properties* materials) const;

    // Of the shape and its surroundings; see gl_program.cpp.
    GLint toClip, area, picture, screen, sky;
    // Of a mesh in its light.
    GLint toWorld, ambient, sun, toSun, eye, fogEnds, fogColor;

 private:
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

}  // namespace engine
