#pragma once

#include <string>

// The content server: its roots, and the version of the content that is fetched from it.
class NOTAConfig {
public:
    static constexpr int OTAVersion = 606;  // of the content that came with the game
    static constexpr const char* OTAServerUrlPlatform = "android";
    static constexpr const char* KEY_LAST_TIME_SUCCESS_ASSET_SERVER = "LAST_TIME_SUCCESS_ASSET_SERVER";

    // The roots. The game begins with the one that it used last.
    static inline std::string OTAServerUrlRoot = "https://content.dwellwick.example";
    static inline std::string OTAServerUrlRoot1 = OTAServerUrlRoot;
    static void UseServer(const std::string& root);  // in this run this one alone, whatever was used before

    static inline int CurrentOTAVersion = OTAVersion;
    static void ApplyOTAVersion(int otaVer);
    static std::string OTAServer();  // the address of its files

    static const std::string& GetCurrentOTAServerRoot();
    static bool HasAnotherServer();
    static void SwitchOTAServerRoot();  // to the next one, since this one fails

private:
    static void Choose(const std::string& root);
    static void ChooseForLater(const std::string& root);
    static inline std::string CurrentChosenOTAServerUrl;
    static inline int _currentChosenOTAServerIdx = -1;
};
