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

    /// The image is hidden until its picture is there, and stays so for an empty address or a missing picture. True
    /// when this request's picture shows.
    Task<bool> ShowAsync(Ref<Image> image, std::string address) { return Load(state, image, std::move(address)); }
    void Show(const Ref<Image>& image, std::string address) { ShowAsync(image, std::move(address)).Forget(); }
    /// Takes over a picture that the caller has loaded.
    void Adopt(const Ref<Image>& image, std::string address, std::shared_ptr<const Sprite> sprite);
    void Clear(const Ref<Image>& image) { Show(image, {}); }
    void ReleaseAll();

 private:
    struct Request {
        std::string address;
        int number = 0;
        std::shared_ptr<const Sprite> sprite;
    };
    struct State {
        std::unordered_map<Ref<Image>, Request> requests;
        int lastNumber = 0;
        bool isOver = false;
    };
    static Task<bool> Load(std::shared_ptr<State> state, Ref<Image> image, std::string address);
    static void GiveBack(const Ref<Image>& image, Request& request);

    std::shared_ptr<State> state = std::make_shared<State>();
};

}  // namespace engine
