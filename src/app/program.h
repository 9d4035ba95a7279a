#pragma once

#include <string>

#include "engine/base/arg.h"

namespace client {

struct CommandLine;

/// Opens the window and runs frame after frame until the player closes it or the command line's wish is done. Returns
/// the exit code. Raises BadOption for a screen or point that doesn't exist.
int RunProgram(const CommandLine& line);

/// Opens a screen or sample by its name alone, over what is open. Raises BadOption when there is none.
void OpenScreen(const std::string& name, const engine::Arg& argument = {});

}  // namespace client
