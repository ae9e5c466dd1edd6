#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

class NTableInterface;
struct TableColumn;

// The rows of the configuration tables as people write them; assets/README.md explains how.
class RowFiles {
public:
    // What becomes one file of the game: a table, for texts in one language, for one A/B group.
    struct Sheet {
        const NTableInterface* table;
        std::string language;  // "en", and "" for all tables but "string"
        int group = 0;
        auto operator<=>(const Sheet&) const = default;

        std::string Path() const;  // "Tables/0/item_0.txt"
    };
    struct Row {
        std::vector<std::string> cells;
        std::string place;  // "assets/home/rooms.rows:12"
    };

    void Read(const std::string& path, std::string_view content);
    void ReadFolder(const std::string& folder);  // all files *.rows, in the order of their names

    // When all is read: puts keys where rows are named, brings the rows into their final order, and finds keys that are
    // there twice.
    void Finish();

    // What a cell names: the target of its column, which may depend on another cell of the row.
    static std::string_view TargetOf(const NTableInterface& table, const TableColumn& column, const Row& row);

    std::map<Sheet, std::vector<Row>> sheets;
    std::vector<std::string> faults;  // "assets/home/rooms.rows:12: room has no column ORDRE"

private:
    class Reader;
    void PutKeysForNames();

    std::map<std::string, std::string> textIds;  // those given to texts that stand in other tables
};

// The rows as the game reads them: cells with tabs between them, a line for each row.
std::string ToText(const std::vector<RowFiles::Row>& rows);
