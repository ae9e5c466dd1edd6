#pragma once

#include <set>
#include <string>
#include <string_view>

// Finds the pictures that nothing shows. A text may leave open a part of what it names: "Icon/streak/balloon_{0}",
// "Icon/help/" with an icon behind it, "_pressed" with a button before it. There it may be anything.
class UnusedPictures {
public:
    using Names = std::set<std::string, std::less<>>;
    explicit UnusedPictures(Names pictures) : pictures(std::move(pictures)) {}

    void Read(std::string_view text);         // code, a template or a cell
    void ReadRecipes(std::string_view text);  // which may show pictures of other recipes
    Names Find() const;

private:
    Names pictures;              // that no text has named yet
    std::set<std::string> open;  // with "*" for what is left open
};
