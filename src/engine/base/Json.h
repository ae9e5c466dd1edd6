#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

// The JSON object model of saves, server payloads, levels and assets. A value: copies share nothing.
// Keys keep their order, and a key that is set again moves to the end. Numbers are kept as the text they
// were written with.
class JsonNode {
public:
    enum class Kind : unsigned char { None, Text, Integer, Real, True, False, Object, Array };

    JsonNode() = default;  // none: tests as false, adding it adds nothing
    JsonNode(const JsonNode& other) : kind(other.kind), text(other.text) {
        if (other.content) content = std::make_unique<Content>(*other.content);
    }
    JsonNode(JsonNode&&) noexcept = default;
    JsonNode& operator=(const JsonNode& other) { return *this = JsonNode(other); }
    JsonNode& operator=(JsonNode&&) noexcept = default;
    JsonNode(std::string_view text) : kind(Kind::Text), text(text) {}
    JsonNode(std::string text) : kind(Kind::Text), text(std::move(text)) {}
    JsonNode(const char* text) : kind(Kind::Text), text(text) {}
    JsonNode(long long number);
    template <class N>
    requires(std::is_integral_v<N> && !std::is_same_v<N, bool>) JsonNode(N number)
        : JsonNode(static_cast<long long>(number)) {}
    JsonNode(float number);
    JsonNode(double number);
    JsonNode(bool value) : kind(value ? Kind::True : Kind::False) {}
    static JsonNode Object() { return JsonNode(Kind::Object); }
    static JsonNode Array() { return JsonNode(Kind::Array); }

    // A text that is not JSON gives none. `error` then says what is wrong where.
    static JsonNode Parse(std::string_view json, std::string* error = nullptr);
    std::string Print(bool isIndented = false) const;

    explicit operator bool() const { return kind != Kind::None; }
    bool IsObject() const { return kind == Kind::Object; }
    bool IsArray() const { return kind == Kind::Array; }
    bool IsText() const { return kind == Kind::Text; }
    bool IsNumber() const { return kind == Kind::Integer || kind == Kind::Real; }
    bool IsBool() const { return kind == Kind::True || kind == Kind::False; }
    Kind GetKind() const { return kind; }

    // Objects. Every look-up answers none for an absent key and for a node of another kind.
    bool Has(std::string_view key) const { return IndexOf(key) >= 0; }
    int IndexOf(std::string_view key, int likely = 0) const;  // -1: absent. `likely`: where to look first
    const JsonNode& operator[](std::string_view key) const&;
    const JsonNode& operator[](const char* key) const& { return (*this)[std::string_view(key)]; }
    JsonNode* Find(std::string_view key);
    void Reserve(int count);                         // room for so many entries or elements
    void Add(std::string_view key, JsonNode value);  // without a look-up: the caller knows that the key is new
    void Set(std::string_view key, JsonNode value);
    bool Remove(std::string_view key);
    void Merge(JsonNode other);  // sets every entry of another object, in its order
    const std::vector<std::string>& Keys() const { return Inside().keys; }

    // Arrays; for objects the values in the order of Keys().
    int Count() const { return static_cast<int>(Nodes().size()); }
    const JsonNode& operator[](int index) const&;
    void Add(JsonNode element);
    const std::vector<JsonNode>& Nodes() const { return Inside().nodes; }
    std::vector<JsonNode>& Nodes() { return Filled().nodes; }
    auto begin() const { return Nodes().begin(); }
    auto end() const { return Nodes().end(); }
    // What is looked up in a temporary outlives it: for (const JsonNode& node : JsonNode::Parse(text)["mails"])
    template <class Key>
    JsonNode operator[](const Key& key) && {
        return static_cast<const JsonNode&>(*this)[key];
    }

    // Values; the default when the node is of another kind.
    const std::string& Text() const;                     // texts only
    const std::string& RawText() const { return text; }  // of texts and numbers
    long long Integer(long long otherwise = 0) const;    // whole numbers only
    double Number(double otherwise = 0) const;
    bool Bool(bool otherwise = false) const;

    bool operator==(const JsonNode& other) const {
        return kind == other.kind && text == other.text && Keys() == other.Keys() && Nodes() == other.Nodes();
    }

private:
    explicit JsonNode(Kind kind) : kind(kind) {}
    friend class JsonReader;

    // Apart, since most nodes are texts and numbers: those stay small.
    struct Content {
        std::vector<std::string> keys;
        std::vector<JsonNode> nodes;
    };
    static const Content nothing;
    const Content& Inside() const { return content ? *content : nothing; }
    Content& Filled() {
        if (!content) content = std::make_unique<Content>();
        return *content;
    }

    Kind kind = Kind::None;
    std::string text;
    std::unique_ptr<Content> content;
};
