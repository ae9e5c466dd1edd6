#pragma once

#include <map>
#include <memory>
#include <stdexcept>
#include <string>
#include <vector>

struct Album;

// What is wrong with a recipe; `line` is where.
struct RecipeError : std::runtime_error {
    RecipeError(int line, const std::string& what) : std::runtime_error(what), line(line) {}
    int line;
};

struct Word {
    std::string text;         // a quoted text begins with its quotation mark
    std::vector<Word> group;  // the words between brackets
    int line = 0;
    bool isGroup = false;
};
using Words = std::vector<Word>;

// One entry of a recipe file: a name at the start of a line, and the words that follow it, on that line and on the
// indented ones below.
struct Recipe {
    std::string name, file, feature;
    int line = 0;
    int page = 0;                    // pictures of one page share textures
    float texelsPerUnit = 1.40625f;  // art is baked for 1080 lines, and the canvas measures 768 units
    Words words;
    std::shared_ptr<const Album> album;  // that it is one picture of
};

// All recipe files of one kind (".pictures"), read from the folders of the features.
class RecipeBook {
public:
    // Reports what can't be read to `problems`, as "file:line: what", and goes on.
    void Read(const std::string& folder, const std::string& extension, std::vector<std::string>& problems);

    const std::vector<Recipe>& All() const { return recipes; }  // by file and line
    // What the recipe in `file` means by a name; "_name" is known only in its own file.
    const Recipe* Find(const std::string& name, const std::string& file) const;

private:
    // "Rooms/room1 album living_room" stands for "Rooms/room1/sofa_blue model living_room sofa_blue" and so on.
    void OpenAlbums(const std::string& folder, std::vector<std::string>& problems);
    void ReadFile(const std::string& folder, const std::string& file, std::vector<std::string>& problems);

    int pages = 0;
    std::vector<Recipe> recipes;
    std::map<std::string, size_t> places;
    std::map<std::string, Words> styles;
};
