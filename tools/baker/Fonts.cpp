/*
 * Copies font files and their licences out of installed npm packages into the baked output. One
 * table serves both functions: BakeFonts copies what it lists, and FontFiles tells where the same
 * source files lie, so a font added to the table reaches both. FontFiles gives paths in the
 * packages, not in the output, and doesn't check that the files exist.
 */
#include "Shapes.h"
#include "Workshop.h"
#include "engine/assets/Files.h"

namespace {

struct Font {
    const char *name, *package, *weight, *file;
    std::string Folder(const Workshop& workshop) const {
        return workshop.assets + "/packages/node_modules/@expo-google-fonts/" + package + "/";
    }
    std::string Path(const Workshop& workshop) const {
        // For example, signika with 700Bold gives ".../signika/700Bold/Signika_700Bold.ttf".
        return Folder(workshop) + weight + "/" + file + "_" + weight + ".ttf";
    }
};

const Font fonts[] = {{"Signika-Bold", "signika", "700Bold", "Signika"},
                      {"FiraSans-Bold", "fira-sans", "700Bold", "FiraSans"},
                      {"MPlusRounded-ExtraBold", "m-plus-rounded-1c", "800ExtraBold", "MPLUSRounded1c"},
                      {"Jua-Regular", "jua", "400Regular", "Jua"},
                      {"Mitr-SemiBold", "mitr", "600SemiBold", "Mitr"},
                      {"Fredoka-Bold", "fredoka", "700Bold", "Fredoka"},
                      {"Vazirmatn-Bold", "vazirmatn", "700Bold", "Vazirmatn"},
                      {"Baloo2-Bold", "baloo-2", "700Bold", "Baloo2"},
                      {"NotoSansKR-Bold", "noto-sans-kr", "700Bold", "NotoSansKR"},
                      {"NotoSansSC-Bold", "noto-sans-sc", "700Bold", "NotoSansSC"},
                      {"NotoSansTC-Bold", "noto-sans-tc", "700Bold", "NotoSansTC"}};

}  // namespace

std::vector<FontFile> FontFiles(const Workshop& workshop) {
    std::vector<FontFile> files;
    for (const Font& font : fonts) files.push_back({font.name, font.Path(workshop)});
    return files;
}

void BakeFonts(Workshop& workshop) {
    // The lock file stands for the contents of the packages: when it changes, all fonts are copied
    // again. If it can't be read, it counts as empty text.
    const Hash key = workshop.NewKey().Add(files::Read(workshop.assets + "/packages/package-lock.json").value_or(""));
    for (const Font& font : fonts) {
        const std::string target = std::string("Font/") + font.name + ".ttf";
        const std::string terms = std::string("Licence/") + font.package + ".txt";
        if (workshop.IsCurrent(target, key) && workshop.IsCurrent(terms, key)) continue;
        const auto content = files::Read(font.Path(workshop));
        const auto licence = files::Read(font.Folder(workshop) + "LICENSE_FONT");
        // Nothing is put unless both were read, so a font doesn't come without its licence. After
        // a failure neither is marked as current, and the next run tries again.
        if (content && licence) {
            workshop.Put(target, *content), workshop.SetCurrent(target, key);
            workshop.Put(terms, *licence), workshop.SetCurrent(terms, key);
        } else {
            workshop.Report(font.Folder(workshop) + ": the font is missing; tools/setup installs it");
        }
    }
}
