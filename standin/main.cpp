#include <sys/prctl.h>

#include <csignal>
#include <cstdio>

#include "standin/server.h"

/// A login and a game server for whoever started it, and for as long. The first line tells where they are.
int main() {
    prctl(PR_SET_PDEATHSIG, SIGTERM);
    const standin::Server server({.latency = 0.05});
    std::printf("%s %s\n", server.LoginUrl().c_str(), server.AccountServiceUrl().c_str());
    std::fflush(stdout);
    pause();
}
