/*
 * Reads recipe files into one list of recipes and a table of their names. The files are first read
 * line by line, which collects recipes and styles; then the steps of styles take the place of
 * their names, and last each album becomes one recipe per picture. The order matters: a recipe may
 * use a style from a file that is read later, and a style may bring in an album. A faulty line is
 * reported and skipped, and reading goes on.
 */
#include "Recipes.h"

#include <deque>
#include <filesystem>
#include <future>
#include <set>

#include "Models.h"
#include "engine/assets/Files.h"
#include "engine/base/Text.h"

// In "Rooms/a.pictures" the name "_dot" becomes "Rooms/a.pictures:_dot", so another file can have
// a "_dot" of its own.
static std::string ScopedName(const std::string& name, const std::string& file) {
    return name.starts_with('_') ? file + ":" + name : name;
}

// Splits a line into words, from `at` up to its end or to the bracket that closes the group.
static Words ReadWords(std::string_view line, size_t& at, int number, int depth) {
    Words words;
    while (at < line.size()) {
        const char c = line[at];
        if (c == ' ' || c == '\t' || c == '\r') {
            at++;
        } else if (c == '#' && (at + 1 == line.size() || line[at + 1] == ' ')) {
            at = line.size();  // a comment; a colour has no blank behind its "#"
        } else if (c == ')') {
            if (depth == 0) throw RecipeError(number, "')' closes nothing");
            // `at` stays on the bracket: the caller tells by it that the group was closed, and
            // steps over it.
            return words;
        } else if (c == '(') {
            Word group{.line = number, .isGroup = true};
            group.group = ReadWords(line, ++at, number, depth + 1);
            if (at >= line.size()) throw RecipeError(number, "')' is missing; brackets must close on their line");
            at++;
            words.push_back(std::move(group));
        } else if (c == '"') {
            const size_t end = line.find('"', at + 1);
            if (end == std::string_view::npos) throw RecipeError(number, "the closing '\"' is missing");
            // The opening mark stays in the text, which tells "gold" in quotes from the plain word
            // gold.
            words.push_back({.text = std::string(line.substr(at, end - at)), .line = number});
            at = end + 1;
        } else {
            const size_t end = std::min(line.find_first_of(" \t\r()", at), line.size());
            words.push_back({.text = std::string(line.substr(at, end - at)), .line = number});
            at = end;
        }
    }
    return words;
}

void RecipeBook::ReadFile(const std::string& folder, const std::string& file, std::vector<std::string>& problems) {
    const std::string content = files::Read(folder + "/" + file).value_or("");
    const auto report = [&](int line, const std::string& what) {
        problems.push_back(Format("{0}/{1}:{2}: {3}", folder, file, line, what));
    };
    float texelsPerUnit = Recipe().texelsPerUnit;
    int page = 0;
    // Where indented lines add their words: the recipe or style above them, or nowhere after a
    // faulty line, a "unit" or a "page".
    Words* target = nullptr;
    int number = 0;
    for (const std::string_view line : Split(content, '\n')) {
        number++;
        try {
            size_t at = 0;
            Words words = ReadWords(line, at, number, 0);
            // Empty lines and comments don't end an entry, as `target` stays.
            if (words.empty()) continue;
            if (line[0] == ' ' || line[0] == '\t') {
                if (target) target->insert(target->end(), words.begin(), words.end());
                continue;
            }
            target = nullptr;
            const std::string name = words[0].text;
            if (name == "unit") {
                const std::string_view value = words.size() == 2 ? std::string_view(words[1].text) : "";
                // The ending is checked first, so the subtraction can't go below zero: "0.875px"
                // leaves "0.875".
                if (!value.ends_with("px") || !ParseNumber(value.substr(0, value.size() - 2), texelsPerUnit) ||
                    texelsPerUnit <= 0) {
                    throw RecipeError(number, "'unit' needs a size such as 0.875px");
                }
                continue;
            }
            if (name == "page" && words.size() == 1) {
                // `pages` runs on through all files, so files share no page number but 0, which
                // holds before their first "page".
                page = ++pages;
                continue;
            }
            if (name == "style") {
                if (words.size() < 3) throw RecipeError(number, "'style' needs a name and steps");
                const auto [place, isNew] = styles.try_emplace(words[1].text, words.begin() + 2, words.end());
                if (!isNew) throw RecipeError(number, "there is already a style '" + words[1].text + "'");
                target = &place->second;
                continue;
            }
            if (words[0].isGroup || name.empty() || name[0] == '"') throw RecipeError(number, "a name is missing");
            if (!name.starts_with('_') && !files::IsSafeRelative(name)) {
                throw RecipeError(number, "'" + name + "' is no path");
            }
            const auto [place, isNew] = places.try_emplace(ScopedName(name, file), recipes.size());
            if (!isNew) {
                const Recipe& other = recipes[place->second];
                throw RecipeError(number, Format("'{0}' is already made in {1}:{2}", name, other.file, other.line));
            }
            const std::string feature = file.substr(0, file.find('/'));
            words.erase(words.begin());
            recipes.push_back({name, file, feature, number, page, texelsPerUnit, std::move(words)});
            // The pointer holds as long as it is used: the next push_back comes only after
            // `target` has been reset.
            target = &recipes.back().words;
        } catch (const RecipeError& error) {
            report(error.line, error.what());
            target = nullptr;
        }
    }
}

// "model gift azure white": how many words from the first one on name a model and what it is made of.
static size_t ModelWords(const Words& words, size_t at) {
    if (words[at].text != "model" || at + 1 == words.size()) return 0;
    try {
        // The 2 stands for "model" and the name: if gift has two parameters, "model gift azure
        // white" gives 4.
        return 2 + Model::ParameterCount(words[at + 1].text);
    } catch (const std::runtime_error&) {
        return 2;  // whoever paints it reports what is wrong
    }
}

static void PutStyles(Words& words, const std::map<std::string, Words>& styles, int depth) {
    for (size_t i = 0; i < words.size();) {
        // Model words are passed over, so that a parameter called like a style is not replaced.
        if (const size_t count = ModelWords(words, i)) {
            i += count;
            continue;
        }
        const auto style = styles.find(words[i].text);
        if (words[i].isGroup) PutStyles(words[i].group, styles, depth);
        // The depth ends styles that contain themselves; beyond it the name stays as it is.
        if (words[i].isGroup || style == styles.end() || depth > 8) {
            i++;
            continue;
        }
        Words steps = style->second;
        // The copy is expanded before it goes in, and `i` then skips it, so no step is looked at
        // twice. If the word at 1 gives 4 steps, the search goes on at 5.
        PutStyles(steps, styles, depth + 1);
        // Errors in a step shall point to the recipe that uses the style.
        for (Word& step : steps) step.line = words[i].line;
        words.erase(words.begin() + static_cast<long>(i));
        words.insert(words.begin() + static_cast<long>(i), steps.begin(), steps.end());
        i += steps.size();
    }
}

void RecipeBook::Read(const std::string& folder, const std::string& extension, std::vector<std::string>& problems) {
    // directory_iterator promises no order; the set sorts the folders.
    std::set<std::string> features;
    for (const auto& entry : std::filesystem::directory_iterator(folder)) {
        if (entry.is_directory() && entry.path().filename() != "packages") features.insert(entry.path().filename());
    }
    for (const std::string& feature : features) {
        for (const std::string& file : files::List(folder + "/" + feature, true)) {
            if (file.ends_with(extension)) ReadFile(folder, feature + "/" + file, problems);
        }
    }
    for (Recipe& recipe : recipes) PutStyles(recipe.words, styles, 0);
    OpenAlbums(folder, problems);
}

void RecipeBook::OpenAlbums(const std::string& folder, std::vector<std::string>& problems) {
    const auto isAlbum = [](const Recipe& recipe) {
        return recipe.words.size() > 1 && recipe.words[0].text == "album";
    };
    // The futures stand in the order of their recipes, and the second loop takes them from the
    // front in that same order.
    std::deque<std::future<std::shared_ptr<const Album>>> albums;  // made side by side
    for (const Recipe& recipe : recipes) {
        if (isAlbum(recipe)) albums.push_back(std::async(std::launch::async, Model::FindAlbum, recipe.words[1].text));
    }
    std::vector<Recipe> opened;
    for (Recipe& all : recipes) {
        if (!isAlbum(all)) {
            opened.push_back(std::move(all));
            continue;
        }
        // Taken off before get(), which throws if the album failed, so that the next album still
        // finds its own future in front.
        auto made = std::move(albums.front());
        albums.pop_front();
        try {
            const auto album = made.get();
            for (const auto& [name, shot] : album->shots) {
                Recipe recipe = all;
                // "Rooms/room1" gives the feature "room1" in place of the folder, so the pictures
                // are grouped under the album's name.
                recipe.name += "/" + name, recipe.feature = all.name.substr(all.name.rfind('/') + 1);
                recipe.album = album;
                recipe.words[0].text = "model";
                recipe.words.insert(recipe.words.begin() + 2, {.text = name, .line = all.line});
                recipe.texelsPerUnit *= shot.detail;
                opened.push_back(std::move(recipe));
            }
        } catch (const std::runtime_error& error) {
            problems.push_back(Format("{0}/{1}:{2}: {3}", folder, all.file, all.line, error.what()));
        }
    }
    // Opened albums shift the indexes, so `places` is built anew: an album of 3 pictures at 0
    // moves the next recipe from 1 to 3. The album's own entry is gone, and its name with it.
    recipes = std::move(opened);
    places.clear();
    for (size_t i = 0; i < recipes.size(); i++) places.emplace(ScopedName(recipes[i].name, recipes[i].file), i);
}

// The pointer leads into `recipes` and holds until the next Read; an unknown name gives null.
const Recipe* RecipeBook::Find(const std::string& name, const std::string& file) const {
    const auto place = places.find(ScopedName(name, file));
    return place == places.end() ? nullptr : &recipes[place->second];
}
