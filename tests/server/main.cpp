// gameserver: the game's servers for playtest and dwellwick, which take its address behind --server.
#include <cstdio>
#include <iostream>
#include <unistd.h>

#include "engine/base/Text.h"
#include "server/GameServer.h"

int main(int count, char** arguments) {
    int port = 8300;
    if (count > 2 || (count == 2 && !ParseNumber(arguments[1], port))) {
        std::fprintf(stderr, "gameserver [PORT]\nIt takes orders, one a line, also by: curl ADDRESS/tell -d ORDER\n%s",
                     GameServer::help);
        return 2;
    }
    GameServer server(port);
    if (server.address.empty()) {
        std::fprintf(stderr, "port %d is taken\n", port);
        return 1;
    }
    std::cout << server.address << std::endl;
    for (std::string order; std::getline(std::cin, order);) std::cout << server.Tell(order) << std::flush;
    while (true) pause();  // without a terminal: until it is ended
}
