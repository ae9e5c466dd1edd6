#include "Workshop.h"
#include "engine/assets/Files.h"

// The licence of the pictures' package names its owner, not its text; this text is that of every MIT licence.
static std::string MitTerms(const std::string& licence) {
    return licence.substr(std::min(licence.find("Permission is hereby granted"), licence.size()));
}

void BakeFonts(Workshop& workshop) {
    const std::string packages = workshop.assets + "/packages/node_modules/", fonts = packages + "@expo-google-fonts/";
    const Hash key = workshop.NewKey().Add(files::Read(workshop.assets + "/packages/package-lock.json").value_or(""));
    struct Font {
        const char *name, *package, *weight, *file;
    };
    for (const auto& [name, package, weight, file] :
         {Font{"Signika-Bold", "signika", "700Bold", "Signika"},
          Font{"FiraSans-Bold", "fira-sans", "700Bold", "FiraSans"},
          Font{"MPlusRounded-ExtraBold", "m-plus-rounded-1c", "800ExtraBold", "MPLUSRounded1c"},
          Font{"Jua-Regular", "jua", "400Regular", "Jua"}, Font{"Mitr-SemiBold", "mitr", "600SemiBold", "Mitr"},
          Font{"NotoSansKR-Bold", "noto-sans-kr", "700Bold", "NotoSansKR"},
          Font{"NotoSansSC-Bold", "noto-sans-sc", "700Bold", "NotoSansSC"},
          Font{"NotoSansTC-Bold", "noto-sans-tc", "700Bold", "NotoSansTC"}}) {
        const std::string folder = fonts + package + "/", target = std::string("Font/") + name + ".ttf";
        const std::string terms = std::string("Licence/") + package + ".txt";
        if (workshop.IsCurrent(target, key) && workshop.IsCurrent(terms, key)) continue;
        const auto font = files::Read(folder + weight + "/" + file + "_" + weight + ".ttf");
        const auto licence = files::Read(folder + "LICENSE_FONT");
        if (font && licence) {
            workshop.Put(target, *font), workshop.SetCurrent(target, key);
            workshop.Put(terms, *licence), workshop.SetCurrent(terms, key);
        } else {
            workshop.Report(folder + ": the font is missing; tools/setup installs it");
        }
    }
    workshop.Put("Licence/fluent-emoji-3d.txt",
                 "The base pictures of the game are Fluent Emoji.\nCopyright (c) Microsoft Corporation.\n"
                 "Copyright (c) 2023 LobeHub (package fluent-emoji-3d).\n\nMIT License\n\n" +
                     MitTerms(files::Read(fonts + "signika/LICENSE").value_or("")));
}
