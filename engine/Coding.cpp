/*
 * Turns bytes into other forms and back. The functions keep no state between calls; they share
 * constant tables and a few helpers that read and write words of four bytes, lowest byte first,
 * whatever the machine's own order is. md5() and the cipher are built on those helpers: encipher()
 * fills up, appends the length and mixes, and decipher() runs the same steps backwards and uses
 * that length to tell whether the key fitted. Compression is left to libdeflate, with a buffer
 * that grows until the result fits.
 */
#include "engine/Coding.h"

#include <libdeflate.h>

#include <array>
#include <bit>
#include <cstring>

namespace Coding {

namespace {

constexpr char letters[] = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";

// The way back from a letter to its 6 bits, made at compile time from letters. -1 marks bytes that
// are no letter, '=' among them.
constexpr auto letterValues = [] {
    std::array<int8_t, 256> values;
    values.fill(-1);
    for (int i = 0; i < 64; i++)
        values[uint8_t(letters[i])] = int8_t(i);
    return values;
}();

}

std::string base64(std::string_view bytes)
{
    std::string out;
    out.reserve((bytes.size() + 2) / 3 * 4);
    for (size_t i = 0; i < bytes.size(); i += 3) {
        const size_t left = bytes.size() - i;
        // Bytes beyond the end count as 0, so the last group needs no code of its own. Without
        // uint8_t a negative char would set all the higher bits.
        const auto byte = [&](size_t k) { return k < left ? uint32_t(uint8_t(bytes[i + k])) : 0; };
        const uint32_t three = byte(0) << 16 | byte(1) << 8 | byte(2);
        out += letters[three >> 18];
        out += letters[three >> 12 & 63];
        // One byte (8 bits) needs two letters and two bytes (16 bits) need three; '=' fills the
        // group up to four. 16 bytes end with a group of one, so with "==".
        out += left > 1 ? letters[three >> 6 & 63] : '=';
        out += left > 2 ? letters[three & 63] : '=';
    }
    return out;
}

std::optional<std::string> fromBase64(std::string_view text)
{
    if (text.size() % 4)
        return {};
    // At most two '=' are taken off. One that stands elsewhere has the value -1 below and makes
    // the text unreadable.
    for (int i = 0; i < 2 && text.ends_with('='); i++)
        text.remove_suffix(1);
    std::string out;
    out.reserve(text.size() / 4 * 3 + 2);
    uint32_t bits = 0;
    int count = 0;
    for (const char letter : text) {
        const int value = letterValues[uint8_t(letter)];
        if (value < 0)
            return {};
        // count is how many low bits still wait to be given out. "YW" is 24 and 22, together 1558
        // in 12 bits; shifted down by 4 that is 97, an 'a'. Older bits fall out at the top or are
        // cut off by char.
        bits = bits << 6 | uint32_t(value);
        count += 6;
        if (count >= 8) {
            count -= 8;
            out += char(bits >> count);
        }
    }
    return out;
}

namespace {

uint32_t word(const char* bytes)
{
    const auto byte = [&](int i) { return uint32_t(uint8_t(bytes[i])) << 8 * i; };
    return byte(0) | byte(1) | byte(2) | byte(3);
}

void putWord(uint32_t word, std::string& out)
{
    for (int i = 0; i < 4; i++)
        out += char(word >> 8 * i);
}

// Leaves out a rest of less than four bytes, so encipher() calls padded() first and decipher()
// refuses such lengths.
std::vector<uint32_t> words(std::string_view bytes)
{
    std::vector<uint32_t> out(bytes.size() / 4);
    for (size_t i = 0; i < out.size(); i++)
        out[i] = word(&bytes[i * 4]);
    return out;
}

std::string bytesOf(const std::vector<uint32_t>& words)
{
    std::string out;
    out.reserve(words.size() * 4);
    for (const uint32_t word : words)
        putWord(word, out);
    return out;
}

// Up to the next multiple of four: 5 bytes become 8, while 8 stay 8 and none stay none.
std::string padded(std::string_view bytes)
{
    std::string out(bytes);
    out.resize((bytes.size() + 3) / 4 * 4);
    return out;
}

std::array<uint32_t, 4> keyWords(std::string_view key)
{
    // Starts as zeros, so a shorter key only has to be copied over the beginning.
    char bytes[16] = {};
    std::memcpy(bytes, key.data(), std::min<size_t>(key.size(), 16));
    return {word(bytes), word(bytes + 4), word(bytes + 8), word(bytes + 12)};
}

}

// Works through blocks of 64 bytes, each starting from the state that the one before left behind.
std::string md5(std::string_view bytes)
{
    static constexpr int turns[4][4] = {{7, 12, 17, 22}, {5, 9, 14, 20}, {4, 11, 16, 23}, {6, 10, 15, 21}};
    static const auto sines = [] {
        std::array<uint32_t, 64> values;
        for (int i = 0; i < 64; i++)
            values[i] = uint32_t(std::floor(std::abs(std::sin(i + 1.0)) * 4294967296.0));
        return values;
    }();

    std::string message(bytes);
    message += char(0x80);
    // Zeros up to 8 below a multiple of 64, where the length in bits follows. 55 bytes still fit
    // one block; 56 become 57 with the mark, then 120, and with the length 128, so two blocks.
    message.resize((message.size() + 8 + 63) / 64 * 64 - 8);
    const uint64_t bits = uint64_t(bytes.size()) * 8;
    putWord(uint32_t(bits), message);
    putWord(uint32_t(bits >> 32), message);

    uint32_t state[4] = {0x67452301, 0xefcdab89, 0x98badcfe, 0x10325476};
    for (size_t at = 0; at < message.size(); at += 64) {
        uint32_t a = state[0], b = state[1], c = state[2], d = state[3];
        for (int i = 0; i < 64; i++) {
            uint32_t mixed;
            int which;
            if (i < 16)
                mixed = (b & c) | (~b & d), which = i;
            else if (i < 32)
                mixed = (d & b) | (~d & c), which = (5 * i + 1) % 16;
            else if (i < 48)
                mixed = b ^ c ^ d, which = (3 * i + 5) % 16;
            else
                mixed = c ^ (b | ~d), which = 7 * i % 16;
            mixed += a + sines[i] + word(&message[at + which * 4]);
            // b comes last, because c needs its old value; a was already used in mixed.
            a = d, d = c, c = b;
            b += std::rotl(mixed, turns[i / 16][i % 4]);
        }
        state[0] += a, state[1] += b, state[2] += c, state[3] += d;
    }

    std::string out;
    for (const uint32_t part : state)
        for (int i = 0; i < 4; i++) {
            out += "0123456789abcdef"[part >> (8 * i + 4) & 15];
            out += "0123456789abcdef"[part >> 8 * i & 15];
        }
    return out;
}

namespace {

// It is odd, so no multiple of it below 2^32 times wraps to 0. The loop of decipher() relies on
// that to end after the right number of rounds.
constexpr uint32_t delta = 0x9e3779b9;

// What is added to a word, from its two neighbours (in a ring), the round and the key.
uint32_t mix(uint32_t before, uint32_t after, uint32_t sum, size_t place, const std::array<uint32_t, 4>& key)
{
    // Two bits of sum change which key word belongs to a place. In the first round they are 2, so
    // places 0, 1, 2, 3 take key words 2, 3, 0, 1.
    return ((before >> 5 ^ after << 2) + (after >> 3 ^ before << 4))
        ^ ((sum ^ after) + (key[(place & 3) ^ (sum >> 2 & 3)] ^ before));
}

}

std::string encipher(std::string_view bytes, std::string_view key)
{
    std::vector<uint32_t> all = words(padded(bytes));
    all.push_back(uint32_t(bytes.size()));
    if (all.size() < 2)
        all.insert(all.begin(), 0);  // The cipher needs two words.
    const auto k = keyWords(key);
    const size_t count = all.size();
    uint32_t sum = 0, before = all.back();
    // Short texts get more rounds: 32 for two words, 6 from 53 words on. decipher() must reckon
    // with the same formula.
    for (size_t round = 6 + 52 / count; round > 0; round--) {
        sum += delta;
        // Words change in place, so each sees its changed neighbour before it, and the last one
        // sees the changed first.
        for (size_t i = 0; i < count; i++)
            before = all[i] += mix(before, all[i + 1 < count ? i + 1 : 0], sum, i, k);
    }
    return bytesOf(all);
}

std::optional<std::string> decipher(std::string_view bytes, std::string_view key)
{
    // Less than two words can't come from encipher(), and all[0] and the division by count need
    // some.
    if (bytes.size() < 8 || bytes.size() % 4)
        return {};
    std::vector<uint32_t> all = words(bytes);
    const auto k = keyWords(key);
    const size_t count = all.size();
    uint32_t after = all[0];
    // Begins with the sum of the last round and goes from the last word to the first, so that each
    // word meets the same neighbours as when it was enciphered.
    for (uint32_t sum = uint32_t(6 + 52 / count) * delta; sum != 0; sum -= delta)
        for (size_t i = count; i-- > 0;)
            after = all[i] -= mix(all[i ? i - 1 : count - 1], after, sum, i, k);

    const size_t size = all.back(), room = bytes.size() - 4;
    // The filling is at most 3 bytes: with room for 8, only 5 to 8 fit. 0 is let through, since an
    // empty text has a word of filling too.
    if (size > room || (size + 4 <= room && size > 0))
        return {};  // Another key, or damaged on the way.
    std::string out = bytesOf(all);
    out.resize(size);
    return out;
}

std::string deflate(std::string_view bytes)
{
    static constexpr int level = 6;
    const std::unique_ptr<libdeflate_compressor, decltype(&libdeflate_free_compressor)> packer(
        libdeflate_alloc_compressor(level), libdeflate_free_compressor);
    std::string out(libdeflate_zlib_compress_bound(packer.get(), bytes.size()), '\0');
    // The buffer has the largest size the result can have; here it is cut to what was written.
    out.resize(libdeflate_zlib_compress(packer.get(), bytes.data(), bytes.size(), out.data(), out.size()));
    return out;
}

// Tries again from the start with four times the room until the text fits. A text of exactly limit
// bytes is still read.
std::optional<std::string> inflate(std::string_view bytes, size_t limit)
{
    const std::unique_ptr<libdeflate_decompressor, decltype(&libdeflate_free_decompressor)> unpacker(
        libdeflate_alloc_decompressor(), libdeflate_free_decompressor);
    // The size isn't told beforehand: texts shrink to a sixth, tables to a tenth and less.
    for (size_t room = std::min(limit, bytes.size() * 16 + 256);; room = std::min(limit, room * 4)) {
        const std::unique_ptr<char[]> out(new char[room]);  // A string would be filled with zeros first.
        size_t size = 0;
        const auto result
            = libdeflate_zlib_decompress(unpacker.get(), bytes.data(), bytes.size(), out.get(), room, &size);
        if (result == LIBDEFLATE_SUCCESS) {
            std::string text;
            text.reserve(size + 64);  // Readers of JSON look beyond the end, and would copy it all for that.
            text.assign(out.get(), size);
            return text;
        }
        // Only lack of room is worth another try, and only below the limit; damaged bytes would
        // fail again.
        if (result != LIBDEFLATE_INSUFFICIENT_SPACE || room == limit)
            return {};
    }
}

// Goes byte by byte, so a letter beyond ASCII becomes several signs: "ü" is %C3%BC.
std::string percentEncoded(std::string_view text)
{
    std::string out;
    for (const char c : text) {
        const bool plain = (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9')
            || std::string_view("-_.~").find(c) != std::string_view::npos;
        if (plain)
            out += c;
        else
            (out += '%') += {"0123456789ABCDEF"[c >> 4 & 15], "0123456789ABCDEF"[c & 15]};
    }
    return out;
}

}
