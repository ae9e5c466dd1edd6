// gameserver: the game's servers for playtest and dwellwick, which take its address behind --server.
#include <cstdio>
#include <fcntl.h>
#include <iostream>
#include <sys/file.h>
#include <unistd.h>

#include "engine/assets/Files.h"
#include "engine/base/Text.h"
#include "server/GameServer.h"

static int ShowHelp() {
    std::fprintf(stderr,
                 "gameserver [options]\n"
                 "  --port N       where it listens (8300)\n"
                 "  --data FOLDER  where it remembers everything; without it that is gone in the end\n"
                 "  --listen IP    of this machine, to serve others as well (127.0.0.1); 0.0.0.0 is all of them\n"
                 "  --beside       ends with the program that gives it orders\n"
                 "It takes orders, one a line, also by: curl ADDRESS/tell -d ORDER\n%s",
                 GameServer().Help().c_str());
    return 2;
}

int main(int count, char** arguments) {
    GameServer::Setup setup{.port = 8300};
    bool isBeside = false;
    for (int i = 1; i < count; ++i) {
        const std::string_view option = arguments[i];
        if (option == "--beside") {
            isBeside = true;
            setup.port = 0;
            continue;
        }
        const std::string value = i + 1 < count ? arguments[++i] : "";
        if (option == "--data" && !value.empty())
            setup.folder = value;
        else if (option == "--listen" && !value.empty())
            setup.listensOn = value;
        else if (option != "--port" || !ParseNumber(value, setup.port))
            return ShowHelp();
    }
    if (!setup.folder.empty()) {
        if (!files::MakeFolder(setup.folder + "/players")) return 1;
        const int lock = open((setup.folder + "/lock").c_str(), O_CREAT | O_RDWR | O_CLOEXEC, 0600);
        if (lock < 0 || flock(lock, LOCK_EX | LOCK_NB) != 0) {
            std::fprintf(stderr, "another gameserver uses %s\n", setup.folder.c_str());
            return 1;
        }
    }
    GameServer server(setup);
    if (server.address.empty()) {
        std::fprintf(stderr, "port %d of %s is taken\n", setup.port, setup.listensOn.c_str());
        return 1;
    }
    std::cout << server.address << std::endl;
    for (std::string order; std::getline(std::cin, order);) std::cout << server.Tell(order) << std::flush;
    while (!isBeside) pause();  // without a terminal: until it is ended
}
