// pack: makes the game's package, the small one for phones, and what the content server hands out.
#include <atomic>
#include <cstdio>
#include <filesystem>
#include <hb-subset.h>
#include <map>
#include <set>
#include <thread>

#include "BundleList.h"
#include "engine/assets/Bundle.h"
#include "engine/assets/Files.h"
#include "engine/assets/Md5.h"
#include "engine/base/Contains.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "resources/NOTAConfig.h"
#include "resources/loading/NAssetBundleDesc.h"
#include "resources/records/NResourceRecord.h"

namespace fs = std::filesystem;

static constexpr const char* usage =
    "pack ASSETS BAKED OUTPUT [VERSION | first]\n"
    "Packs the game's files, those that were made and those that were written, into the folder OUTPUT:\n"
    "  package   the game with all of its content\n"
    "  phone     the same with what a phone needs at first\n"
    "  content   what the content server hands out: VERSION/android/list and the bundles\n"
    "With a VERSION above that of the packages only a new one of the last is made. What has not changed is kept.\n"
    "\"first\" makes a package for a first start, while most is still to be baked: the same as phone, but a version\n"
    "behind, so that the rest comes as an update.\n";

// In MB. More takes too long before a first game: what opens later is downloaded later.
static constexpr size_t largestPhone = 125;

using Comes = BundleList::Comes;

namespace {

// `hash` is empty until Pack has stored the bundle or found it unchanged. PackBundles takes an
// empty one for a failed write, and MakeContent puts it into the list.
struct Content {
    Comes comes;
    std::map<std::string, std::string> files;  // by path within the bundle
    std::string hash = {};                     // once it is packed
};

// The steps build on one another. Collect fills `bundles`, `builtIn`, `owners` and `characters`;
// Check reads the first three; PackBundles stores the bundles and sets their hashes; MakeContent
// writes a list from these hashes; MakePackage links that list. In another order the list would
// have empty hashes, or there would be none of this run to link.
class Packer {
public:
    // The parameter `assets` has been moved from when `list` is read, hence `this->assets`. That
    // works because the member `assets` is declared before `list`, and members are set in the
    // order of their declaration.
    Packer(std::string assets, std::string baked, std::string output)
        : assets(std::move(assets)),
          baked(std::move(baked)),
          output(std::move(output)),
          list(files::Read(this->assets + "/bundles.list").value_or("")) {}

    void Collect();
    void Check();
    void PackBundles();
    void MakePackage(const std::string& name, Comes latest, int version = NOTAConfig::OTAVersion);
    void MakeContent(int version);
    size_t SizeOf(const std::string& package) const;  // in MB

    std::vector<std::string> problems;

private:
    // `path` is the place below the folder "game" of a package, `source` the file on the disk that
    // is linked there.
    struct BuiltIn {
        std::string path, source;  // "assets/home/Dialogs/Main.xml"
        bool isSmallFont;          // a bundle has the whole one
    };
    void Add(const std::string& path, const std::string& source, const std::string& place, BundleList::Bundle bundle);
    void Pack(const std::string& name, Content& content) const;
    std::string SmallFont(const std::string& source) const;
    std::string Stored(const std::string& bundle) const { return output + "/bundles/" + bundle; }

    const std::string assets, baked, output;
    const BundleList list;
    std::map<std::string, Content> bundles;
    std::vector<BuiltIn> builtIn;
    std::map<std::string, BundleList::Bundle> owners;  // of what templates can name: by path in lower case
    std::set<char32_t> characters;                     // in the game's own texts
};

bool IsBuiltInToo(const std::string& bundle) { return NAssetBundleDesc::IsBundleInResourcesAsSperateFiles(bundle); }

// Changes whenever the file may have.
std::string StampOf(const std::string& file) {
    // Size and time are enough to see a change without reading the file. With `error` passed along
    // neither call throws: for a file that is not there they give fixed values, and these become
    // the stamp.
    std::error_code error;
    return Format("{0} {1}", static_cast<long long>(fs::file_size(file, error)),
                  static_cast<long long>(fs::last_write_time(file, error).time_since_epoch().count()));
}

// The same file in another place, without a second copy of its bytes where the disk can do that.
void Link(const std::string& source, const std::string& target) {
    std::error_code error;
    // From an earlier run the two are often one file already. If the target does not exist yet,
    // this is false and the link is made below.
    if (fs::equivalent(source, target, error)) return;
    files::MakeFolder(fs::path(target).parent_path().string());
    // A hard link cannot be made over an existing file. Copying over an old link would also write
    // into the bytes that its other names share, so the old name goes first.
    files::Remove(target);
    // A success clears `error`. It fails, for instance, when both places are on different disks,
    // and then the bytes are copied.
    fs::create_hard_link(source, target, error);
    if (error && !files::Copy(source, target)) throw std::runtime_error(target + " cannot be written");
}

// `kept` has paths relative to `folder`, with the subfolder, as files::List gives them:
// "ota/list", not "list". Whatever is not named there is deleted, so callers have to enter each
// file that they put in.
void KeepOnly(const std::string& folder, const std::set<std::string>& kept) {
    for (const std::string& file : files::List(folder, true))
        if (!kept.contains(file)) files::Remove(folder + "/" + file);
}

// Collecting -----------------------------------------------------------------------------------------------------

void Packer::Add(const std::string& path, const std::string& source, const std::string& place,
                 BundleList::Bundle bundle) {
    // `owners` knows files by their path up to the last ".", so that one has to be the beginning
    // of the extension. "Icon/a.b.png" has a second one and "a.b/c" has it in a folder: both are
    // problems. A path without any "." passes, as `point` is then npos.
    const size_t point = path.rfind('.');
    if (path.find('/', point) != path.npos || path.rfind('.', point - 1) != path.npos)
        problems.push_back(source + ": a \".\" may only stand before the extension");
    const bool isTemplate = path.ends_with(".xml");  // the names of languages stand there
    // SmallFont later keeps these characters. Texts come from templates and from the "string_"
    // tables; other files do not count.
    if (isTemplate || (path.starts_with("Tables/") && path.find("/string_") != path.npos))
        for (const char32_t character : ToUtf32(files::Read(source).value_or(""))) characters.insert(character);
    // A bundle without a name stands for what is built into the game. The first file of a bundle
    // sets when the bundle comes; later ones just add themselves.
    if (!bundle.name.empty()) {
        Content& content = bundles.try_emplace(bundle.name, Content{bundle.comes, {}}).first->second;
        content.files[path] = source;
    }
    // A font of a bundle goes two ways: whole into the bundle, and made smaller into the package,
    // so that there are letters before the bundle is there.
    const bool isSmallFont = path.starts_with("Font/") && !bundle.name.empty();
    if (bundle.name.empty() || IsBuiltInToo(bundle.name) || isSmallFont)
        builtIn.push_back({place, source, isSmallFont});
    // An owner that is entered already stays. So the pictures that Collect entered from the
    // atlases keep theirs, and a baked file goes before one of the same path in the assets.
    // "Icon/Coin.png" is entered as "icon/coin".
    owners.try_emplace(ToLower(path.substr(0, point)), bundle);
}

void Packer::Collect() {
    // Filled before the loop over the baked files, which asks it for the bundle of each texture
    // and index: these go where their pictures belong, whatever the list says of the atlas file
    // itself.
    std::map<std::string, BundleList::Bundle> atlases;  // textures and indexes by their file
    for (const std::string& file : files::List(baked + "/Atlas")) {
        if (!file.ends_with(".json")) continue;
        const JsonNode index = JsonNode::Parse(files::Read(baked + "/Atlas/" + file).value_or(""));
        std::set<std::string> names;
        BundleList::Bundle bundle;
        for (const std::string& picture : index["pictures"].Keys()) {
            // The keys in the index have no extension, while `list` is asked for paths that have
            // one.
            bundle = list.Of(picture + ".png");
            names.insert(bundle.name);
            // Templates name the picture and not the atlas it lies in, so Check has to find the
            // picture itself.
            owners[ToLower(picture)] = bundle;
        }
        // A texture can go into one bundle. With several, `bundle` is merely that of the last
        // picture, but then main ends before anything is packed.
        if (names.size() > 1) problems.push_back("the atlas " + file + " has pictures of several bundles");
        atlases["Atlas/" + file] = bundle;
        for (const JsonNode& texture : index["textures"]) atlases["Atlas/" + texture.Text()] = bundle;
    }
    for (const std::string& file : files::List(baked, true)) {
        if (file.starts_with('.')) continue;
        const auto atlas = atlases.find(file);
        Add(file, baked + "/" + file, "baked/" + file, atlas == atlases.end() ? list.Of(file) : atlas->second);
    }
    for (const std::string& file : files::List(assets, true)) {
        // The first folder is the feature, which the game's paths do not have:
        // "home/Dialogs/Main.xml" is asked for as "Dialogs/Main.xml", while its place in the
        // package stays "assets/home/Dialogs/Main.xml". Files directly in the folder, such as
        // bundles.list, have no feature and are left out.
        const size_t feature = file.find('/');
        if (feature == file.npos || file.starts_with("packages/")) continue;
        if (!file.ends_with(".xml") && !file.ends_with(".json")) continue;
        const std::string path = file.substr(feature + 1);
        Add(path, assets + "/" + file, "assets/" + file, list.Of(path));
    }
}

// A template may show what is built in, what is always open, and what lies beside it.
void Packer::Check() {
    // Cuts a template at its quotes and takes the parts with a "/" for possible paths. What
    // `owners` does not know, such as the "/>" between two attributes, is passed over. Other kinds
    // of files give an empty text and so no findings.
    const auto look = [&](const std::string& source, const std::string& bundle) {
        const std::string text = source.ends_with(".xml") ? files::Read(source).value_or("") : "";
        for (const std::string_view part : Split(text, '"')) {
            if (part.find('/') == part.npos) continue;
            const auto owner = owners.find(ToLower(part));
            if (owner == owners.end()) continue;
            const auto& [name, comes] = owner->second;
            if (!name.empty() && comes != Comes::Always && name != bundle)
                problems.push_back(
                    Format("{0} shows {1}, but the bundle {2} may not be open then", source, part, name));
        }
    };
    // What is built in can be shown at any time, so it is looked at as if it lay in no bundle. A
    // file that is in a bundle as well is looked at both ways, and the stricter one decides.
    for (const BuiltIn& file : builtIn) look(file.source, "");
    for (const auto& [name, content] : bundles)
        for (const auto& [path, source] : content.files) look(source, name);
}

// Making ---------------------------------------------------------------------------------------------------------

void Packer::PackBundles() {
    files::MakeFolder(output + "/bundles");
    // Pointers into a std::map stay valid, and each thread writes just the hash of the bundle it
    // has taken, so no lock is needed.
    std::vector<std::pair<const std::string, Content>*> all;
    std::set<std::string> kept;
    for (auto& bundle : bundles) {
        all.push_back(&bundle);
        kept.insert({bundle.first, bundle.first + ".key"});
    }
    std::atomic<size_t> next = 0;
    const auto work = [&] {
        // The increment is atomic, so no two threads get the same index.
        for (size_t i; (i = next++) < all.size();) Pack(all[i]->first, all[i]->second);
    };
    {
        // These are joined at the end of the block, so the hashes are complete when they are
        // looked at below.
        std::vector<std::jthread> threads;
        // Counting starts at 1 because this thread works too: with 8 hardware threads it is 3 more
        // and this one. If the number is 0 or 1, this one works alone.
        for (unsigned i = 1; i < std::max(std::thread::hardware_concurrency() / 2, 1u); ++i) threads.emplace_back(work);
        work();
    }
    for (const auto* bundle : all)
        if (bundle->second.hash.empty()) throw std::runtime_error(Stored(bundle->first) + " cannot be written");
    KeepOnly(output + "/bundles", kept);
}

void Packer::Pack(const std::string& name, Content& content) const {
    // The format goes into the key, so a change of it packs all bundles anew. The paths do as
    // well: a file that was added, removed or renamed changes the key just as an edited one does.
    std::string stamps(Bundle::format);
    for (const auto& [path, source] : content.files) stamps += path + " " + StampOf(source) + "\n";
    // The file ".key" has the MD5 of the stamps, a blank, and the MD5 of the bundle. The blank
    // belongs to `key`, so what follows it in `known` is exactly the hash.
    const std::string key = Md5(stamps) + " ", file = Stored(name);
    const std::string known = files::Exists(file) ? files::Read(file + ".key").value_or("") : "";
    if (known.starts_with(key)) {
        content.hash = known.substr(key.size());
        return;
    }
    std::vector<Bundle::Source> sources;
    for (const auto& [path, source] : content.files) sources.push_back({path, files::Read(source).value_or("")});
    const std::string bytes = Bundle::Pack(std::move(sources));
    files::Remove(file + ".key");  // on a full disk the old bundle stays, and must not count as this one
    // The hash stays empty, and PackBundles throws for it once the threads are done. An exception
    // that left the function of a thread would end the program at once.
    if (!files::Write(file, bytes)) return;
    content.hash = Md5(bytes);
    // If this is not written, the bundle is just packed again the next time.
    files::Write(file + ".key", key + content.hash);
    std::printf("%s: %zu KB\n", name.c_str(), bytes.size() / 1024);
}

// The font with the characters that the game itself uses. Other players' names have more: the bundle brings the rest.
std::string Packer::SmallFont(const std::string& source) const {
    const std::string made = output + "/fonts/" + fs::path(source).filename().string();
    std::string all;
    // The set is sorted, so the same characters give the same key in whatever order the texts were
    // read.
    for (const char32_t character : characters) all += NumberText(static_cast<int>(character)) + " ";
    const std::string key = Md5(all + StampOf(source));
    if (files::Exists(made) && files::Read(made + ".key") == key) return made;

    hb_blob_t* whole = hb_blob_create_from_file(source.c_str());
    hb_face_t* face = hb_face_create(whole, 0);
    hb_subset_input_t* input = hb_subset_input_create_or_fail();
    // Latin letters, digits and signs up to U+017F come along whether the texts have them or not.
    for (char32_t character = ' '; character <= 0x17F; ++character)
        hb_set_add(hb_subset_input_unicode_set(input), character);
    for (const char32_t character : characters) hb_set_add(hb_subset_input_unicode_set(input), character);
    hb_face_t* small = hb_subset_or_fail(face, input);
    if (!small) throw std::runtime_error(source + " cannot be made smaller");
    hb_blob_t* bytes = hb_face_reference_blob(small);
    unsigned size = 0;
    const char* data = hb_blob_get_data(bytes, &size);
    files::MakeFolder(output + "/fonts");
    // As with the bundles: a font that was written halfway must not count as made.
    files::Remove(made + ".key");
    if (!files::Write(made, {data, size})) throw std::runtime_error(made + " cannot be written");
    files::Write(made + ".key", key);
    // `data` points into `bytes`, so this may be let go only after the writing.
    hb_blob_destroy(bytes), hb_face_destroy(small), hb_subset_input_destroy(input);
    hb_face_destroy(face), hb_blob_destroy(whole);
    return made;
}

// `latest`: the last bundles that come with it.
void Packer::MakePackage(const std::string& name, Comes latest, int version) {
    const std::string folder = output + "/" + name;
    // The list is entered here because it is linked by itself at the end, outside both loops.
    std::set<std::string> kept{"ota/list"};
    for (const auto& [path, source, isSmallFont] : builtIn) {
        Link(isSmallFont ? SmallFont(source) : source, folder + "/game/" + path);
        kept.insert("game/" + path);
    }
    for (const auto& [bundle, content] : bundles) {
        // Depends on the order of the values of Comes: with Early, what comes Later is left out.
        // Bundles for which ShouldUseResource holds are not put into "ota" in either package.
        if (content.comes > latest || NAssetBundleDesc::ShouldUseResource(bundle)) continue;
        Link(Stored(bundle), folder + "/ota/" + bundle);
        kept.insert("ota/" + bundle);
    }
    // MakeContent must have run for this `version`, since it writes this file. The list names all
    // bundles, also those that were left out above.
    Link(Format("{0}/content/{1}/{2}/list", output, version, NOTAConfig::OTAServerUrlPlatform), folder + "/ota/list");
    KeepOnly(folder, kept);
}

size_t Packer::SizeOf(const std::string& package) const {
    size_t bytes = 0;
    for (const std::string& file : files::List(output + "/" + package, true))
        bytes += static_cast<size_t>(files::Size(output + "/" + package + "/" + file));
    // Whole millions of bytes, rounded down: 125,999,999 bytes are 125 and pass the limit of 125,
    // while 126,000,000 bytes are 126 and do not.
    return bytes / 1'000'000;
}

void Packer::MakeContent(int version) {
    const auto folderOf = [&](const std::string& number) {
        return Format("{0}/content/{1}/{2}", output, number, NOTAConfig::OTAServerUrlPlatform);
    };
    // A bundle that an earlier version had keeps its number.
    std::map<std::string, int> versions;  // by hash
    std::error_code error;
    // With `error` a missing folder gives an empty loop, as at the first run.
    for (const auto& entry : fs::directory_iterator(output + "/content", error)) {
        int other = 0;
        NResourceRecord record;
        // Folders that are no number, this version itself and later ones do not count, so making a
        // version again gives the same numbers.
        if (!ParseNumber(entry.path().filename().string(), other) || other >= version) continue;
        if (!record.Init(files::Read(folderOf(entry.path().filename().string()) + "/list").value_or(""))) continue;
        for (const auto& [name, info] : record.Bundles()) {
            const auto [known, isNew] = versions.try_emplace(info.hash, info.bundleVersion);
            // Folders come in no particular order, so the smallest number wins: a hash listed with
            // 5 in one and with 3 in another keeps 3.
            if (!isNew) known->second = std::min(known->second, info.bundleVersion);
        }
    }
    const std::string folder = folderOf(NumberText(version));
    NResourceRecord record;
    record.version = static_cast<uint32_t>(version);
    record.readWritePath = folder;
    std::set<std::string> kept{"list"};
    for (const auto& [name, content] : bundles) {
        // Opened again for the names of its assets, which the list needs. This also shows that the
        // stored bundle can be read before anybody gets it.
        const auto bundle = Bundle::Open(Stored(name));
        if (!bundle) throw std::runtime_error("the bundle " + name + " cannot be read back");
        const auto known = versions.find(content.hash);
        record.SetBundle({name, NLoadType::LoadFromCache, files::Size(Stored(name)), content.hash, false,
                          known == versions.end() ? version : known->second},
                         bundle->AssetNames());
        Link(Stored(name), folder + "/" + name);
        kept.insert(name);
    }
    // Link makes the folder as well, but only if there is a bundle.
    files::MakeFolder(folder);
    // A list with the same bytes is not written again.
    if (files::Read(folder + "/list") != record.Bytes() && !record.Save("list"))
        throw std::runtime_error(folder + "/list cannot be written");
    KeepOnly(folder, kept);
}

}  // namespace

int main(int count, char** arguments) {
    int version = NOTAConfig::OTAVersion;
    const bool isFirst = count == 5 && std::string_view(arguments[4]) == "first";
    // `count` includes the program's own name. "first" is no number and must not get to
    // ParseNumber; any other fourth argument has to be one, and not below OTAVersion.
    if (count < 4 || count > 5 || (count == 5 && !isFirst && !ParseNumber(arguments[4], version)) ||
        version < NOTAConfig::OTAVersion) {
        std::fputs(usage, stderr);
        return 2;
    }
    try {
        files::HoldFolder(arguments[3], true);  // ./play packs beside the game
        Packer packer(arguments[1], arguments[2], arguments[3]);
        packer.Collect();
        packer.Check();
        for (const std::string& problem : packer.problems) std::fprintf(stderr, "%s\n", problem.c_str());
        // All problems are printed before this, so they can be mended in one go, and nothing has
        // been packed yet.
        if (!packer.problems.empty()) return 1;
        packer.PackBundles();
        if (isFirst) {
            // The list of this package has the number before, so the content of the real version
            // counts as newer.
            const int before = version - 1;
            packer.MakeContent(before);
            packer.MakePackage("first", Comes::Early, before);
            // The package keeps its list: a hard link, like a copy, outlives the other name of the
            // file.
            files::Remove(Format("{0}/content/{1}", arguments[3], before));  // nobody may get what is unfinished
            return 0;
        }
        packer.MakeContent(version);
        if (version > NOTAConfig::OTAVersion) return 0;
        packer.MakePackage("package", Comes::Later);
        packer.MakePackage("phone", Comes::Early);
        // Merely a warning; the packages are made and the result is still 0.
        if (const size_t size = packer.SizeOf("phone"); size > largestPhone)
            std::fprintf(stderr,
                         "The first package of a phone has %zu MB: let more of assets/bundles.list come later\n", size);
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
        return 1;
    }
    return 0;
}
