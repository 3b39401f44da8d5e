/*
 * Makes one pixel of each block of two by two, weighing colours by their alpha. At an odd right or
 * bottom edge the last column or row counts twice.
 */
#include "engine/Halved.h"

// Of four pixels. Most pages are either solid or empty there.
static void mix(const uint8_t* const* four, uint8_t* out)
{
    const uint32_t a = four[0][3], b = four[1][3], c = four[2][3], d = four[3][3], seen = a + b + c + d;
    // This also takes in four clear pixels, where seen is 0 and can't divide.
    const bool alike = a == b && b == c && c == d;
    for (int i = 0; i < 3; i++) {
        const uint32_t p = four[0][i], q = four[1][i], r = four[2][i], s = four[3][i];
        // One red pixel of 255 among three clear black ones stays 255 at alpha 64; a plain mean
        // would darken it to 64.
        out[i] = uint8_t(alike ? (p + q + r + s + 2) / 4 : (p * a + q * b + r * c + s * d + seen / 2) / seen);
    }
    out[3] = uint8_t((seen + 2) / 4);
}

Bitmap halved(const Bitmap& whole)
{
    if (whole.empty())
        return {};
    Bitmap half{(whole.width + 1) / 2, (whole.height + 1) / 2, {}};
    half.rgba.resize(size_t(half.width) * size_t(half.height) * 4);
    const size_t line = size_t(whole.width) * 4;
    uint8_t* out = half.rgba.data();
    for (int y = 0; y < half.height; y++) {
        const uint8_t* const upper = whole.rgba.data() + size_t(y) * 2 * line;
        const uint8_t* const lower = y * 2 + 1 < whole.height ? upper + line : upper;
        for (int x = 0; x < half.width; x++, out += 4) {
            const size_t left = size_t(x) * 8, right = x * 2 + 1 < whole.width ? left + 4 : left;
            const uint8_t* const four[] = {upper + left, upper + right, lower + left, lower + right};
            mix(four, out);
        }
    }
    return half;
}
