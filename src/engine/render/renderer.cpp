/*
 * Draws views and canvases into a texture the size of the screen and copies that to the window.
 * Show first compares a mark of the whole picture with the last one and does nothing when they
 * agree. A view is drawn in a fixed order: background, sky, solids, canvases, then the passes that
 * features add. The drawing functions share the card's state: blending is on and depth testing off
 * between them, and whoever changes that sets it back. State needs an open context, while Orders
 * can be used without one.
 */
#include "engine/render/renderer.h"

#include <glm/gtc/matrix_transform.hpp>

#include "engine/asset/texture.h"
#include "engine/device/screen.h"
#include "engine/device/window.h"
#include "engine/render/draw_list.h"
#include "engine/render/gathered_pictures.h"
#include "engine/render/gl_pages.h"
#include "engine/render/gl_program.h"
#include "engine/render/glyph_page.h"
#include "engine/render/material.h"
#include "engine/render/mesh.h"
#include "engine/render/render_pass.h"
#include "engine/render/texture_pages.h"
#include "engine/render/view.h"

namespace engine {
namespace {

// Lives as long as the context, like the window.
struct State {
    std::shared_ptr<Texture> screen;  // everything is drawn here first, so that passes and snapshots can read it
    std::shared_ptr<GlProgram> ordinary = GlProgram::Build(nullptr);
    uint64_t shown = 0;  // the mark of the last picture
    int drawCalls = 0;
    DrawList square;  // for what covers a whole target
    GatheredPictures small;

    State() {
        // Colours reach the card already multiplied by their alpha, which is why the source counts
        // in full. Clear multiplies and ReadTarget divides to match.
        glEnable(GL_BLEND);
        glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
        square.Begin(1, false);
        square.Fill({0, 0, 1, 1}, Color::white);
    }
};
State& Now() {
    // The first call builds a program and sets the card's state, so the context must be current by
    // then.
    static auto* state = new State;
    return *state;
}

/// What the renderer was told, with or without a window.
struct Orders {
    std::vector<std::shared_ptr<RenderFeature>> features;
    // Begins as true, so that the first picture is drawn whatever its mark is.
    bool showAnew = true, isResting = false;
};
Orders& Told() {
    static auto* orders = new Orders;
    return *orders;
}

/// A number that differs when anything in two pictures does.
class Mark {
 public:
    // Takes the bytes of the values themselves: a pointer counts by its address, not by what it
    // points to. That is why revisions are added beside it.
    template <class... Values>
    void Add(const Values&... values) {
        (AddBytes(reinterpret_cast<const uint8_t*>(&values), sizeof values), ...);
    }
    void AddList(const DrawList& list) {
        Add(list.Revision());
        for (const DrawBatch& batch : list.Batches())
            if (batch.material) Add(batch.material->Revision());
    }
    uint64_t Value() const { return value; }

 private:
    void AddBytes(const uint8_t* bytes, size_t count) {
        // This is the 64-bit FNV-1a hash, in which the order of the bytes matters, so the same
        // canvases in another order give another mark.
        for (size_t i = 0; i < count; ++i) value = (value ^ bytes[i]) * 0x100000001b3;
    }
    uint64_t value = 0xcbf29ce484222325;
};

uint64_t MarkOf(const ScreenPicture& picture) {
    Mark mark;
    mark.Add(Screen::Width(), Screen::Height(), TexturePages::Changes(), GlyphPage::Changes(),
             Shader::Globals().Revision());
    for (const View& view : picture.views) {
        mark.Add(view.from.ToClip(), view.from.lens.viewport, view.target.get(), view.background.value_or(Color()));
        if (view.sky) mark.Add(view.sky->Revision());
        // Light is read by solids alone, so without them a change of it is no reason to draw.
        if (!view.solids.empty()) mark.Add(view.light);
        for (const View::Solid& solid : view.solids)
            mark.Add(solid.mesh, solid.part, solid.toWorld, solid.material->Revision(), solid.material->renderQueue);
        for (const View::Canvas& canvas : view.canvases) {
            mark.Add(canvas.toWorld);
            mark.AddList(*canvas.list);
        }
    }
    for (const DrawList* canvas : picture.canvases) mark.AddList(*canvas);
    return mark.Value();
}

/// The program of a material; the ordinary one where there is none or its code is wrong.
const GlProgram& ProgramOf(const Material* material) {
    if (!material) return *Now().ordinary;
    Card& card = material->GetShader().card;
    if (!card.held) card.held = GlProgram::Build(&material->GetShader());
    // Storing the ordinary program keeps a shader that failed to build from being built again at
    // each draw.
    if (!card.held) card.held = Now().ordinary;
    return *static_cast<GlProgram*>(card.held.get());
}

/// What shaders may know of where they draw.
struct Whereabouts {
    glm::vec2 size;  // of the target
    // The direction at the viewport's lower left corner, then what is added to it towards the
    // right edge and towards the top.
    std::array<glm::vec3, 3> sky{{{0, 0, 1}, {0, 0, 0}, {0, 0, 0}}};
};

/// Some of the triangles that are bound.
void DrawTriangles(const std::shared_ptr<const TexturePage>& page, size_t firstIndex, size_t indexCount) {
    glActiveTexture(GL_TEXTURE0 + pictureUnit);
    // Without a page a white texture is bound in its place.
    const GlPage& picture = page ? OnCard(const_cast<TexturePage&>(*page)) : OnCard(WhiteTexture());
    glBindTexture(GL_TEXTURE_2D, picture.texture);
    // With an index buffer bound, OpenGL takes this as an offset in bytes: index 6 lies at 24.
    const auto first = reinterpret_cast<const void*>(firstIndex * sizeof(uint32_t));
    glDrawElements(GL_TRIANGLES, GLsizei(indexCount), GL_UNSIGNED_INT, first);
    ++Now().drawCalls;
}

// A given material takes the place of the batches' own and covers the whole area; `own` goes to
// the program together with it.
void DrawBatches(const DrawList& list, const glm::mat4& toClip, const Whereabouts& around,
                 const Material* material = nullptr, const Properties* own = nullptr) {
    glBindVertexArray(OnCard(list).array);
    glActiveTexture(GL_TEXTURE0 + glyphUnit);
    glBindTexture(GL_TEXTURE_2D, GlyphsOnCard());
    for (const DrawBatch& batch : list.Batches()) {
        if (batch.indexCount == 0) continue;
        const Material* painted = material ? material : batch.material.get();
        const GlProgram& program = ProgramOf(painted);
        // Must come before the values, since glUniform calls write to the program in use.
        program.Use();
        program.SetValues(own, painted);
        glUniformMatrix4fv(program.toClip, 1, GL_FALSE, &toClip[0].x);
        const Rectangle area = material ? Rectangle{0, 0, 1, 1} : batch.area;
        glUniform4f(program.area, area.x, area.y, area.width, area.height);
        const Rectangle& picture = batch.picture;
        glUniform4f(program.picture, picture.x, picture.y, picture.width, picture.height);
        glUniform2f(program.screen, around.size.x, around.size.y);
        glUniform3fv(program.sky, 3, &around.sky[0].x);
        DrawTriangles(batch.page, batch.firstIndex, batch.indexCount);
    }
}

void DrawGathered() {
    const auto runs = Now().small.PutOnCard();
    if (runs.empty()) return;
    const GlProgram& program = *Now().ordinary;
    program.Use();
    // The corners were brought to the card's space when they were added, each picture by its own
    // matrix, so that many can share one call.
    constexpr glm::mat4 asTheyAre(1);
    glUniformMatrix4fv(program.toClip, 1, GL_FALSE, &asTheyAre[0].x);
    glActiveTexture(GL_TEXTURE0 + glyphUnit);
    glBindTexture(GL_TEXTURE_2D, GlyphsOnCard());
    for (const auto& run : runs) DrawTriangles(run.page, run.firstIndex, run.indexCount);
}

/// The matrix that brings a picture of that size, in pixels or other units, to the card's space.
glm::mat4 Flat(glm::vec2 size) {
    // For a size of 800 by 600, the point (0, 0) goes to (-1, -1) and (800, 600) to (1, 1).
    return glm::ortho(0.f, size.x, 0.f, size.y);
}

void DrawSquare(const Material& material, const Whereabouts& around, const Properties* own = nullptr) {
    // What the square paints replaces the target's pixels, alpha included, instead of being laid
    // over them.
    glDisable(GL_BLEND);
    DrawBatches(Now().square, Flat({1, 1}), around, &material, own);
    glEnable(GL_BLEND);
}

/// Leaves the depth of what it drew behind, so that canvases can be hidden too.
void DrawSolids(const View& view, const Texture& target) {
    DrawInDepthInto(target);
    glEnable(GL_DEPTH_TEST);
    // Has to come before the clearing, since glClear leaves depth alone while writing to it is
    // off.
    glDepthMask(GL_TRUE);
    glClear(GL_DEPTH_BUFFER_BIT);
    glEnable(GL_POLYGON_OFFSET_FILL);  // or what lies flat on the ground would flicker
    glPolygonOffset(1, 1);
    const glm::mat4 toClip = view.from.ToClip();
    const Daylight& light = view.light;
    for (const View::Solid& solid : view.solids) {
        const GlProgram& program = ProgramOf(solid.material.get());
        glBindVertexArray(OnCard(*solid.mesh).array);
        program.Use();
        program.SetValues(nullptr, solid.material.get());
        glUniformMatrix4fv(program.toClip, 1, GL_FALSE, &toClip[0].x);
        glUniformMatrix4fv(program.toWorld, 1, GL_FALSE, &solid.toWorld[0].x);
        glUniform4f(program.area, 0, 0, 1, 1);
        glUniform4f(program.picture, 0, 0, 1, 1);
        glUniform3fv(program.ambient, 1, &light.ambient.x);
        glUniform3fv(program.sun, 1, &light.sun.x);
        glUniform3fv(program.toSun, 1, &light.toSun.x);
        glUniform3fv(program.eye, 1, &view.from.position.x);
        glUniform2f(program.fogEnds, light.fogStart, light.fogEnd);
        glUniform3fv(program.fogColor, 1, &light.fog.x);
        // See-through solids are tested against depth but leave none, so what is drawn later
        // behind them still shows.
        glDepthMask(!solid.material->IsSeeThrough());
        const Mesh::Part& part = solid.mesh->parts[solid.part];
        const auto first = reinterpret_cast<const void*>(size_t{part.firstIndex} * sizeof(uint32_t));
        glDrawElements(GL_TRIANGLES, GLsizei(part.indexCount), GL_UNSIGNED_INT, first);
        ++Now().drawCalls;
    }
    glDisable(GL_POLYGON_OFFSET_FILL);
    // Testing stays on for the canvases, which are then hidden by solids but not by one another.
    // Draw turns it off after them.
    glDepthMask(GL_FALSE);
}

void EndTarget(const Texture* target) {
    // Smaller levels are made anew from what was just drawn; otherwise they would still show the
    // earlier content.
    if (!target || !target->Look().hasMipMaps) return;
    glActiveTexture(GL_TEXTURE0 + pictureUnit);
    glBindTexture(GL_TEXTURE_2D, OnCard(*target).texture);
    glGenerateMipmap(GL_TEXTURE_2D);
}

void Run(const RenderPass& pass) {
    std::shared_ptr<const Texture> target;
    for (const PassStep& step : pass.Steps()) {
        if (step.kind == PassStep::Global) {
            // This outlasts the pass: shaders of later passes and views read it too, until it is
            // set again.
            Shader::Globals().SetTexture(step.name, step.texture);
        } else if (step.kind == PassStep::Target) {
            // The target before this one is finished here, because later steps may read it. The
            // last one is finished after the loop.
            EndTarget(target.get());
            target = step.texture;
            DrawInto(*target);
            // Draw steps before the first target are skipped, as there is nothing to paint into.
            glViewport(0, 0, target->Width(), target->Height());
        } else if (step.material && target) {
            DrawSquare(*step.material, {{target->Width(), target->Height()}}, &step.properties);
        }
    }
    EndTarget(target.get());
}

void Clear(const Rectangle& area, Color color) {
    // glClear pays no heed to the viewport, so the scissor keeps it from wiping views beside this
    // one.
    glEnable(GL_SCISSOR_TEST);
    glScissor(int(area.x), int(area.y), int(area.width), int(area.height));
    glClearColor(color.r * color.a, color.g * color.a, color.b * color.a, color.a);
    glClear(GL_COLOR_BUFFER_BIT);
    glDisable(GL_SCISSOR_TEST);
}

/// Flat figures face the camera, so what they have below their feet would sink into the ground before them. They are
/// hidden only by what is clearly in front, and look the same from there.
glm::mat4 ABitNearer(const Viewpoint& from) {
    constexpr float part = 0.97f;
    if (from.lens.isOrthographic) return glm::mat4(1);
    // Shrinking towards the eye keeps directions, and so places on the screen: what is 10 units
    // away is tested as if at 9.7. Without perspective it would change the size, hence the early
    // return.
    return glm::translate(glm::mat4(1), from.position) * glm::scale(glm::mat4(1), glm::vec3(part)) *
           glm::translate(glm::mat4(1), -from.position);
}

void Draw(const View& view) {
    const std::shared_ptr<const Texture> target = view.target ? view.target : Now().screen;
    Whereabouts around{{target->Width(), target->Height()}};
    const Rectangle& part = view.from.lens.viewport;
    // Both edges are rounded, not the width, so neighbours neither overlap nor leave a gap. Two
    // halves of 801 pixels meet at 401 and are 401 and 400 wide.
    const auto area =
        Rectangle::Between(glm::round(part.LowerLeft() * around.size), glm::round(part.UpperRight() * around.size));
    DrawInto(*target);
    glViewport(int(area.x), int(area.y), int(area.width), int(area.height));
    if (view.background) Clear(area, *view.background);
    if (view.sky) {
        const auto way = [&](float x, float y) { return view.from.FromViewport({x, y, 1}) - view.from.position; };
        around.sky = {way(0, 0), way(1, 0) - way(0, 0), way(0, 1) - way(0, 0)};
        DrawSquare(*view.sky, around);
    }
    if (!view.solids.empty()) DrawSolids(view, *target);
    const glm::mat4 worldToClip = view.from.ToClip() * (view.solids.empty() ? glm::mat4(1) : ABitNearer(view.from));
    for (const View::Canvas& canvas : view.canvases) {
        // Lists are measured in pixels: at 100 pixels a unit, 50 of them become half a unit in the
        // world.
        const float unit = 1 / canvas.list->PixelsPerUnit();
        const glm::mat4 toClip = worldToClip * canvas.toWorld * glm::scale(glm::mat4(1), {unit, unit, 1});
        if (GatheredPictures::IsFor(*canvas.list)) {
            Now().small.Add(*canvas.list, toClip);
        } else {
            // What was gathered so far lies below this canvas and must be drawn before it, or the
            // order of the canvases would be lost.
            DrawGathered();
            DrawBatches(*canvas.list, toClip, around);
        }
    }
    // Draws the rest while depth is still tested, so that solids can hide these as well.
    DrawGathered();
    glDisable(GL_DEPTH_TEST);
    EndTarget(view.target.get());

    std::vector<RenderPass> passes;
    for (const auto& feature : Told().features) feature->AddPasses(view, target, passes);
    // Stable, so passes of equal order run in the order in which they were added.
    std::stable_sort(passes.begin(), passes.end(),
                     [](const RenderPass& a, const RenderPass& b) { return a.Order() < b.Order(); });
    for (const RenderPass& pass : passes) Run(pass);
}

void DrawAll(const ScreenPicture& picture) {
    const glm::ivec2 size = Screen::Now().size;
    auto& screen = Now().screen;
    // Made anew when the screen's size changes; the old content is not carried over.
    if (!screen || glm::ivec2(screen->Width(), screen->Height()) != size)
        screen = std::make_shared<Texture>("screen", size.x, size.y, Texture::TargetLook());
    Now().drawCalls = 0;
    DrawInto(*screen);
    Clear({0, 0, float(size.x), float(size.y)}, Color::black);
    for (const View& view : picture.views) Draw(view);
    // Views and their passes may have left another target and viewport behind. The screen's
    // canvases come after both, so the passes do not touch them.
    DrawInto(*screen);
    glViewport(0, 0, size.x, size.y);
    for (const DrawList* canvas : picture.canvases) DrawBatches(*canvas, Flat(size), {size});
}

}  // namespace

bool Renderer::Show(const ScreenPicture& picture) {
    const uint64_t mark = MarkOf(picture);
    if (!Told().showAnew && mark == Now().shown) return false;
    DrawAll(picture);
    // Taken again, since drawing can place textures and set global values.
    Now().shown = MarkOf(picture);
    Told().showAnew = false;
    // A window that is not seen gets no copy, but the picture is still drawn and ReadScreen can
    // give it.
    if (Window::IsSeen()) {
        const glm::ivec2 size = Screen::Now().size, display = Window::DisplaySize();
        glBindFramebuffer(GL_READ_FRAMEBUFFER, OnCard(*Now().screen).framebuffer);
        glBindFramebuffer(GL_DRAW_FRAMEBUFFER, 0);
        // Sizes can differ, in which case the picture is stretched and smoothed; at equal size
        // pixels are copied as they are.
        glBlitFramebuffer(0, 0, size.x, size.y, 0, 0, display.x, display.y, GL_COLOR_BUFFER_BIT,
                          size == display ? GL_NEAREST : GL_LINEAR);
    }
    Window::Present();
    TexturePages::Tidy();
    return true;
}

void Renderer::ShowAnew() {
    Told().showAnew = true;
}

void Renderer::SetResting(bool rests) {
    // Show does not look at this; whoever runs the frames has to ask.
    Told().isResting = rests;
}
bool Renderer::IsResting() {
    return Told().isResting;
}

void Renderer::Film(const View& view) {
    // Without a target Draw would paint into the screen's own picture, which does not exist before
    // the first Show.
    if (!view.target) return;
    Draw(view);
    ShowAnew();  // the screen may show the film
}

std::shared_ptr<Texture> Renderer::ReadScreen() {
    // Null until a first picture has been drawn.
    if (!Now().screen) return nullptr;
    auto picture = ReadTarget(*Now().screen);
    std::vector<Color32> pixels(picture->Pixels().begin(), picture->Pixels().end());
    for (Color32& pixel : pixels) pixel.a = 255;
    picture->SetPixels(std::move(pixels));
    return picture;
}

std::shared_ptr<Texture> Renderer::ReadTarget(const Texture& target) {
    std::vector<Color32> pixels(size_t(target.Width()) * size_t(target.Height()));
    DrawInto(target);
    glReadPixels(0, 0, target.Width(), target.Height(), GL_RGBA, GL_UNSIGNED_BYTE, pixels.data());
    for (Color32& pixel : pixels) {
        // Undoes the multiplication by alpha: 64 at an alpha of 128 becomes 127. The cap holds
        // values that lie above their alpha, and the condition below keeps it from dividing by
        // zero.
        const auto part = [&](uint8_t value) { return uint8_t(std::min(value * 255 / pixel.a, 255)); };
        if (pixel.a > 0 && pixel.a < 255) pixel = {part(pixel.r), part(pixel.g), part(pixel.b), pixel.a};
    }
    return std::make_shared<Texture>(target.Name(), target.Width(), target.Height(), std::move(pixels));
}

void Renderer::AddFeature(std::shared_ptr<RenderFeature> feature) {
    // Features are not part of the mark, so while the picture stays the same, adding or removing
    // one shows after ShowAnew.
    Told().features.push_back(std::move(feature));
}

void Renderer::RemoveFeature(const std::shared_ptr<RenderFeature>& feature) {
    std::erase(Told().features, feature);
}

int Renderer::DrawCalls() {
    return Now().drawCalls;
}

}  // namespace engine
