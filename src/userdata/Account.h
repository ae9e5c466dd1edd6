#pragma once

#include <string>
#include <vector>

// The account as the server told it at the log-in.
struct Account {
    std::string projectId;
    std::string uid;
    std::vector<std::string> devices;
    std::string facebookId, firebaseId;
    std::string wxOpenId, wxSessionKey, wxUnionId;
};
