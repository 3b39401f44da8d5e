/*
 * Builds small PNG files in memory and tries readPng on them from two sides: an intact file must
 * give the same pixels as SDL_image, and one with a flipped bit or a missing end must give
 * nothing. Both tests get their file from noise, whose seed is fixed, so that each run sees the
 * same bytes.
 */
#include "engine/Png.h"

#include <SDL_image.h>
#include <gtest/gtest.h>
#include <libdeflate.h>

namespace {

// Highest byte first, as PNG stores its numbers: 37 becomes 0, 0, 0, 37.
std::string number(uint32_t n)
{
    return {char(n >> 24), char(n >> 16), char(n >> 8), char(n)};
}

std::string chunk(const std::string& kind, const std::string& data)
{
    const std::string all = kind + data;
    // The length counts the data alone, while the checksum covers kind and data.
    return number(uint32_t(data.size())) + all + number(libdeflate_crc32(0, all.data(), all.size()));
}

// Noise in rows of all five kinds, or of those that a palette's numbers come in.
std::string noise(bool palette)
{
    constexpr uint32_t width = 37, height = 40;
    uint32_t seed = 1;
    const auto random = [&] { return char((seed = seed * 1664525 + 1013904223) >> 24); };
    std::string rows, colours;
    for (uint32_t y = 0; y < height; y++) {
        // Each row begins with the number of its filter; 4, Paeth, is left out for palettes.
        rows += char(y % (palette ? 4 : 5));
        for (uint32_t x = 0; x < width * (palette ? 1 : 4); x++)
            rows += random();
    }
    for (int i = 0; i < 256 * 3; i++)
        colours += random();
    std::string packed(rows.size() * 2, '\0');
    libdeflate_compressor* packer = libdeflate_alloc_compressor(1);
    packed.resize(libdeflate_zlib_compress(packer, rows.data(), rows.size(), packed.data(), packed.size()));
    libdeflate_free_compressor(packer);
    // With 99 bytes of transparency, palette entries from 99 on stay opaque. The two IDAT chunks
    // hold one packed stream, which the reader has to join.
    return "\x89PNG\r\n\x1a\n"
        + chunk("IHDR",
            number(width) + number(height) + std::string(palette ? "\x08\x03" : "\x08\x06")
                + std::string(3, '\0'))
        + (palette ? chunk("PLTE", colours) + chunk("tRNS", colours.substr(0, 99)) : "")
        + chunk("IDAT", packed.substr(0, 99)) + chunk("IDAT", packed.substr(99)) + chunk("IEND", "");
}

}

TEST(PngTest, ReadsWhatTheGeneralReaderReads)
{
    for (const bool palette : {false, true}) {
        const std::string file = noise(palette);
        const auto read = readPng(file);
        SDL_Surface* other = IMG_Load_RW(SDL_RWFromConstMem(file.data(), int(file.size())), 1);
        ASSERT_TRUE(read && other);
        SDL_Surface* same = SDL_ConvertSurfaceFormat(other, SDL_PIXELFORMAT_RGBA32, 0);
        const auto* pixels = static_cast<const uint8_t*>(same->pixels);
        EXPECT_TRUE(std::equal(read->rgba.begin(), read->rgba.end(), pixels))
            << (palette ? "palette" : "colours");
        SDL_FreeSurface(same), SDL_FreeSurface(other);
    }
}

TEST(PngTest, DamagedFilesAreNoPictures)
{
    const std::string file = noise(false);
    for (size_t i = 0; i < file.size(); i += 3) {
        std::string damaged = file;
        damaged[i] = char(damaged[i] ^ 0x10);
        EXPECT_FALSE(readPng(damaged)) << "byte " << i;
        // IEND takes the last 12 bytes, so at least one byte before it is missing too.
        EXPECT_FALSE(readPng(file.substr(0, std::min(i, file.size() - 13)))) << i << " bytes";
    }
}
