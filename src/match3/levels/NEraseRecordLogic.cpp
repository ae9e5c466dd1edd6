/*
 * Builds a JSON record of a play and uploads it compressed. A start event fills the head with
 * level, device and base map, each action event appends a step, and the end event adds the totals
 * and sends the whole. isRecording ties the three together: actions and ends are ignored unless a
 * start was accepted. Two times, of the last action and of the last rest of the board, are kept
 * alongside to show how long the player took.
 */
#include "match3/levels/NEraseRecordLogic.h"

#include "core/records/PackageUtils.h"
#include "core/time/NTimeUtils.h"
#include "engine/assets/Files.h"
#include "engine/base/Log.h"
#include "engine/device/Device.h"
#include "match3/levels/NEraseMapController.h"
#include "match3/levels/PlayEvents.h"
#include "match3/model/NEraseRuntimeData.h"
#include "network/NGameNetwork.h"
#include "runtime/NGameSettings.h"

DESCRIBE(NEraseRecordLogic) {}

void NEraseRecordLogic::registerEvents() {
    // Checked only when a play starts, so switching it off midway lets the running record finish.
    Listen<EraseRecordEnable>([this](const auto& event) { recordEnable = event.enable; });
    Listen(&NEraseRecordLogic::OnRecordStart);
    Listen<EraseWaitForInput>([this](const auto&) { lastStableTime = NTimeUtils::GetLocalStableTime(); });
    Listen(&NEraseRecordLogic::OnRecordAction);
    Listen(&NEraseRecordLogic::OnRecordEnd);
}

void NEraseRecordLogic::OnRecordStart(const EraseRecordStart& event) {
    const auto& play = *event.controller->eraseRuntime();
    // A second start during a recording is dropped, so the steps gathered so far are not wiped.
    if (!recordEnable || isRecording || play.mode() == NMapMode::TIME) return;
    constexpr int recordVersion = 2, gameVersion = 205;
    // Both marks are reset too, so that the first step is measured from here and not from an
    // earlier play.
    const int now = lastActionTime = lastStableTime = NTimeUtils::GetLocalStableTime();
    gameRecord = JsonNode::Object();
    gameRecord.Add("levelId", play.levelId);
    gameRecord.Add("version", recordVersion);
    gameRecord.Add("gameVersion", gameVersion);
    gameRecord.Add("platform", Device::Facts().platform);
    gameRecord.Add("easyMode", event.controller->extraMapData().protectLevel);
    gameRecord.Add("country", Device::Facts().country);
    gameRecord.Add("language", NGameSettings::Instance()->currentLanguage());
    gameRecord.Add("timestamp", now);
    gameRecord.Add("map", event.controller->eraseMap().SerializeBaseMap());
    steps = JsonNode::Array();
    boosterUsed = 0;
    isRecording = true;
}

void NEraseRecordLogic::OnRecordAction(const EraseRecordAction& event) {
    using enum EraseRecordAction::ActionType;
    if (!isRecording || event.type == NONE) return;
    const int now = NTimeUtils::GetLocalStableTime();
    const auto& play = *event.controller->eraseRuntime();
    JsonNode step = JsonNode::Object();
    step.Add("type", ToText(event.type));
    step.Add("point", event.point.Serialize());
    if (event.type == SWAP) step.Add("direction", ToText(event.direction));
    if (event.type == USE_BOOSTER) {
        step.Add("boosterId", event.boosterId);
        ++boosterUsed;
    }
    step.Add("moveLeft", play.moveLeft());
    step.Add("time", now);
    step.Add("timeAfterAction", now - std::exchange(lastActionTime, now));
    step.Add("timeAfterStable", std::max(now - lastStableTime, 0));
    step.Add("goal", play.goal.Serialize());
    step.Add("map", event.controller->eraseMap().SerializeRuntime());
    steps.Add(std::move(step));
}

void NEraseRecordLogic::OnRecordEnd(const EraseRecordEnd& event) {
    // Clearing the flag first makes a repeated end do nothing, and the recording is over even if
    // the upload throws.
    if (!std::exchange(isRecording, false)) return;
    gameRecord.Add("steps", std::exchange(steps, {}));
    gameRecord.Add("moveUsed", event.controller->eraseRuntime()->moveUsed());
    gameRecord.Add("result", ToText(event.reason));
    gameRecord.Add("boosterUsed", boosterUsed);
    const std::string record = std::exchange(gameRecord, {}).Print();
    // A failure to compress or write is logged and goes no further, so it does not reach whoever
    // sent the end event.
    try {
        Upload(record);
    } catch (const std::exception& error) {
        LogError("Upload m3 record error {0}", error.what());
    }
}

void NEraseRecordLogic::Upload(const std::string& record) {
    const std::string path = files::PersistentFolder() + "/record.json.gz";
    files::Write(path, GameUtils::Gzip(record));
    NGameNetwork::Instance()->UploadM3Record(
        path, [](bool ok, const std::string& reply) { LogInfo("Upload m3 record {0}: {1}", ok, reply); });
}
