#pragma once

#include "engine/web/WebRequest.h"
#include "network/NGameNetwork.h"
#include "network/ServerChecksum.h"
#include "runtime/LoginEvents.h"
#include "runtime/NGameConfig.h"
#include "server/GameServer.h"
#include "userdata/PlayerTest.h"

// A player whose game speaks with servers of its own.
struct ServerTest : PlayerTest {
    ServerTest() { NGameConfig::UseServer(server.address); }

    static NGameNetwork& Network() { return *NGameNetwork::Instance(); }

    // Lets the answers to all that was asked arrive, with what the game then asks.
    static void Answers() {
        while (WebRequest::WaitForAnswer(5)) Frames(1, 0.001);
    }
    void LogIn(NSocialPlatformType platform = NSocialPlatformType::None) {
        Network().Login(platform, "");
        Answers();
    }
    // "path body" of each question since the last time.
    std::string Asked() {
        std::string text;
        for (const auto& question : server.TakeQuestions()) text += question.path + " " + question.body + "\n";
        return text;
    }

    GameServer server;
};
