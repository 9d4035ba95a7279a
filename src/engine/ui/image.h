#pragma once

#include "engine/asset/sprite.h"
#include "engine/render/draw_list.h"
#include "engine/task/task.h"
#include "engine/tween/tween.h"
#include "engine/ui/graphic.h"

namespace engine {

enum class ImageType { Simple, Sliced, Tiled, Filled };
ENUM_NAMES(ImageType, Simple, Sliced, Tiled, Filled)

/// Shows a picture, or a plain rectangle where there is none.
///
///     icon->Show("ItemIcon/" + item.icon);
class Image : public Graphic {
    DESCRIBE(Image, Graphic,
             FIELDS(OPTIONAL(sprite), OPTIONAL(address), isBlank, imageType, fillMethod, fillOrigin, fillAmount,
                    fillClockwise, keepsShape, hitAlpha))

 public:
    Image() {
        WhenDestroyed([this] { GiveBack(); });
    }

    /// Loads the picture at that address. Of several requests the newest wins, whoever asked; a picture that stays the
    /// same stays in sight, and one that is replaced, or whose image is destroyed, goes back to the catalog. Nothing
    /// shows until it is there, and an empty address hides the image.
    void Show(std::string newAddress, float secondsToFadeIn = 0) {
        ShowAsync(std::move(newAddress), secondsToFadeIn).Forget();
    }
    /// The same; ends with true once the picture shows, with false when it won't.
    Task<bool> ShowAsync(std::string newAddress, float secondsToFadeIn = 0);

    struct Request {
        Ref<Image> image;  ///< unset where a widget lacks it
        std::string address;
    };
    /// Several at once; over when each picture is there, or known to be missing.
    static Task<> ShowAll(std::vector<Request> requests);

    /// Shows a sprite that others hold, or null for a plain rectangle.
    void SetSprite(std::shared_ptr<const Sprite> newSprite);
    /// Takes the place of its own for a while: controls show their state by it.
    void SetStandIn(std::shared_ptr<const Sprite> other) { Change(standIn, std::move(other)); }
    /// What shows now.
    const std::shared_ptr<const Sprite>& GetSprite() const { return standIn ? standIn : sprite; }
    /// Empty without a sprite.
    std::string SpriteName() const { return GetSprite() ? GetSprite()->name : std::string(); }

    ImageType GetType() const { return imageType; }
    void SetType(ImageType newType) { Change(imageType, newType); }
    float FillAmount() const { return fillAmount; }
    void SetFillAmount(float amount);
    void SetFill(FillMethod method, Side origin, bool clockwise = true);
    /// Fits the sprite into the rectangle instead of stretching it.
    void KeepShape(bool keeps) { Change(keepsShape, keeps); }
    /// Pixels fainter than this let pointers through.
    void SetHitAlpha(float least) { hitAlpha = least; }

    /// Gives its rectangle the sprite's size.
    void SetNativeSize();
    /// Takes over everything that makes another one look as it does.
    void CopyLook(const Image& other);

    void Draw(DrawList& list) override;
    bool IsHit(glm::vec2 point) const override;
    glm::vec2 PreferredSize() const override;

 protected:
    void Created() override;
    /// Nothing shows, not even a plain rectangle.
    bool IsBlank() const { return isBlank && !standIn; }
    /// Where the sprite lies in its own space.
    Rectangle Area() const;
    Color Shown() const { return Graphic::Shown() * Color::white.WithAlpha(presence); }

 private:
    Task<bool> Load(float secondsToFadeIn);
    /// Ends the request, and gives back what it brought.
    void GiveBack();

    std::shared_ptr<const Sprite> sprite, standIn;
    std::string address;                   ///< what was asked for; a copy asks for the same
    bool isBlank = false;                  ///< for want of that picture, or because none is wanted
    std::shared_ptr<const Sprite> loaded;  // from there
    Tween fade;
    float presence = 1;  // while it fades in
    ImageType imageType = ImageType::Simple;
    FillMethod fillMethod = FillMethod::Horizontal;
    Side fillOrigin = Side::Left;
    float fillAmount = 1;
    bool fillClockwise = true, keepsShape = false;
    float hitAlpha = 0;
};

/// Loads pictures before they are needed: as long as this lives, an image that is asked for one shows it at once.
class PreparedPictures {
 public:
    static Task<std::shared_ptr<PreparedPictures>> Load(std::vector<std::string> addresses);
    PreparedPictures() = default;
    PreparedPictures(const PreparedPictures&) = delete;
    ~PreparedPictures();

 private:
    std::vector<std::shared_ptr<const Sprite>> pictures;
};

}  // namespace engine
