/*
 * Turns marked-up text into plain UTF-32 characters and a list of styles, with an index that ties
 * each character to its style. Parse walks from one "<" to the next, keeps a stack of open tags,
 * and starts a new style whenever a tag opens or closes. What Open and Closed do not recognise
 * goes into the text as it stands. ParseColor serves the colour tag and can be used alone; it
 * takes names in any case and hex digits.
 */
#include "engine/text/RichText.h"

#include "engine/base/Text.h"

bool ParseColor(std::string_view text, Color& color) {
    static constexpr struct {
        std::string_view name;
        unsigned value;
    } names[] = {
        {"aqua", 0x00ffffff},    {"black", 0x000000ff},    {"blue", 0x0000ffff},      {"brown", 0xa52a2aff},
        {"cyan", 0x00ffffff},    {"darkblue", 0x0000a0ff}, {"fuchsia", 0xff00ffff},   {"gray", 0x808080ff},
        {"green", 0x008000ff},   {"grey", 0x808080ff},     {"lightblue", 0xadd8e6ff}, {"lime", 0x00ff00ff},
        {"magenta", 0xff00ffff}, {"maroon", 0x800000ff},   {"navy", 0x000080ff},      {"olive", 0x808000ff},
        {"orange", 0xffa500ff},  {"purple", 0x800080ff},   {"red", 0xff0000ff},       {"silver", 0xc0c0c0ff},
        {"teal", 0x008080ff},    {"white", 0xffffffff},    {"yellow", 0xffff00ff},    {"clear", 0x00000000},
    };
    // Values hold red in the highest byte and alpha in the lowest: 0xffa500ff becomes 1, 165/255,
    // 0 and 1. The result is true so that callers can return it directly.
    const auto set = [&](unsigned value) {
        const auto part = [value](int shift) { return static_cast<float>(value >> shift & 255) / 255; };
        color = {part(24), part(16), part(8), part(0)};
        return true;
    };
    if (!text.starts_with('#')) {
        for (const auto& known : names)
            if (SameIgnoringCase(known.name, text)) return set(known.value);
        return false;
    }
    unsigned value = 0;
    for (const char c : text.substr(1)) {
        // Setting bit 32 turns capital letters into small ones, so "A" and "a" both give 10.
        const int digit = c >= '0' && c <= '9'                 ? c - '0'
                          : (c | 32) >= 'a' && (c | 32) <= 'f' ? (c | 32) - 'a' + 10
                                                               : -1;
        if (digit < 0) return false;
        // The size includes the "#", so up to five means three or four digits. In "#f80" they
        // become ff, 88 and 00, as 15 * 17 = 255 and 8 * 17 = 136.
        const bool isShort = text.size() <= 5;  // each digit stands for two
        value = isShort ? value << 8 | static_cast<unsigned>(digit * 17) : value << 4 | static_cast<unsigned>(digit);
    }
    // Three or six digits lack alpha and get 255. Other lengths are refused here, after the loop,
    // where surplus digits have merely been shifted out.
    switch (text.size() - 1) {
        case 3:
        case 6:
            return set(value << 8 | 255);
        case 4:
        case 8:
            return set(value);
        default:
            return false;
    }
}

namespace {

// The first five stand in the same order as the names in Closed, which casts a place in its list
// to a Tag.
enum class Tag { Bold, Italic, Size, Color, Link, None };

// The tag between "<" and ">"; its value is applied to the style. None when it is no tag of ours.
Tag Open(std::string_view tag, RichText::Style& style) {
    if (tag == "b") return style.isBold = true, Tag::Bold;
    if (tag == "i") return style.isItalic = true, Tag::Italic;
    const size_t sign = tag.find('=');
    if (sign == std::string_view::npos) return Tag::None;
    const std::string_view name = tag.substr(0, sign);
    std::string_view value = Trimmed(tag.substr(sign + 1));
    if (value.size() > 1 && value.front() == '"' && value.back() == '"') value = value.substr(1, value.size() - 2);
    // Zero is refused because it means the label's own size. The style may have been changed even
    // though the tag is refused, so the caller must drop its copy then.
    if (name == "size" && ParseNumber(value, style.size) && style.size > 0) return Tag::Size;
    if (name == "color" && ParseColor(value, style.color)) return style.hasColor = true, Tag::Color;
    if (name == "link") return style.link = value, Tag::Link;
    return Tag::None;
}

Tag Closed(std::string_view tag) {
    static constexpr std::string_view names[] = {"/b", "/i", "/size", "/color", "/link"};
    for (int i = 0; i < 5; ++i)
        if (tag == names[i]) return static_cast<Tag>(i);
    return Tag::None;
}

}  // namespace

RichText RichText::Parse(std::string_view text, bool hasTags) {
    RichText result;
    result.styles.emplace_back();
    if (!hasTags || text.find('<') == std::string_view::npos) {
        result.characters = ToUtf32(text);
        // The indices are filled with zeros, which is the label's own style.
        result.styleOf.resize(result.characters.size());
        return result;
    }
    struct Opened {
        Tag tag;
        Style style;  // with this tag and all before it
    };
    // The bottom entry has no tag and is not popped, so there is an outer style to return to.
    std::vector<Opened> open{{Tag::None, {}}};
    const auto add = [&](std::string_view part) {
        result.characters += ToUtf32(part);
        // Characters added since the last call get the newest style; the earlier ones keep theirs.
        result.styleOf.resize(result.characters.size(), static_cast<unsigned short>(result.styles.size() - 1));
    };
    for (size_t at = 0; at < text.size();) {
        const size_t start = std::min(text.find('<', at), text.size());
        add(text.substr(at, start - at));
        at = start;
        const size_t end = text.find('>', at);
        if (end == std::string_view::npos) {
            add(text.substr(at));
            break;
        }
        const std::string_view tag = text.substr(at + 1, end - at - 1);
        Style style = open.back().style;
        // A closing tag counts just for the innermost open one. In "<b><i>x</b>" the "</b>" does
        // not match the italic and is shown as text.
        if (const Tag closed = Closed(tag); closed != Tag::None && open.back().tag == closed) {
            open.pop_back();
            style = open.back().style;
        } else if (const Tag opened = Open(tag, style); opened != Tag::None) {
            open.push_back({opened, style});
        } else {
            // In "1 < 2 <b>x</b>" the first "<" reaches to the ">" of "<b>" and makes no tag.
            // Taking that one character as text lets the next round find "<b>".
            add(text.substr(at, 1));  // what follows may still hold a tag
            ++at;
            continue;
        }
        // Closing also adds a style, a copy of the outer one, since add gives out the last in the
        // list.
        result.styles.push_back(std::move(style));
        at = end + 1;
    }
    return result;
}
