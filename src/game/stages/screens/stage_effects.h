#pragma once

#include "engine/scene/component.h"
#include "engine/task/task.h"
#include "engine/ui/template_rows.h"

namespace client {

using namespace engine;

class ButtonPlus;
class StageEffectInfo;

/// Icons of what a stage does to those who fight there. A tap on one explains it.
class StageEffects : public Component {
    DESCRIBE(StageEffects, Component, FIELDS(ROW(weatherImage), weatherPopuplnfo))

 public:
    /// Leaves out ids that stand for nothing. Over when the pictures are there.
    Task<> Show(const std::vector<std::string>& effectIds);

 private:
    Ref<ButtonPlus> weatherImage;
    Ref<StageEffectInfo> weatherPopuplnfo;
    TemplateRows<ButtonPlus> icons{weatherImage};
};

}  // namespace client
