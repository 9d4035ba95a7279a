#include <cstdio>

#include "app/command_line.h"

int main(int count, char** words) {
    client::CommandLine options;
    try {
        options = client::ReadCommandLine({words + 1, words + count});
    } catch (const client::BadOption& error) {
        std::fprintf(stderr, "%s\n", error.what());
        return 2;
    }
    if (options.help) std::fputs(client::commandLineHelp, stdout);
    return 0;
}
