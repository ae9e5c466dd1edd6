// check_tables: finds what rows and code name and nobody made, and pictures that nothing shows.
#include <algorithm>
#include <cstdio>

#include "RowCheck.h"
#include "Translations.h"
#include "UnusedPictures.h"
#include "engine/assets/Assets.h"
#include "engine/assets/Files.h"
#include "engine/base/Json.h"
#include "pack/BundleList.h"

// The game knows a sheet without what tells its grid: "party" for "party_6x2".
static std::string KnownName(std::string name) {
    int columns, rows;
    const size_t end = name.rfind('_');
    // Both numbers must be there: "balloon_3" yields one and keeps its name.
    if (end != name.npos && std::sscanf(&name[end], "_%dx%d", &columns, &rows) == 2) name.resize(end);
    return name;
}

// Albums hold all that a room or a person consists of, shown or not.
static UnusedPictures::Names Pictures(bool withAlbums) {
    UnusedPictures::Names names;
    for (const std::string& atlas : Assets::List("Atlas", ".json")) {
        const JsonNode index = JsonNode::Parse(Assets::Text(atlas).value_or(""));
        // An index with "places" is an album. Its pictures count as existing when a cell names
        // them, but are left out of the search for unused ones.
        if (withAlbums || !index["places"])
            for (const std::string& name : index["pictures"].Keys()) names.insert(KnownName(name));
    }
    return names;
}

int main(int count, char** arguments) {
    if (count < 2) {
        std::fputs("check_tables FOLDER...\nChecks the files *.rows in the folders, and the texts that others name.\n",
                   stderr);
        return 2;
    }
    Assets::UseGame();
    RowFiles rows;
    for (int i = 1; i < count; ++i) rows.ReadFolder(arguments[i]);
    rows.Finish();

    // Declared before the check, whose function keeps a reference to it.
    UnusedPictures unusedPictures(Pictures(false));
    RowCheck check(
        rows, [&unusedPictures, pictures = Pictures(true),
               bundles = BundleList(files::Read("assets/bundles.list").value_or("")), sounds = Assets::List("", ".ogg"),
               templates = Assets::List("", ".xml")](std::string_view kind, const std::string& path) {
            // A bundle exists if at least one picture or template belongs to it.
            const auto isIn = [&](const std::string& name) { return bundles.Of(name).name == path; };
            if (kind == "bundle") return std::ranges::any_of(pictures, isIn) || std::ranges::any_of(templates, isIn);
            // The comma does two things: it notes that a cell shows this picture, then answers
            // whether the picture exists.
            if (kind == "picture") return unusedPictures.Read(path), pictures.contains(path);
            if (kind == "event_picture")
                return std::ranges::any_of(pictures, [&](const std::string& name) {
                    return name.starts_with("Event/") && name.ends_with("/" + path);
                });
            // Here the cell gives only the beginning of a name: "step" is enough for
            // "Sound/step_1".
            if (kind == "sounds")
                return std::ranges::any_of(sounds, [&](const std::string& sound) {
                    return sound.starts_with("Sound/" + path) || sound.starts_with("Music/" + path);
                });
            // Speech and effects are looked up with "_en" at the end, music without it.
            if (kind == "sound")
                return Assets::Find("Sound/" + path + "_en", {".ogg"}) || Assets::Find("Music/" + path, {".ogg"});
            if (kind == "lesson") return !!Assets::Find("Templates/Intro/" + path, {".xml"});
            if (kind == "level") return !!Assets::Find("Levels/" + path, {".json"});
            // Other kinds are taken for templates. The "/" before both sides lets "Shop" fit
            // "Shop" and "Menu/Shop", but not "Workshop".
            return std::ranges::any_of(templates, [end = "/" + path](const std::string& name) {
                return ("/" + name).ends_with(end);  // whoever opens it knows its folder
            });
        });
    for (const std::string& name : Assets::List("", ".xml")) unusedPictures.Read(Assets::Text(name).value_or(""));
    // Faults from reading the rows count as findings too, and so make the program return 1.
    check.findings.insert(rows.faults.begin(), rows.faults.end());
    check.CheckKeys();
    check.CheckCells();
    Translations translations;
    std::vector<std::string> sources;
    for (int i = 1; i < count; ++i) {
        translations.ReadFolder(arguments[i]);
        for (const std::string& name : files::List(arguments[i], true)) {
            const std::string path = std::string(arguments[i]) + "/" + name;
            if (name.ends_with(".pictures")) unusedPictures.ReadRecipes(files::Read(path).value_or(""));
            constexpr std::string_view kinds[] = {".cpp", ".h", ".xml", ".json"};
            if (std::ranges::none_of(kinds, [&](std::string_view kind) { return name.ends_with(kind); })) continue;
            // Kept before the models are skipped, so that a text said only in a model file still
            // counts as used. The contents stay in memory because FindUnused searches all of them
            // for each key.
            sources.push_back(files::Read(path).value_or(""));
            if (path.find("/models/") != path.npos) continue;  // what they name are models
            check.CheckCode(path, sources.back());
            // A table's code may name pictures with open parts, whose wide patterns would hide
            // unused ones.
            if (!path.starts_with("src/tables/")) unusedPictures.Read(sources.back());  // the cells say more
        }
    }
    // Has to wait until cells, templates, recipes and code are read, as each of them can still
    // strike out a picture.
    for (const std::string& picture : unusedPictures.Find())
        check.findings.insert("The picture " + picture + " is shown by nothing: its recipe can go");
    // These are printed and counted, but do not become findings and leave the exit code alone.
    const auto unused = translations.FindUnused(rows, sources);  // whoever changes a text need not translate it at once
    for (const std::string& text : unused) std::printf("  %s\n", text.c_str());

    size_t lines = 0;
    for (const auto& [sheet, content] : rows.sheets) lines += content.size();
    for (const std::string& finding : check.findings) std::printf("%s\n", finding.c_str());
    std::printf("%zu tables, %zu rows, %zu findings. Out of date: %zu translations\n", rows.sheets.size(), lines,
                check.findings.size(), unused.size());
    // 0 means no findings, 1 some, and 2 above a call without folders.
    return check.findings.empty() ? 0 : 1;
}
