#include "engine/render/shaders.h"

#include "engine/render/material.h"

namespace engine {
namespace {

// A shader's code defines `vec4 Paint()`, a colour with its alpha multiplied in. It may use, besides its values:
//   Shape()      the ordinary look of what is painted: its picture or glyph in its colour; white in a full-screen pass
//   color        the colour that it is drawn in, without its alpha multiplied in
//   Picture(at)  the picture at another place of its texture, transparent beyond the edges
//   textureAt    the place in the texture, from (0, 0) to (1, 1); texel is the size of one of its pixels there
//   place        where the pixel lies in the shape, from (0, 0) at its lower left to (1, 1)
//   onScreen     where it lies on the screen, likewise
//   direction    into the world, for the sky
//   InFog(paint) for meshes: the colour as it looks from afar
//   Sample_X(at) the texture value _X at such a place, also with a mip level; Texel_X() is the size of one pixel there

Shader PaintWipe() {
    Shader shader{.name = "Custom/UI/PaintWipeTransition"};
    for (const char* name : {"_PaintProgress", "_PaintProgressA", "_PaintProgressB"}) shader.values.SetFloat(name, 1);
    for (const char* name : {"_EraseProgress", "_EraseProgressA", "_EraseProgressB"}) shader.values.SetFloat(name, -1);
    for (const char* name :
         {"_SplitMode", "_StripeCount", "_DualColorMode", "_DirectionalBrushMode", "_HorizontalMirror"})
        shader.values.SetFloat(name, 0);
    shader.values.SetFloat("_BrushEdgeWidth", 0.08f);
    shader.values.SetFloat("_BrushBristleCount", 7);
    shader.values.SetColor("_PaintColorA", Color::white);
    shader.values.SetColor("_PaintColorB", Color::white);
    shader.code = R"(
float Uneven(float line) { return fract(sin(line * 127.1 + 3.7) * 43758.5453); }

// Whether the brush has come by, at a progress from 0 (nowhere) to 1 (everywhere).
float Covered(float progress) {
    float way = _HorizontalMirror > 0.5 ? 1.0 - place.x : place.x;
    float edge = 0.05;
    if (_SplitMode > 0.5) way = abs(place.x - 0.5) * 2.0;
    if (_StripeCount > 0.5) way = (way + 0.4 * Uneven(floor(place.y * _StripeCount))) / 1.4;
    if (_DirectionalBrushMode > 0.5) {
        edge = _BrushEdgeWidth;
        way = (way + edge * Uneven(floor(place.y * _BrushBristleCount * 5.0))) / (1.0 + edge);
    }
    way = (way + 0.03 * (1.0 + sin(place.y * 17.0))) / 1.06;
    return smoothstep(0.0, edge, progress * (1.0 + edge) - way);
}

float Layer(float painted, float erased) {
    return Covered(painted) * (erased < 0.0 ? 1.0 : 1.0 - Covered(erased));
}

vec4 Paint() {
    vec4 shape = Shape();
    if (_DualColorMode < 0.5) return shape * Layer(_PaintProgress, _EraseProgress);
    vec4 below = vec4(_PaintColorA.rgb, 1.0) * _PaintColorA.a * Layer(_PaintProgressA, _EraseProgressA);
    vec4 above = vec4(_PaintColorB.rgb, 1.0) * _PaintColorB.a * Layer(_PaintProgressB, _EraseProgressB);
    return (above + below * (1.0 - above.a)) * shape.a;
})";
    return shader;
}

/// The ordinary look, with a texture that can be moved along.
Shader Plain() {
    Shader shader{.name = "UI/Default"};
    shader.values.SetVector("_MainTexOffset", {0, 0, 0, 0});
    shader.code = R"(
vec4 Paint() { return Picture(fract(textureAt + _MainTexOffset.xy)) * vec4(color.rgb, 1.0) * color.a; })";
    return shader;
}

/// An image with a rounded hole.
Shader Hole() {
    Shader shader{.name = "Custom/UI/RoundedHole"};
    shader.values.SetVector("_HoleCenter", {0.5f, 0.5f, 0, 0});
    shader.values.SetVector("_HoleSize", {0.32f, 0.18f, 0, 0});
    shader.values.SetVector("_CornerRadius", {0.032f, 0.018f, 0, 0});
    shader.code = R"(
vec4 Paint() {
    // In pixels, so that the edge is as smooth on every screen.
    vec2 pixel = fwidth(place), radius = max(_CornerRadius.xy / pixel, vec2(1.0));
    vec2 beyond = (abs(place - _HoleCenter.xy) - _HoleSize.xy * 0.5) / pixel + radius;
    float fromEdge = (length(max(beyond / radius, vec2(0.0))) - 1.0) * min(radius.x, radius.y);
    return Shape() * clamp(fromEdge + 0.5, 0.0, 1.0);
})";
    return shader;
}

Shader Grey() {
    return {.name = "Custom/UI/GrayScale", .code = R"(
vec4 Paint() {
    vec4 shape = Shape();
    return vec4(vec3(dot(shape.rgb, vec3(0.299, 0.587, 0.114))), shape.a);
})"};
}

/// Of what a picture shows only a soft outline, inwards from its edge. Drawn larger than another picture, it surrounds
/// that.
Shader SoftGlow() {
    Shader shader{.name = "Custom/UI/SoftGlow"};
    shader.values.SetColor("_GlowColor", {1, 0.85f, 0.35f});
    shader.values.SetFloat("_GlowIntensity", 0);
    shader.values.SetFloat("_OutlineWidth", 4);
    shader.values.SetFloat("_Softness", 3);
    shader.values.SetFloat("_SourceAlpha", 1);
    shader.code = R"(
vec4 Paint() {
    float inside = 1.0, depth = 0.0;
    for (int ring = 1; ring <= 3; ++ring) {
        for (int i = 0; i < 12; ++i) {
            float angle = float(i) * 0.5235988;
            vec2 way = vec2(cos(angle), sin(angle)) * _OutlineWidth * float(ring) / 3.0;
            inside = min(inside, Picture(textureAt + way * texel).a);
        }
        depth += inside / 3.0;
    }
    vec4 shape = Shape();
    float fade = mix(1.0, depth, clamp(_Softness / max(_OutlineWidth, 0.001), 0.0, 1.0));
    float glow = shape.a * (1.0 - inside) * fade * _GlowIntensity * _GlowColor.a;
    return vec4(_GlowColor.rgb, 1.0) * clamp(glow, 0.0, 1.0) + shape * _SourceAlpha;
})";
    return shader;
}

/// Wipes an image on along its own brightness, from a cut-off below 0 (nothing) to one above 1 (all).
Shader Wipe() {
    Shader shader{.name = "Custom/UI/CutoffWipe"};
    shader.values.SetFloat("_Cutoff", -0.1f);
    shader.code = R"(
vec4 Paint() {
    vec4 shape = Shape();
    float when = (place.x + place.y + 0.2 * sin(place.y * 20.0) + 0.2) / 2.4;
    return shape * smoothstep(0.0, 0.1, _Cutoff - when);
})";
    return shader;
}

/// Lets a shader go with the time of day: it calls AtNight with the colour that it would have by day.
void FollowNight(Shader& shader) {
    shader.values.SetFloat("_UseGlobalNight", 1);
    shader.globals.SetFloat("_GlobalNightAmount", 0);
    shader.globals.SetFloat("_GlobalNightBrightness", 0.72f);
    shader.globals.SetFloat("_GlobalNightSaturation", 0.65f);
    shader.globals.SetColor("_GlobalNightShadowColor", {0.12f, 0.18f, 0.42f});
    shader.globals.SetColor("_GlobalNightLightColor", {0.58f, 0.72f, 1});
    shader.code = R"(
vec4 AtNight(vec4 shape) {
    float light = dot(shape.rgb, vec3(0.299, 0.587, 0.114));
    vec3 faded = mix(vec3(light), shape.rgb, _GlobalNightSaturation) * _GlobalNightBrightness;
    vec3 tint = mix(_GlobalNightShadowColor.rgb, _GlobalNightLightColor.rgb, light / max(shape.a, 0.001));
    return vec4(mix(shape.rgb, faded * tint, _GlobalNightAmount * _UseGlobalNight), shape.a);
}
)";
}

/// A picture that goes with the time of day, in its colours or grey.
Shader Night() {
    Shader shader{.name = "Custom/Sprite/Night"};
    FollowNight(shader);
    shader.values.SetFloat("_Greyness", 0);
    shader.code += R"(
vec4 Paint() {
    vec4 shape = Shape();
    float light = dot(shape.rgb, vec3(0.299, 0.587, 0.114));
    return AtNight(vec4(mix(shape.rgb, vec3(light), _Greyness), shape.a));
})";
    return shader;
}

/// Blends a figure towards one colour.
Shader Fill() {
    Shader shader{.name = "Skeleton/Fill"};
    shader.values.SetColor("_FillColor", Color::white);
    shader.values.SetFloat("_FillPhase", 0);
    shader.code = R"(
vec4 Paint() {
    vec4 shape = Shape();
    return vec4(mix(shape.rgb, _FillColor.rgb * shape.a, _FillPhase), shape.a);
})";
    return shader;
}

/// One pass of the blur behind screens: four samples around each pixel, farther apart from pass to pass.
Shader Blur() {
    Shader shader{.name = "UIBGBlur/Internal/Blur"};
    shader.values.SetTexture("_BlitTexture", nullptr);
    shader.values.SetVector("_BlitScaleBias", {1, 1, 0, 0});
    shader.values.SetFloat("_BlitMipLevel", 0);
    shader.values.SetVector("_BlurParams", {1, 1, 2, 1});
    shader.values.SetFloat("_Iteration", 0);
    shader.code = R"(
vec4 Paint() {
    vec2 at = place * _BlitScaleBias.xy + _BlitScaleBias.zw;
    float reach = (_BlurParams.w + _BlurParams.y * _Iteration) * _BlurParams.x + 0.5;
    vec2 off = reach * Texel_BlitTexture();
    float level = max(_BlitMipLevel, 0.0);
    vec3 sum = Sample_BlitTexture(at + off, level).rgb + Sample_BlitTexture(at - off, level).rgb +
               Sample_BlitTexture(at + vec2(off.x, -off.y), level).rgb +
               Sample_BlitTexture(at + vec2(-off.x, off.y), level).rgb;
    return vec4(sum * 0.25, 1.0);
})";
    return shader;
}

/// An image that shows the blurred game view behind it, in its own colour.
Shader BlurredBackground() {
    Shader shader{.name = "UIBGBlur/Image"};
    shader.globals.SetTexture("_GlobalUIBGBlurTexture", nullptr);
    shader.code = R"(
vec4 Paint() { return Shape() * vec4(Sample_GlobalUIBGBlurTexture(onScreen).rgb, 1.0); })";
    return shader;
}

/// A colour over the whole picture of the world.
Shader Overlay() {
    Shader shader{.name = "Custom/PostProcess/Overlay"};
    shader.values.SetFloat("_Intensity", 0);
    shader.values.SetColor("_OverlayColor", {0, 1, 1});
    shader.code = R"(
vec4 Paint() { return vec4(_OverlayColor.rgb, 1.0) * _OverlayColor.a * _Intensity; })";
    return shader;
}

/// Meshes in the light that falls on them; their texture repeats.
Shader Lit() {
    Shader shader{.name = "World/Lit", .isForMeshes = true};
    shader.values.SetTexture("_BaseMap", nullptr);
    shader.values.SetVector("_BaseMapOffset", {0, 0, 0, 0});
    shader.values.SetColor("_Color", Color::white);
    FollowNight(shader);
    shader.code += R"(
vec4 Paint() {
    vec4 own = vec4(color.rgb * _Color.rgb, 1.0) * color.a * _Color.a;
    return InFog(AtNight(Sample_BaseMap(fract(textureAt + _BaseMapOffset.xy)) * own));
})";
    return shader;
}

/// Skies are panoramas: the whole way round from left to right, straight down to straight up from bottom to top.
constexpr const char* panorama = R"(
vec2 InPanorama(vec3 way, float turned) {
    float around = atan(way.x, way.z) / 6.2831853 + 0.5 + turned / 360.0;
    return vec2(fract(around), asin(clamp(way.y, -1.0, 1.0)) / 3.1415927 + 0.5);
}
)";

Shader Sky() {
    Shader shader{.name = "Skybox/Panorama"};
    shader.values.SetTexture("_MainTex", nullptr);
    shader.values.SetColor("_Tint", {0.5f, 0.5f, 0.5f});
    shader.values.SetFloat("_Rotation", 0);
    shader.code = std::string(panorama) + R"(
vec4 Paint() { return vec4(Sample_MainTex(InPanorama(direction, _Rotation)).rgb * _Tint.rgb * 2.0, 1.0); })";
    return shader;
}

/// The skies of midnight, of dusk and dawn, and of noon, as the day goes from 0 to 1.
Shader SkyOfDay() {
    Shader shader{.name = "Skybox/Day"};
    for (const char* name : {"_NightTex", "_DuskTex", "_NoonTex"}) shader.values.SetTexture(name, nullptr);
    shader.values.SetFloat("_TimeOfDay", 0.5f);
    shader.values.SetColor("_Tint", {0.5f, 0.5f, 0.5f});
    shader.values.SetFloat("_Rotation", 0);
    shader.code = std::string(panorama) + R"(
vec4 Paint() {
    vec2 at = InPanorama(direction, _Rotation);
    float fromNoon = abs(_TimeOfDay - 0.5) * 4.0;
    vec3 sky = mix(Sample_NoonTex(at).rgb, Sample_DuskTex(at).rgb, min(fromNoon, 1.0));
    return vec4(mix(sky, Sample_NightTex(at).rgb, max(fromNoon - 1.0, 0.0)) * _Tint.rgb * 2.0, 1.0);
})";
    return shader;
}

/// Turns one sky into another; the two come under either pair of names.
Shader BlendedSky(std::string name, const std::string& first, const std::string& second) {
    Shader shader{.name = std::move(name)};
    shader.values.SetTexture(first, nullptr);
    shader.values.SetTexture(second, nullptr);
    shader.values.SetFloat("_Blend", 0);
    shader.values.SetFloat("_HorizonOffset", 0);
    shader.code = std::string(panorama) + "vec4 Paint() {\n" +
                  "    vec2 at = InPanorama(normalize(direction + vec3(0.0, _HorizonOffset, 0.0)), 0.0);\n" +
                  "    return vec4(mix(Sample" + first + "(at).rgb, Sample" + second + "(at).rgb, _Blend), 1.0);\n}";
    return shader;
}

}  // namespace

const std::vector<std::shared_ptr<const Shader>>& AllShaders() {
    static const auto* shaders = [] {
        auto* all = new std::vector<std::shared_ptr<const Shader>>;
        for (Shader shader :
             {Plain(), PaintWipe(), Hole(), Grey(), SoftGlow(), Wipe(), Night(), Fill(), Blur(), BlurredBackground(),
              Overlay(), Lit(), Sky(), SkyOfDay(), BlendedSky("Skybox/Blend", "_Tex1", "_Tex2"),
              BlendedSky("Skybox/Fade", "_Texture1", "_Texture2")})
            all->push_back(std::make_shared<Shader>(std::move(shader)));
        return all;
    }();
    return *shaders;
}

}  // namespace engine
