/*
 * Holds which bundles a state of the content has and which assets lie in them, and converts that
 * from and to the bytes of a file. Three tables work together: bundles has the infos, lists the
 * asset keys of each bundle, and owners leads from a key to the list that has it now. The keys of
 * owners are views into the texts of lists, so a key must leave owners before its list goes.
 * SetAssets keeps that order for the methods that replace a bundle's assets; Read fills the tables
 * directly and so needs an empty record.
 */
#include "resources/records/NResourceRecord.h"

#include <algorithm>
#include <bit>
#include <cstring>
#include <unordered_set>

#include "core/records/NPath.h"
#include "core/records/PackageUtils.h"
#include "engine/assets/Files.h"
#include "engine/base/Log.h"
#include "engine/web/BundleCache.h"
#include "resources/NOTAConfig.h"
#include "runtime/NGameConfig.h"

static_assert(std::endian::native == std::endian::little, "numbers stand in the files as they do in memory");
constexpr std::string_view assetRoot = "assets/resources/";

static std::string_view WithoutExtension(std::string_view path) { return path.substr(0, path.rfind('.')); }

static const std::string noHash(32, '0');

// Upper case digits are accepted and lowered, so that hashes can be compared as plain texts. A
// wrong length or another character gives the zeros of noHash, which Read reports without giving
// up the bundle.
static std::string ValidHash(std::string_view text) {
    std::string hash = ToLower(text);
    const bool isHash = hash.size() == 32 && hash.find_first_not_of("0123456789abcdef") == hash.npos;
    return isHash ? hash : noHash;
}

NAssetBundleInfo::NAssetBundleInfo(NAssetBundleName bundle, NLoadType loadType, int64_t length, std::string_view hash,
                                   bool isStorageInReadOnly, int bundleVersion)
    : name(std::move(bundle)),
      length(length),
      hash(ValidHash(hash)),
      loadType(loadType),
      isStorageInReadOnly(isStorageInReadOnly),
      bundleVersion(bundleVersion) {}

// Reading --------------------------------------------------------------------------------------------------------

namespace {

// Takes the record's file apart. Throws where it is cut.
class Reader {
public:
    explicit Reader(std::string_view data) : rest(data) {}

    // The result is a view into the data given to the constructor, so it is valid just as long as
    // that data.
    std::string_view Take(size_t count) {
        if (count > rest.size()) throw std::runtime_error("the resource record is cut");
        const std::string_view taken = rest.substr(0, count);
        rest.remove_prefix(count);
        return taken;
    }
    template <class N>
    N Number() {
        N number;
        // Numbers may start at any byte of the file, so they are copied out instead of being read
        // through a cast pointer.
        std::memcpy(&number, Take(sizeof number).data(), sizeof number);
        return number;
    }
    // A negative length is far too long.
    std::string_view Text() { return Take(static_cast<size_t>(Number<int32_t>())); }
    // Refuses a count that the remaining bytes cannot hold, before memory is reserved for it. With
    // 600 bytes left and at least 10 for an entry, 60 passes and 61 throws.
    int Count(size_t leastBytes) {
        const int count = Number<int32_t>();
        if (count < 0 || static_cast<size_t>(count) > rest.size() / leastBytes)
            throw std::runtime_error("the resource record lacks entries");
        return count;
    }
    // Its name and variant, as they stand there.
    std::pair<std::string_view, std::string_view> RawName() {
        const std::string_view name = Text();
        return {name, Take(Number<uint8_t>())};
    }
    // Throws for an empty name too, through the constructor of NAssetBundleName; Init turns both
    // cases into false.
    static NAssetBundleName BundleName(std::pair<std::string_view, std::string_view> raw) {
        const auto [name, variant] = raw;
        const NAssetBundleName bundle = variant.empty() ? NAssetBundleName(name) : NAssetBundleName(name, variant);
        if (!BundleCache::IsName(bundle.FullName()))
            throw std::runtime_error("\"" + bundle.FullName() + "\" cannot be a bundle's name");
        return bundle;
    }

private:
    std::string_view rest;
};

constexpr size_t leastName = 4 + 1 + 1;  // bytes of its length, one character, and the variant's length

}  // namespace

// What was read before an error stays in the record, so after false the record is not to be used.
bool NResourceRecord::Init(std::string_view data) {
    if (data.empty()) return LogError("record path  data is null"), false;
    try {
        return Read(data);
    } catch (const std::exception& error) {
        return LogError("{0}", error.what()), false;
    }
}

bool NResourceRecord::Read(std::string_view data) {
    Reader reader(data);
    const std::string_view header = reader.Take(4);
    const bool hasVersions = header == NGameConfig::RESOURCE_LIST_HEADER_INCLUDE_VERSION;
    if (!hasVersions && header != NGameConfig::RESOURCE_LIST_HEADER) return false;
    if (hasVersions) nativeVersion = reader.Number<int32_t>();
    version = reader.Number<uint32_t>();

    // The smallest entry has 18 bytes: 6 for the name, 8 for the length of the file and 4 for the
    // length of an empty hash.
    for (int left = reader.Count(leastName + 8 + 4); left > 0; --left) {
        const NAssetBundleName name = Reader::BundleName(reader.RawName());
        const auto length = reader.Number<int64_t>();
        const std::string_view hash = reader.Text();
        const int bundleVersion = hasVersions ? reader.Number<int32_t>() : 0;
        // The file does not say how a bundle is opened. They all start as LoadFromCache, and
        // RefreshStreamingBundles changes those that the package holds.
        const NAssetBundleInfo info(name, NLoadType::LoadFromCache, length, hash, true, bundleVersion);
        if (info.hash == noHash) LogError("ResourceInfo {0} hash is Valid", name.FullName());
        if (!bundles.Add(name, info)) throw std::runtime_error("the resource record has " + name.FullName() + " twice");
    }

    const int count = reader.Count(leastName + 4);
    owners.reserve(static_cast<size_t>(count));
    std::shared_ptr<AssetList> list;
    std::pair<std::string_view, std::string_view> last;  // most assets of a bundle stand together
    for (int left = count; left > 0; --left) {
        const auto raw = reader.RawName();
        // Comparing the raw views spares a check of the name and a lookup for each asset of a run.
        // A bundle that comes up again later goes on with the list it already has.
        if (!list || raw != last) {
            const NAssetBundleName name = Reader::BundleName(last = raw);
            auto& known = lists[name];
            if (!known) known = std::make_shared<AssetList>(name);
            // Casting const away is allowed because the list was created as a changeable one just
            // above, and this record is not yet shared with others.
            list = std::const_pointer_cast<AssetList>(known);
        }
        // Just the extension is cut here. The file must already have the keys in lower case and
        // with the root, as AssetKey forms them for a lookup.
        const std::string& key = list->keys.emplace_back(WithoutExtension(reader.Text()));
        // The first bundle that names an asset keeps it. For a repeated key the text just added is
        // taken back; owners still points to the earlier one.
        if (!owners.emplace(key, list.get()).second) list->keys.pop_back();
    }
    return true;
}

// Writing --------------------------------------------------------------------------------------------------------

template <class N>
static void AddNumber(std::string& bytes, N number) {
    bytes.append(reinterpret_cast<const char*>(&number), sizeof number);
}

static void AddText(std::string& bytes, std::string_view text) {
    AddNumber(bytes, static_cast<int32_t>(text.size()));
    bytes += text;
}

static void AddName(std::string& bytes, const NAssetBundleName& name) {
    AddText(bytes, name.Name());
    // The variant's length is written as one byte, so 255 characters are the most that fit.
    const std::string_view variant = name.Variant().substr(0, 255);
    bytes += static_cast<char>(variant.size());
    bytes += variant;
}

std::string NResourceRecord::Bytes() const {
    std::string bytes = NGameConfig::RESOURCE_LIST_HEADER_INCLUDE_VERSION;
    bytes.reserve(100 * (owners.size() + static_cast<size_t>(bundles.Count())));
    // This is the version of the running game, not the nativeVersion that was read from a file.
    AddNumber(bytes, NGameConfig::NativeVersion);
    AddNumber(bytes, version);
    AddNumber(bytes, bundles.Count());
    for (const auto& [name, info] : bundles) {
        AddName(bytes, name);
        AddNumber(bytes, info.length);
        AddText(bytes, info.hash);
        AddNumber(bytes, info.bundleVersion);
    }
    // The count must equal the number of entries written below. It does because a key in owners
    // has one list, and Owns lets it through for that list alone.
    AddNumber(bytes, static_cast<int32_t>(owners.size()));
    for (const auto& [name, list] : lists) {
        std::string nameBytes;
        AddName(nameBytes, name);
        for (const std::string& key : list->keys) {
            if (!Owns(*list, key)) continue;
            bytes += nameBytes;
            AddText(bytes, key);
        }
    }
    return bytes;
}

bool NResourceRecord::Save(const std::string& fileName) const {
    const std::string path = NPath::GetCombinePath(readWritePath, fileName);
    if (files::Write(path, Bytes())) return true;
    LogWarning("resource record save fail!!. e:{0} cannot be written", path);
    return false;
}

// Content --------------------------------------------------------------------------------------------------------

void NResourceRecord::Clear() {
    // The versions and the folder for Save stay as they are.
    owners.clear();
    lists.Clear();
    bundles.Clear();
}

// "Icon/Coin.png" becomes "icon/coin" and then gets the root in front;
// "Assets/Resources/Icon/Coin.png" has it already and ends as the same key.
std::string NResourceRecord::AssetKey(std::string_view assetName) {
    std::string key = ToLower(WithoutExtension(assetName));
    return key.starts_with(assetRoot) ? key : std::string(assetRoot) + key;
}

// The result points into the bundle's list, so it must not be kept across a change of the record.
Found<const NAssetBundleName> NResourceRecord::GetAssetInfo(std::string_view assetName) const {
    const auto known = owners.find(AssetKey(assetName));
    return known == owners.end() ? nullptr : &known->second->bundle;
}

std::vector<std::string> NResourceRecord::AssetsOf(const NAssetBundleName& name) const {
    std::vector<std::string> keys;
    if (const auto list = lists.Get(name))
        std::ranges::copy_if(list->keys, std::back_inserter(keys),
                             [&](const std::string& key) { return Owns(*list, key); });
    return keys;
}

// Compares the address of the list, not its bundle's name: the same key in a list that has lost
// the asset does not count.
bool NResourceRecord::Owns(const AssetList& list, const std::string& key) const {
    const auto owner = owners.find(key);
    return owner != owners.end() && owner->second == &list;
}

// Replaces the asset list of a bundle, or removes it when list is null. The old list is held by
// old until the end, so its texts still exist while their keys leave owners.
void NResourceRecord::SetAssets(const NAssetBundleName& name, std::shared_ptr<const AssetList> list) {
    const auto old = lists.Get(name);
    const auto isOld = [&](const std::string& key) { return Owns(*old, key); };
    // With equal keys, all still owned, the old list stays and the new one is dropped, which keeps
    // it shared with copies of the record.
    if (old && list && old->keys == list->keys && std::ranges::all_of(old->keys, isOld)) return;
    // Keys that have moved to another bundle are left alone, as their entries in owners point to
    // that bundle's list.
    if (old)
        for (const std::string& key : old->keys)
            if (isOld(key)) owners.erase(key);
    if (list)
        for (const std::string& key : list->keys) {
            owners.erase(key);  // its text belonged to the other list
            // Without the erase before it, emplace would keep the existing entry, with the other
            // list as owner.
            owners.emplace(key, list.get());
        }
    // Add does not replace an entry under the same name, so the old one has to go first.
    lists.Remove(name);
    if (list) lists.Add(name, std::move(list));
}

void NResourceRecord::SetInfo(NAssetBundleInfo info) {
    // A copy, because info is moved away in the call that also needs the name.
    const NAssetBundleName name = info.name;
    bundles.Remove(name);
    bundles.Add(name, std::move(info));
}

// A picture and what shows it may have one name and different extensions.
static std::deque<std::string> Distinct(std::vector<std::string> keys) {
    // The views in known point to the texts in distinct, which a deque does not move when it grows
    // at its end. From "icon/coin.png" and "icon/coin.prefab" one key remains.
    std::deque<std::string> distinct;
    std::unordered_set<std::string_view> known;
    for (std::string& key : keys)
        if (!known.contains(key)) known.insert(distinct.emplace_back(std::move(key)));
    return distinct;
}

void NResourceRecord::SetBundle(NAssetBundleInfo info, const std::vector<std::string>& assetNames) {
    const auto list = std::make_shared<AssetList>(info.name);
    std::vector<std::string> keys;
    for (const std::string& asset : assetNames) keys.push_back(AssetKey(asset));
    list->keys = Distinct(std::move(keys));
    // The name is still needed here, so info may be moved only in the step after it.
    SetAssets(info.name, list);
    SetInfo(std::move(info));
}

void NResourceRecord::AdoptBundle(NAssetBundleInfo info, const NResourceRecord& list) {
    // The two records share the list instead of copying its texts, and it lives on if the other
    // record goes. When the other one has no list for this bundle, the assets here are removed.
    SetAssets(info.name, list.lists.Get(info.name));
    SetInfo(std::move(info));
}

void NResourceRecord::AddBundle(NAssetBundleInfo info, const std::vector<std::string>& assetNames) {
    const auto list = std::make_shared<AssetList>(info.name);
    // Lists in a record are not changed in place, so a new one is built from the assets the bundle
    // still owns and those that no bundle has yet. Assets of other bundles stay where they are.
    std::vector<std::string> keys = AssetsOf(info.name);
    for (const std::string& asset : assetNames)
        if (std::string key = AssetKey(asset); !owners.contains(key)) keys.push_back(std::move(key));
    list->keys = Distinct(std::move(keys));
    SetAssets(info.name, list);
    // A known bundle keeps its info, including its hash and version, even if the given one
    // differs.
    if (!bundles.Has(info.name)) SetInfo(std::move(info));
}

void NResourceRecord::RemoveBundle(const NAssetBundleName& name) {
    // Assets that have moved to other bundles stay known; those that this one still owns can no
    // longer be found.
    SetAssets(name, nullptr);
    bundles.Remove(name);
}

void NResourceRecord::RefreshStreamingBundles(const std::string& readOnlyPath) {
    for (auto& [name, info] : bundles) {
        // With an OTAVersion of 5, a bundle of version 6 is passed over even if the package has a
        // file of that name.
        if (info.bundleVersion > NOTAConfig::OTAVersion) continue;
        if (!GameUtils::IsFileExistInStreamingAssetsPath(NPath::GetCombinePath(readOnlyPath, name.Name()))) continue;
        info.loadType = NLoadType::LoadFromFile;
        info.isStorageInReadOnly = true;
    }
}
