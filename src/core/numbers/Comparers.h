/*
 * Ranks, compares and hashes basic values, with one shared instance for each comparer. The public
 * methods of the common template call the static Order, Same and Hash of the comparer class it is
 * given, which are that class's own or, where it declares none, the inherited defaults. The
 * overloads for untyped values settle the empty cases first, then unwrap both values and continue
 * in the typed ones. Whatever a comparer replaces, values that Equals accepts must get the same
 * hash.
 */
#pragma once

#include <any>
#include <array>
#include <bit>
#include <cmath>
#include <cstdint>
#include <cstring>
#include <functional>
#include <limits>
#include <stdexcept>
#include <string>
#include <type_traits>
#include <unordered_set>

#include "core/time/DateTime.h"

// Ready-made orderings, one for each basic type: IntComparer::Instance().Compare(1, 2) is negative. Each also
// tells equality and a hash, and takes untyped values, where an empty one comes first.

template <class T>
struct IComparerCommon {};

// The choice of rules is made at compile time by name hiding, without virtual calls. A replacement
// therefore has to be a static member with the same name that accepts the same arguments.
template <class T, class DefaultClass>
class DefaultComparer : public IComparerCommon<T> {
public:
    static const DefaultClass& Instance() {
        // Comparers hold no state, so one instance can serve all callers.
        static const DefaultClass instance;
        return instance;
    }

    int Compare(const T& x, const T& y) const { return DefaultClass::Order(x, y); }
    bool Equals(const T& x, const T& y) const { return DefaultClass::Same(x, y); }
    int GetHashCode(const T& obj) const { return DefaultClass::Hash(obj); }
    int operator()(const T& x, const T& y) const { return Compare(x, y); }  // for the priority queues

    int Compare(const std::any& x, const std::any& y) const {
        // An empty x against a filled y gives 0 - 1 = -1, the reverse gives 1, and two empty ones
        // give 0.
        if (!x.has_value() || !y.has_value()) return x.has_value() - y.has_value();
        // Typed returns a const T&, which fits the typed overload exactly, so this does not call
        // itself again.
        return Compare(Typed(x), Typed(y));
    }
    bool Equals(const std::any& x, const std::any& y) const {
        if (!x.has_value() || !y.has_value()) return x.has_value() == y.has_value();
        return Equals(Typed(x), Typed(y));
    }
    int GetHashCode(const std::any& obj) const { return obj.has_value() ? GetHashCode(Typed(obj)) : 0; }

protected:
    // The rules of plain types; a comparer with others declares its own.
    static int Order(const T& x, const T& y) { return x < y ? -1 : y < x ? 1 : 0; }
    static bool Same(const T& x, const T& y) { return x == y; }
    static int Hash(const T& value) {
        if constexpr (sizeof(T) <= 4)
            return static_cast<int>(value);
        else
            return Fold(static_cast<std::uint64_t>(value));
    }
    // Mixes the upper half into the lower, so that values differing only above bit 31 can still
    // differ in hash. For example, 2^32 + 5 gives 1 ^ 5 = 4.
    static int Fold(std::uint64_t bits) { return static_cast<int>(static_cast<std::uint32_t>(bits ^ bits >> 32)); }

private:
    static const T& Typed(const std::any& value) {
        // The cast needs exactly T and converts nothing: an int handed to LongComparer throws. The
        // reference points into the caller's any and lasts only as long as its content.
        const T* typed = std::any_cast<T>(&value);
        if (!typed) throw std::invalid_argument("InvalidArgumentForComparison");
        return *typed;
    }
};

struct ByteComparer : DefaultComparer<std::uint8_t, ByteComparer> {};
struct SbyteComparer : DefaultComparer<std::int8_t, SbyteComparer> {};
struct ShortComparer : DefaultComparer<std::int16_t, ShortComparer> {};
struct UshortComparer : DefaultComparer<std::uint16_t, UshortComparer> {};
struct IntComparer : DefaultComparer<std::int32_t, IntComparer> {};
struct UintComparer : DefaultComparer<std::uint32_t, UintComparer> {};
struct LongComparer : DefaultComparer<std::int64_t, LongComparer> {};
struct UlongComparer : DefaultComparer<std::uint64_t, UlongComparer> {};

struct TimeSpanComparer : DefaultComparer<TimeSpan, TimeSpanComparer> {
    static int Hash(const TimeSpan& value) { return Fold(static_cast<std::uint64_t>(value.ticks)); }
};
struct DateTimeComparer : DefaultComparer<DateTime, DateTimeComparer> {
    static int Hash(const DateTime& value) { return Fold(static_cast<std::uint64_t>(value.Ticks())); }
};

// NaN comes before every number and ranks like NaN, yet equals nothing.
template <class T, class Bits, class DefaultClass>
struct FloatComparer : DefaultComparer<T, DefaultClass> {
    static int Order(T x, T y) {
        // A NaN is neither below nor above anything, so the plain rule would rank it level with
        // every number. Here NaN against 1 gives 0 - 1 = -1, and two NaNs give 0.
        if (std::isnan(x) || std::isnan(y)) return std::isnan(y) - std::isnan(x);
        return x < y ? -1 : y < x ? 1 : 0;
    }
    static int Hash(T value) {
        // The zeros compare equal but differ in their sign bit, so hashing the bits would separate
        // them.
        if (value == 0) return 0;  // both zeros
        // NaN has many bit patterns; all of them take the hash of infinity. Fold is qualified
        // because an unqualified name is not looked up in a base that depends on template
        // parameters.
        return FloatComparer::Fold(std::bit_cast<Bits>(std::isnan(value) ? std::numeric_limits<T>::infinity() : value));
    }
};
struct SingleComparer : FloatComparer<float, std::uint32_t, SingleComparer> {};
struct DoubleComparer : FloatComparer<double, std::uint64_t, DoubleComparer> {};

// By the rules of the process's locale.
struct StringComparer : DefaultComparer<std::string, StringComparer> {
    // The result may be any negative or positive number, not just -1 or 1, and the comparison
    // stops at an embedded null character. Equality still compares the whole text, so strings that
    // rank alike can be unequal.
    static int Order(const std::string& x, const std::string& y) { return std::strcoll(x.c_str(), y.c_str()); }
    static int Hash(const std::string& value) { return Fold(std::hash<std::string>()(value)); }
};

// A decimal number: digits / 10^scale. 1.0 and 1.00 are the same number.
struct Decimal {
    __int128 digits = 0;  // below 2^96 in size
    int scale = 0;        // 0 to 28
};
struct DecimalComparer : DefaultComparer<Decimal, DecimalComparer> {
    static int Order(const Decimal& x, const Decimal& y);
    // Equality goes through Order because the same number can be stored with different digits and
    // scale.
    static bool Same(const Decimal& x, const Decimal& y) { return Order(x, y) == 0; }
    static int Hash(const Decimal& value);
};

struct Guid {
    std::uint32_t a = 0;
    std::uint16_t b = 0, c = 0;
    std::array<std::uint8_t, 8> d{};
    // Compares a, b and c as numbers in that order, then the bytes of d from the first on.
    auto operator<=>(const Guid&) const = default;
};
struct GuidComparer : DefaultComparer<Guid, GuidComparer> {
    static int Hash(const Guid& value) {
        // The fields take 4 + 2 + 2 + 8 = 16 bytes without padding, which bit_cast needs to match
        // four words.
        const auto words = std::bit_cast<std::array<std::uint32_t, 4>>(value);
        return static_cast<int>(words[0] ^ words[1] ^ words[2] ^ words[3]);
    }
};

struct IPEndPoint {
    bool isIPv4 = true;
    std::array<std::uint8_t, 16> address{};  // IPv4: the first four
    int port = 0;
    // Compares all sixteen address bytes, so for IPv4 the twelve unused ones must match as well.
    bool operator==(const IPEndPoint&) const = default;
};
struct IPEndPointComparer : DefaultComparer<IPEndPoint, IPEndPointComparer> {
    static int Order(const IPEndPoint& x, const IPEndPoint& y);  // throws for all but IPv4
    static int Hash(const IPEndPoint& value);
};

struct Process {
    int id = 0;
    auto operator<=>(const Process&) const = default;
};
struct ProcessComparer : DefaultComparer<Process, ProcessComparer> {
    static int Hash(const Process& value) { return value.id; }
};

// A set that only answers whether an item is new.
template <class T>
class WeakHashSet {
public:
    // False means that an equal item is already there, and the set stays as it was.
    bool Add(const T& item) { return set.insert(item).second; }
    void Clear() { set.clear(); }

private:
    std::unordered_set<T> set;
};
