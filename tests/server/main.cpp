// gameserver: the game's servers for playtest and dwellwick, which take its address behind --server.
#include <csignal>
#include <cstdio>
#include <fcntl.h>
#include <iostream>
#include <sys/file.h>
#include <sys/prctl.h>
#include <unistd.h>

#include "engine/assets/Assets.h"
#include "engine/assets/Files.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "server/GameServer.h"
#include "tables/NTableManager.h"

// The orders come from a server that is made just to describe them. The 2 is the exit code, which
// main passes on.
static int ShowHelp() {
    std::fprintf(stderr,
                 "gameserver [options]\n"
                 "  --port N       where it listens (8300, or any when that is taken)\n"
                 "  --listen IP    of this machine, to serve others too (127.0.0.1)\n"
                 "  --data FOLDER  where it remembers everything; without it that is gone in the end\n"
                 "  --beside       ends with the program that has started it, however that ends\n"
                 "It takes orders, one a line, also by: curl ADDRESS/tell -d ORDER\n%s",
                 GameServer().Help().c_str());
    return 2;
}

// Two servers would overwrite what the other one remembers. One that is just ending gets some time.
static bool Lock(const std::string& folder) {
    // The file stays open, and with it the lock, until the process ends and the system releases
    // it. If it can't be opened, flock fails on the -1 and so does Lock.
    const int lock = open((folder + "/lock").c_str(), O_CREAT | O_RDWR | O_CLOEXEC, 0600);
    // Twenty tries, a tenth of a second apart, wait about two seconds.
    for (int tries = 0; tries < 20; ++tries, usleep(100'000))
        if (flock(lock, LOCK_EX | LOCK_NB) == 0) return true;
    return false;
}

int main(int count, char** arguments) {
    // The second port, 0, lets the system pick a free one.
    GameServer::Setup setup{.ports = {8300, 0}, .neighbours = 400};
    for (int i = 1; i < count; ++i) {
        const std::string_view option = arguments[i];
        if (option == "--beside") {
            prctl(PR_SET_PDEATHSIG, SIGTERM);
            continue;
        }
        // A missing value becomes empty, which --listen and --data refuse.
        const std::string value = i + 1 < count ? arguments[++i] : "";
        // A port that is given replaces both defaults, so there is no falling back to another.
        if (int port; option == "--port" && ParseNumber(value, port))
            setup.ports = {port};
        else if (option == "--listen" && !value.empty())
            setup.listensOn = value;
        else if (option == "--data" && !value.empty())
            setup.folder = value;
        else
            return ShowHelp();
    }
    Log::isWriting = false;
    // The folder comes first, as the lock is a file in it.
    if (!setup.folder.empty() && !(files::MakeFolder(setup.folder) && Lock(setup.folder))) {
        std::fprintf(stderr, "gameserver: %s cannot be used, or another one uses it\n", setup.folder.c_str());
        return 1;
    }
    Assets::UseGame();
    NTableManager::ReloadTables("Tables", 0);
    NTableManager::ReloadLocalizationTable("Tables", 0, "string");
    GameServer server(setup);
    if (server.address.empty()) {
        std::fprintf(stderr, "gameserver: the port is taken\n");
        return 1;
    }
    // The address is the first line and flushed at once, so a program that reads the output knows
    // where to connect before it sends orders.
    std::cout << server.address << std::endl;
    for (std::string order; std::getline(std::cin, order);) std::cout << server.Tell(order) << std::flush;
    while (true) pause();  // without a terminal: until it is ended
}
