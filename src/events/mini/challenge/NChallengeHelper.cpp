/*
 * Turns the table of weekly stages into a path and tells from the player's position where he
 * stands on it. The position is an index into that list, so stage numbers have to be converted
 * with the chests in mind. It also keeps the moves still owed on the device.
 */
#include "events/mini/challenge/NChallengeHelper.h"

#include "engine/device/Settings.h"
#include "events/framework/NEventHelper.h"
#include "home/rooms/NOwnedHousesData.h"
#include "runtime/NGameRuntime.h"
#include "tables/ConfigTables.h"
#include "tables/HomeTables.h"
#include "tables/LevelTables.h"
#include "tables/TableCache.h"
#include "userdata/NUserData.h"
#include "userdata/mini/NUserChallengeData.h"

static constexpr int LV_COUNT_PER_BOX = 5;

static int Position() { return NGameRuntime::UserData()->challengeData().position(); }

const std::vector<NChallengeNode>& NChallengeHelper::GetNodeList() {
    using enum NChallengeNode::NodeType;
    static TableCache<std::vector<NChallengeNode>> cache;
    auto& nodes = *cache;
    // The list is built on first use and then handed out again.
    if (!nodes.empty()) return nodes;
    const auto add = [&](NChallengeNode::NodeType type, int id) {
        nodes.push_back({static_cast<int>(nodes.size()), type, id});
    };
    int stages = 0;
    for (const auto& stage : NTableManager::GetM3StageWeekly().entries()) {
        add(LEVEL, stage.Id);
        // Positions 0 to 4 are the first five stages, 5 is chest 1, 6 to 10 are five more stages
        // and 11 is chest 2.
        if (++stages % LV_COUNT_PER_BOX == 0) add(GIFT_BOX, stages / LV_COUNT_PER_BOX);
    }
    return nodes;
}

NChallengeNode NChallengeHelper::GetCurrentNode() {
    const auto& nodes = GetNodeList();
    const auto position = static_cast<size_t>(Position());
    return position < nodes.size() ? nodes[position] : NChallengeNode{.type = NChallengeNode::NodeType::END};
}

// Stage 5 is passed from position 5 on, stage 6 from position 7 on, as chest 1 lies between them.
bool NChallengeHelper::IsPassedStage(int stage) { return Position() >= stage + (stage - 1) / LV_COUNT_PER_BOX; }
// Takes off the chests already passed: position 7 gives 7 - 1 = 6 stages won.
int NChallengeHelper::GetCurrentStageId() { return Position() - Position() / (LV_COUNT_PER_BOX + 1); }

bool NChallengeHelper::isRoomUnlock() {
    for (const int id : {EVENT_ROOM_ID, EVENT_ROOM_OLD_ID})
        if (const auto room = NTableManager::GetRoomByID(id))
            if (NGameRuntime::UserData()->ownedHouses().isRoomUnlocked(room)) return true;
    return false;
}

// The key holds user and run, so neither another account on the device nor the next run pays these
// moves.
static std::string UnpaidMovesKey(int challengeId) {
    return NGameRuntime::UserData()->GetUserId() + std::to_string(challengeId);
}
int NChallengeHelper::UnpaidMoves(int challengeId) { return Settings::GetInt(UnpaidMovesKey(challengeId)); }
void NChallengeHelper::SetUnpaidMoves(int challengeId, int moves) {
    if (moves > 0)
        Settings::Set(UnpaidMovesKey(challengeId), moves);
    else
        Settings::Delete(UnpaidMovesKey(challengeId));
    Settings::Flush();  // the game may also crash
}

bool NChallengeHelper::IsChallengeOpen() { return NGameRuntime::Feature()->IsChallenge == 1; }
bool NChallengeHelper::IsRunning() {
    return NGameRuntime::UserData()->challengeData().state() == NUserChallengeData::State::OPEN;
}
bool NChallengeHelper::IsResourceReady() { return NEventHelper::IsOtaDownloadedOrReady(BUNDLE_PATH, false); }
