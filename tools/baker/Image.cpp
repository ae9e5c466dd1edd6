/*
 * Draws, cuts, scales, warps and blurs images of premultiplied texels, measures distances from
 * their edges, and reads and writes PNG. Operations that need more room first go through Cover,
 * which moves the texels into a larger image by means of Cut. Scaled and Warped share one kernel,
 * whose negative parts can leave the valid range, so both end with Clamped. Images keep their own
 * origin all along, so two of them can be combined without aligning them first.
 */
#include "Image.h"

#include <algorithm>
#include <cmath>
#include <memory>
#include <png.h>

#include "engine/base/Math.h"

// Colours are multiplied here, once: red 1 with alpha 0.5 becomes (0.5, 0, 0, 0.5).
Texel Texel::Of(const Color& color) { return {color.r * color.a, color.g * color.a, color.b * color.a, color.a}; }

Image Image::Cut(int fromX, int fromY, int toX, int toY) const {
    // The new texels are clear, so a range beyond this image pads it; Cover relies on that. A
    // reversed range gives an image without texels.
    Image cut(fromX, fromY, std::max(toX - fromX, 0), std::max(toY - fromY, 0));
    const int x0 = std::max(fromX, left), x1 = std::min(toX, Right());
    // Only the overlap is copied. Without one in x, the loop ends before At is asked for a texel
    // that doesn't exist.
    for (int y = std::max(fromY, top); x0 < x1 && y < std::min(toY, Bottom()); y++) {
        std::copy_n(&At(x0, y), x1 - x0, &cut.At(x0, y));
    }
    return cut;
}

void Image::Cover(int fromX, int fromY, int toX, int toY) {
    // An image without texels has no place of its own to keep, so it takes the range as it is
    // instead of joining it with (0, 0).
    if (texels.empty()) {
        *this = Image(fromX, fromY, toX - fromX, toY - fromY);
    } else if (fromX < left || fromY < top || toX > Right() || toY > Bottom()) {
        *this = Cut(std::min(fromX, left), std::min(fromY, top), std::max(toX, Right()), std::max(toY, Bottom()));
    }
}

Image Image::Trimmed() const {
    // The bounds start inside out. If no texel is seen they stay so, and the result is an empty
    // image at (0, 0).
    int x0 = Right(), x1 = left, y0 = Bottom(), y1 = top;
    for (int y = top; y < Bottom(); y++) {
        for (int x = left; x < Right(); x++) {
            // Less than half a step of 8 bits would be written as 0, so it counts as clear.
            if (At(x, y).a < 0.5f / 255) continue;
            x0 = std::min(x0, x), x1 = std::max(x1, x + 1), y0 = std::min(y0, y), y1 = std::max(y1, y + 1);
        }
    }
    return x0 < x1 ? Cut(x0, y0, x1, y1) : Image();
}

void Image::DrawOver(const Image& above) {
    if (above.texels.empty()) return;
    // At doesn't check its range, so this image must reach as far as the other before the loop.
    Cover(above.left, above.top, above.Right(), above.Bottom());
    for (int y = above.top; y < above.Bottom(); y++) {
        for (int x = above.left; x < above.Right(); x++) At(x, y) = above.At(x, y).Over(At(x, y));
    }
}

void Image::DrawUnder(const Image& below) {
    if (below.texels.empty()) return;
    Cover(below.left, below.top, below.Right(), below.Bottom());
    for (int y = below.top; y < below.Bottom(); y++) {
        for (int x = below.left; x < below.Right(); x++) At(x, y) = At(x, y).Over(below.At(x, y));
    }
}

// Catmull-Rom: keeps edges crisp with hardly any ringing.
static float Kernel(float t) {
    // It is 1 at 0, and 0 at 1 and from 2 on, so a texel read exactly at its centre comes back
    // unchanged. Halfway between texels the weights are 0.5625 for the two near ones and -0.0625
    // for the two far ones, together 1.
    t = std::abs(t);
    if (t < 1) return 1 + t * t * (1.5f * t - 2.5f);
    return t < 2 ? 2 + t * (-4 + t * (2.5f - 0.5f * t)) : 0;
}

static Texel Clamped(Texel t) {
    // Alpha 1.25 scales all four by 0.8. Afterwards no colour may exceed alpha, which is what
    // premultiplied means.
    if (t.a > 1) t = t * (1 / t.a);  // with its colours, or a bright line would run along each edge
    t.a = std::max(t.a, 0.0f);
    return {std::clamp(t.r, 0.0f, t.a), std::clamp(t.g, 0.0f, t.a), std::clamp(t.b, 0.0f, t.a), t.a};
}

// One axis of Scaled: `from` texels, the first at `origin`, become `to`.
static void ScaleLine(const Texel* source, int from, int stride, int origin, Texel* target, int to, int targetStride,
                      int targetOrigin, float factor) {
    // When shrinking, the kernel widens so that each source texel counts: at a factor of 0.25 it
    // reaches 8 texels to either side instead of 2.
    const float reach = std::max(1.0f, 1 / factor);
    const float start = static_cast<float>(origin) * factor, end = static_cast<float>(origin + from) * factor;
    for (int i = 0; i < to; i++) {
        // A picture that is opaque up to its side keeps a sharp one: there its last texel goes on, as far as it
        // reaches.
        const float left = static_cast<float>(targetOrigin + i);
        // The share of this target texel that the scaled source covers. Five texels from 0 at a
        // factor of 0.5 end at 2.5, so texel 2 gets 0.5.
        const float covered = std::clamp(std::min(left + 1, end) - std::max(left, start), 0.0f, 1.0f);
        if (covered <= 0) continue;
        // The centre as an index into the source. At a factor of 0.5 with both origins 0, target 0
        // gives 0.5: midway between source texels 0 and 1.
        const float center = (left + 0.5f) / factor - static_cast<float>(origin) - 0.5f;
        Texel sum;
        float weights = 0;
        for (int k = static_cast<int>(std::ceil(center - 2 * reach)); static_cast<float>(k) <= center + 2 * reach;
             k++) {
            const float weight = Kernel((static_cast<float>(k) - center) / reach);
            weights += weight;
            // Beyond the ends the last texel is repeated, so the fading at a side comes from
            // `covered` alone.
            sum += source[static_cast<size_t>(std::clamp(k, 0, from - 1)) * stride] * weight;
        }
        // A widened kernel's weights add up to about `reach`, not 1, hence the division.
        target[static_cast<size_t>(i) * targetStride] = sum * (covered / weights);
    }
}

Image Image::Scaled(float factorX, float factorY) const {
    // ScaleLine needs at least one source texel to repeat, so an empty image must not get there.
    if (texels.empty() || (factorX == 1 && factorY == 1)) return *this;
    const auto span = [](int from, int to, float factor, int& start, int& size) {
        // Rounded outwards with one texel to spare on each side: 0 to 10 at a factor of 0.5 gives
        // a start of -1 and a size of 7.
        start = static_cast<int>(std::floor(from * factor)) - 1;
        size = static_cast<int>(std::ceil(to * factor)) + 1 - start;
    };
    int x, y, w, h;
    span(left, Right(), factorX, x, w);
    span(top, Bottom(), factorY, y, h);
    Image wide(x, top, w, height), scaled(x, y, w, h);
    // Rows first, into an image that has the new width and the old height; then its columns, for
    // which the stride is the new width. Clamping waits until both are done, since clamping in
    // between would distort what the second axis adds up.
    for (int row = 0; row < height; row++) {
        ScaleLine(&texels[static_cast<size_t>(row) * width], width, 1, left, &wide.texels[static_cast<size_t>(row) * w],
                  w, 1, x, factorX);
    }
    for (int column = 0; column < w; column++) {
        ScaleLine(&wide.texels[column], height, w, top, &scaled.texels[column], h, w, y, factorY);
    }
    for (Texel& texel : scaled.texels) texel = Clamped(texel);
    return scaled;
}

Image Image::Warped(int newLeft, int newTop, int newWidth, int newHeight,
                    const std::function<void(float& x, float& y)>& toSource) const {
    Image warped(newLeft, newTop, newWidth, newHeight);
    for (int y = newTop; y < warped.Bottom(); y++) {
        for (int x = newLeft; x < warped.Right(); x++) {
            // `toSource` works on places, where a texel's centre is at a half; the kernel works on
            // indices, so the half goes on before the call and off after it.
            float sourceX = x + 0.5f, sourceY = y + 0.5f;
            toSource(sourceX, sourceY);
            sourceX -= 0.5f, sourceY -= 0.5f;
            const int baseX = static_cast<int>(std::floor(sourceX)), baseY = static_cast<int>(std::floor(sourceY));
            // The kernel reads from base - 1 to base + 2. If all of that lies outside, the texel
            // stays clear.
            if (baseX + 2 < left || baseX > Right() || baseY + 2 < top || baseY > Bottom()) continue;
            float across[4];
            for (int i = 0; i < 4; i++) across[i] = Kernel(baseX + i - 1 - sourceX);
            Texel sum;
            for (int j = -1; j <= 2; j++) {
                const float weight = Kernel(baseY + j - sourceY);
                // Get returns clear texels outside the image, so its sides fade out here, while
                // ScaleLine repeats them.
                for (int i = 0; i < 4; i++) sum += Get(baseX + i - 1, baseY + j) * (weight * across[i]);
            }
            warped.At(x, y) = Clamped(sum);
        }
    }
    return warped;
}

void Image::Blur(float deviation) {
    if (deviation <= 0.05f || texels.empty()) return;
    // Beyond three deviations the bell curve is close to nothing. The image grows by as much, so
    // that the blur isn't cut off at its sides.
    const int reach = static_cast<int>(std::ceil(deviation * 3));
    Grow(reach);
    std::vector<float> weights(reach + 1);
    float sum = 0;
    for (int i = 0; i <= reach; i++) {
        weights[i] = std::exp(-0.5f * i * i / (deviation * deviation));
        // Each weight but the middle one is used on both sides, so it counts twice; after the
        // division all of them add up to 1.
        sum += i ? 2 * weights[i] : weights[i];
    }
    for (float& weight : weights) weight /= sum;
    // Reading from a copy keeps texels that are already blurred out of their neighbours' sums. One
    // buffer serves rows and columns, hence the longer side.
    std::vector<Texel> line(std::max(width, height));
    const auto blur = [&](Texel* first, int count, size_t stride) {
        for (int i = 0; i < count; i++) line[i] = first[i * stride];
        for (int i = 0; i < count; i++) {
            Texel texel;
            for (int k = std::max(i - reach, 0); k <= std::min(i + reach, count - 1); k++) {
                texel += line[k] * weights[std::abs(k - i)];
            }
            first[i * stride] = texel;
        }
    };
    for (int row = 0; row < height; row++) blur(&texels[static_cast<size_t>(row) * width], width, 1);
    for (int column = 0; column < width; column++) blur(&texels[column], height, width);
}

Distance DistanceFrom(const Image& image, float reach) {
    // For each texel the nearest one on the edge, found by passing the neighbours' finds on in both directions. The
    // coverage of an edge texel tells where in it the edge runs.
    struct Field {
        int left, top, width, height;
        std::vector<float> distances;
    };
    // The returned function outlives this call, and its copies share one field instead of copying
    // the distances.
    const auto field = std::make_shared<Field>();
    Image grown = image;
    // The clear margin also gives edges to an image that is opaque up to its sides, and leaves at
    // least two rows and columns for the reading at the end.
    grown.Grow(static_cast<int>(std::ceil(reach)) + 2);
    const int width = grown.width, height = grown.height;
    *field = {grown.left, grown.top, width, height, std::vector<float>(grown.texels.size(), 1e6f)};
    std::vector<int> nearest(grown.texels.size(), -1);
    const auto coverage = [&](int x, int y) {
        return x < 0 || y < 0 || x >= width || y >= height ? 0.0f : grown.texels[static_cast<size_t>(y) * width + x].a;
    };
    const auto offer = [&](int x, int y, int seed) {
        const int place = y * width + x;
        if (seed < 0 || seed == nearest[place]) return;
        const int dx = x - seed % width, dy = y - seed / width;
        // Distance between the centres, corrected by where the edge runs in the seed. With a seed
        // covered 0.75 and 3 texels away, a texel outside gets 3 - 0.25 = 2.75, and one inside
        // gets 3 + 0.25 = 3.25.
        const float distance = std::sqrt(static_cast<float>(dx * dx + dy * dy)) +
                               (coverage(x, y) > 0.5f ? -1.0f : 1.0f) * (0.5f - coverage(seed % width, seed / width));
        if (distance < field->distances[place]) field->distances[place] = distance, nearest[place] = seed;
    };
    for (int y = 0; y < height; y++) {
        for (int x = 0; x < width; x++) {
            const bool isInside = coverage(x, y) > 0.5f;
            // The texels on both sides of the edge become seeds, so the inside and the outside are
            // each measured from their own side.
            const bool isEdge = isInside != (coverage(x - 1, y) > 0.5f) || isInside != (coverage(x + 1, y) > 0.5f) ||
                                isInside != (coverage(x, y - 1) > 0.5f) || isInside != (coverage(x, y + 1) > 0.5f);
            if (isEdge) offer(x, y, y * width + x);
        }
    }
    const auto pass = [&](int x, int y, int dx, int dy) {
        const int fromX = x + dx, fromY = y + dy;
        if (fromX >= 0 && fromY >= 0 && fromX < width && fromY < height) offer(x, y, nearest[fromY * width + fromX]);
    };
    // Downwards, then upwards, each row in both directions, so that finds travel any way. The
    // second round spreads what the first one found too late to pass on.
    for (int round = 0; round < 2; round++) {
        for (int y = 0; y < height; y++) {
            for (int x = 0; x < width; x++) pass(x, y, -1, 0), pass(x, y, 0, -1), pass(x, y, -1, -1), pass(x, y, 1, -1);
            for (int x = width - 1; x >= 0; x--) pass(x, y, 1, 0);
        }
        for (int y = height - 1; y >= 0; y--) {
            for (int x = width - 1; x >= 0; x--)
                pass(x, y, 1, 0), pass(x, y, 0, 1), pass(x, y, 1, 1), pass(x, y, -1, 1);
            for (int x = 0; x < width; x++) pass(x, y, -1, 0);
        }
    }
    // The sign comes last, since `offer` compares distances without one. In an image without any
    // edge, all stay at 1e6.
    for (int i = 0; i < width * height; i++) {
        if (grown.texels[i].a > 0.5f) field->distances[i] = -field->distances[i];
    }
    return [field](float x, float y) {
        // The upper limit leaves a next column and row to mix with: a width of 10 allows at most
        // 8.999, so columns 8 and 9. Places outside the field get the distance at its side.
        x = std::clamp(x - 0.5f - field->left, 0.0f, field->width - 1.001f);
        y = std::clamp(y - 0.5f - field->top, 0.0f, field->height - 1.001f);
        const int column = static_cast<int>(x), row = static_cast<int>(y);
        const float* d = &field->distances[static_cast<size_t>(row) * field->width + column];
        return Lerp(Lerp(d[0], d[1], x - column), Lerp(d[field->width], d[field->width + 1], x - column), y - row);
    };
}

// Whatever the file holds is turned into four bytes per texel. The size isn't returned, so the
// caller must know it.
std::vector<unsigned char> DecodePng(const std::string& bytes) {
    png_image image{.version = PNG_IMAGE_VERSION};
    if (!png_image_begin_read_from_memory(&image, bytes.data(), bytes.size())) return {};
    image.format = PNG_FORMAT_RGBA;
    std::vector<unsigned char> texels(PNG_IMAGE_SIZE(image));
    if (!png_image_finish_read(&image, nullptr, texels.data(), 0, nullptr)) texels.clear();
    return texels;
}

// `texels` must hold width * height * 4 bytes. They are written as they stand: premultiplied
// colours stay premultiplied in the file.
std::string EncodePng(const std::vector<unsigned char>& texels, int width, int height) {
    std::string bytes;
    png_structp png = png_create_write_struct(PNG_LIBPNG_VER_STRING, nullptr, nullptr, nullptr);
    png_infop info = png_create_info_struct(png);
    // libpng takes a plain function, so the lambda can't capture `bytes`; it gets the string back
    // through the io pointer.
    const auto append = [](png_structp png, png_bytep data, size_t size) {
        static_cast<std::string*>(png_get_io_ptr(png))->append(reinterpret_cast<char*>(data), size);
    };
    png_set_write_fn(png, &bytes, append, nullptr);
    png_set_compression_level(png, 4);
    png_set_filter(png, 0, PNG_FILTER_SUB | PNG_FILTER_UP);
    png_set_IHDR(png, info, width, height, 8, PNG_COLOR_TYPE_RGBA, PNG_INTERLACE_NONE, PNG_COMPRESSION_TYPE_DEFAULT,
                 PNG_FILTER_TYPE_DEFAULT);
    png_write_info(png, info);
    for (int y = 0; y < height; y++) png_write_row(png, &texels[static_cast<size_t>(y) * width * 4]);
    png_write_end(png, info);
    png_destroy_write_struct(&png, &info);
    return bytes;
}
