/*
 * Reads translations from indented text files and puts them into the tables. Read gathers keys and
 * their texts by language in entries; Fill checks these against the English rows, then writes them
 * to the loading table's columns and to new sheets, one for each other language and group. The
 * check and the filling share one lookup, Find, which prefers an id to the English text. Both
 * reading and filling add to faults, so these are complete only after Fill.
 */
#include "Translations.h"

#include <algorithm>
#include <set>

#include "engine/assets/Files.h"
#include "engine/base/Contains.h"
#include "engine/base/Text.h"
#include "tables/TextTables.h"

const std::vector<std::string>& Translations::Languages() {
    // The loading screen has a column for each.
    static const std::vector<std::string> languages = [] {
        std::vector<std::string> found;
        const auto& columns = NTableManager::GetStringLoading().Columns();
        // Takes the columns from EN to the last as languages. EN itself has index 0, so an index
        // here is also the distance from the EN column, on which Fill relies.
        const auto first = std::ranges::find(columns, "EN", &TableColumn::name);
        for (auto column = first; column != columns.end(); ++column) found.push_back(ToLower(column->name));
        return found;
    }();
    return languages;
}

void Translations::ReadFolder(const std::string& folder) {
    for (const std::string& name : files::List(folder, true))
        if (name.ends_with(".translations")) Read(folder + "/" + name, files::Read(folder + "/" + name).value_or(""));
}

void Translations::Read(const std::string& path, std::string_view content) {
    Entry* entry = nullptr;
    int number = 0;
    for (const std::string_view line : Split(content, '\n')) {
        ++number;
        const std::string place = path + ":" + NumberText(number);
        const std::string_view text = Trimmed(line);
        if (text.empty() || text.starts_with('#')) continue;
        // A line without a leading space opens an entry; indented ones belong to the last entry
        // opened. The line has a first character, as its trimmed text is not empty. A key that
        // comes again is a fault, yet its texts still go to the first entry.
        if (line[0] != ' ') {
            const auto [found, isNew] = entries.emplace(text, Entry{place});
            if (!isNew)
                faults.push_back(Format("{0}: \"{1}\" stands already in {2}", place, text, found->second.place));
            entry = &found->second;
            continue;
        }
        // "de Guten Tag" gives "de" and "Guten Tag"; a word alone leaves the translation empty and
        // becomes a fault.
        const std::string language(text.substr(0, text.find(' ')));
        const std::string_view translated = Trimmed(text.substr(language.size()));
        if (!entry || translated.empty() || language == "en" || !Contains(Languages(), language))
            faults.push_back(Format("{0}: \"{1}\" is no text with its language before it", place, text));
        else if (!entry->texts.emplace(language, translated).second)
            faults.push_back(Format("{0}: {1} stands there twice", place, language));
    }
}

const std::string* Translations::Find(const std::string& language, const std::string& id,
                                      const std::string& english) const {
    // An entry for the id that lacks this language does not end the search: the English text is
    // tried next. The result points into entries.
    for (const std::string& key : {id, english}) {
        const auto entry = entries.find(key);
        if (entry == entries.end()) continue;
        const auto text = entry->second.texts.find(language);
        if (text != entry->second.texts.end()) return &text->second;
    }
    return nullptr;
}

// "{0}" and "<b>", sorted: a translation may change their order, and needs them all.
static std::vector<std::string> Marks(std::string_view text) {
    std::vector<std::string> marks;
    for (size_t from = 0; (from = text.find_first_of("{<", from)) != text.npos; ++from) {
        // A mark that is never closed runs to the end of the text. The search goes on one
        // character later, so "<a {0}>" gives itself and "{0}".
        const size_t to = text.find(text[from] == '{' ? '}' : '>', from);
        marks.emplace_back(text.substr(from, to == text.npos ? to : to + 1 - from));
    }
    std::ranges::sort(marks);
    return marks;
}

void Translations::CheckTexts(const RowFiles& rows) {
    // These are views into the rows. A key that is no id here counts as the English text itself.
    std::map<std::string_view, std::string_view> english;  // by id
    for (const auto& [sheet, lines] : rows.sheets)
        if (sheet.table == &NTableManager::GetString())
            for (const auto& row : lines) english[row.cells[0]] = row.cells[1];
    for (const auto& [key, entry] : entries)
        for (const auto& [language, text] : entry.texts) {
            if (Marks(text) != Marks(english.contains(key) ? english[key] : key))
                faults.push_back(Format("{0}: the {1} text has other {{0}} or <tags>", entry.place, language));
            // Labels look up what they show once more.
            if (const std::string* again = Find(language, text, text); again && *again != text)
                faults.push_back(
                    Format("{0}: \"{1}\" would be translated again, to \"{2}\"", entry.place, text, *again));
        }
}

void Translations::Fill(RowFiles& rows) {
    // Comes before any sheet is added, because the check takes all sheets of the string table for
    // English.
    CheckTexts(rows);
    const NTableInterface *texts = &NTableManager::GetString(), *loading = &NTableManager::GetStringLoading();
    const int loadingEnglish = loading->ColumnOf("EN");
    // Kept apart until the loop ends: a "fr" sheet put into rows.sheets would sort after "en" and
    // be visited as a source too.
    std::map<RowFiles::Sheet, std::vector<RowFiles::Row>> translated;
    for (auto& [sheet, lines] : rows.sheets)
        for (size_t i = 1; i < Languages().size(); ++i) {
            const std::string& language = Languages()[i];
            if (sheet.table == loading)
                for (auto& row : lines) {
                    const std::string& english = row.cells[loadingEnglish];
                    const std::string* text = Find(language, row.cells[0], english);
                    // With EN in cell 1, language 1 goes to cell 2. The row must already have
                    // these cells.
                    row.cells[loadingEnglish + i] = text ? *text : english;
                }
            if (sheet.table != texts) continue;
            auto& other = translated[{texts, language, sheet.group}] = lines;
            for (auto& row : other)
                if (const std::string* text = Find(language, row.cells[0], row.cells[1])) row.cells[1] = *text;
            // Words in templates and in the code are their own ids.
            for (const auto& [key, entry] : entries)
                if (const auto text = entry.texts.find(language); text != entry.texts.end() && !key.starts_with("TID_"))
                    other.push_back({{key, text->second}, entry.place});
        }
    rows.sheets.merge(translated);
}

std::vector<std::string> Translations::FindUnused(const RowFiles& rows, const std::vector<std::string>& files) const {
    std::set<std::string_view> said;
    for (const auto& [sheet, lines] : rows.sheets)
        if (sheet.table == &NTableManager::GetString() || sheet.table == &NTableManager::GetStringLoading())
            for (const auto& row : lines) said.insert(row.cells.begin(), row.cells.end());
    std::vector<std::string> unused;
    for (const auto& [key, entry] : entries) {
        if (said.contains(key)) continue;
        // "&" is replaced first, or the one in "&quot;" would be escaped again.
        const std::string escaped = Replaced(Replaced(key, "&", "&amp;"), "\"", "&quot;");
        const auto isIn = [&](const std::string& file) {
            return file.find(key) != file.npos || file.find(escaped) != file.npos;
        };
        if (std::ranges::none_of(files, isIn)) unused.push_back(Format("{0}: nobody says \"{1}\"", entry.place, key));
    }
    return unused;
}
