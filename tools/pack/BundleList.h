#pragma once

#include <string>
#include <string_view>
#include <vector>

// Which files of the game go into which bundle: assets/bundles.list.
class BundleList {
public:
    explicit BundleList(const std::string& text);  // throws a std::runtime_error that says what is wrong

    // When a player has it: with the game, and open from the start; with the game; or once it is downloaded.
    enum class Comes { Always, Early, Later };
    struct Bundle {
        std::string name;  // "": the file belongs to none
        Comes comes = Comes::Always;
    };
    Bundle Of(std::string_view path) const;  // "Rooms/room3/sofa.png"

private:
    struct Line {
        std::string name, start;  // each may have a "*"
        Comes comes;
    };
    std::vector<Line> lines;
};
