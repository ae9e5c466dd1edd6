/*
 * Gathers the constants and the few settings that the rest of the game reads without creating an
 * object. What is constexpr is fixed when the game is compiled; what is static inline can be
 * replaced while it runs, as UseServer does with server addresses. Functions such as MainServer,
 * IAPServer and UpdateUrl work out their result on each call, so they follow such changes, whereas
 * a copy kept by a caller does not.
 */
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Enum.h"
#include "runtime/URLList.h"

// What accounts on the privilege list may do.
ENUM(NAccountPrivilege, OpenLatestFestival, OpenLatestPiggyBank, OpenAllLimitRepayPack, OpenAllBeginnerAndBoosterPack,
     OpenBattlePass)

// What is fixed with the build: versions, names, servers, languages, and where resources lie.
struct NGameConfig {
    // Counts the format of the data and is separate from BuildNumber, so a new build can keep it.
    static constexpr int NativeVersion = 205;      // of the data that this client writes
    // Equal to NativeVersion at present, so no older client may go on with a save of this one. If
    // NativeVersion is raised alone, this still promises that clients from 205 on can read the new
    // data.
    static constexpr int MinSupportVersion = 205;  // the oldest client that may go on with a save of this one
    static constexpr int BuildNumber = 509;
    static constexpr const char* BUILD_ENV_UNSET = "local";
    // Can be changed at run time, unlike BUILD_ENV_UNSET. It has to be right before a save is
    // loaded, since it decides which saves are accepted.
    static inline std::string BuildEnv = "production";  // saves of other environments are not loaded
    // Only the last part comes from the build: 509 gives "1.0.509".
    static std::string AppVersion() { return "1.0." + std::to_string(BuildNumber); }

    // This name and the next two are not interchangeable: the servers' form has an underscore, and
    // the album has a different name altogether.
    static constexpr const char* GameName = "dwellwick";         // in the addresses of shared pictures
    static constexpr const char* GameNameForIAP = "dwell_wick";  // the project's name at the servers
    static constexpr const char* kProjectName = "Casavela";      // the album of saved photos
    static constexpr const char* AppId = "com.tarrowby.dwellwick";
    // Follows AppId, while the iOS id below begins differently and has to be changed by itself.
    static constexpr const char* ANDROID_PACKAGE_ID = AppId;
    static constexpr const char* IOS_PACKAGE_ID = "com.lumbrel.dwellwick";
    static constexpr const char* EDITOR_PACKAGE_ID = "com.lumbrel.m3editor";
    static constexpr const char* SupportEmail = "support@dwellwick.example";
    // Empty until the server has told it, and UpdateUrl takes that as a sign to use the built-in
    // address.
    static inline std::string ShopUpdateUrl;  // the store's page, told by the server at the log-in
    static std::string UpdateUrl() { return ShopUpdateUrl.empty() ? AppStoreUrl : ShopUpdateUrl; }

    // --- Servers ----------------------------------------------------------------------------------------------
    static void UseServer(const std::string& address);  // one that stands in for all that the game speaks with
    // Not const, because UseServer puts a list with a single address in its place. Both lists bear
    // the name "main_url".
    static inline URLList MainServerList{"main_url",
                                         {"https://game.dwellwick.example", "https://game2.dwellwick.example"}};
    // Ask again for each use rather than keep the result, as UseServer replaces the list that is
    // asked here.
    static const std::string& MainServer() { return MainServerList.Url(); }
    // Built from MainServer on each call, so it needs no line of its own in UseServer.
    static std::string IAPServer() { return MainServer() + "/v1/iap"; }
    static inline std::string WharflyServer = "https://data.dwellwick.example";
    // This and the next are written out in full and do not follow WharflyServer. Whoever changes
    // that one at run time must set these two as well, as UseServer does.
    static inline std::string M3RecordTrackServer = "https://data.dwellwick.example/save_m3_records";
    static inline std::string DataBackupServer = "https://data.dwellwick.example/submit_backup_file";
    static inline std::string BIServer = "https://bi.dwellwick.example";
    static inline std::string ShareServer = "https://share.dwellwick.example";
    static constexpr const char* MediationServer = "https://ads.dwellwick.example/api/floors";
    static constexpr const char* ClientAdUnitsReportApi = "https://ads.dwellwick.example/api/client_floors";
    static constexpr const char* GDPRURL = "https://www.dwellwick.example/consent";
    static constexpr const char* PRIVACYURL = "https://www.dwellwick.example/privacy";
    static constexpr const char* TERMURL = "https://www.dwellwick.example/terms";
    static constexpr const char* AppStoreUrl = "https://www.dwellwick.example/store";
    static constexpr const char* AdjustAppStoreUrl = "https://www.dwellwick.example/install";
    static constexpr const char* FackBook_Url = "https://www.dwellwick.example/facebook";
    static constexpr const char* Twitter_Url = "https://www.dwellwick.example/twitter";
    static constexpr const char* Instagra_Url = "https://www.dwellwick.example/instagram";

    // Names of the social ids in the servers' answers.
    static constexpr const char* kFacebookId = "facebook_id";
    // Like the other names here, this has to match the key in the answer letter for letter, so it
    // can change only together with the servers.
    static constexpr const char* kFacebookName = "facebook_name";
    static constexpr const char* kFirebaseId = "firebase_id";
    static constexpr const char* kWxOpenId = "wx_open_id";
    static constexpr const char* kWxSessionKey = "wx_session_key";
    static constexpr const char* kWxUnionId = "wx_union_id";

    // --- Players ----------------------------------------------------------------------------------------------
    static const std::vector<std::string>& LanguageSupported();
    static std::string FontByLanguage(std::string_view language);      // as Text::SetFont takes it
    static std::vector<int> ABTEST_GROUP_WEIGHTS();                    // by group
    // Starts empty: until ids are put in, this list names no account.
    static inline std::vector<std::string> defaultPrivilegedAccounts;  // ids of social accounts
    // Starts with one of the five privileges; the other four have to be added here to be in the
    // list.
    static inline std::vector<NAccountPrivilege> accountPrivileges = {NAccountPrivilege::OpenLatestFestival};
    // Compared with the product name that the device reports. While it is empty,
    // IsInterstitialAdBadDevice is false for every device.
    static inline std::vector<std::string> INTERSTITIAL_AD_BAD_DEVICES;  // product names
    static bool IsInterstitialAdBadDevice();

    // --- Files ------------------------------------------------------------------------------------------------
    static std::string GetLocalDataFile(std::string_view clientId);  // the save

    static constexpr const char* OtaName = "ota";
    // Differs from the next header only in the fourth letter, so a reader has to compare all four
    // to tell the two kinds of list apart.
    static constexpr const char* RESOURCE_LIST_HEADER = "LIST";
    static constexpr const char* RESOURCE_LIST_HEADER_INCLUDE_VERSION = "LISV";
    static constexpr const char* RESOURCE_FILE = "resource";
    static constexpr const char* RESOURCE_LIST_FILE = "list";
    // Begins with the whole of RESOURCE_LIST_FILE, so a search by the start of the name would find
    // both files.
    static constexpr const char* RESOURCE_LIST_LAST_FILE = "list_last";
    // Brings its own dot and is appended as it stands: "list" becomes "list.bak".
    static constexpr const char* BACKUP_FILE_SUFFIX_NAME = ".bak";

    // The folders from here on have no slash at the end, with PET_BASE_PATH as the one exception,
    // so whoever appends a name adds the slash.
    static constexpr const char* TABLE_ROOT_PATH = "Tables";
    static constexpr const char* ROOM_ROOT_PATH = "Rooms";
    static constexpr const char* STORY_ROOT_PATH = "Story";
    static constexpr const char* SHARE_ROOT_PATH = "Share";
    static constexpr const char* SOUND_ROOT_PATH = "Sound";
    static constexpr const char* MUSIC_ROOT_PATH = "Music";
    static constexpr const char* ROOM_ICON_ROOT_PATH = "RoomIcon";
    static constexpr const char* LOCALIZATION_ROOT_PATH = "Localize";
    static constexpr const char* FESTIVAL_ROOT_PATH = "Festival";
    static constexpr const char* RAW_IMG_ROOT_PATH = "RawImage";
    // Not the folder of ROOM_ICON_ROOT_PATH: that is "RoomIcon", this is "Icon/room". Their
    // bundles differ in the same way, "room_icon" and "inpack_room_icon".
    static constexpr const char* INPACK_ROOM_ICON_PATH = "Icon/room";
    static constexpr const char* INPACK_HELP_ICON_PATH = "Icon/help";
    static constexpr const char* INPACK_HOUSE_ICON_PATH = "Icon/house";
    static constexpr const char* INPACK_NOTIFICATION_ICON_PATH = "Icon/notification";
    static constexpr const char* AVATAR_PATH = "Icon/head_sculpture";
    // Repeats the folder name "Rooms" instead of using ROOM_ROOT_PATH, so the two have to be
    // changed together.
    static constexpr const char* INPACK_SIMPLE_UNLOCK_ROOM_ICON_PATH = "Rooms/Common/simple_unlock_icon";
    static constexpr const char* INPACK_RV_ICON_PATH = "Icon/ads_video";
    static constexpr const char* INPACK_FESTIVAL_CURRENCY_ICON_PATH = "Icon/festival_currency";
    static constexpr const char* ACHIEVEMENT_RES_PATH = "Icon/achievement";
    static constexpr const char* INPACK_STORYMAIL_PATH = "Icon/story_mail";
    // Ends in a slash, so a name is appended directly; PET_OTA_PATH below still needs one in
    // between.
    static constexpr const char* PET_BASE_PATH = "Pet/base/pet/";
    static constexpr const char* PET_OTA_PATH = "Pet/ota";
    static constexpr const char* M3_BG_PATH = "Match3/Background";
    static constexpr const char* GO_TO_M3_PIC_PATH = "Icon/go_to_m3";
    static constexpr const char* BRAND_OTA_PATH = "Brand";
    // Starts at "Assets", unlike the other paths here, so it must not be put behind that folder
    // once more.
    static constexpr const char* UI_WEBP_PATH = "Assets/Textures/webp";

    // Bundle names are set apart from the paths above and cannot be worked out from them: the
    // avatars lie in "Icon/head_sculpture", but their bundle is "avatar".
    static constexpr const char* CHARACTER_BUNDLE_NAME = "character_common";
    static constexpr const char* ROOM_ICON_BUNDLE_NAME = "room_icon";
    static constexpr const char* TABLE_BUNDLE_NAME = "table";
    static constexpr const char* RAW_IMG_BUNDLE_NAME = "raw_image";
    static constexpr const char* DIALOGS_BUNDLE_NAME = "dialogs";
    static constexpr const char* SHARE_BUNDLE_NAME = "share";
    // Written without the underscore that its folder "Icon/story_mail" has.
    static constexpr const char* INPACK_STORYMAIL_BUNDLE_NAME = "storymail";
    static constexpr const char* INPACK_ROOM_ICON_BUNDLE_NAME = "inpack_room_icon";
    static constexpr const char* INPACK_HOUSE_ICON_BUNDLE_NAME = "inpack_house_icon";
    static constexpr const char* INPACK_NOTIFICATION_BUNDLE_NAME = "inpack_notification_icon";
    static constexpr const char* ACHIEVEMENT_BUNDLE_NAME = "achievement_icon";
    static constexpr const char* PET_BUNDLE_NAME = "pet";
    static constexpr const char* BRAND_BUNDLE_NAME = "brand";
    static constexpr const char* AVATAR_BUNDLE_NAME = "avatar";
    static constexpr const char* SOUND_BUNDLE_NAME = "sound";
};

// The store from which this build comes.
struct NChannelInfo {
    // A build for the other store needs only another ChannelType below; GetChannelName follows it.
    // As that value is constexpr, code can also choose by it at compile time.
    NESTED_ENUM(NChannelType, AppStore, GooglePlay)
    static constexpr NChannelType ChannelType = NChannelType::GooglePlay;
    static std::string GetChannelName() { return ToText(ChannelType); }
};
