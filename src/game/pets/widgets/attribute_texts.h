#pragma once

#include <span>
#include <vector>

#include "engine/base/ref.h"

namespace engine {
class Label;
}

namespace client {

using namespace engine;

enum class AttributeForm {
    Plain,  ///< 120
    Gain,   ///< +12
    Rate,   ///< 12.5%, out of a value in per mille
};

/// Writes values of a creature, one into each label.
void ShowAttributes(const std::vector<Ref<Label>>& labels, std::span<const int> values,
                    AttributeForm form = AttributeForm::Plain);

}  // namespace client
