#pragma once

#include <epoxy/gl.h>

#include <memory>

namespace engine {

class DrawList;
class Texture;
struct TexturePage;

/// A texture page on the graphics card.
struct GlPage {
    GLuint texture = 0, framebuffer = 0;

    GlPage() = default;
    GlPage(const GlPage&) = delete;
    ~GlPage();
};

/// Brings the page up to date on the card.
const GlPage& OnCard(TexturePage& page);
const GlPage& OnCard(const Texture& texture);
/// For where there is no texture.
const Texture& WhiteTexture();
/// The texture of all glyphs, brought up to date.
GLuint GlyphsOnCard();
/// Turns what follows into the target.
void DrawInto(const Texture& target);

/// A draw list's triangles on the card.
struct GlMesh {
    GLuint array = 0, vertices = 0, indices = 0;
    uint64_t revision = 0;

    GlMesh();
    GlMesh(const GlMesh&) = delete;
    ~GlMesh();
};
const GlMesh& OnCard(const DrawList& list);

}  // namespace engine
