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
        const char *name, *package, *file;
    };
    for (const auto& [name, package, file] :
         {Font{"Signika-Bold", "signika", "Signika_700Bold"}, Font{"FiraSans-Bold", "fira-sans", "FiraSans_700Bold"},
          Font{"NotoSansJP-Bold", "noto-sans-jp", "NotoSansJP_700Bold"},
          Font{"NotoSansKR-Bold", "noto-sans-kr", "NotoSansKR_700Bold"},
          Font{"NotoSansSC-Bold", "noto-sans-sc", "NotoSansSC_700Bold"},
          Font{"NotoSansTC-Bold", "noto-sans-tc", "NotoSansTC_700Bold"},
          Font{"NotoSansThai-Bold", "noto-sans-thai", "NotoSansThai_700Bold"}}) {
        const std::string folder = fonts + package + "/", target = std::string("Font/") + name + ".ttf";
        const std::string terms = std::string("Licence/") + package + ".txt";
        if (workshop.IsCurrent(target, key) && workshop.IsCurrent(terms, key)) continue;
        const auto font = files::Read(folder + "700Bold/" + file + ".ttf");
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
