#pragma once

#include <memory>
#include <string>
#include <unordered_map>

#include "engine/scene/component.h"
#include "engine/task/task.h"

namespace engine {

class Image;
struct Sprite;

/// Loads pictures into images. Of several requests for one image the newest wins, whatever arrives first; a picture
/// that is replaced goes back to the catalog, and all go back with the owner.
///
///     OwnedImages images{this};
///     images.Show(icon, "Icon/" + item.icon);
class OwnedImages {
 public:
    explicit OwnedImages(Component* owner);
    OwnedImages(const OwnedImages&) = delete;

    /// The image is hidden until its picture is there, and stays so for an empty address or a missing picture.
    void Show(const Ref<Image>& image, std::string address) { LoadAsync(image, std::move(address)).Forget(); }
    /// The same; ends with true when the picture shows. A cancelled request shows nothing, but leaves others alone that
    /// want the same.
    Task<bool> LoadAsync(Ref<Image> image, std::string address, CancelToken token = {}) {
        return Load(state, image, std::move(address), token);
    }
    /// Hides the image ahead of a later load, unless it shows that very picture.
    void Prepare(const Ref<Image>& image, const std::string& address) { state->Prepare(image, address); }
    Task<bool> LoadPreparedAsync(Ref<Image> image, CancelToken token = {});
    /// Takes over a picture that the caller has loaded.
    void Adopt(const Ref<Image>& image, std::string address, std::shared_ptr<const Sprite> sprite);

    void Clear(const Ref<Image>& image) { state->Prepare(image, {}); }
    /// Gives the picture back without hiding the image.
    void Release(const Ref<Image>& image) { state->Release(image); }
    void ReleaseAll();

 private:
    struct Request {
        std::string address;
        std::shared_ptr<const Sprite> sprite;  // null until it is there
    };
    struct State {
        void Prepare(const Ref<Image>& image, const std::string& address);
        void Release(const Ref<Image>& image);
        bool Shows(const Ref<Image>& image) const;

        std::unordered_map<Ref<Image>, Request> requests;
        bool isOver = false;
    };
    static Task<bool> Load(std::shared_ptr<State> state, Ref<Image> image, std::string address, CancelToken token);
    static void GiveBack(const Ref<Image>& image, Request& request);

    std::shared_ptr<State> state = std::make_shared<State>();
};

}  // namespace engine
