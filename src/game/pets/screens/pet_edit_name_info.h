#pragma once

#include "ui/framework/panel.h"

namespace engine {
class InputField;
}

namespace client {

using namespace engine;

class Pet;

/// Gives one of the player's pets a name.
class PetEditNameInfo : public Panel {
    DESCRIBE(PetEditNameInfo, Panel, FIELDS(nameInputField), OPERATIONS(Rename))

 public:
    void Show(const Pet& pet);

 private:
    void Rename();

    Ref<InputField> nameInputField;
    std::string guid;  // of the pet
};

}  // namespace client
