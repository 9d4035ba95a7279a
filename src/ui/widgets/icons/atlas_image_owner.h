#pragma once

#include "engine/task/generation.h"
#include "engine/tween/tween.h"
#include "engine/ui/owned_images.h"

namespace client {

using namespace engine;

/// Stands on an image's own object and owns the picture that others put into that image by address.
class AtlasImageOwner : public Component {
    DESCRIBE(AtlasImageOwner, Component)

 public:
    /// The image's own one, made when there is none.
    static AtlasImageOwner& Of(const Image& image);

    /// While the picture loads, either the whole object is hidden (`revealObject`), or the image is transparent and
    /// then fades in over so many seconds. What shows already stays as it is.
    Task<> LoadAsync(Ref<Image> image, std::string key, CancelToken token, bool revealObject, float fade);
    /// Gives the picture back and ends what is under way.
    void Release();

    OwnedImages images{this};

 private:
    void Destroyed() override { Release(); }

    Ref<Image> target;
    std::string currentKey;
    Generation loads{this};
    Tween fadeTween;
    bool pending = false;
    bool intendedEnabled = true;  ///< as the image was before its first load that is still under way
};

}  // namespace client
