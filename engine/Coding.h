// Bytes in other forms: compressed, enciphered, or as text that travels anywhere.
// What comes from outside may be anything, so all readers return nothing when it can't be read.
#pragma once

#include <cstddef>
#include <optional>
#include <string>
#include <string_view>

namespace Coding {

std::string base64(std::string_view bytes);
std::optional<std::string> fromBase64(std::string_view text);

std::string md5(std::string_view bytes);  // 32 small hexadecimal digits.

// The one cipher of client, server and content packages (XXTEA). A key of any length is filled up with zero
// bytes, or cut, to 16. The bytes are filled up with zeros to whole words of 4 (lowest byte first), and their
// number follows as one more word.
std::string encipher(std::string_view bytes, std::string_view key);
std::optional<std::string> decipher(std::string_view bytes, std::string_view key);

std::string deflate(std::string_view bytes);  // With zlib's header, as inflate() reads it.
std::optional<std::string> inflate(std::string_view bytes, size_t limit = 64 << 20);

std::string percentEncoded(std::string_view text);  // Everything but letters, digits and -_.~

}
