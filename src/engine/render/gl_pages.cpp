/*
 * Puts pages, glyphs and meshes on the graphics card through OpenGL. The OnCard functions make the
 * card's side of a thing at first need, keep it in the thing's own Card and afterwards send only
 * what changed; framebuffers and depth are added to a page in the same late way. Meshes are filled
 * first and described by a VertexLayout next, because the layout is recorded in the array that
 * Fill leaves bound. The OpenGL context has to be current, for the destructors too.
 */
#include "engine/render/gl_pages.h"

#include "engine/asset/texture.h"
#include "engine/render/draw_list.h"
#include "engine/render/glyph_page.h"
#include "engine/render/mesh.h"
#include "engine/render/texture_pages.h"

namespace engine {
namespace {

/// Colours with their alpha multiplied in, so that smoothing mixes no colour of transparent pixels in.
Color32 Multiplied(Color32 color) {
    // Adding 127 rounds to the nearest: 100 at an alpha of 2 is 327 / 255, so 1, where cutting off
    // would give 0.
    const auto part = [&](uint8_t value) { return uint8_t((value * color.a + 127) / 255); };
    return {part(color.r), part(color.g), part(color.b), color.a};
}

void SetUp(const GlPage& card, const TexturePage& page, const Texture::TargetLook& look) {
    glBindTexture(GL_TEXTURE_2D, card.texture);
    static const bool knowsWideTargets =
        epoxy_gl_version() >= 32 || epoxy_has_gl_extension("GL_EXT_color_buffer_float");
    const GLenum format = look.isWideRange && knowsWideTargets ? GL_R11F_G11F_B10F : GL_RGBA8;
    int levels = 1;
    while (look.hasMipMaps && std::max(page.width, page.height) >> levels) ++levels;
    glTexStorage2D(GL_TEXTURE_2D, levels, format, page.width, page.height);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, levels > 1 ? GL_LINEAR_MIPMAP_LINEAR : GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
}

/// Copies a texture to its place; on a shared page with its outermost pixels once more around it, for smoothing. Goes
/// in strips, since fresh memory for a large picture costs more than the copy.
void Copy(const TexturePlace& place) {
    constexpr int pixelsOfStrip = 1 << 15;
    const int edge = place.page->isShared ? TexturePages::edge : 0;
    const int width = place.width + 2 * edge, height = place.height + 2 * edge;
    // A width of 1024 gives strips of 32 rows. A picture wider than a whole strip still gets one
    // row, and a low one no more than it has.
    const int rows = std::clamp(pixelsOfStrip / width, 1, height);
    const auto source = place.texture->Pixels();
    std::vector<Color32> strip(size_t(width) * size_t(rows));
    for (int y = 0; y < height; ++y) {
        const int row = y % rows;
        // Rows beyond the picture repeat its first or last: with an edge of 1 and a height of 4, y
        // from 0 to 5 reads rows 0, 0, 1, 2, 3, 3.
        const auto from = source.begin() + ptrdiff_t(std::clamp(y - edge, 0, place.height - 1)) * place.width;
        const auto to = strip.begin() + ptrdiff_t(row) * width + edge;
        // Comes before the fills, which repeat the first and last pixel already multiplied.
        std::transform(from, from + place.width, to, &Multiplied);
        std::fill_n(to - edge, edge, to[0]);
        std::fill_n(to + place.width, edge, to[place.width - 1]);
        // The last strip may be only part full, so row + 1 rows go out, the first of them being y
        // - row.
        if (row + 1 == rows || y + 1 == height)
            glTexSubImage2D(GL_TEXTURE_2D, 0, place.x - edge, place.y - edge + y - row, width, row + 1, GL_RGBA,
                            GL_UNSIGNED_BYTE, strip.data());
    }
    place.texture->ForgetPixels();
}

}  // namespace

GlPage::~GlPage() {
    glDeleteFramebuffers(1, &framebuffer);
    glDeleteRenderbuffers(1, &depth);
    glDeleteTextures(1, &texture);
}

const GlPage& OnCard(TexturePage& page) {
    auto card = page.card.Get<GlPage>();
    if (!card) {
        page.card.held = card = std::make_shared<GlPage>();
        glGenTextures(1, &card->texture);
        // A page that is not shared takes its format from its texture, the first in the list of
        // changes. This has to be read before the list is emptied below.
        const auto owner = page.isShared || page.changes.empty() ? nullptr : page.changes[0].lock();
        SetUp(*card, page, owner ? owner->texture->Look() : Texture::TargetLook());
    }
    if (!page.changes.empty()) {
        glBindTexture(GL_TEXTURE_2D, card->texture);
        // The exchange empties the list, so a change is copied once. Textures that are gone by now
        // are passed over, as are targets, whose contents are drawn.
        for (const auto& change : std::exchange(page.changes, {}))
            if (const auto place = change.lock(); place && !place->texture->IsTarget()) Copy(*place);
    }
    return *card;
}

const GlPage& OnCard(const Texture& texture) {
    return OnCard(*TexturePages::PlaceOf(texture).page);
}

const Texture& WhiteTexture() {
    static const auto* white = new Texture("white", 1, 1, {Color32(255, 255, 255)});
    return *white;
}

GLuint GlyphsOnCard() {
    static GLuint texture = 0;
    static int size = 0;
    // Storage made by glTexStorage2D cannot grow, so another size needs a new texture.
    if (size != GlyphPage::Size()) {
        size = GlyphPage::Size();
        glDeleteTextures(1, &texture);
        glGenTextures(1, &texture);
        glBindTexture(GL_TEXTURE_2D, texture);
        glTexStorage2D(GL_TEXTURE_2D, 1, GL_R8, size, size);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    }
    const GlyphPage::Rows rows = GlyphPage::TakeChanges();
    if (rows.count == 0) return texture;
    glBindTexture(GL_TEXTURE_2D, texture);
    glTexSubImage2D(GL_TEXTURE_2D, 0, 0, rows.first, size, rows.count, GL_RED, GL_UNSIGNED_BYTE, rows.pixels);
    return texture;
}

void DrawInto(const Texture& target) {
    auto& card = const_cast<GlPage&>(OnCard(target));
    if (card.framebuffer) return glBindFramebuffer(GL_FRAMEBUFFER, card.framebuffer);
    glGenFramebuffers(1, &card.framebuffer);
    glBindFramebuffer(GL_FRAMEBUFFER, card.framebuffer);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, card.texture, 0);
}

void DrawInDepthInto(const Texture& target) {
    // Goes first: it makes and binds the framebuffer that the depth is attached to.
    DrawInto(target);
    const TexturePage& page = *TexturePages::PlaceOf(target).page;
    GLuint& depth = page.card.Get<GlPage>()->depth;
    if (depth) return;
    glGenRenderbuffers(1, &depth);
    glBindRenderbuffer(GL_RENDERBUFFER, depth);
    glRenderbufferStorage(GL_RENDERBUFFER, GL_DEPTH_COMPONENT24, page.width, page.height);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_RENDERBUFFER, depth);
}

GlMesh::GlMesh() {
    glGenVertexArrays(1, &array);
    glGenBuffers(1, &vertices);
    glGenBuffers(1, &indices);
}

GlMesh::~GlMesh() {
    glDeleteVertexArrays(1, &array);
    glDeleteBuffers(1, &vertices);
    glDeleteBuffers(1, &indices);
}

void GlMesh::Fill(std::span<const std::byte> newVertices, std::span<const uint32_t> newIndices) const {
    // The array goes first, since it remembers the index buffer bound after it; the other way
    // round the buffer would land in whatever array was bound before.
    glBindVertexArray(array);
    glBindBuffer(GL_ARRAY_BUFFER, vertices);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indices);
    glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(newVertices.size()), newVertices.data(), GL_DYNAMIC_DRAW);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(newIndices.size_bytes()), newIndices.data(), GL_DYNAMIC_DRAW);
}

void VertexLayout::Add(int count, GLenum type, size_t offset, bool isFraction) {
    // Describes the buffer bound at the moment. Attributes are numbered in the order of the calls,
    // which has to match the shader's.
    glVertexAttribPointer(next, count, type, isFraction, size, reinterpret_cast<const void*>(offset));
    glEnableVertexAttribArray(next++);
}

void VertexLayout::AddWhole(size_t offset) {
    glVertexAttribIPointer(next, 1, GL_INT, size, reinterpret_cast<const void*>(offset));
    glEnableVertexAttribArray(next++);
}

const GlMesh& OnCard(const DrawList& list) {
    auto card = list.card.Get<GlMesh>();
    if (!card) list.card.held = card = std::make_shared<GlMesh>();
    // The revision changes only with Begin, so corners added after this upload stay unseen until
    // the list is begun anew.
    if (card->revision == list.Revision()) return *card;
    card->revision = list.Revision();
    card->Fill(std::as_bytes(list.Vertices()), list.Indices());
    VertexLayout::AddPicture<DrawVertex>();
    return *card;
}

const GlMesh& OnCard(const Mesh& mesh) {
    // Sent once only: later changes to the mesh's corners do not reach the card while it holds
    // this.
    if (const auto card = mesh.card.Get<GlMesh>()) return *card;
    const auto card = std::make_shared<GlMesh>();
    mesh.card.held = card;
    card->Fill(std::as_bytes(std::span(mesh.corners)), mesh.indices);
    VertexLayout layout(sizeof(Mesh::Corner));
    layout.Add(3, GL_FLOAT, offsetof(Mesh::Corner, position));
    layout.Add(3, GL_FLOAT, offsetof(Mesh::Corner, normal));
    layout.Add(2, GL_FLOAT, offsetof(Mesh::Corner, uv));
    layout.Add(4, GL_UNSIGNED_BYTE, offsetof(Mesh::Corner, color), true);
    return *card;
}

}  // namespace engine
