#pragma once

#include <memory>
#include <string>

class NUserData;

// Two saves between which the player has to choose, as they were then. Whatever he takes, both are backed up at the
// servers.
class DataChoice {
public:
    DataChoice(const NUserData& local, const NUserData& server, std::string slot);
    ~DataChoice();

    void Report(const char* result) const;  // NGB_ChooseData::BI_CHOOSE_DATA_...

private:
    std::unique_ptr<NUserData> local, server;
    std::string slot;
};
