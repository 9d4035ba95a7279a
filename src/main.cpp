#include <cstdio>

#include "app/command_line.h"
#include "app/program.h"
#include "engine/device/window.h"

int main(int count, char** words) {
    int code = 0;
    try {
        const auto line = client::ReadCommandLine({words + 1, words + count});
        if (line.help)
            std::fputs(client::commandLineHelp, stdout);
        else
            code = client::RunProgram(line);
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
        code = 2;
    }
    engine::Window::EndProgram(code);
}
