/*
 * Builds the GL program for a shader, or for the ordinary look when there is none, and feeds it
 * values before a draw. Build() joins pieces of GLSL into one fragment source, adds declarations
 * for the shader's own properties, links, and keeps the uniform locations. It remembers each
 * property with its kind, and SetValues() walks that list later to look the current values up.
 * SetValues() writes to whichever program is in use, so Use() has to come first.
 */
#include "engine/render/gl_program.h"

#include "engine/asset/texture.h"
#include "engine/base/log.h"
#include "engine/render/gl_pages.h"
#include "engine/render/material.h"
#include "engine/render/texture_pages.h"

namespace engine {
namespace {

// The inputs stand in the same order as in VertexLayout::AddPicture(). The position is passed on
// untransformed as at, because clip and area are in the units of the corners too. clip and source
// are flat, since neither may be blended between corners.
constexpr const char* vertexCode = R"(#version 300 es
layout(location = 0) in vec4 cornerAt;  // z is 0 and w is 1 where there are only two numbers
layout(location = 1) in vec2 cornerUv;
layout(location = 2) in vec4 cornerColor;
layout(location = 3) in vec4 cornerClip;
layout(location = 4) in int cornerSource;
uniform mat4 toClip;
out vec2 at;
out vec2 uv;
out vec4 color;
flat out vec4 clip;
flat out int source;
void main() {
    gl_Position = toClip * cornerAt;
    at = cornerAt.xy;
    uv = cornerUv;
    color = cornerColor;
    clip = cornerClip;
    source = cornerSource;
}
)";

// Writes the same outputs as vertexCode, so that commonCode fits behind both, and away for the fog
// besides. The inverse transpose keeps normals upright on surfaces that toWorld scales unevenly.
// Sides turned from the sun get the ambient light alone: with ambient 0.2, sun 1 and a dot product
// of 0.5, the colour is multiplied by 0.7. toSun must have length 1 for that. The huge clip keeps
// the test in main from discarding anything, and source 0 means that Shape() samples no texture.
constexpr const char* meshVertexCode = R"(#version 300 es
layout(location = 0) in vec3 cornerAt;
layout(location = 1) in vec3 cornerNormal;
layout(location = 2) in vec2 cornerUv;
layout(location = 3) in vec4 cornerColor;
uniform mat4 toClip;  // from the world
uniform mat4 toWorld;
uniform vec3 ambient;
uniform vec3 sun;
uniform vec3 toSun;
uniform vec3 eye;
out vec2 at;
out vec2 uv;
out vec4 color;
flat out vec4 clip;
flat out int source;
out vec3 away;
void main() {
    vec4 world = toWorld * vec4(cornerAt, 1.0);
    gl_Position = toClip * world;
    at = uv = cornerUv;
    vec3 normal = normalize(transpose(inverse(mat3(toWorld))) * cornerNormal);
    color = vec4(cornerColor.rgb * (ambient + sun * max(dot(normal, toSun), 0.0)), cornerColor.a);
    clip = vec4(-1e9, -1e9, 1e9, 1e9);
    source = 0;
    away = world.xyz - eye;
}
)";

// Fog grows evenly between the two ends: with ends of 10 and 50, a distance of 20 gives 0.25. The
// ends must differ, as their difference is the divisor. The fog colour is multiplied by alpha
// because paint already is. The mains here do not call InFog(); a shader's Paint() has to.
constexpr const char* fogCode = R"(
in vec3 away;
uniform vec2 fogEnds;
uniform vec3 fogColor;
vec4 InFog(vec4 paint) {
    float fog = clamp((length(away) - fogEnds.x) / (fogEnds.y - fogEnds.x), 0.0, 1.0);
    return vec4(mix(paint.rgb, fogColor * paint.a, fog), paint.a);
}
)";

// Shape() works with colours multiplied by their alpha: white at half alpha becomes 0.5 in all
// four numbers. That is why a glyph's coverage can scale the whole vector. Smooth() measures how
// many texels one screen pixel spans: a step of 1/1024 on a page 2048 wide is 2 texels, above the
// limit of 1.5, so it averages four samples a quarter of a pixel off the centre.
constexpr const char* commonCode = R"(#version 300 es
precision highp float;
precision highp int;
in vec2 at;
in vec2 uv;
in vec4 color;
flat in vec4 clip;
flat in int source;
uniform sampler2D pictures;
uniform sampler2D glyphs;
uniform vec4 area;     // of the shape, in the units of its corners
uniform vec4 picture;  // the texture's place on its page
uniform vec2 screen;
uniform vec3 sky[3];   // the way to the lower left of the view, and from there to the right and up
out vec4 result;

// Four samples where the picture is shrunk so much that one would miss pixels.
vec4 Smooth(sampler2D page) {
    vec2 perPixel = fwidth(uv);
    vec2 texels = perPixel * vec2(textureSize(page, 0));
    if (max(texels.x, texels.y) < 1.5) return textureLod(page, uv, 0.0);
    vec2 off = perPixel * 0.25;
    return 0.25 * (textureLod(page, uv + off, 0.0) + textureLod(page, uv - off, 0.0) +
                   textureLod(page, uv + vec2(off.x, -off.y), 0.0) +
                   textureLod(page, uv + vec2(-off.x, off.y), 0.0));
}

vec4 Shape() {
    vec4 shape = vec4(color.rgb, 1.0) * color.a;
    if (source == 1) shape *= Smooth(pictures);
    if (source == 2) shape *= textureLod(glyphs, uv, 0.0).r;
    return shape;
}
)";

constexpr const char* ordinaryMain = R"(
void main() {
    if (any(lessThan(at, clip.xy)) || any(greaterThan(at, clip.zw))) discard;
    result = Shape();
}
)";

// main() fills the shared variables before it calls Paint(), which is only declared here and must
// be defined by the shader's code. place runs from 0 to 1 over the shape: at 150 in an area that
// starts at 100 and is 200 wide, it is 0.25. textureAt undoes the texture's place on its page in
// the same way. Picture() returns nothing outside 0 to 1, or neighbours on the page would show.
constexpr const char* materialCode = R"(
vec2 place, textureAt, texel, onScreen;
vec3 direction;

vec4 Picture(vec2 where) {
    if (any(lessThan(where, vec2(0.0))) || any(greaterThan(where, vec2(1.0)))) return vec4(0.0);
    return textureLod(pictures, picture.xy + where * picture.zw, 0.0);
}

vec4 Paint();

void main() {
    if (any(lessThan(at, clip.xy)) || any(greaterThan(at, clip.zw))) discard;
    place = (at - area.xy) / area.zw;
    textureAt = (uv - picture.xy) / picture.zw;
    texel = 1.0 / (picture.zw * vec2(textureSize(pictures, 0)));
    onScreen = gl_FragCoord.xy / screen;
    direction = normalize(sky[0] + place.x * sky[1] + place.y * sky[2]);
    result = Paint();
}
)";

// Build() gives a texture unit to values of this index, so the assertion stops the build if the
// order of the variant changes.
constexpr size_t textureKind = 2;
static_assert(
    std::is_same_v<std::variant_alternative_t<textureKind, Properties::Value>, std::shared_ptr<const Texture>>);

// A texture named _BaseMap also brings _BaseMapPlace, Sample_BaseMap() and Texel_BaseMap().
// Sampling clamps to 0 to 1 before it maps to the page, so it stays within the texture's place.
// Doubled braces are how fmt writes a single one.
std::string Declaration(const std::string& name, const Properties::Value& value) {
    if (std::holds_alternative<float>(value)) return fmt::format("uniform float {};\n", name);
    if (std::holds_alternative<glm::vec4>(value)) return fmt::format("uniform vec4 {};\n", name);
    return fmt::format(
        "uniform sampler2D {0};\nuniform vec4 {0}Place;\n"
        "vec4 Sample{0}(vec2 where) {{ return texture({0}, {0}Place.xy + clamp(where, 0.0, 1.0) * {0}Place.zw); }}\n"
        "vec4 Sample{0}(vec2 where, float level) {{\n"
        "    return textureLod({0}, {0}Place.xy + clamp(where, 0.0, 1.0) * {0}Place.zw, level);\n}}\n"
        "vec2 Texel{0}() {{ return 1.0 / ({0}Place.zw * vec2(textureSize({0}, 0))); }}\n",
        name);
}

// Does not ask whether compiling worked: a part that failed makes the link fail, and Build()
// checks that.
GLuint Compile(GLenum kind, const std::string& code) {
    const GLuint part = glCreateShader(kind);
    const char* text = code.c_str();
    glShaderSource(part, 1, &text, nullptr);
    glCompileShader(part);
    return part;
}

}  // namespace

std::shared_ptr<GlProgram> GlProgram::Build(const Shader* shader) {
    std::string code = commonCode;
    auto built = std::make_shared<GlProgram>();
    built->shader = shader;
    if (shader) {
        code += materialCode;
        if (shader->isForMeshes) code += fogCode;
        // A name may stand in only one of the two sets, since GLSL would otherwise see it declared
        // twice.
        for (const auto* properties : {&shader->values, &shader->globals}) {
            for (const auto& [name, value] : properties->All()) {
                code += Declaration(name, value);
                built->values.push_back({name, value.index()});
            }
        }
    }
    // Comes last, so that the shader's code can use everything declared above it.
    code += shader ? shader->code : ordinaryMain;

    // Stored in built at once, so that the destructor also frees a program that fails to link.
    const GLuint program = built->program = glCreateProgram();
    const char* corners = shader && shader->isForMeshes ? meshVertexCode : vertexCode;
    for (const GLuint part : {Compile(GL_VERTEX_SHADER, corners), Compile(GL_FRAGMENT_SHADER, code)}) {
        glAttachShader(program, part);
        // An attached part is only marked here; GL frees it together with the program.
        glDeleteShader(part);
    }
    glLinkProgram(program);
    GLint isLinked = 0;
    glGetProgramiv(program, GL_LINK_STATUS, &isLinked);
    if (!isLinked) {
        GLuint parts[2] = {};
        glGetAttachedShaders(program, 2, nullptr, parts);
        char text[1000] = {};
        glGetShaderInfoLog(parts[1], sizeof text, nullptr, text);
        Log::Error("Shader {}: {}", shader ? shader->name : "of the ordinary look", text);
        return nullptr;
    }

    const auto find = [&](const std::string& name) { return glGetUniformLocation(program, name.c_str()); };
    // A uniform that the linked program does not use gets -1, and GL ignores values set there.
    built->toClip = find("toClip");
    built->area = find("area");
    built->picture = find("picture");
    built->screen = find("screen");
    built->sky = find("sky");
    built->toWorld = find("toWorld");
    built->ambient = find("ambient");
    built->sun = find("sun");
    built->toSun = find("toSun");
    built->eye = find("eye");
    built->fogEnds = find("fogEnds");
    built->fogColor = find("fogColor");
    // glUniform1i acts on the program in use, so this must precede the lines below. The program
    // stays in use after Build() returns.
    built->Use();
    glUniform1i(find("pictures"), pictureUnit);
    glUniform1i(find("glyphs"), glyphUnit);
    int unit = firstFreeUnit;
    for (Value& value : built->values) {
        value.location = find(value.name);
        value.place = find(value.name + "Place");
        if (value.kind == textureKind) value.unit = unit++;
    }
    return built;
}

GlProgram::~GlProgram() {
    glDeleteProgram(program);
}

void GlProgram::SetValues(const Properties* own, const Properties* materials) const {
    for (const Value& value : values) {
        if (value.location < 0) continue;
        const Properties::Value* held = nullptr;
        // The first source with a value of the declared kind wins; one of another kind is passed
        // over as if absent. The ordinary look has no values, so its null shader is never followed
        // here.
        for (const Properties* source : {own, materials, &std::as_const(Shader::Globals()), &shader->globals}) {
            held = source ? source->Find(value.name) : nullptr;
            if (held && held->index() == value.kind) break;
            held = nullptr;
        }
        // Without a value the uniform keeps what it was last given.
        if (!held) continue;
        if (const auto* number = std::get_if<float>(held)) {
            glUniform1f(value.location, *number);
        } else if (const auto* vector = std::get_if<glm::vec4>(held)) {
            glUniform4fv(value.location, 1, &vector->x);
        } else {
            const auto& texture = std::get<std::shared_ptr<const Texture>>(*held);
            const TexturePlace& where = TexturePages::PlaceOf(texture ? *texture : WhiteTexture());
            // glBindTexture acts on the active unit, so the unit is chosen first. It stays active
            // afterwards.
            glActiveTexture(GLenum(GL_TEXTURE0 + value.unit));
            const GLuint page = OnCard(*where.page).texture;
            glBindTexture(GL_TEXTURE_2D, page);
            glUniform1i(value.location, value.unit);
            const Rectangle place = where.Area();
            glUniform4f(value.place, place.x, place.y, place.width, place.height);
        }
    }
}

}  // namespace engine
