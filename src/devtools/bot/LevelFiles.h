#pragma once

#include <memory>
#include <string>
#include <vector>

#include "match3/model/NEraseMapData.h"

// What the programs that play levels are told: files, folders of them, and numbers.
struct LevelFiles {
    struct Option {
        const char* name;  // "--runs"
        int* value;
    };
    struct Level {
        std::string name;
        std::shared_ptr<const NEraseMapData> data;
    };
    std::vector<Level> levels;  // of a folder in the order of their numbers

    // Loads the tables, too. False when there is nothing to play or something can't be read.
    bool Read(int argc, char** argv, std::initializer_list<Option> options);

private:
    bool ReadFile(const std::string& path);
};
