/*
 * Reads pictures and writes PNG files with the stb libraries, which are compiled into this file as
 * static functions. Reading has two steps: ReadPicture takes the size from the header at once and
 * gives the texture a function that decodes the pixels later. Rows are flipped in both directions,
 * so in memory the bottom row comes first.
 */
#include "engine/asset/picture_file.h"

#include <fstream>

#include "engine/asset/texture.h"
#include "engine/base/log.h"

#define STB_IMAGE_IMPLEMENTATION
#define STB_IMAGE_STATIC
#define STBI_NO_STDIO
#define STB_IMAGE_WRITE_IMPLEMENTATION
#define STB_IMAGE_WRITE_STATIC
#define STBI_WRITE_NO_STDIO
#pragma clang diagnostic push
#pragma clang diagnostic ignored "-Wunused-function"
#include <stb/stb_image.h>
#include <stb/stb_image_write.h>
#pragma clang diagnostic pop

namespace engine {

namespace {

struct Size {
    int width = 0, height = 0;
};

std::optional<Size> SizeOf(const std::string& name, std::string_view bytes) {
    constexpr std::string_view png = "\x89PNG", lastOfPng = "IEND\xAE\x42\x60\x82";
    Size size;
    const auto* data = reinterpret_cast<const stbi_uc*>(bytes.data());
    if (!stbi_info_from_memory(data, int(bytes.size()), &size.width, &size.height, nullptr))
        Log::Error("Picture {}: {}", name, stbi_failure_reason());
    else if (bytes.starts_with(png) && !bytes.ends_with(lastOfPng))
        Log::Error("Picture {} breaks off", name);
    else
        return size;
    return std::nullopt;
}

/// Transparent where the file is damaged.
std::vector<Color32> Decode(const std::string& name, const std::string& bytes, Size size) {
    std::vector<Color32> pixels(size_t(size.width) * size_t(size.height));
    // This setting holds for the calling thread alone, so it is made here, on whichever thread
    // decodes.
    stbi_set_flip_vertically_on_load_thread(true);
    // Four channels are asked for whatever the file has, so that each pixel fills one Color32 in
    // the copy below.
    const std::unique_ptr<stbi_uc, void (*)(void*)> read(
        stbi_load_from_memory(reinterpret_cast<const stbi_uc*>(bytes.data()), int(bytes.size()), &size.width,
                              &size.height, nullptr, 4),
        stbi_image_free);
    if (read)
        std::memcpy(pixels.data(), read.get(), pixels.size() * sizeof(Color32));
    else
        Log::Error("Picture {}: {}", name, stbi_failure_reason());
    return pixels;
}

}  // namespace

std::shared_ptr<Texture> ReadPicture(std::string name, std::string bytes) {
    const auto size = SizeOf(name, bytes);
    if (!size) return nullptr;
    // The function owns the file's bytes, as it may run long after this call. The name is copied
    // because the texture takes the original.
    auto decode = [name, bytes = std::move(bytes), size = *size] { return Decode(name, bytes, size); };
    return std::make_shared<Texture>(std::move(name), size->width, size->height, std::move(decode));
}

bool SavePicture(const Texture& texture, const std::filesystem::path& file) {
    std::ofstream output(file, std::ios::binary);
    const auto write = [](void* stream, void* data, int size) {
        static_cast<std::ofstream*>(stream)->write(static_cast<const char*>(data), size);
    };
    const int row = texture.Width() * int(sizeof(Color32));
    stbi_flip_vertically_on_write(true);
    stbi_write_png_to_func(write, &output, texture.Width(), texture.Height(), 4, texture.Pixels().data(), row);
    // Closing writes out what is still buffered, so a full disk may show only now; the stream's
    // state also tells whether the file could be opened at all.
    output.close();
    if (!output) Log::Error("Picture {} could not be written", file.string());
    return bool(output);
}

}  // namespace engine
