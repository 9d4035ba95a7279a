#pragma once

#include "engine/task/task.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"

namespace client {

using namespace engine;

/// Writes the text of an id into the label on its object when that starts.
class StringKey : public Component {
    DESCRIBE(StringKey, Component, FIELDS(qq_ID))

 public:
    const std::string& QQ_ID() const { return qq_ID; }

 private:
    void Started() override;
    std::string qq_ID;
};

/// The same once the texts are there, in a colour of its own; then it removes itself.
class LocalizationText : public Component {
    DESCRIBE(LocalizationText, Component, FIELDS(key, OPTIONAL(hexColor)))

 public:
    /// The text of an id, once the texts are there.
    static Task<std::string> GetLocalizationString(std::string id);

 private:
    void Started() override { Show().Forget(); }
    Task<> Show();
    std::string key, hexColor;
};

/// Shows a picture that differs by language, and removes itself. Of a sheet's pictures it takes the one whose name ends
/// in "_TW" or "_US"; without a sheet, what the pictures that all screens share have under that very name.
class Localization : public Component {
    DESCRIBE(Localization, Component, FIELDS(OPTIONAL(image), OPTIONAL(atlas), key, IsMakePixelPerfect))

 private:
    void Started() override { Show().Forget(); }
    Task<> Show();
    Ref<Image> image;
    std::string atlas, key;
    bool IsMakePixelPerfect = false;
};

/// Moves its object to the place that fits the language; (0, 0) means that it stays.
class LocalizationChangePos : public Component {
    DESCRIBE(LocalizationChangePos, Component, FIELDS(loc1, loc3, OPTIONAL(go)))

 private:
    void Started() override;
    glm::vec2 loc1{0, 0}, loc3{0, 0};  // for Chinese, for English
    Ref<SceneObject> go;
};

/// Looks of texts by the names that assets use: "NotoSansCJKtc-Bold SDF_Txt_01" and others. Nothing for an unknown one.
struct FontMaterials {
    static constexpr const char* standard = "NotoSansCJKtc-Bold SDF_Txt_01";
    static std::optional<TextOutline> GetTmpMaterial(std::string_view name);
};

namespace Extensions {

/// Sets text, colour ("#FFD700") and font material; bold but for the plain one.
void TMPMaterial(Label& label, const std::string& text, std::string_view hexColor,
                 std::string_view material = FontMaterials::standard, bool isBold = true);
void TMPMaterial(Label& label, std::string_view material = FontMaterials::standard);

}  // namespace Extensions

}  // namespace client
