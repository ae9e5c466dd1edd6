/*
 * Lets players log in with a social network account and reads their profile and friends from it.
 * NSocialManager owns one object for each network and finds it by type; Init has to run first, for
 * until then a search comes back empty. NSocialFB keeps no state of its own: it passes its calls
 * on to MivoSocialWrapper and turns the JSON that comes back into UserInfo, by way of DataOf and
 * ReadPerson.
 */
#include "sdk/NSocialManager.h"

#include "core/text/GivenNames.h"
#include "sdk/MivoSocialWrapper.h"

using NSocial::ActionResult;

static constexpr int facebook = MivoSocialWrapper::LoginPlatformType_MIVO_Facebook;

// Facebook ------------------------------------------------------------------------------------------------------------

bool NSocialFB::IsSupport() const { return MivoSocialWrapper::IsSupportLogin(facebook); }
bool NSocialFB::IsLoggedIn() const { return IsSupport() && MivoSocialWrapper::IsLoggedIn(facebook); }
void NSocialFB::LogOut() { MivoSocialWrapper::LogOut(facebook); }
std::string NSocialFB::GetAuthToken() const { return MivoSocialWrapper::GetLoginData(facebook)["token"].Text(); }

void NSocialFB::LogIn(std::function<void(ActionResult)> callback) {
    MivoSocialWrapper::Login(facebook, [callback](bool isSuccess, const JsonNode&) {
        // A login that fails for another reason also counts as Cancel; Fail is never told here.
        callback(isSuccess ? ActionResult::Success : ActionResult::Cancel);
    });
}

// What the network tells under "data"; none with an error.
static JsonNode DataOf(bool isSuccess, const JsonNode& answer) {
    const std::string& error = answer["error"].Text();
    if (!error.empty()) LogWarning("[Social]: {0}", error);
    return isSuccess && error.empty() ? answer["data"] : JsonNode();
}

// In the player's own name some letters are still escaped: "Ren\\u00e9".
static std::string Unescaped(const std::string& name) {
    if (name.find('\\') == name.npos) return name;
    // Parsed as a JSON string, so that the parser resolves the escapes. Quotes in the name are
    // escaped first, or they would end the string too early. A name that doesn't parse is kept as
    // it came.
    const JsonNode text = JsonNode::Parse('"' + Replaced(name, "\"", "\\\"") + '"');
    return text.IsText() ? text.Text() : name;
}

static NSocial::UserInfo ReadPerson(const JsonNode& data) {
    // The picture is either the address itself or an object that has it under data.url.
    const JsonNode& picture = data["picture"];
    return {.id = data["id"].Text(),
            .name = ShownName(Unescaped(data["name"].Text())),
            .picture = picture.IsText() ? picture.Text() : picture["data"]["url"].Text()};
}

void NSocialFB::FetchUserInfo(std::function<void(ActionResult, const NSocial::UserInfo&)> callback) {
    // Without a login the callback runs at once, before this returns.
    if (!IsLoggedIn()) return callback(ActionResult::Fail, {});
    MivoSocialWrapper::GetUserInfo(facebook, [callback](bool isSuccess, const JsonNode& answer) {
        const JsonNode data = DataOf(isSuccess, answer);
        callback(data ? ActionResult::Success : ActionResult::Fail, ReadPerson(data));
    });
}

void NSocialFB::FetchFriendsInfo(std::function<void(ActionResult, std::vector<NSocial::UserInfo>)> callback) {
    if (!IsLoggedIn()) return callback(ActionResult::Fail, {});
    MivoSocialWrapper::GetFriendsInfo(facebook, [callback](bool isSuccess, const JsonNode& answer) {
        const JsonNode data = DataOf(isSuccess, answer);
        std::vector<NSocial::UserInfo> friends;
        // Data that isn't an array leaves the list empty, yet the result depends only on whether
        // there is data.
        if (data.IsArray())
            for (const JsonNode& person : data) friends.push_back(ReadPerson(person));
        callback(data ? ActionResult::Success : ActionResult::Fail, std::move(friends));
    });
}

// All of them --------------------------------------------------------------------------------------------------------

void NSocialManager::Init() {
    // The order counts: GetSoicalLoggedIn names the first network with a login.
    platforms.push_back(std::make_unique<NSocialFB>());
    platforms.push_back(std::make_unique<NSocialApple>());
}

Found<INSocialPlatform> NSocialManager::Get(NSocialPlatformType type) const {
    for (const auto& platform : platforms)
        if (platform->type() == type) return platform.get();
    return {};
}

bool NSocialManager::IsPlatformSupport(NSocialPlatformType type) const {
    const auto platform = Get(type);
    return platform && platform->IsSupport();
}

NSocialPlatformType NSocialManager::GetSoicalLoggedIn() const {
    for (const auto& platform : platforms)
        if (platform->IsLoggedIn()) return platform->type();
    return NSocialPlatformType::None;
}
