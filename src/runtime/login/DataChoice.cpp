/*
 * Holds private copies of two saves, so that a report made after the player's record has changed
 * still shows what he chose between. Report sends both to the bus twice, as a statistic and as a
 * backup.
 */
#include "runtime/login/DataChoice.h"

#include "core/bus/NEventManager.h"
#include "runtime/NGameRuntime.h"
#include "userdata/NUserData.h"
#include "userdata/UserDataEvents.h"

static std::unique_ptr<NUserData> CopyOf(const NUserData& data) {
    auto copy = std::make_unique<NUserData>();
    copy->FromJson(data.Document());
    // The user id is carried over separately from the document.
    copy->SetUserId(data.GetUserId());
    return copy;
}

DataChoice::DataChoice(const NUserData& local, const NUserData& server, std::string slot)
    : local(CopyOf(local)), slot(std::move(slot)) {
    LogInfo("changeAbtest {0} chooseStat.dataServer", this->slot);
    // The callback refers to the constructor's arguments, so it has to run before the constructor
    // returns.
    NGameRuntime::Instance()->SetTempChangeABTestGroup(server.abTestGroup(), [&] { this->server = CopyOf(server); });
}
DataChoice::~DataChoice() = default;

void DataChoice::Report(const char* result) const {
    const ChooseDataStat stat{server.get(), local.get(), result, slot};
    const auto bus = NEventManager::Instance();
    bus->Send(stat.CreateBIEvent());
    bus->Send(BackupUserData::Create(stat));
}
