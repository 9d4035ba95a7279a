#include <sys/prctl.h>

#include <csignal>
#include <cstdio>
#include <cstdlib>

#include "engine/base/random.h"
#include "standin/server.h"

/// A login and a game server for whoever started it, and for as long. The first line tells where they are. With a
/// number its dice fall as they always do with that; a folder behind it is handed out as an update.
int main(int count, char** words) {
    prctl(PR_SET_PDEATHSIG, SIGTERM);
    if (count > 1 && *words[1]) engine::Random::Seed(unsigned(std::atoi(words[1])));
    const standin::Server server({.latency = 0.05, .content = count > 2 ? words[2] : ""});
    std::printf("%s %s %s\n", server.LoginUrl().c_str(), server.AccountServiceUrl().c_str(),
                server.ContentUrl().c_str());
    std::fflush(stdout);
    pause();
}
