#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <tuple>
#include <vector>

#include "Hash.h"
#include "engine/base/Json.h"
#include "solids/People.h"
#include "solids/Rooms.h"
#include "solids/Toys.h"

struct Picture;

// A picture of a model that nobody has taken yet.
struct Shot {
    Hash key;  // of all that is seen: solids, materials, light and camera, but not the code that made them
    std::function<Picture(float texelsPerUnit)> take;
    float width = 0;       // in units; 0: as wide as it turns out
    float x = 0, y = 0;    // of a part: where it belongs, in units from the middle of the whole
    float detail = 1;      // texels beside those of other pictures: what is soft or very large has fewer
    bool isScene = false;  // takes long to draw: recipes scale one of few sizes
};
// Many pictures that belong together, and where they lie.
struct Album {
    std::map<std::string, Shot> shots;
    JsonNode places;                    // for whoever lays them together
    std::map<std::string, Shot> whole;  // all of it in one picture, which only recipes ask for
};

Shot ShotOf(const toys::Things& things);  // a cell measures 128 units
Shot ShotOf(const toys::Icon& icon);      // 128 units wide
Shot ShotOf(const toys::Painting& painting);
inline Shot ShotOf(const toys::Thing& thing) { return ShotOf(toys::Things{thing}); }
Shot ShotOf(const rooms::View& view);  // as wide as its frame
Album AlbumOf(const rooms::Room& room);
Album AlbumOf(people::Sculptor make);

// Makes a model known to the recipes: static const Model models[] = {{"apple", Apple}, {"gift", Gift}}. The parameters
// of its function stand behind its name: "model gift azure white".
class Model {
public:
    using Parameters = std::vector<std::string>;

    template <class Result, class... Values>
    Model(const char* name, Result (*make)(Values...)) {
        Add(name, {sizeof...(Values),
                   [make](const Parameters& words) {
                       size_t at = 0;
                       // braces, so that the words are read in their order
                       const std::tuple<std::decay_t<Values>...> values{Read<std::decay_t<Values>>(words.at(at++))...};
                       return ShotOf(std::apply(make, values));
                   },
                   nullptr});
    }
    template <class Make>
    Model(const char* name, Make make) : Model(name, +make) {}  // without captures
    Model(const char* name, rooms::Room (*make)());
    Model(const char* name, people::Sculptor make);

    // What "model NAME PARAMETERS" shows. Throws a std::runtime_error that says what is wrong.
    static bool IsAlbum(const std::string& name);
    static size_t ParameterCount(const std::string& name);
    static std::shared_ptr<const Shot> Find(const std::string& name, const Parameters& parameters);
    static std::shared_ptr<const Album> FindAlbum(const std::string& name);
    // Who makes the person or pet of an album, for other models.
    static people::Sculptor FindSculptor(const std::string& name);

private:
    struct Entry {
        size_t count;
        std::function<Shot(const Parameters&)> make;
        std::function<Album()> makeAlbum;
        people::Sculptor sculptor = nullptr;
    };
    static std::map<std::string, Entry>& Known();
    static const Entry& Get(const std::string& name);
    static void Add(const char* name, Entry entry);
    template <class Value>
    static Value Read(const std::string& word);
};

template <>
toys::Stuff Model::Read(const std::string& word);
template <>
float Model::Read(const std::string& word);
template <>
int Model::Read(const std::string& word);
template <>
std::string Model::Read(const std::string& word);
