#pragma once

#include <functional>
#include <string>
#include <vector>

struct Color;

// One texel: colour multiplied by coverage, each 0 to 1. Everything is mixed in this form, so that no colour
// of a clear texel can ever show.
struct Texel {
    float r = 0, g = 0, b = 0, a = 0;
    Texel operator+(const Texel& o) const { return {r + o.r, g + o.g, b + o.b, a + o.a}; }
    Texel operator*(float f) const { return {r * f, g * f, b * f, a * f}; }
    Texel& operator+=(const Texel& o) { return *this = *this + o; }
    Texel Over(const Texel& below) const { return *this + below * (1 - a); }
    static Texel Of(const Color& color);
};

// Texels from (left, top) on, y downwards. The picture that they belong to spans (0, 0) to its size: shadows and
// glows lie outside of it, and a cropped image inside.
struct Image {
    int left = 0, top = 0, width = 0, height = 0;
    std::vector<Texel> texels;

    Image() = default;
    Image(int left, int top, int width, int height)
        : left(left), top(top), width(width), height(height), texels(static_cast<size_t>(width) * height) {}

    int Right() const { return left + width; }
    int Bottom() const { return top + height; }
    Texel& At(int x, int y) { return texels[static_cast<size_t>(y - top) * width + (x - left)]; }
    const Texel& At(int x, int y) const { return texels[static_cast<size_t>(y - top) * width + (x - left)]; }
    Texel Get(int x, int y) const { return x < left || y < top || x >= Right() || y >= Bottom() ? Texel() : At(x, y); }

    // The same texels with clear ones around them, so that they cover at least this range.
    void Cover(int fromX, int fromY, int toX, int toY);
    void Grow(int margin) { Cover(left - margin, top - margin, Right() + margin, Bottom() + margin); }
    Image Cut(int fromX, int fromY, int toX, int toY) const;
    Image Trimmed() const;  // without the clear rows and columns at its sides

    void DrawOver(const Image& above);
    void DrawUnder(const Image& below);

    // Stretches about (0, 0). Sharp when growing, averaging when shrinking.
    Image Scaled(float factorX, float factorY) const;
    // Sends each texel of the result, at its centre, to a place in this image and reads it there.
    Image Warped(int left, int top, int width, int height,
                 const std::function<void(float& x, float& y)>& toSource) const;
    void Blur(float deviation);
};

// Distance from the edge of what is drawn, in texels; negative inside.
using Distance = std::function<float(float x, float y)>;

// Measures the distance in an image, up to `reach` texels around it.
Distance DistanceFrom(const Image& image, float reach);

std::vector<unsigned char> DecodePng(const std::string& bytes);                          // empty if it can't be read
std::string EncodePng(const std::vector<unsigned char>& texels, int width, int height);  // red, green, blue, alpha
