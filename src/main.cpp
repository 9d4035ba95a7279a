/*
 * Runs the program with the arguments after its own name; an exception is printed to stderr and
 * yields exit code 2.
 */
#include <cstdio>

#include "app/command_line.h"
#include "app/program.h"
#include "engine/device/window.h"

int main(int count, char** words) {
    int code = 0;
    try {
        code = client::RunProgram(client::ReadCommandLine({words + 1, words + count}));
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
        code = 2;
    }
    engine::Window::EndProgram(code);
}
