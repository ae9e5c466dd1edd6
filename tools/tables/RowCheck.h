#pragma once

#include <functional>
#include <map>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "RowFiles.h"
#include "tables/Table.h"

// Looks whether everything exists that the rows and the code name.
class RowCheck {
public:
    // `hasFile` answers whether there is a file of that kind, as the columns name them: "picture", "Icon/item/coin";
    // "sounds", "m_combo_" are any whose names begin so.
    using HasFile = std::function<bool(std::string_view kind, const std::string& path)>;
    RowCheck(const RowFiles& rows, HasFile hasFile);

    void CheckCells();
    void CheckKeys();                                                 // those that the game asks for, and gaps
    void CheckCode(const std::string& place, std::string_view text);  // texts and sounds that a file names

    std::set<std::string> findings;  // "assets/home/home.rows:12: TYPE "seat" ..."

private:
    using Row = RowFiles::Row;
    void CheckNumbers();
    void CheckBundles();
    void CheckEvents();
    void CheckFestivals();
    void CheckCell(const Row& row, const TableColumn& column, std::string_view cell, std::string_view target);
    void CheckTarget(const Row& row, const TableColumn& column, std::string_view word, std::string_view target);
    void Report(const Row& row, const TableColumn& column, std::string_view cell, std::string_view what);

    const RowFiles& rows;
    HasFile hasFile;
    std::map<std::string_view, std::set<std::string_view>> keys;  // by table
};
