/*
 * Reads the two common kinds of PNG, eight bits a channel with transparency or eight bits with a
 * palette, into RGBA pixels. readPng() walks through the chunks, unpacks the joined image data and
 * restores each row from the one above it. Whatever is damaged or of another kind brings nothing,
 * and the caller may try another decoder.
 */
#include "engine/Png.h"

#include <libdeflate.h>

#include <cstring>

namespace {

struct Header {
    uint32_t width = 0, height = 0;
    size_t bytes = 0;  // A pixel: 4 for colours, 1 for a number in the palette.
};

// As many as a picture of 8192 x 8192 has.
constexpr uint64_t mostPixels = 1 << 26;

uint32_t number(const char* bytes)
{
    const auto byte = [&](int i) { return uint32_t(uint8_t(bytes[i])); };
    return byte(0) << 24 | byte(1) << 16 | byte(2) << 8 | byte(3);
}

std::optional<Header> readHeader(std::string_view data)
{
    // These follow width and height: depth 8, the kind of colour (6 or 3), then compression,
    // filter and interlacing, all 0. The lengths are given because the texts contain zeros.
    constexpr std::string_view colours("\x08\x06\0\0\0", 5), palette("\x08\x03\0\0\0", 5);
    if (data.size() != 13 || (data.substr(8) != colours && data.substr(8) != palette))
        return {};
    const Header header{number(data.data()), number(data.data() + 4), data.substr(8) == colours ? 4u : 1u};
    // Multiplied in 64 bits, since two sides of 32 bits can overflow a smaller product.
    const uint64_t pixels = uint64_t(header.width) * header.height;
    return pixels && pixels <= mostPixels ? std::optional(header) : std::nullopt;
}

std::vector<uint8_t> inflate(std::string_view packed, size_t size)  // Empty when damaged.
{
    const std::unique_ptr<libdeflate_decompressor, decltype(&libdeflate_free_decompressor)> unpacker(
        libdeflate_alloc_decompressor(), libdeflate_free_decompressor);
    std::vector<uint8_t> bytes(size);
    // With no place for the actual length, libdeflate accepts nothing but exactly this many bytes,
    // so a short result fails too.
    const auto result = libdeflate_zlib_decompress(
        unpacker.get(), packed.data(), packed.size(), bytes.data(), size, nullptr);
    return result == LIBDEFLATE_SUCCESS ? std::move(bytes) : std::vector<uint8_t>();
}

// The four colours of a pixel, worked on at once.
using Pixel = int16_t __attribute__((vector_size(8)));
using PixelBytes = uint8_t __attribute__((vector_size(4)));

// Widened to 16 bits with a sign, so that differences of bytes and their sums, from -510 to 510,
// fit.
Pixel load(const uint8_t* from)
{
    PixelBytes bytes;
    std::memcpy(&bytes, from, 4);
    return __builtin_convertvector(bytes, Pixel);
}

Pixel distance(Pixel p)
{
    // The sign is 0 or -1 throughout. For -5 the exclusive or gives 4, and taking away -1 makes it
    // 5.
    const Pixel sign = p >> 15;
    return (p ^ sign) - sign;
}

// Every pixel is told by its difference from that of its neighbours (left, above, or left above) which a
// gradient through all three comes closest to.
void followGradients(uint8_t* row, const uint8_t* above, size_t length)
{
    Pixel left{}, corner{};
    for (size_t i = 0; i < length; i += 4) {
        // The gradient is left + up - corner, so its distance from left is that of up from corner,
        // and so on. With left 10, up 20 and corner 12 it is 18: the distances are 8, 2 and 6, and
        // up is taken. In a tie left goes before up, and up before corner. Before the first pixel,
        // left and corner are zero.
        const Pixel up = load(above + i), down = up - corner, across = left - corner;
        const Pixel toLeft = distance(down), toUp = distance(across), toCorner = distance(down + across);
        const Pixel nearest = toLeft <= toUp && toLeft <= toCorner ? left : toUp <= toCorner ? up : corner;
        left = (load(row + i) + nearest) & 255;
        corner = up;
        const auto bytes = __builtin_convertvector(left, PixelBytes);
        std::memcpy(row + i, &bytes, 4);
    }
}

// A row's first byte says what its bytes were subtracted from.
bool restore(uint8_t* row, const uint8_t* above, size_t length, size_t pixel)
{
    // Goes forwards, since the byte to the left must be restored already. Sums wrap at 256, but
    // the average in case 3 is taken from whole ints: 200 and 100 give 150.
    const auto add = [&](auto guess) {
        for (size_t i = 0; i < length; i++)
            row[i] = uint8_t(row[i] + guess(i < pixel ? 0 : row[i - pixel], above[i]));
        return true;
    };
    switch (row[-1]) {
    case 0:
        return true;
    case 1:
        return add([](int left, int) { return left; });
    case 2:
        return add([](int, int up) { return up; });
    case 3:
        return add([](int left, int up) { return (left + up) / 2; });
    case 4:
        // Worked out for pixels of four bytes alone. A palette picture with such a row is refused
        // here, and decode() goes on to SDL_image.
        if (pixel == 4)
            followGradients(row, above, length);
        return pixel == 4;
    default:
        return false;
    }
}

}

std::optional<Bitmap> readPng(std::string_view file)
{
    std::optional<Header> header;
    std::array<Color, 256> palette{};
    std::string joined;
    std::string_view packed;  // Nearly always one piece of the file.
    if (!file.starts_with("\x89PNG\r\n\x1a\n"))
        return {};
    for (std::string_view left = file.substr(8); left.size() >= 12;) {
        const size_t size = number(left.data());
        const std::string_view kind = left.substr(4, 4);
        // A chunk is length, kind, data and checksum, 12 bytes besides the data. The size is
        // tested first, as the checksum, which covers kind and data, is read from behind them.
        if (size > left.size() - 12
            || libdeflate_crc32(0, kind.data(), 4 + size) != number(kind.data() + 4 + size))
            return {};
        const std::string_view data = left.substr(8, size);
        left.remove_prefix(12 + size);
        if (kind == "IHDR" && !(header = readHeader(data)))
            return {};
        if (kind == "PLTE")
            for (size_t i = 0; i < std::min(size / 3, palette.size()); i++)
                palette[i] = {uint8_t(data[i * 3]), uint8_t(data[i * 3 + 1]), uint8_t(data[i * 3 + 2]), 255};
        // PLTE sets every colour opaque, so this takes effect because the format puts tRNS after
        // it. Colours beyond its length stay opaque.
        if (kind == "tRNS")
            for (size_t i = 0; i < std::min(size, palette.size()); i++)
                palette[i].a = uint8_t(data[i]);
        // A single piece is used where it lies in the file. From the second on, the pieces are
        // copied together, and packed is set anew each time because the string may move as it
        // grows.
        if (kind == "IDAT" && packed.empty())
            packed = data;
        else if (kind == "IDAT") {
            if (joined.empty())
                joined = packed;
            packed = joined += data;
        }
    }
    if (!header)
        return {};

    const size_t length = header->width * header->bytes;
    // Each row has one byte more, which tells its filter.
    std::vector<uint8_t> rows = inflate(packed, (length + 1) * header->height);
    if (rows.empty())
        return {};
    // Colours close up where they stand: a page needs its room once.
    std::vector<uint8_t> above(length);
    for (size_t y = 0; y < header->height; y++) {
        uint8_t* row = &rows[y * (length + 1) + 1];
        if (!restore(row, above.data(), length, header->bytes))
            return {};
        // The row is kept before it is moved, since the move may overwrite its beginning. It goes
        // y + 1 places forward, over the filter bytes so far. The first row has zeros above it.
        std::memcpy(above.data(), row, length);
        std::memmove(&rows[y * length], row, length);
    }
    rows.resize(length * header->height);
    Bitmap bitmap{int(header->width), int(header->height), {}};
    if (header->bytes == 4) {
        bitmap.rgba = std::move(rows);
        return bitmap;
    }
    // One byte becomes four. The palette has 256 entries, so no number can point beyond it.
    bitmap.rgba.resize(rows.size() * 4);
    for (size_t i = 0; i < rows.size(); i++)
        std::memcpy(&bitmap.rgba[i * 4], &palette[rows[i]], 4);
    return bitmap;
}
