/*
 * Makes textures, sprites and sounds loadable: each loader completes the address with an ending,
 * reads the file from the catalog and gives null when that fails. A sprite is built on a texture
 * that it loads through Assets. That load has to be given back exactly once, either where
 * LoadSprite gives up or when the finished sprite is destroyed.
 */
#include "engine/asset/assets.h"
#include "engine/asset/picture_file.h"
#include "engine/asset/sprite.h"
#include "engine/base/log.h"
#include "engine/base/record.h"
#include "engine/device/audio.h"

namespace engine {
namespace {

/// What stands beside a picture in a file of its name with ".json" behind it.
struct SpriteNotes {
    glm::vec4 rectangle{0, 0, 0, 0};  // left, bottom, width, height; all 0: the whole picture
    glm::vec4 border{0, 0, 0, 0};     // left, bottom, right, top
    glm::vec2 pivot{0.5f, 0.5f};
    RECORD(SpriteNotes, rectangle, border, pivot)
};
// The notes of the picture as a whole and, by name, those of the parts cut from it.
struct SheetNotes : SpriteNotes {
    std::map<std::string, SpriteNotes> sprites;
    RECORD_FROM(SheetNotes, SpriteNotes, sprites)
};

std::string WithEnding(std::string address, std::string_view ending) {
    const auto slash = address.rfind('/');
    // Looks for a dot behind the last slash only: "Icon/egg" and "v1.2/egg" get the ending,
    // "Icon/egg.jpg" keeps its own.
    if (address.find('.', slash == std::string::npos ? 0 : slash) == std::string::npos) address += ending;
    return address;
}

Task<AnyAsset> LoadTexture(std::string address) {
    const std::string file = WithEnding(address, ".png");
    auto bytes = co_await Assets::GetCatalog().Read(file);
    if (!bytes) Log::Warning("there is no picture {}", file);
    // ReadPicture looks at the size and the end of the file here; decoding the pixels is left to
    // the texture.
    co_return bytes ? ReadPicture(file, std::move(*bytes)) : nullptr;
}
const AssetLoader textures{assetKind<Texture>, &LoadTexture};

Task<AnyAsset> LoadSprite(std::string address) {
    std::string file = address, part;
    // "Atlas/birds[red]" is split into the file "Atlas/birds" and the part "red". Without brackets
    // the sprite is the picture itself.
    if (const auto bracket = address.rfind('['); bracket != std::string::npos && address.ends_with(']')) {
        file = address.substr(0, bracket);
        part = address.substr(bracket + 1, address.size() - bracket - 2);
    }
    file = WithEnding(file, ".png");
    const auto texture = co_await Assets::Load<Texture>(file);
    if (!texture) co_return nullptr;

    SheetNotes notes;
    // The notes are optional, so Has is asked first and a picture without them brings no warning;
    // the defaults then show the whole picture.
    if (Assets::GetCatalog().Has(file + ".json")) {
        const auto text = co_await Assets::GetCatalog().Read(file + ".json");
        const auto json = text ? ParseJson(*text) : std::nullopt;
        if (!json || !ReadValue(*json, notes)) Log::Warning("{}.json does not describe a picture", file);
    }
    const SpriteNotes* own = &notes;
    if (!part.empty()) {
        const auto found = notes.sprites.find(part);
        if (found == notes.sprites.end()) {
            Log::Warning("{} has no part {}", file, part);
            // The texture's load has succeeded and counts, so it is given back before leaving.
            Assets::Release(texture);
            co_return nullptr;
        }
        own = &found->second;
    }
    const Rectangle whole{0, 0, float(texture->Width()), float(texture->Height())};
    const auto& given = own->rectangle;
    const auto area = given == glm::vec4(0) ? whole : Rectangle{given.x, given.y, given.z, given.w};
    if (area.x < 0 || area.y < 0 || area.width <= 0 || area.height <= 0 || area.Right() > whole.width ||
        area.Top() > whole.height) {
        Log::Warning("{} reaches beyond its picture", address);
        Assets::Release(texture);
        co_return nullptr;
    }
    const auto& edge = own->border;
    auto* sprite =
        new Sprite{part.empty() ? file.substr(file.rfind('/') + 1, file.rfind('.') - file.rfind('/') - 1) : part,
                   texture,
                   area,
                   {edge.x, edge.y, edge.z, edge.w},
                   own->pivot};
    // The sprite's last holder gives back the texture's load. Release comes before delete because
    // it reads the pointer from the sprite.
    co_return std::shared_ptr<const Sprite>(sprite, [](const Sprite* last) {
        Assets::Release(last->texture);
        delete last;
    });
}
const AssetLoader sprites{assetKind<Sprite>, &LoadSprite};

Task<AnyAsset> LoadSound(std::string address) {
    const std::string file = WithEnding(address, ".ogg");
    auto bytes = co_await Assets::GetCatalog().Read(file);
    if (!bytes) Log::Warning("there is no sound {}", file);
    co_return bytes ? AudioClip::Read(file, std::move(*bytes)) : nullptr;
}
const AssetLoader sounds{assetKind<AudioClip>, &LoadSound};

}  // namespace
}  // namespace engine
