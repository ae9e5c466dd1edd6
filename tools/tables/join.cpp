// join_tables: makes the files that the game reads from the rows in assets/.
#include <cstdio>
#include <set>

#include "Translations.h"
#include "engine/assets/Files.h"

int main(int count, char** arguments) {
    if (count < 3) {
        std::fputs(
            "join_tables FOLDER... OUTPUT\nJoins the files *.rows and *.translations in the folders to "
            "OUTPUT/Tables/.\n",
            stderr);
        return 2;
    }
    RowFiles rows;
    // The last argument is the output, so both loops over the folders stop before it.
    for (int i = 1; i < count - 1; ++i) rows.ReadFolder(arguments[i]);
    rows.Finish();
    Translations translations;
    for (int i = 1; i < count - 1; ++i) translations.ReadFolder(arguments[i]);
    translations.Fill(rows);
    // Only after Fill, which adds faults of its own.
    rows.faults.insert(rows.faults.end(), translations.faults.begin(), translations.faults.end());
    for (const std::string& fault : rows.faults) std::fprintf(stderr, "%s\n", fault.c_str());
    // All faults are printed first, and nothing has been written yet, so the earlier tables stay
    // as they were.
    if (!rows.faults.empty()) return 1;

    const std::string output = arguments[count - 1];
    std::set<std::string> paths;
    for (const auto& [sheet, lines] : rows.sheets) {
        const std::string path = *paths.insert(sheet.Path()).first, text = ToText(lines);
        // A file that already has this text is not written again. A missing one differs even from
        // an empty text.
        if (files::Read(output + "/" + path) == text) continue;
        files::MakeFolder(output + "/" + path.substr(0, path.rfind('/')));
        if (!files::Write(output + "/" + path, text)) return 1;
    }
    // Removes tables that no sheet makes any more. Whatever else lies in OUTPUT/Tables goes too.
    for (const std::string& name : files::List(output + "/Tables", true))
        if (!paths.contains("Tables/" + name)) files::Remove(output + "/Tables/" + name);
    return 0;
}
