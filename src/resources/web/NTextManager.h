#pragma once

#include <map>

#include "core/bus/Singleton.h"
#include "resources/web/WebFiles.h"

// Texts from the web. One that the game has built in, under the last name of the address, is not fetched.
class NTextManager : public Singleton<NTextManager> {
    DESCRIBED(NTextManager, Singleton<NTextManager>)

public:
    using Callback = std::function<void(const std::optional<std::string>& text)>;  // none: it cannot be had now
    void GetText(std::string_view url, const Callback& callback);

private:
    WebFiles files{"text_manager"};
    std::map<std::string, std::string> texts;  // by key
};
