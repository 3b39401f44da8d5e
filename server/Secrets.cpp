/*
 * Makes random keys and seals secrets with OpenSSL. A sealed secret is 64 characters: 32 digits of
 * salt, then 32 of the PBKDF2 hash made with it. To check a secret, fits hashes it again with the
 * salt from the front.
 */
#include "server/Secrets.h"

#include <openssl/crypto.h>
#include <openssl/evp.h>
#include <openssl/rand.h>

#include <array>
#include <stdexcept>

namespace Secrets {

namespace {

// The number isn't stored with a secret: after a change here, those already sealed would fit no
// more.
constexpr int s_rounds = 1000;  // Enough: secrets are long and random, nobody types them.
constexpr size_t s_digits = 32;

std::string hexadecimal(const std::array<unsigned char, s_digits / 2>& bytes)
{
    std::string text;
    // The upper half of a byte comes first: 90 is 5 * 16 + 10 and gives "5a".
    for (const unsigned char byte : bytes)
        for (const int digit : {byte >> 4, byte & 15})
            text += "0123456789abcdef"[digit];
    return text;
}

std::string hash(std::string_view secret, std::string_view salt)
{
    std::array<unsigned char, s_digits / 2> bytes{};
    if (!PKCS5_PBKDF2_HMAC(secret.data(), int(secret.size()),
            reinterpret_cast<const unsigned char*>(salt.data()), int(salt.size()), s_rounds, EVP_sha256(),
            int(bytes.size()), bytes.data()))
        throw std::runtime_error("can't seal a secret");
    return hexadecimal(bytes);
}

}

std::string random()
{
    std::array<unsigned char, s_digits / 2> bytes{};
    if (RAND_bytes(bytes.data(), int(bytes.size())) != 1)
        throw std::runtime_error("no random numbers");
    return hexadecimal(bytes);
}

std::string seal(std::string_view secret)
{
    const std::string salt = random();
    return salt + hash(secret, salt);
}

bool fits(std::string_view secret, std::string_view sealed)
{
    const std::string made = hash(secret, sealed.substr(0, s_digits));
    // The length is checked first, or the comparison could read past the end. CRYPTO_memcmp takes
    // equally long wherever the texts differ.
    return sealed.size() == 2 * s_digits
        && CRYPTO_memcmp(made.data(), sealed.data() + s_digits, s_digits) == 0;
}

}
