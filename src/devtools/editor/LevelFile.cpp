#include "devtools/editor/LevelFile.h"

#include <map>

#include "devtools/editor/EditorDrops.h"
#include "engine/base/Contains.h"
#include "engine/base/Text.h"
#include "tables/ConfigTables.h"
#include "tables/M3Tables.h"

namespace NMatch3Editor {

namespace {

// A value in the text, and where it stands. The text is known to be JSON.
struct Place {
    size_t begin = 0, end = 0;
    char kind = 0;                  // its first character
    std::vector<std::string> keys;  // of an object
    std::vector<size_t> begins;     // of its keys
    std::vector<Place> items;       // of an object or a list
    const Place* Find(std::string_view key) const {
        const auto found = std::ranges::find(keys, key);
        return found == keys.end() ? nullptr : &items[static_cast<size_t>(found - keys.begin())];
    }
    size_t BeginOf(size_t item) const { return keys.empty() ? items[item].begin : begins[item]; }
};

class Scanner {
public:
    explicit Scanner(std::string_view text) : text(text) {}

    Place Scan() {
        SkipBlanks();
        Place place{.begin = at, .kind = text[at]};
        if (place.kind == '{' || place.kind == '[') {
            ++at;
            for (SkipBlanks(); text[at] != '}' && text[at] != ']'; SkipBlanks()) {
                if (text[at] == ',') {
                    ++at;
                    continue;
                }
                if (place.kind == '{') {
                    place.begins.push_back(at);
                    const size_t begin = at + 1;
                    SkipText();
                    place.keys.emplace_back(text.substr(begin, at - 1 - begin));
                    at = text.find(':', at) + 1;
                }
                place.items.push_back(Scan());
            }
            ++at;
        } else if (place.kind == '"') {
            SkipText();
        } else {
            at = std::min(text.find_first_of(",]} \t\r\n", at), text.size());
        }
        place.end = at;
        return place;
    }

private:
    void SkipBlanks() { at = text.find_first_not_of(" \t\r\n\xEF\xBB\xBF", at); }
    void SkipText() {
        for (++at; text[at] != '"'; ++at) at += text[at] == '\\';
        ++at;
    }

    std::string_view text;
    size_t at = 0;
};

// New values are written as most files have them: lists of records line by line, cells row by row in columns.
class Writer {
public:
    explicit Writer(int width) : width(width) {}

    std::string Value(const JsonNode& value, std::string_view key, bool isTop) const {
        if (key == "layers") return Lines(value, [this](const auto& layer) { return Layer(layer); });
        if (IsCells(key, isTop)) return Cells(Texts(value), "    ", "  ");
        if (key == "eleParams") return Cells(Texts(value), "        ", "      ");
        const bool isLong = isTop && value.IsArray() && value.Count() && value[0].IsObject();
        return isLong ? Lines(value, Inline) : Inline(value);
    }
    std::string Layer(const JsonNode& layer) const {
        std::string text = "{\n      \"layer\": " + Inline(layer["layer"]);
        for (const char* key : {"elements", "eleParams"})
            if (layer[key].Count())
                text += Format(",\n      \"{0}\": ", key) + Cells(Texts(layer[key]), "        ", "      ");
        return text + "\n    }";
    }
    // On one line, without what is nothing anyway.
    static std::string Inline(const JsonNode& value) {
        if (!value.IsObject() && !value.IsArray()) return value.Print();
        std::string text;
        for (int i = 0; i < value.Count(); ++i) {
            const auto& item = value[i];
            const std::string key = value.IsObject() ? value.Keys()[static_cast<size_t>(i)] : "";
            const bool isNumber = item.IsNumber() && key != "cycleCount" && key != "creatorType";
            if (value.IsObject() && !isNumber && IsNothing(item)) continue;
            text += (text.empty() ? "" : ", ") + (key.empty() ? "" : "\"" + key + "\": ") + Inline(item);
        }
        return value.IsObject() ? "{" + text + "}" : "[" + text + "]";
    }
    std::string Cells(std::vector<std::string> cells, const std::string& indent, const std::string& end) const {
        size_t longest = 0;
        for (const auto& cell : cells) longest = std::max(longest, cell.size());
        std::string text = "[";
        for (size_t i = 0; i < cells.size(); ++i) {
            const bool isFirst = i % static_cast<size_t>(width) == 0, isLast = i + 1 == cells.size();
            const bool endsRow = isLast || (i + 1) % static_cast<size_t>(width) == 0;
            text += (isFirst ? "\n" + indent : " ") + cells[i] + (isLast ? "" : ",");
            if (!endsRow) text.append(longest - cells[i].size(), ' ');
        }
        return text + "\n" + end + "]";
    }
    static bool IsCells(std::string_view key, bool isTop) {
        return isTop && (key == "dropDirections" || key == "bambooHList" || key == "bambooVList");
    }
    static std::vector<std::string> Texts(const JsonNode& list) {
        std::vector<std::string> texts;
        for (const auto& item : list) texts.push_back(item.Print());
        return texts;
    }

private:
    static bool IsNothing(const JsonNode& value) {
        if (value.IsText()) return value.Text().empty();
        if (value.IsArray() || value.IsObject()) return !value.Count();
        return value.IsNumber() ? value.Number() == 0 : !value.Bool();
    }
    template <class Print>
    static std::string Lines(const JsonNode& list, Print print) {
        std::string text;
        for (const auto& item : list) text += (text.empty() ? "[\n    " : ",\n    ") + print(item);
        return text.empty() ? "[]" : text + "\n  ]";
    }

    int width;
};

// Walks through the file with what the editor showed of it and shows now, and puts it together again.
class Changer {
public:
    Changer(const std::string& source, const JsonNode& was, const JsonNode& is)
        : source(source), was(was), is(is), writer(static_cast<int>(is["width"].Integer())) {}

    std::string Change() {
        const auto all = Scanner(source).Scan();
        root = all.begin;
        return source.substr(0, all.begin) + Object(all, was, is, "") + source.substr(all.end);
    }

private:
    struct Part {
        std::string text;  // with its key
        int from = -1;     // the item of the file that it comes from; -1: new
    };

    std::string Copy(const Place& place) const { return source.substr(place.begin, place.end - place.begin); }
    // What stands before an item: behind the bracket or the comma.
    std::string Gap(const Place& place, size_t item) const {
        const size_t begin = item ? source.find(',', place.items[item - 1].end) + 1 : place.begin + 1;
        return source.substr(begin, place.BeginOf(item) - begin);
    }

    // The parts with the blanks that they had. New ones get those of the last item.
    std::string Join(const Place& place, const std::vector<Part>& parts) const {
        const size_t count = place.items.size();
        const bool isNew = place.begin == root && !count;
        const std::string first = count ? Gap(place, 0) : isNew ? "\n  " : "";
        const std::string usual = count > 1 ? Gap(place, count - 1) : Contains(first, '\n') ? first : " ";
        std::string text(1, place.kind);
        for (size_t i = 0; i < parts.size(); ++i) {
            const auto& [part, from] = parts[i];
            text += i == 0 ? first : "," + (from > 0 ? Gap(place, static_cast<size_t>(from)) : usual);
            text += part;
        }
        const size_t end = count ? place.items.back().end : place.end - 1;
        return text + (isNew ? "\n" : "") + source.substr(end, place.end - end);
    }

    std::string Value(const Place& place, const JsonNode& before, const JsonNode& now, std::string_view key,
                      std::string_view above) const {
        if (before == now) return Copy(place);
        if (place.kind == '{' && now.IsObject()) return Object(place, before, now, key);
        if (place.kind != '[' || !now.IsArray()) return writer.Value(now, key, above.empty());
        if (Writer::IsCells(key, above.empty()) || above == "layers") return Cells(place, before, now, above.empty());
        return List(place, before, now, key, above);
    }

    // `name`: its own, or that of the list that it stands in; none for the whole file.
    std::string Object(const Place& place, const JsonNode& before, const JsonNode& now, std::string_view name) const {
        static const auto nothing = NEraseMapData().ToJson();
        const bool isRoot = name.empty();
        const auto isUsual = [&](const std::string& key) {
            return isRoot && !now[key].IsNumber() && now[key] == nothing[key];
        };
        std::vector<Part> parts, added;
        for (size_t i = 0; i < place.items.size(); ++i) {
            const auto& key = place.keys[i];
            if (!(before[key] == now[key]) && isUsual(key)) continue;
            const auto label = source.substr(place.begins[i], place.items[i].begin - place.begins[i]);
            parts.push_back({label + Value(place.items[i], before[key], now[key], key, name), static_cast<int>(i)});
        }
        for (const auto& key : now.Keys())
            if (!place.Find(key) && !(before[key] == now[key]) && !isUsual(key))
                added.push_back({Format("\"{0}\": ", key) + writer.Value(now[key], key, isRoot)});
        std::ranges::stable_sort(added, {}, [](const Part& part) { return Rank(part.text); });
        // All files end with the same line. A new one after it would change that, too.
        parts.insert(isRoot && !parts.empty() ? parts.end() - 1 : parts.end(), added.begin(), added.end());
        return Join(place, parts);
    }
    static size_t Rank(std::string_view member) {
        constexpr std::array order{"\"width\"",   "\"height\"", "\"mode\"", "\"limit\"",
                                   "\"targets\"", "\"layers\"", "\"\"",     "\"itemBoosterConfig\""};
        for (size_t i = 0; i < order.size(); ++i)
            if (member.starts_with(order[i])) return i;
        return order.size() - 2;
    }

    // One entry of the list can be found again by this. Empty: by its position.
    static std::string Identity(const JsonNode& item, std::string_view key) {
        if (!item.IsObject()) return item.Print();
        static const std::map<std::string_view, std::string_view> names{
            {"layers", "layer"},
            {"targets", "name"},
            {"dropElementCountConfig", "elementGroupName"},
            {"ropeList", "ropeIndex"},
            {"phoneList", "phoneIndex"},
            {"buttonChainListDatas", "buttonChainListIndex"},
            {"LampChainListDatas", "buttonChainListIndex"},
            {"elements", "k"},
            {"rulers", "head"}};
        const auto name = names.find(key);
        if (name != names.end()) return item[name->second].Print();
        if (key == "genPositions") return item["x"].Print() + "," + item["y"].Print();
        return item.Print();
    }

    std::string List(const Place& place, const JsonNode& before, const JsonNode& now, std::string_view key,
                     std::string_view above) const {
        constexpr std::array byPosition{"creators", "difficultyConfig", "subAreas", "prePlacedElement"};
        constexpr std::array inOrder{"ropeCells",     "buttonChainCells", "phoneCells",   "presetPlaneTargets",
                                     "cycleElements", "bodies",           "elementParams"};
        if (Contains(inOrder, key) || now.Count() == 0) return writer.Value(now, key, above.empty());
        std::vector<Part> parts;
        const bool isOrdered =
            Contains(byPosition, key) || (key == "wormHole" && before.Count() == now.Count());  // one end has moved
        const auto entry = [&](const JsonNode& item) {
            return key == "layers" ? writer.Layer(item) : Writer::Inline(item);
        };
        const auto change = [&](int i, const JsonNode& wasItem, const JsonNode& isItem) {
            const auto& item = place.items[static_cast<size_t>(i)];
            const bool isObject = item.kind == '{' && isItem.IsObject();
            parts.push_back({wasItem == isItem ? Copy(item)
                             : isObject        ? Object(item, wasItem, isItem, key)
                                               : entry(isItem),
                             i});
        };
        if (isOrdered) {
            const int count = static_cast<int>(place.items.size());
            for (int i = 0; i < std::max(count, now.Count()); ++i) {
                if (i >= now.Count() && i < before.Count()) continue;  // it is gone
                if (i < count)
                    change(i, before[i], now[i]);
                else
                    parts.push_back({entry(now[i])});
            }
            return Join(place, parts);
        }
        const auto find = [&](const JsonNode& list, const std::string& id) -> const JsonNode* {
            for (const auto& item : list)
                if (Identity(item, key) == id) return &item;
            return nullptr;
        };
        std::vector<std::string> known;
        for (int i = 0; i < static_cast<int>(place.items.size()); ++i) {
            const auto item = JsonNode::Parse(Copy(place.items[static_cast<size_t>(i)]));
            known.push_back(Identity(item, key));
            const auto *wasItem = find(before, known.back()), *isItem = find(now, known.back());
            if (isItem)
                change(i, wasItem ? *wasItem : JsonNode(), *isItem);
            else if (!wasItem)  // the editor does not know it
                parts.push_back({Copy(place.items[static_cast<size_t>(i)]), i});
        }
        for (const auto& item : now) {
            const auto id = Identity(item, key);
            const auto* wasItem = find(before, id);
            if (!Contains(known, id) && !(wasItem && *wasItem == item)) parts.push_back({entry(item)});
        }
        return Join(place, parts);
    }

    // A painted cell keeps its column, so that its line alone changes.
    std::string Cells(const Place& place, const JsonNode& before, const JsonNode& now, bool isTop) const {
        const int oldWidth = static_cast<int>(was["width"].Integer()), width = static_cast<int>(is["width"].Integer());
        const int oldHeight = static_cast<int>(was["height"].Integer());
        const bool isKnown = static_cast<int>(place.items.size()) == oldWidth * oldHeight;
        if (before.Count() == now.Count() && isKnown && oldWidth == width) {
            std::string text;
            size_t at = place.begin;
            for (int i = 0; i < now.Count(); ++i) {
                if (before[i] == now[i]) continue;
                const auto& cell = place.items[static_cast<size_t>(i)];
                const std::string value = now[i].Print();
                text += source.substr(at, cell.begin - at) + value;
                at = cell.end;
                const size_t next = i + 1 < now.Count() ? place.items[static_cast<size_t>(i) + 1].begin : cell.end;
                const auto gap = source.substr(cell.end, next - cell.end);
                if (!gap.starts_with(", ") || Contains(gap, '\n')) continue;
                const size_t column = cell.end - cell.begin + gap.size();
                text += "," + std::string(std::max(column, value.size() + 2) - value.size() - 1, ' ');
                at = next;
            }
            return text + source.substr(at, place.end - at);
        }
        std::vector<std::string> cells = Writer::Texts(now);
        for (int i = 0; i < now.Count() && isKnown; ++i) {
            const int x = i % width, y = i / width, old = x + y * oldWidth;
            if (x < oldWidth && y < oldHeight && (before.Count() ? before[old] == now[i] : false))
                cells[static_cast<size_t>(i)] = Copy(place.items[static_cast<size_t>(old)]);
        }
        return isTop ? writer.Cells(cells, "    ", "  ") : writer.Cells(cells, "        ", "      ");
    }

    const std::string& source;
    const JsonNode &was, &is;
    Writer writer;
    size_t root = 0;  // where the file's object begins
};

// What covers several cells stands in its first one.
void LeaveOutCovered(const NEraseMapData& data, NEraseMapData::LayerData& layer) {
    for (int x = 0; x < data.width; ++x)
        for (int y = 0; y < data.height; ++y) {
            const auto name = layer.elements[static_cast<size_t>(x + y * data.width)];
            const auto row = NTableManager::GetM3ElementByID(name);
            if (!row || (row->Width < 2 && row->Height < 2)) continue;
            for (int i = x; i < std::min(x + row->Width, data.width); ++i)
                for (int j = y; j < std::min(y + row->Height, data.height); ++j) {
                    const auto cell = static_cast<size_t>(i + j * data.width);
                    if ((i == x && j == y) || layer.elements[cell] != name) continue;
                    layer.elements[cell] = NElementName::EMPTY;
                    if (!layer.eleParams.empty()) layer.eleParams[cell].clear();
                }
        }
}

// The editor's records say much that is understood anyway. Files don't.
JsonNode WithoutTheUsual(NEraseMapData data) {
    const auto clearIfAll = [](auto& list, const auto& value) {
        if (std::ranges::all_of(list, [&](const auto& item) { return item == value; })) list.clear();
    };
    const auto has = [&](auto first, auto last) {
        return std::ranges::any_of(data.GetLayer(NElementLayer::OBJECT),
                                   [=](auto name) { return name >= first && name <= last; });
    };
    for (auto& layer : data.layers) LeaveOutCovered(data, layer);
    std::ranges::stable_partition(data.layers, [](const auto& layer) { return layer.layer == NElementLayer::OBJECT; });
    clearIfAll(data.dropDirections, NDirection::NONE);
    clearIfAll(data.bambooHList, false);
    clearIfAll(data.bambooVList, false);
    if (std::ranges::all_of(data.prePlacedElement, [](const auto& column) { return column.elements.empty(); }))
        data.prePlacedElement.clear();
    if (data.subAreas.empty()) data.subAreaWidth = data.subAreaHeight = 0;
    // The first difficulty is the level itself.
    if (data.difficultyConfig.size() == 1 && data.difficultyConfig[0].elements.empty()) data.difficultyConfig.clear();
    if (!has(NElementName::LIMIT_RANDOM_NORMAL, NElementName::LIMIT_RANDOM_NORMAL)) {
        clearIfAll(data.LimitRandomNormalConfig, 1);
        if (data.LimitRandomNormalConfig.empty()) data.LimitRandomNormalUsed.clear();
    }

    static const auto usual = [] {
        NEraseMapData fresh;
        EditorDrops().SaveDrops(fresh);
        return fresh.ToJson();
    }();
    auto json = data.ToJson();
    if (json["magicBoxCreator"] == usual["magicBoxCreator"] && !has(NElementName::GIFT_BOX1, NElementName::GIFT_BOX3))
        json.Remove("magicBoxCreator");
    auto& creators = json.Find("creators")->Nodes();
    const auto isUsed = [&](size_t index) {
        return std::ranges::count(data.genPositions, static_cast<int>(index), &NEraseMapData::GenPos::creator) > 0;
    };
    while (!creators.empty() && !isUsed(creators.size() - 1) &&
           creators.back() == usual["creators"][static_cast<int>(creators.size()) - 1])
        creators.pop_back();
    return json;
}

}  // namespace

LevelFile::LevelFile() : source("\xEF\xBB\xBF{}\n"), shown(NEraseMapData().ToJson()) {
    for (const char* key : {"width", "height", "limit"}) shown.Remove(key);  // each file says them
}

std::optional<LevelFile> LevelFile::Read(std::string text, std::string_view name) {
    auto data = NEraseMapData::Parse(text, name);
    if (!data) return {};
    LevelFile file;
    file.source = std::move(text);
    // What an older version says otherwise is brought up to date here, too.
    auto document = JsonNode::Parse(file.source);
    const long long version = document["version"].Integer(NEraseMapData::MAP_VERSION);
    if (version < NEraseMapData::MAP_VERSION) {
        document.Set("version", NEraseMapData::MAP_VERSION);
        auto was = NEraseMapData::Parse(document.Print(), name)->ToJson();
        was.Set("version", version);
        data->version = NEraseMapData::MAP_VERSION;
        file.source = Changer(file.source, was, data->ToJson()).Change();
    }
    file.read = std::move(*data);
    return file;
}

void LevelFile::SetShown(const NEraseMapData& asShown) { shown = WithoutTheUsual(asShown); }

std::string LevelFile::Write(const NEraseMapData& asShown) const {
    const auto now = WithoutTheUsual(asShown);
    return now == shown ? source : Changer(source, shown, now).Change();
}

}  // namespace NMatch3Editor
