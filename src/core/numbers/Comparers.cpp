/*
 * Orders and hashes decimal numbers and IP end points, for which the plain rules do not serve.
 */
#include "core/numbers/Comparers.h"

static __int128 PowerOfTen(int exponent) {
    __int128 power = 1;
    while (exponent-- > 0) power *= 10;
    return power;
}

int DecimalComparer::Order(const Decimal& x, const Decimal& y) {
    // Wholes first, then fractions brought to 28 digits: the numbers themselves would not fit that way.
    const auto compare = [](__int128 a, __int128 b) { return a < b ? -1 : b < a ? 1 : 0; };
    const __int128 unitX = PowerOfTen(x.scale), unitY = PowerOfTen(y.scale);
    // With 1.5 (15, scale 1) and 1.25 (125, scale 2) both wholes are 1, and the fractions become 5
    // * 10^27 and 2.5 * 10^27, so 1.5 ranks higher. Remainders keep the sign, so negative numbers
    // order correctly too.
    if (const int wholes = compare(x.digits / unitX, y.digits / unitY)) return wholes;
    return compare(x.digits % unitX * PowerOfTen(28 - x.scale), y.digits % unitY * PowerOfTen(28 - y.scale));
}

int DecimalComparer::Hash(const Decimal& value) {
    // Numbers that compare equal must hash alike, so trailing zeros go first: 1.50 (150, scale 2)
    // becomes 15, scale 1, just as 1.5 is.
    Decimal shortest = value;
    while (shortest.scale > 0 && shortest.digits % 10 == 0) shortest.digits /= 10, --shortest.scale;
    if (shortest.digits == 0) return 0;
    return Fold(static_cast<std::uint64_t>(shortest.digits) ^ static_cast<std::uint64_t>(shortest.digits >> 64) * 31) ^
           shortest.scale;
}

static std::uint32_t NumberOf(const IPEndPoint& point) {
    if (!point.isIPv4) throw std::invalid_argument("only IPv4 addresses have an order");
    return point.address[0] | point.address[1] << 8 | point.address[2] << 16 |
           static_cast<std::uint32_t>(point.address[3]) << 24;
}

int IPEndPointComparer::Order(const IPEndPoint& x, const IPEndPoint& y) {
    const std::uint32_t a = NumberOf(x), b = NumberOf(y);
    return a != b ? (a < b ? -1 : 1) : x.port - y.port;
}

int IPEndPointComparer::Hash(const IPEndPoint& value) {
    const auto halves = std::bit_cast<std::array<std::uint64_t, 2>>(value.address);
    return Fold(halves[0] ^ halves[1] * 31) ^ value.port;
}
