/*
 * Rebuilds the text of a level file after an edit, copying whatever did not change letter for
 * letter. A scanner first notes where every value of the old text begins and ends. The changer
 * then walks down these places together with two trees, what was shown before and what is shown
 * now. Where the two trees agree it copies the old text, and where they differ it goes deeper or
 * lets the writer make new text. Places hold offsets into the source, not text, so the source must
 * stay the same until the walk is over.
 */
#include "devtools/editor/LevelText.h"

#include <map>

#include "engine/base/Contains.h"
#include "engine/base/Json.h"
#include "engine/base/Text.h"
#include "match3/model/NEraseMapData.h"

namespace NMatch3Editor {

namespace {

// A value in the text, and where it stands. The text is known to be JSON.
struct Place {
    // Half open, as substr wants it: in {"a": [1, 2]} the list begins at 6 and ends at 12, its 2
    // goes from 10 to 11.
    size_t begin = 0, end = 0;
    char kind = 0;                  // its first character
    std::vector<std::string> keys;  // of an object
    std::vector<size_t> begins;     // of its keys
    std::vector<Place> items;       // of an object or a list
    const Place* Find(std::string_view key) const {
        // Keys and items run in step, so the index of a key is that of its value. Of a key that
        // comes twice, the first one is found.
        const auto found = std::ranges::find(keys, key);
        return found == keys.end() ? nullptr : &items[static_cast<size_t>(found - keys.begin())];
    }
    // In an object an item starts with its key, in a list with its value. Gaps between items are
    // measured up to here.
    size_t BeginOf(size_t item) const { return keys.empty() ? items[item].begin : begins[item]; }
};

class Scanner {
public:
    explicit Scanner(std::string_view text) : text(text) {}

    // Reads one value from the current position and leaves the position right behind it. Lists and
    // objects call it again for what they hold, so the places form the same tree as the text. It
    // checks nothing on the way, so broken JSON must be turned away before.
    Place Scan() {
        SkipBlanks();
        Place place{.begin = at, .kind = text[at]};
        if (place.kind == '{' || place.kind == '[') {
            ++at;
            for (SkipBlanks(); text[at] != '}' && text[at] != ']'; SkipBlanks()) {
                // Commas are just stepped over here. Gap looks for them again when it needs the
                // blanks around them.
                if (text[at] == ',') {
                    ++at;
                    continue;
                }
                if (place.kind == '{') {
                    place.begins.push_back(at);
                    const size_t begin = at + 1;
                    SkipText();
                    // The key stands between its quotes as written in the file, with escapes left
                    // as they are.
                    place.keys.emplace_back(text.substr(begin, at - 1 - begin));
                    // Goes behind the colon; the blanks that follow are skipped by the Scan of the
                    // value.
                    at = text.find(':', at) + 1;
                }
                place.items.push_back(Scan());
            }
            ++at;
        } else if (place.kind == '"') {
            SkipText();
        } else {
            // Numbers, true, false and null have no closing sign, so they last until a separator,
            // a blank or the end of the text.
            at = std::min(text.find_first_of(",]} \t\r\n", at), text.size());
        }
        place.end = at;
        return place;
    }

private:
    // The three last bytes are the UTF-8 byte order mark. Counted as blanks, they stay before the
    // root's begin, and Change copies them with the rest of the head.
    void SkipBlanks() { at = text.find_first_not_of(" \t\r\n\xEF\xBB\xBF", at); }
    void SkipText() {
        // A backslash takes the next character with it, so that an escaped quote does not end the
        // text. The position ends up behind the closing quote.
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

    // Chooses the layout by the key. The order counts: layers and cell lists are settled before
    // the general rule, which puts top lists of objects on a line per entry and everything else on
    // one line.
    std::string Value(const JsonNode& value, std::string_view key, bool isTop) const {
        if (key == "layers") return Lines(value, [this](const auto& layer) { return Layer(layer); });
        if (IsCells(key, isTop)) return Cells(Texts(value), "    ", "  ");
        if (key == "eleParams") return Cells(Texts(value), "        ", "      ");
        const bool isLong = isTop && value.IsArray() && value.Count() && value[0].IsObject();
        return isLong ? Lines(value, Inline) : Inline(value);
    }
    std::string Layer(const JsonNode& layer) const {
        std::string text = "{\n      \"layer\": " + Inline(layer["layer"]);
        // Empty lists are left out, so a layer without parameters has no such member at all.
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
            // A zero is kept in an object, since it may say something, except for these two keys.
            // So {"count": 0, "cycleCount": 0, "name": "", "k": 3} becomes {"count": 0, "k": 3}.
            const bool isNumber = item.IsNumber() && key != "cycleCount" && key != "creatorType";
            // Just members of objects may go. In a list the position counts, so nothing is dropped
            // there.
            if (value.IsObject() && !isNumber && IsNothing(item)) continue;
            text += (text.empty() ? "" : ", ") + (key.empty() ? "" : "\"" + key + "\": ") + Inline(item);
        }
        return value.IsObject() ? "{" + text + "}" : "[" + text + "]";
    }
    // Pads each cell to the longest one so that columns line up. With a width of 3, the cells 1,
    // 12, 3, 4 give a row "1,  12, 3," and a row "4". The width must not be 0 once there are
    // cells, as it divides the index.
    std::string Cells(std::vector<std::string> cells, const std::string& indent, const std::string& end) const {
        size_t longest = 0;
        for (const auto& cell : cells) longest = std::max(longest, cell.size());
        std::string text = "[";
        for (size_t i = 0; i < cells.size(); ++i) {
            const bool isFirst = i % static_cast<size_t>(width) == 0, isLast = i + 1 == cells.size();
            const bool endsRow = isLast || (i + 1) % static_cast<size_t>(width) == 0;
            text += (isFirst ? "\n" + indent : " ") + cells[i] + (isLast ? "" : ",");
            // The last cell of a row gets no padding, so that no line ends with blanks.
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
        // The bracket comes with the first entry, so an empty list can be told by the empty text
        // and is written as [].
        std::string text;
        for (const auto& item : list) text += (text.empty() ? "[\n    " : ",\n    ") + print(item);
        return text.empty() ? "[]" : text + "\n  ]";
    }

    int width;
};

// Walks through the file with what the editor showed of it and shows now, and puts it together again.
class Changer {
public:
    // Keeps references to all three, so they must outlive it. New cells are laid out in the width
    // that the board has now, not in that of the file.
    Changer(const std::string& source, const JsonNode& was, const JsonNode& is)
        : source(source), was(was), is(is), writer(static_cast<int>(is["width"].Integer())) {}

    std::string Change() {
        const auto all = Scanner(source).Scan();
        // Has to be set before Object runs, because Join recognises the file's own object by it.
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
        // The search for the comma begins behind the previous item, so a comma inside that item's
        // text cannot be taken for it.
        const size_t begin = item ? source.find(',', place.items[item - 1].end) + 1 : place.begin + 1;
        return source.substr(begin, place.BeginOf(item) - begin);
    }

    // The parts with the blanks that they had. New ones get those of the last item.
    std::string Join(const Place& place, const std::vector<Part>& parts) const {
        const size_t count = place.items.size();
        // An empty file object has no layout to follow, so its members go on lines of their own,
        // indented by two.
        const bool isNew = place.begin == root && !count;
        const std::string first = count ? Gap(place, 0) : isNew ? "\n  " : "";
        // The last item's gap is taken rather than the first's, since the first follows the
        // bracket. With a single item, its line break is reused if it has one; otherwise a blank
        // must do.
        const std::string usual = count > 1 ? Gap(place, count - 1) : Contains(first, '\n') ? first : " ";
        std::string text(1, place.kind);
        for (size_t i = 0; i < parts.size(); ++i) {
            const auto& [part, from] = parts[i];
            // Whatever comes first gets the blanks behind the bracket, even if it was further down
            // before. If 1 is removed from [1, 2, 3], the 2 loses its blank and the result is [2,
            // 3]. The file's first item, moved back by a new one, gets the usual gap.
            text += i == 0 ? first : "," + (from > 0 ? Gap(place, static_cast<size_t>(from)) : usual);
            text += part;
        }
        // The tail runs from the last old item to the closing bracket, with its line break and
        // indent, even when that last item itself is gone.
        const size_t end = count ? place.items.back().end : place.end - 1;
        return text + (isNew ? "\n" : "") + source.substr(end, place.end - end);
    }

    // Takes the smallest change that will do: a copy if nothing changed, a walk into objects and
    // lists that kept their kind, and new text for the rest. An empty "above" means that the value
    // stands directly in the file's object.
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
            // At the top, a value that a new level has as well need not be written. Numbers are
            // the exception and are written even then.
            return isRoot && !now[key].IsNumber() && now[key] == nothing[key];
        };
        std::vector<Part> parts, added;
        for (size_t i = 0; i < place.items.size(); ++i) {
            const auto& key = place.keys[i];
            // A member that was changed back to the default leaves the file. One that had the
            // default all along stays, because it was not changed.
            if (!(before[key] == now[key]) && isUsual(key)) continue;
            // From the key up to the value, so the blanks around the colon stay as they were.
            const auto label = source.substr(place.begins[i], place.items[i].begin - place.begins[i]);
            parts.push_back({label + Value(place.items[i], before[key], now[key], key, name), static_cast<int>(i)});
        }
        // Adds what the file lacks, but just if it changed since it was shown. Without that check,
        // members that the editor fills in by itself would get into the file with the first save.
        for (const auto& key : now.Keys())
            if (!place.Find(key) && !(before[key] == now[key]) && !isUsual(key))
                added.push_back({Format("\"{0}\": ", key) + writer.Value(now[key], key, isRoot)});
        // Stable, so members of equal rank keep the order in which the level names them.
        std::ranges::stable_sort(added, {}, [](const Part& part) { return Rank(part.text); });
        // All files end with the same line. A new one after it would change that, too.
        parts.insert(isRoot && !parts.empty() ? parts.end() - 1 : parts.end(), added.begin(), added.end());
        return Join(place, parts);
    }
    static size_t Rank(std::string_view member) {
        // The closing quotes belong to the comparison, so a longer key with the same start does
        // not match. The empty entry at index 6 holds the place of all keys not listed: behind the
        // layers, before the last one.
        constexpr std::array order{"\"width\"",   "\"height\"", "\"mode\"", "\"limit\"",
                                   "\"targets\"", "\"layers\"", "\"\"",     "\"itemBoosterConfig\""};
        for (size_t i = 0; i < order.size(); ++i)
            if (member.starts_with(order[i])) return i;
        return order.size() - 2;
    }

    std::string List(const Place& place, const JsonNode& before, const JsonNode& now, std::string_view key,
                     std::string_view above) const {
        constexpr std::array ordered{"ropeCells", "buttonChainCells", "phoneCells", "presetPlaneTargets", "bodies"};
        constexpr std::array byPosition{"creators", "difficultyConfig", "subAreas", "prePlacedElement", "wormHole"};
        // Names and numbers may come twice, and their order counts.
        const bool isOrdered = Contains(ordered, key) || (!now[0].IsObject() && key != "dropOnlyElements");
        // Such lists are written anew as a whole, and so is one that became empty.
        if (isOrdered || !now.Count()) return writer.Value(now, key, above.empty());
        return Join(place, Contains(byPosition, key) ? ByPosition(place, before, now, key)
                                                     : ByIdentity(place, before, now, key));
    }
    std::string New(const JsonNode& item, std::string_view key) const {
        return key == "layers" ? writer.Layer(item) : Writer::Inline(item);
    }
    // An entry that changed is walked into if it is an object in the file and now, so that its
    // untouched members keep their text. The list's key goes along as the name, by which Value
    // knows the lists of a layer.
    Part Item(const Place& place, int index, const JsonNode& before, const JsonNode& now, std::string_view key) const {
        const auto& item = place.items[static_cast<size_t>(index)];
        if (before == now) return {Copy(item), index};
        return {item.kind == '{' && now.IsObject() ? Object(item, before, now, key) : New(now, key), index};
    }

    std::vector<Part> ByPosition(const Place& place, const JsonNode& before, const JsonNode& now,
                                 std::string_view key) const {
        const int count = static_cast<int>(place.items.size());
        std::vector<Part> parts;
        for (int i = 0; i < std::max(count, now.Count()); ++i) {
            // Gone is what was shown and is no more. With 5 entries in the file, 3 shown before
            // and 2 now, the entry at index 2 goes, while those at 3 and 4 were never shown and
            // stay.
            const bool isGone = i >= now.Count() && i < before.Count();
            if (!isGone) parts.push_back(i < count ? Item(place, i, before[i], now[i], key) : Part{New(now[i], key)});
        }
        return parts;
    }

    // What the editor does not know of stays.
    std::vector<Part> ByIdentity(const Place& place, const JsonNode& before, const JsonNode& now,
                                 std::string_view key) const {
        // Stands for an entry that was not found. It is static because find hands out a reference
        // to it.
        static const JsonNode none;
        const auto find = [key](const JsonNode& list, const std::string& id) -> const JsonNode& {
            const auto found = std::ranges::find_if(list, [&](const auto& item) { return Identity(item, key) == id; });
            return found == list.end() ? none : *found;
        };
        std::vector<Part> parts;
        std::vector<std::string> known;
        for (int i = 0; i < static_cast<int>(place.items.size()); ++i) {
            // The identity is taken from the file's own entry, not from its index, because the
            // shown list may have another order or lack entries.
            const auto item = JsonNode::Parse(Copy(place.items[static_cast<size_t>(i)]));
            known.push_back(Identity(item, key));
            const JsonNode &wasItem = find(before, known.back()), &isItem = find(now, known.back());
            // Leaves out just what was shown before and is not now. An entry that neither list has
            // is compared as none with none, and so is copied.
            if (isItem || !wasItem) parts.push_back(Item(place, i, wasItem, isItem, key));
        }
        for (const auto& item : now) {
            const auto id = Identity(item, key);
            // An entry that was shown before in the same form, though the file has none like it,
            // is not an edit and stays out.
            if (!Contains(known, id) && !(find(before, id) == item)) parts.push_back({New(item, key)});
        }
        return parts;
    }
    // An entry of the list can be found again by this.
    static std::string Identity(const JsonNode& item, std::string_view key) {
        static const std::map<std::string_view, std::string_view> names{
            {"layers", "layer"},
            {"targets", "name"},
            {"dropElementCountConfig", "elementGroupName"},
            {"decorationAreaList", "index"},
            {"ropeList", "ropeIndex"},
            {"phoneList", "phoneIndex"},
            {"buttonChainListDatas", "buttonChainListIndex"},
            {"LampChainListDatas", "buttonChainListIndex"},
            {"elements", "k"},
            {"rulers", "head"}};
        // A position comes before the table of names: x 3 and y 4 give "3,4".
        if (item["x"]) return item["x"].Print() + "," + item["y"].Print();
        const auto name = names.find(key);
        // Without a name in the table the whole entry is its identity. A changed one then counts
        // as one removed and one new.
        return (item.IsObject() && name != names.end() ? item[name->second] : item).Print();
    }

    // A painted cell keeps its column, so that its line alone changes.
    std::string Cells(const Place& place, const JsonNode& before, const JsonNode& now, bool isTop) const {
        const int oldWidth = static_cast<int>(was["width"].Integer()), width = static_cast<int>(is["width"].Integer());
        const int oldHeight = static_cast<int>(was["height"].Integer());
        // Cells can be matched with the file just if it has one for each cell of the old board.
        const bool isKnown = static_cast<int>(place.items.size()) == oldWidth * oldHeight;
        // With the same shape, the old text is copied from change to change and only the changed
        // cells are put in between.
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
                // The last cell of a line has no column to keep, and neither has one whose gap is
                // not a comma and blanks. There the gap is copied as it is.
                if (!gap.starts_with(", ") || Contains(gap, '\n')) continue;
                const size_t column = cell.end - cell.begin + gap.size();
                // The new cell fills the room of the old one with its gap. If "1,  " takes 4
                // characters, 12 becomes "12, " and still takes 4; 123 needs 5 and pushes its line
                // by one. One blank is the least.
                text += "," + std::string(std::max(column, value.size() + 2) - value.size() - 1, ' ');
                at = next;
            }
            return text + source.substr(at, place.end - at);
        }
        // On a board of another shape the layout is made anew, but a cell with the same value at
        // the same x and y keeps its words. From width 3 to 4, the cell 5 lies at x 1, y 1 and was
        // cell 4 before.
        std::vector<std::string> cells = Writer::Texts(now);
        for (int i = 0; i < now.Count() && isKnown; ++i) {
            const int x = i % width, y = i / width, old = x + y * oldWidth;
            // Without the check of x, a new column would be compared with the start of the next
            // old row.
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

}  // namespace

// The source has to be valid JSON with an object at its top.
std::string ChangedText(const std::string& source, const JsonNode& was, const JsonNode& is) {
    return Changer(source, was, is).Change();
}

}  // namespace NMatch3Editor
