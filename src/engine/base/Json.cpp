/*
 * Holds JSON as a tree of nodes, prints it and reads it back. A number is kept as its text, so one
 * that was read is printed with the same digits and converted only when asked for. An object has
 * two parallel lists, keys[i] naming nodes[i], which every change has to keep in step; an array
 * uses the nodes alone. JsonPrinter walks the tree into one growing buffer, and JsonReader
 * descends through the text with one position that its methods share. Each printer or reader
 * serves for a single document.
 */
#include "engine/base/Json.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <cstdint>
#include <cstring>
#include <iterator>
#include <utility>

#include "engine/base/Text.h"

const JsonNode::Content JsonNode::nothing;
// A look-up that finds nothing answers with a reference to this, so a chain such as node["a"]["b"]
// works even when "a" is missing.
static const JsonNode none;
static const std::string noText;

JsonNode::JsonNode(long long number) : kind(Kind::Integer), text(NumberText(number)) {}

template <class N>
static std::string RealText(N number) {
    if (!std::isfinite(number)) return "0.0";  // JSON has no such number
    std::string text = NumberText(number);
    if (text.find_first_of(".e") == std::string::npos) text += ".0";  // it stays a real when read back
    return text;
}
JsonNode::JsonNode(float number) : kind(Kind::Real), text(RealText(number)) {}
JsonNode::JsonNode(double number) : kind(Kind::Real), text(RealText(number)) {}

int JsonNode::IndexOf(std::string_view key, int likely) const {
    const auto& keys = Keys();
    const int count = static_cast<int>(keys.size());
    // Goes once around the keys from `likely`: with 4 keys and likely 3 the order is 3, 0, 1, 2.
    // `likely` may equal the count, which starts at 0, but must not exceed it.
    for (int i = 0; i < count; ++i) {
        const int at = likely + i < count ? likely + i : likely + i - count;
        if (keys[at] == key) return at;
    }
    return -1;
}

const JsonNode& JsonNode::operator[](std::string_view key) const& { return (*this)[IndexOf(key)]; }
const JsonNode& JsonNode::operator[](int index) const& { return index >= 0 && index < Count() ? Nodes()[index] : none; }

// The pointer leads into the vector of nodes: adding or removing one can make it invalid.
JsonNode* JsonNode::Find(std::string_view key) {
    const int index = IndexOf(key);
    return index < 0 ? nullptr : &Nodes()[index];
}

void JsonNode::Reserve(int count) {
    if (IsObject()) Filled().keys.reserve(count);
    Filled().nodes.reserve(count);
}

void JsonNode::Add(std::string_view key, JsonNode value) {
    // Neither key nor value is added then, which keeps the lists equally long. Whether the key is
    // there already is not checked; Set replaces.
    if (!value) return;
    Filled().keys.emplace_back(key);
    content->nodes.push_back(std::move(value));
}

// A value that tests as false changes nothing, so the old entry stays. Otherwise the entry moves
// to the end: setting "a" in {a, b} gives {b, a}.
void JsonNode::Set(std::string_view key, JsonNode value) {
    if (!value) return;
    std::string name(key);  // the key may be one of ours
    Remove(name);
    Add(name, std::move(value));
}

bool JsonNode::Remove(std::string_view key) {
    const int index = IndexOf(key);
    if (index < 0) return false;
    content->keys.erase(content->keys.begin() + index);
    content->nodes.erase(content->nodes.begin() + index);
    return true;
}

// Entries of `other` win. Ours that it lacks are moved together at the front, then all of its own
// follow: {a:1, b:2} with {b:3, c:4} keeps a, drops our b and ends as {a:1, b:3, c:4}. Values are
// replaced whole, not merged in depth.
void JsonNode::Merge(JsonNode other) {
    auto& [keys, nodes] = Filled();
    size_t kept = 0;
    int next = 0;  // both mostly have their keys in the same order
    for (size_t i = 0; i < keys.size(); ++i) {
        const int index = other.IndexOf(keys[i], next);
        if (index >= 0) {
            next = index + 1;
        } else {
            if (kept != i) keys[kept] = std::move(keys[i]), nodes[kept] = std::move(nodes[i]);
            ++kept;
        }
    }
    keys.resize(kept);
    nodes.resize(kept);
    std::move(other.Filled().keys.begin(), other.content->keys.end(), std::back_inserter(keys));
    std::move(other.content->nodes.begin(), other.content->nodes.end(), std::back_inserter(nodes));
}

void JsonNode::Add(JsonNode element) {
    if (element) Filled().nodes.push_back(std::move(element));
}

const std::string& JsonNode::Text() const { return kind == Kind::Text ? text : noText; }

// A real gives the default, even 2.0; Number takes both kinds.
long long JsonNode::Integer(long long otherwise) const {
    if (kind == Kind::Integer) ParseNumber(text, otherwise);
    return otherwise;
}

double JsonNode::Number(double otherwise) const {
    if (IsNumber()) ParseNumber(text, otherwise);
    return otherwise;
}

bool JsonNode::Bool(bool otherwise) const { return IsBool() ? kind == Kind::True : otherwise; }

// Printing ------------------------------------------------------------------------------------------

class JsonPrinter {
public:
    explicit JsonPrinter(bool isIndented) : isIndented(isIndented) {}

    std::string Print(const JsonNode& node) {
        Node(node, 0);
        out.resize(used);
        return std::move(out);
    }

private:
    std::string out;  // mostly longer than what is written so far
    size_t used = 0;
    bool isIndented;

    // Makes room for `length` more characters without counting them as written: the caller moves
    // `used` on. The pointer holds until the next call, which may move the buffer. With a size of
    // 100, 90 used and 30 wanted, it grows to 200.
    char* Room(size_t length) {
        if (used + length > out.size()) out.resize(std::max(out.size() * 2, used + length));
        return out.data() + used;
    }
    void Put(char c) {
        *Room(1) = c;
        ++used;
    }
    void Put(std::string_view text) {
        text.copy(Room(text.size()), text.size());
        used += text.size();
    }

    void Text(std::string_view text) {
        char* at = Room(text.size() * 6 + 10);  // if all of it were written as \u0000, and eight blanks
        *at++ = '"';
        text.copy(at, text.size());
        // The text is copied first and tested in place, eight bytes at a time. The blanks fill up
        // the last step: with 11 bytes the second step sees 3 of them and 5 blanks, which pass as
        // plain, instead of leftovers in the buffer.
        std::fill_n(at + text.size(), 8, ' ');
        bool isPlain = true;
        for (size_t i = 0; i < text.size(); i += 8) isPlain &= IsPlain(at + i);
        if (isPlain)
            at += text.size();
        else
            for (const char c : text) at = Character(at, c);
        *at++ = '"';
        used = at - out.data();
    }

    // Whether none of eight characters needs escaping, asked of all at once: the top bit of a byte tells.
    static bool IsPlain(const char* eight) {
        constexpr std::uint64_t each = ~0ull / 255;
        std::uint64_t c;
        std::memcpy(&c, eight, 8);
        // Subtracting sets a byte's top bit if it was below the limit, and `~c` leaves out bytes
        // that had it set before, so UTF-8 passes. 0x0A - 0x20 gives 0xEA, which is marked; 0x41 -
        // 0x20 gives 0x21, which is not. A borrow can wrongly mark the next byte, but only after a
        // rightful mark, so the answer for all eight holds. XOR turns the character sought into 0,
        // the one value below 1.
        const auto isBelow = [](std::uint64_t c, std::uint64_t limit) { return (c - each * limit) & ~c; };
        return !((isBelow(c, ' ') | isBelow(c ^ each * '"', 1) | isBelow(c ^ each * '\\', 1)) & each * 0x80);
    }

    static char* Character(char* at, char c) {
        if (static_cast<unsigned char>(c) >= ' ' && c != '"' && c != '\\') {
            *at++ = c;
            return at;
        }
        *at++ = '\\';
        // Paired by position: a line break has index 2 in `known`, and its letter n has index 2 in
        // `letters`.
        constexpr std::string_view known = "\"\\\n\r\t", letters = "\"\\nrt";
        const size_t index = known.find(c);
        if (index != std::string_view::npos) {
            *at++ = letters[index];
            return at;
        }
        constexpr char digits[] = "0123456789abcdef";
        for (const char digit : {'u', '0', '0', digits[c >> 4], digits[c & 15]}) *at++ = digit;
        return at;
    }

    void NewLine(int depth) {
        Put('\n');
        for (; depth > 0; --depth) Put("  ");
    }

    void Node(const JsonNode& node, int depth) {
        switch (node.GetKind()) {
            case JsonNode::Kind::None:
                return Put("null");
            case JsonNode::Kind::Text:
                return Text(node.RawText());
            case JsonNode::Kind::Integer:
            case JsonNode::Kind::Real:
                return Put(node.RawText());
            case JsonNode::Kind::True:
                return Put("true");
            case JsonNode::Kind::False:
                return Put("false");
            default:
                break;
        }
        const bool isObject = node.IsObject();
        const std::string* key = node.Keys().data();
        Put(isObject ? '{' : '[');
        bool isFirst = true;
        for (const JsonNode& inner : node) {
            if (!std::exchange(isFirst, false)) Put(',');
            if (isIndented) NewLine(depth + 1);
            if (isObject) {
                Text(*key++);
                Put(isIndented ? ": " : ":");
            }
            Node(inner, depth + 1);
        }
        // Still first after the loop means empty: {} and [] stay on one line.
        if (isIndented && !isFirst) NewLine(depth);
        Put(isObject ? '}' : ']');
    }
};

std::string JsonNode::Print(bool isIndented) const { return JsonPrinter(isIndented).Print(*this); }

// Reading -------------------------------------------------------------------------------------------

class JsonReader {
public:
    explicit JsonReader(std::string_view json) : json(json) {
        if (json.starts_with("\xEF\xBB\xBF")) at = 3;
    }

    JsonNode ReadDocument(std::string* error) {
        JsonNode node;
        const bool isRead = Value(node, 0) && (SkipBlanks(), at == json.size() || Fail("more text follows the value"));
        if (isRead) return node;
        if (error) {
            const size_t line = std::count(json.begin(), json.begin() + std::min(at, json.size()), '\n') + 1;
            *error = "line " + std::to_string(line) + ": " + problem;
        }
        return {};
    }

private:
    static constexpr int maxDepth = 200;

    std::string_view json;
    size_t at = 0;
    const char* problem = "";

    bool Fail(const char* what) {
        if (!*problem) problem = what;
        return false;
    }
    // The end reads as '\0', which fits no rule of the syntax, so callers need no check of their
    // own.
    char Peek() const { return at < json.size() ? json[at] : '\0'; }
    void SkipBlanks() {
        while (at < json.size() && (json[at] == ' ' || json[at] == '\n' || json[at] == '\r' || json[at] == '\t')) ++at;
    }
    bool Take(std::string_view word) {
        if (json.substr(at, word.size()) != word) return Fail("unknown word");
        at += word.size();
        return true;
    }

    bool Value(JsonNode& node, int depth) {
        // Each level is a recursion, so this bounds the stack: the outermost value has depth 0,
        // and one at depth 201 fails.
        if (depth > maxDepth) return Fail("nested too deeply");
        SkipBlanks();
        if (at == json.size()) return Fail("the text ends too early");
        switch (json[at]) {
            case '{':
                return Members(node, depth);
            case '[':
                return Elements(node, depth);
            case '"':
                node.kind = JsonNode::Kind::Text;
                return Text(node.text);
            case 't':
                node.kind = JsonNode::Kind::True;
                return Take("true");
            case 'f':
                node.kind = JsonNode::Kind::False;
                return Take("false");
            case 'n':
                return Take("null");
            default:
                return Number(node);
        }
    }

    // Finished keys and values wait on a stack for the end of their object, which then takes them in one go.
    std::vector<std::string> waitingKeys;
    std::vector<JsonNode> waitingNodes;

    template <class T>
    static void Take(std::vector<T>& from, size_t first, std::vector<T>& to) {
        const auto begin = from.begin() + static_cast<std::ptrdiff_t>(first);
        to.assign(std::make_move_iterator(begin), std::make_move_iterator(from.end()));
        from.erase(begin, from.end());
    }

    bool Members(JsonNode& node, int depth) {
        const size_t firstKey = waitingKeys.size(), firstNode = waitingNodes.size();
        node.kind = JsonNode::Kind::Object;
        ++at;
        SkipBlanks();
        if (Peek() == '}') return ++at, true;
        for (;;) {
            SkipBlanks();
            // This also meets what follows a comma, so {"a":1,} is refused.
            if (Peek() != '"') return Fail("a key is expected");
            std::string key;
            if (!Text(key)) return false;
            waitingKeys.push_back(std::move(key));
            SkipBlanks();
            if (Peek() != ':') return Fail("':' is expected");
            ++at;
            JsonNode value;
            if (!Value(value, depth + 1)) return false;
            waitingNodes.push_back(std::move(value));
            SkipBlanks();
            const char c = Peek();
            if (c != ',' && c != '}') return Fail("',' or '}' is expected");
            ++at;
            if (c == ',') continue;
            // Not through Add, which would drop values that test as false. Duplicate keys stay as
            // well, and a look-up finds the first.
            Take(waitingKeys, firstKey, node.Filled().keys);
            Take(waitingNodes, firstNode, node.Filled().nodes);
            return true;
        }
    }

    bool Elements(JsonNode& node, int depth) {
        // In {"a":1,"b":[2,3]} the array starts with the 1 waiting, so `first` is 1. The stack
        // grows to 1, 2, 3; the closing bracket takes 2 and 3 off, and Members then pushes the
        // finished array after the 1.
        const size_t first = waitingNodes.size();
        node.kind = JsonNode::Kind::Array;
        ++at;
        SkipBlanks();
        if (Peek() == ']') return ++at, true;
        for (;;) {
            JsonNode value;
            if (!Value(value, depth + 1)) return false;
            waitingNodes.push_back(std::move(value));
            SkipBlanks();
            const char c = Peek();
            if (c != ',' && c != ']') return Fail("',' or ']' is expected");
            ++at;
            if (c == ',') continue;
            Take(waitingNodes, first, node.Filled().nodes);
            return true;
        }
    }

    bool Number(JsonNode& node) {
        const size_t from = at;
        const auto digits = [this] {
            const size_t first = at;
            while (Peek() >= '0' && Peek() <= '9') ++at;
            return at > first;
        };
        // Integer unless a point or an exponent follows: 1e3 is a real. Leading zeros pass. Only
        // the form is checked here, not whether the number fits a type.
        node.kind = JsonNode::Kind::Integer;
        if (Peek() == '-') ++at;
        if (!digits()) return Fail("a value is expected");
        if (Peek() == '.') {
            node.kind = JsonNode::Kind::Real;
            ++at;
            if (!digits()) return Fail("a digit is expected");
        }
        if (Peek() == 'e' || Peek() == 'E') {
            node.kind = JsonNode::Kind::Real;
            ++at;
            if (Peek() == '+' || Peek() == '-') ++at;
            if (!digits()) return Fail("a digit is expected");
        }
        node.text = json.substr(from, at - from);
        return true;
    }

    bool Text(std::string& text) {
        unsigned char all = 0;  // the highest bit tells whether there is more than ASCII
        // Starts behind the opening quote. Each round appends one run of characters as they are,
        // then handles the quote or the escape that ended it. Raw line breaks pass.
        for (++at;;) {
            const size_t from = at;
            while (at < json.size() && json[at] != '"' && json[at] != '\\') all |= json[at++];
            text.append(json, from, at - from);
            if (at == json.size()) return Fail("a text does not end");
            if (json[at++] == '"') {
                if (all & 0x80) text = ValidUtf8(std::move(text));
                return true;
            }
            switch (const char c = Peek(); ++at, c) {
                case 'n':
                    text += '\n';
                    break;
                case 'r':
                    text += '\r';
                    break;
                case 't':
                    text += '\t';
                    break;
                case 'b':
                    text += '\b';
                    break;
                case 'f':
                    text += '\f';
                    break;
                case '"':
                case '\\':
                case '/':
                    text += c;
                    break;
                case 'u': {
                    unsigned unit = 0, low = 0;
                    if (!Unit(unit)) return Fail("a bad \\u");
                    char32_t character = unit;
                    if (unit >= 0xD800 && unit < 0xDC00 && json.substr(at, 2) == "\\u") {
                        // If no second half follows, reading returns to here and the next escape
                        // counts for itself.
                        const size_t before = at;
                        at += 2;
                        if (Unit(low) && low >= 0xDC00 && low < 0xE000)
                            character = 0x10000 + ((unit & 0x3FF) << 10) + (low & 0x3FF);
                        else
                            at = before;
                    }
                    AppendUtf8(text, character);
                    break;
                }
                default:
                    return Fail("an unknown character after '\\'");
            }
        }
    }

    bool Unit(unsigned& unit) {
        const auto digits = json.substr(std::min(at, json.size()), 4);
        const auto end = digits.data() + digits.size();
        // Fewer than four characters, or a stop before their end as in 12g4, are refused with `at`
        // unmoved.
        if (digits.size() < 4 || std::from_chars(digits.data(), end, unit, 16).ptr != end) return false;
        at += 4;
        return true;
    }
};

JsonNode JsonNode::Parse(std::string_view json, std::string* error) { return JsonReader(json).ReadDocument(error); }
