#pragma once

#include <functional>
#include <string>

#include "core/bus/NGameEvent.h"
#include "engine/base/Enum.h"
#include "engine/base/Math.h"
#include "userdata/mini/NUserChallengeData.h"

struct Pixels;

// A place on the path of the weekly challenge.
struct NChallengeNode {
    NESTED_ENUM(NodeType, NONE, LEVEL, GIFT_BOX, END)  // END: behind the last one

    int position = 0;  // from 0
    NodeType type{};
    int id = 0;  // of the stage, or of the chest
};

// Why the player's place on the weekly challenge's map changes.
ENUM(NChallengeChangePositionReason, NONE, INIT, LEVEL_FINISH, GIFT_OPEN, RESET)

// Opens the map of the weekly challenge.
struct EnterChallenge : NGameEventBase<EnterChallenge> {
    NChallengeChangePositionReason reason = NChallengeChangePositionReason::INIT;
    bool showWaiting = false;
    std::function<void(bool hasEntered)> onEnter;
};

// The player chose a place on the map. The module knows what that leads to.
struct ChallengeOpenNode : NGameEventBase<ChallengeOpenNode> {
    NChallengeNode node;
};
// For the map: the player stands somewhere else now, and can play that stage.
struct ChallengePositionChanged : NGameEventBase<ChallengePositionChanged> {
    NChallengeChangePositionReason reason{};
};
struct ChallengeShowM3Button : NGameEventBase<ChallengeShowM3Button> {
    int stage = 0;
};
struct ChallengUnloadBundle : NGameEventBase<ChallengUnloadBundle> {};  // the map has closed

struct ChallengeReset : NGameEventBase<ChallengeReset> {};  // the player begins anew, and has paid for it
struct ChallengeBuyStep : NGameEventBase<ChallengeBuyStep> {
    std::function<void(bool isPaid)> callback;
    Vector3 wordPos;  // where the moves fly from
};
struct ShowChallengeShare : NGameEventBase<ShowChallengeShare> {  // how far the player has come
    bool showFx = false;
};
struct ShareChallengeProgress : NGameEventBase<ShareChallengeProgress> {
    std::string uploadName;
    const Pixels* picture = nullptr;  // during the send
    std::string title, titleTid, message, messageTid;
    int messageParam = 0;
};

// What it needs is wanted after all.
struct ReDownloadChallengeResource : NGameEventBase<ReDownloadChallengeResource> {};

struct ChallengeM3Success : NGameEventBase<ChallengeM3Success> {  // a stage is won
    int stageId = 0;
};
struct ChallengeCostStep : NGameEventBase<ChallengeCostStep> {  // moves were used in a stage
    int step = 0;
};
// Moves fly to their counter, which then shows what there is.
struct ChallengeSyncStepWithAnim : NGameEventBase<ChallengeSyncStepWithAnim> {
    Vector3 startPos;
};

struct ChallengePlayM3 : NGameEventBase<ChallengePlayM3> {};  // the player wants its next level

namespace ChallengeProps {

struct State : NGameEventBase<State> {
    NUserChallengeData::State state = NUserChallengeData::State::CLOSE;
    int remainTime = 0;  // seconds until it ends, or until the next one begins
    bool canContinue = false;
};
struct RoomUnlocked : NGameEventBase<RoomUnlocked> {  // the room that its tickets furnish
    bool unlocked = false;
};
struct NewEventRoomSequence : NGameEventBase<NewEventRoomSequence> {  // that room is just being opened
    bool value = false;
};
struct StepLeft : NGameEventBase<StepLeft> {  // a property: the moves that are left for all stages
    int step = 0;
    bool isInRecovery = false;
    int recoveryTime = 0;  // stable server time when new ones come
};

// Whether the player can take part. A new listener gets the current value at once.
struct Avaiable : NGameEventBase<Avaiable> {
    bool avaible = false;
};
}  // namespace ChallengeProps
