#pragma once

namespace client {

struct CommandLine;

/// Opens the window and runs frame after frame until the player closes it or the command line's wish is done. Returns
/// the exit code. Raises BadOption for a screen or point that doesn't exist.
int RunProgram(const CommandLine& line);

}  // namespace client
