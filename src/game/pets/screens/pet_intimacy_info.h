#pragma once

#include "engine/ui/template_rows.h"
#include "ui/framework/panel.h"

namespace engine {
class Label;
}

namespace client {

using namespace engine;

class Pet;
struct pet_intimacy;

/// What one level of intimacy brings.
class IntimacyLevelInfo : public Component {
    DESCRIBE(IntimacyLevelInfo, Component, FIELDS(levelText, descriptionText, lockDescriptionText, locked))

 public:
    void SetUp(const pet_intimacy& level);
    void Locked(bool isLocked) { locked->SetActive(isLocked); }

 private:
    Ref<Label> levelText, descriptionText, lockDescriptionText;
    Ref<SceneObject> locked;
};

/// All levels of intimacy that bring something, and which of them a pet has reached.
class PetIntimacyInfo : public Panel {
    DESCRIBE(PetIntimacyInfo, Panel, FIELDS(ROW(intimacyLevelInfo)))

 public:
    void SetUp(const Pet& pet);

 private:
    Ref<IntimacyLevelInfo> intimacyLevelInfo;
    TemplateRows<IntimacyLevelInfo> levels{intimacyLevelInfo};
};

}  // namespace client
