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

std::shared_ptr<Texture> ReadPicture(std::string name, std::string_view bytes) {
    int width = 0, height = 0;
    stbi_set_flip_vertically_on_load_thread(true);
    const std::unique_ptr<stbi_uc, void (*)(void*)> read(
        stbi_load_from_memory(reinterpret_cast<const stbi_uc*>(bytes.data()), int(bytes.size()), &width, &height,
                              nullptr, 4),
        stbi_image_free);
    if (!read) {
        Log::Error("Picture {}: {}", name, stbi_failure_reason());
        return nullptr;
    }
    std::vector<Color32> pixels(size_t(width) * size_t(height));
    std::memcpy(pixels.data(), read.get(), pixels.size() * sizeof(Color32));
    return std::make_shared<Texture>(std::move(name), width, height, std::move(pixels));
}

bool SavePicture(const Texture& texture, const std::filesystem::path& file) {
    std::ofstream output(file, std::ios::binary);
    const auto write = [](void* stream, void* data, int size) {
        static_cast<std::ofstream*>(stream)->write(static_cast<const char*>(data), size);
    };
    const int row = texture.Width() * int(sizeof(Color32));
    stbi_flip_vertically_on_write(true);
    stbi_write_png_to_func(write, &output, texture.Width(), texture.Height(), 4, texture.Pixels().data(), row);
    output.close();
    if (!output) Log::Error("Picture {} could not be written", file.string());
    return bool(output);
}

}  // namespace engine
