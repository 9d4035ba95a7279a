#pragma once

#include "data/tables/rows/user_fable_info.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/image.h"
#include "engine/ui/template_rows.h"
#include "ui/widgets/icons/skill_info.h"

namespace client {

class ButtonPlus;

/// One thing that a fable book does.
class FableTag : public Component {
    DESCRIBE(FableTag, Component, FIELDS(image, text))

 public:
    /// The name of a picture, or "1" for the sign that it was drawn with.
    void Show(const std::string& sign, const std::string& textId);

 private:
    Ref<Image> image;
    Ref<Label> text;
    std::shared_ptr<const Sprite> defaultSprite;
};

/// A fable book in full. Where it has a button, the player learns the book here, or raises its level.
class FableDetailPanel : public Component {
    DESCRIBE(FableDetailPanel, Component,
             FIELDS(title, lv, maxLv, content, picture, ROW(fableTag), ROW(skill), learners, beastName, resourceText,
                    seasonSign, OPTIONAL(button), OPTIONAL(buttonText)))

 public:
    void OnShow(const user_fable_info& book);

 private:
    void ShowButton(const user_fable_info& book);
    void Offer(const std::string& text, bool canBeUsed);
    static void AskToLearn(const user_fable_info& book);

    Ref<Label> title, lv, maxLv, content, beastName, resourceText, buttonText;
    Ref<Image> picture;
    Ref<FableTag> fableTag;
    Ref<SkillInfo> skill;
    Ref<SceneObject> learners;    // says who can learn the skills
    Ref<SceneObject> seasonSign;  // on the season's books
    Ref<ButtonPlus> button;
    TemplateRows<FableTag> tags{fableTag};
    TemplateRows<SkillInfo> skills{skill};
};

}  // namespace client
