/*
 * Checks the record of moves that a level sends to the server, using a local GameServer in its
 * place. The fixture directs the game there and starts the record logic; Sent waits for open
 * requests and unpacks the first record it finds. Nothing is sent before EraseRecordEnable
 * arrives, nor for a level against the clock.
 */
#include "core/records/PackageUtils.h"
#include "engine/web/WebRequest.h"
#include "match3/levels/LevelTest.h"
#include "match3/levels/NEraseRecordLogic.h"
#include "runtime/NGameConfig.h"
#include "server/GameServer.h"

struct RecordTest : LevelTest {
    RecordTest() {
        // Members are built before this body runs, so the server already has its address.
        NGameConfig::UseServer(server.address);
        StartLogic<NEraseRecordLogic>();
    }
    // What the server has got; none when it has got nothing.
    JsonNode Sent() {
        while (WebRequest::WaitForAnswer(5)) Frames(1, 0.001);
        // The first ten bytes of the body are not part of the packed data and must be cut off
        // before it is unpacked.
        constexpr size_t header = 10;
        for (const auto& question : server.TakeQuestions())
            if (question.path.ends_with("/save_m3_records"))
                return JsonNode::Parse(GameUtils::DecompressToArray(question.body.substr(header)));
        return {};
    }
    GameServer server;
};

TEST_F(RecordTest, AServerThatWantsItGetsEachMove) {
    Play(5);
    Leave();
    EXPECT_FALSE(Sent());  // nobody has asked

    Send(EraseRecordEnable::Create(true));
    Play(16);  // against the clock
    Leave();
    EXPECT_FALSE(Sent());

    auto& level = Play(5);
    const auto move = level.eraseMap().GetHintMove(nullptr);
    const NDirection way = NCoordinate::MakeDirection(move.from, move.to);
    // Read before the drag, because a step records the moves left before it was made.
    const int moves = level.eraseRuntime()->moveLeft();
    Send(EraseAction::Create(NEraseActionType::DRAG, move.from, way));
    Wait(3);
    // The record goes out when the level ends, with the reason as its result.
    Send(EraseEndGame::Create(NEraseEndReason::FAILED));
    const JsonNode record = Sent();
    EXPECT_EQ(record["levelId"].Integer(), 5);
    EXPECT_EQ(record["result"].Text(), "FAILED");
    EXPECT_EQ(record["moveUsed"].Integer(), 1);
    ASSERT_EQ(record["steps"].Count(), 1);
    const JsonNode& step = record["steps"][0];
    EXPECT_EQ(step["type"].Text(), "SWAP");
    EXPECT_EQ(step["point"].Print(), move.from.Serialize().Print());
    EXPECT_EQ(step["direction"].Text(), ToText(way));
    EXPECT_EQ(step["moveLeft"].Integer(), moves);
    EXPECT_FALSE(step["boosterId"]);
    EXPECT_GT(step["map"].Count(), 0);
}
