#pragma once

#include <epoxy/gl.h>

#include <cstddef>
#include <memory>
#include <span>

namespace engine {

class DrawList;
struct Mesh;
class Texture;
struct TexturePage;

/// A texture page on the graphics card.
struct GlPage {
    GLuint texture = 0, framebuffer = 0, depth = 0;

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
/// The same, and from now on things in it may hide each other.
void DrawInDepthInto(const Texture& target);

/// Triangles on the card.
struct GlMesh {
    GLuint array = 0, vertices = 0, indices = 0;
    uint64_t revision = 0;

    GlMesh();
    GlMesh(const GlMesh&) = delete;
    ~GlMesh();
    void Fill(std::span<const std::byte> newVertices, std::span<const uint32_t> newIndices) const;
};
/// Tells the card how the numbers of a corner lie in the buffer that was just filled.
class VertexLayout {
 public:
    explicit VertexLayout(size_t cornerSize) : size(GLsizei(cornerSize)) {}
    void Add(int count, GLenum type, size_t offset, bool isFraction = false);
    void AddWhole(size_t offset);
    /// All that a corner of a picture holds, wherever it lies.
    template <class Corner>
    static void AddPicture() {
        VertexLayout layout(sizeof(Corner));
        layout.Add(decltype(Corner::position)::length(), GL_FLOAT, offsetof(Corner, position));
        layout.Add(2, GL_FLOAT, offsetof(Corner, uv));
        layout.Add(4, GL_UNSIGNED_BYTE, offsetof(Corner, color), true);
        layout.Add(4, GL_SHORT, offsetof(Corner, clip));
        layout.AddWhole(offsetof(Corner, source));
    }

 private:
    GLsizei size;
    GLuint next = 0;
};

const GlMesh& OnCard(const DrawList& list);
const GlMesh& OnCard(const Mesh& mesh);

}  // namespace engine
