#pragma once

#include <functional>
#include <future>
#include <memory>
#include <span>
#include <string>
#include <vector>

#include "engine/asset/asset_kind.h"
#include "engine/base/color.h"

namespace engine {

struct TexturePlace;

/// A picture in memory: pixels that code can read, or a target that a camera films into.
class Texture {
 public:
    /// Rows from the bottom up, as y counts everywhere.
    Texture(std::string name, int width, int height, std::vector<Color32> pixels);
    /// A picture file that is decoded only once someone needs its pixels.
    using Decode = std::function<std::vector<Color32>()>;
    Texture(std::string name, int width, int height, Decode decode);
    /// A target without readable pixels.
    struct TargetLook {
        bool hasMipMaps = false;   ///< made anew whenever something was drawn into it
        bool isWideRange = false;  ///< brighter than 1 as well, but without transparency
    };
    Texture(std::string name, int width, int height, TargetLook look);
    ~Texture();
    Texture(const Texture&) = delete;

    const std::string& Name() const { return name; }
    int Width() const { return width; }
    int Height() const { return height; }
    bool IsTarget() const { return isTarget; }
    const TargetLook& Look() const { return look; }

    /// Empty for a target.
    std::span<const Color32> Pixels() const;
    /// The pixel at that place, transparent outside.
    Color32 Pixel(int x, int y) const;
    /// New pixels of the same size, as a film has with every picture.
    void SetPixels(std::vector<Color32> pixels);

    /// Begins to decode a large picture beside the main thread; Pixels() waits for the rest. Whether it is all there.
    bool Prepare() const;
    /// From now on Prepare() waits for all of it. So the tests' pictures are there in the same frame on every machine.
    static void PrepareWithoutHaste();
    /// The graphics card has the pixels. Those of a file are given up; whoever reads them later brings them back.
    void ForgetPixels() const;

 private:
    friend class TexturePages;

    std::string name;
    int width, height;
    bool isTarget = false;
    TargetLook look;
    Decode decode;
    mutable std::future<std::vector<Color32>> decoding;
    mutable std::vector<Color32> pixels;
    mutable std::shared_ptr<TexturePlace> place;  // on the graphics card, once something drew it
};

template <>
inline constexpr std::string_view assetKind<Texture> = "Texture";

}  // namespace engine
