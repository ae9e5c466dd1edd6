/*
 * Holds the parts of the configuration that need more than a constant: lists built on first use,
 * the font choice, the test group weights, the switch to another server, and the path of the save.
 */
#include "runtime/NGameConfig.h"

#include <map>

#include "engine/assets/Files.h"
#include "engine/base/Contains.h"
#include "engine/base/Text.h"
#include "engine/device/Device.h"
#include "resources/NOTAConfig.h"

const std::vector<std::string>& NGameConfig::LanguageSupported() {
    static const std::vector<std::string> languages{"EN", "CHS", "CH", "FR", "KR", "DE", "JP", "ES",
                                                    "RU", "TH",  "PT", "DU", "IN", "IT", "TR"};
    return languages;
}

std::string NGameConfig::FontByLanguage(std::string_view language) {
    // What Signika lacks comes from these. Languages share characters and write them differently, so each has its own.
    static const std::map<std::string_view, const char*> others{
        {"RU", "FiraSans-Bold"},    {"JP", "MPlusRounded-ExtraBold"}, {"KR", "Jua-Regular, NotoSansKR-Bold"},
        {"CHS", "NotoSansSC-Bold"}, {"CH", "NotoSansTC-Bold"},        {"TH", "Mitr-SemiBold"}};
    const auto other = others.find(language);
    // Signika stays first in the list: "RU" gives "Signika-Bold, FiraSans-Bold", while "EN", which
    // has no entry, gives "Signika-Bold" alone.
    return std::string("Signika-Bold") + (other == others.end() ? "" : std::string(", ") + other->second);
}

std::vector<int> NGameConfig::ABTEST_GROUP_WEIGHTS() {
    // The index is the group, so 83 entries make groups 0 to 82. All start at 0, and group 82
    // alone gets weight.
    std::vector<int> weights(83);
    weights[82] = 100;
    return weights;
}

bool NGameConfig::IsInterstitialAdBadDevice() {
    // The list is read anew on each call, so names added during the run count from the next call
    // on.
    const auto& bad = INTERSTITIAL_AD_BAD_DEVICES;
    return Contains(bad, Device::Facts().productName);
}

void NGameConfig::UseServer(const std::string& address) {
    MainServerList = URLList("main_url", {address + "/game"});
    // Has to come before the next two lines, which build on it: with address "S" the records go to
    // "S/data/save_m3_records". The address is given without a slash at its end.
    WharflyServer = address + "/data";
    M3RecordTrackServer = WharflyServer + "/save_m3_records";
    DataBackupServer = WharflyServer + "/submit_backup_file";
    BIServer = address + "/bi";
    ShareServer = address + "/share";
    NOTAConfig::UseServer(address + "/content");
}

std::string NGameConfig::GetLocalDataFile(std::string_view clientId) {
    // The id follows "userData" without a separator: "7" gives "userData7", and an empty id plain
    // "userData".
    return Format("{0}/userData{1}", files::PersistentFolder(), clientId);
}
