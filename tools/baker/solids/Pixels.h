// Pictures of single things, on clear ground. For the renderer only.
#pragma once

#include <array>
#include <vector>

#include "Numbers.h"

namespace solids {

struct Pixel {  // each colour multiplied by its cover
    float r = 0, g = 0, b = 0, a = 0;
};
inline Pixel operator*(Pixel p, float k) { return {p.r * k, p.g * k, p.b * k, p.a * k}; }
inline Pixel operator+(Pixel p, Pixel q) { return {p.r + q.r, p.g + q.g, p.b + q.b, p.a + q.a}; }
inline Pixel Over(Pixel top, Pixel below) { return top + below * (1 - top.a); }
inline Pixel Cover(V c, float a = 1) { return {c.x * a, c.y * a, c.z * a, a}; }
using Pixels = std::array<Pixel, lanes>;

// Each pixel takes one ray, and eight where its neighbours differ: at outlines and in fine patterns. `look` tells what
// eight places of the picture show, in pixels from its upper left corner.
template <class Look>
std::vector<Pixel> Sample(int width, int height, const Look& look) {
    std::vector<Pixel> rough(static_cast<size_t>(width) * height);
    F across;
    for (int i = 0; i < lanes; ++i) across[i] = i + .5f;
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; x += lanes) {
            const Pixels seen = look(across + static_cast<float>(x), F(y + .5f));
            std::copy_n(seen.begin(), std::min(lanes, width - x), &rough[static_cast<size_t>(y) * width + x]);
        }
    const auto differ = [](const Pixel& a, const Pixel& b) {
        return std::max({std::fabs(a.r - b.r), std::fabs(a.g - b.g), std::fabs(a.b - b.b), std::fabs(a.a - b.a)}) >
               .02f + .06f * std::max({a.r, a.g, a.b});
    };
    std::vector<Pixel> out = rough;
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x) {
            const size_t at = static_cast<size_t>(y) * width + x;
            bool isEdge = false;
            for (int v = std::max(y - 1, 0); v <= std::min(y + 1, height - 1); ++v)
                for (int u = std::max(x - 1, 0); u <= std::min(x + 1, width - 1); ++u)
                    isEdge = isEdge || differ(rough[static_cast<size_t>(v) * width + u], rough[at]);
            if (!isEdge) continue;
            F u, v;
            for (int k = 0; k < lanes; ++k) u[k] = x + (k + .5f) / lanes, v[k] = y + (k * 3 % lanes + .5f) / lanes;
            out[at] = {};
            for (const Pixel& p : look(u, v)) out[at] = out[at] + p * (1.f / lanes);
        }
    return out;
}

}  // namespace solids
