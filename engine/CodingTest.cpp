/*
 * Checks the coders against known results, by going there and back, and with input that must be
 * refused.
 */
#include "engine/Coding.h"

#include <gtest/gtest.h>

namespace {

// The values wrap at 256 and begin with 200, 237, 18, so there are bytes above 127 from the first
// on.
std::string bytes(size_t count)
{
    std::string out;
    for (size_t i = 0; i < count; i++)
        out += char(i * 37 + 200);
    return out;
}

}

TEST(Coding, KnownResults)
{
    EXPECT_EQ(Coding::base64("any carnal pleas"), "YW55IGNhcm5hbCBwbGVhcw==");
    EXPECT_EQ(Coding::md5(""), "d41d8cd98f00b204e9800998ecf8427e");
    EXPECT_EQ(Coding::md5("12345678901234567890123456789012345678901234567890123456789012345678901234567890"),
        "57edf4a22be3c955ac49da2e2107b67a");
    EXPECT_EQ(Coding::percentEncoded("a b&ü=/~1"), "a%20b%26%C3%BC%3D%2F~1");
}

TEST(Coding, EverythingComesBackAtEveryLength)
{
    // Covers the empty text and every remainder by 3 and by 4, on which the filling of base64 and
    // of the cipher depends.
    for (size_t count = 0; count < 70; count++) {
        const std::string text = bytes(count);
        EXPECT_EQ(Coding::fromBase64(Coding::base64(text)), text);
        EXPECT_EQ(Coding::decipher(Coding::encipher(text, "thirteen byte"), "thirteen byte"), text);
        EXPECT_EQ(Coding::inflate(Coding::deflate(text)), text);
    }
}

TEST(Coding, RefusesWhatItCantRead)
{
    EXPECT_FALSE(Coding::fromBase64("abc"));
    EXPECT_FALSE(Coding::fromBase64("ab*="));
    EXPECT_FALSE(Coding::decipher("1234567", "key"));
    // A wrong key shows only in the deciphered length: for 40 bytes just 37 to 40, or 0, would
    // pass.
    EXPECT_FALSE(Coding::decipher(Coding::encipher(bytes(40), "key"), "another"));
    EXPECT_FALSE(Coding::inflate("not compressed"));
    EXPECT_FALSE(Coding::inflate(Coding::deflate(bytes(1000)).substr(0, 100)));
}

TEST(Coding, InflatingStopsAtTheLimit)
{
    const std::string small = Coding::deflate(std::string(1'000'000, 'x'));
    EXPECT_EQ(Coding::inflate(small)->size(), 1'000'000u);
    EXPECT_FALSE(Coding::inflate(small, 999'999));
}
