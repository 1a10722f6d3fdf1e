/*
 * Checks hashing, Base64 and AES-256 in CBC mode against known results and against their own
 * inverses. The helpers pass raw bytes in strings, so zero bytes and high bytes have to survive
 * each step. Encrypt and Decrypt share a 32-byte key and a 16-byte vector, and both report failure
 * through an empty result.
 */
#include "core/crypto.h"

#include <gtest/gtest.h>

#include <numeric>

namespace {

TEST(Crypto, DigestsMatchPublishedValues) {
  EXPECT_EQ(ToHex(Sha256("")), "e3b0c44298fc1c149afbf4c8996fb92427ae41e4649b934ca495991b7852b855");
  EXPECT_EQ(ToHex(HmacSha256("Jefe", "what do ya want for nothing?")),
            "5bdcc146bf60754e6a042426089575c75a003f089d2739839dec58b964ec3843");
}

TEST(Crypto, Base64ComesBack) {
  // Four bytes make one full group and one left over, which takes two letters and two padding
  // signs.
  EXPECT_EQ(ToBase64("foob"), "Zm9vYg==");
  for (const std::string bytes : {"", "f", "fo", "foo", "\xFF\x01\x80\x7F"})
    EXPECT_EQ(FromBase64(ToBase64(bytes)), bytes);
  const std::string zeros(5, '\0');
  EXPECT_EQ(FromBase64(ToBase64(zeros)), zeros);
  // These have a wrong length, misplaced padding, or a character outside the alphabet, line ends
  // and spaces included.
  for (const char* text : {"Zg=", "Z===", "Zg", "Z=g=", "Zm9v\n", "    ", "Zm9$", "===="})
    EXPECT_FALSE(FromBase64(text)) << text;
}

TEST(Crypto, AesMatchesThePublishedVector) {
  std::string key(32, 0), vector(16, 0);
  std::iota(vector.begin(), vector.end(), 0);
  const unsigned char published[] = {0x60, 0x3d, 0xeb, 0x10, 0x15, 0xca, 0x71, 0xbe, 0x2b, 0x73, 0xae,
                                     0xf0, 0x85, 0x7d, 0x77, 0x81, 0x1f, 0x35, 0x2c, 0x07, 0x3b, 0x61,
                                     0x08, 0xd7, 0x2d, 0x98, 0x10, 0xa3, 0x09, 0x14, 0xdf, 0xf4};
  std::ranges::copy(published, key.begin());
  const std::string plain = "\x6b\xc1\xbe\xe2\x2e\x40\x9f\x96\xe9\x3d\x7e\x11\x73\x93\x17\x2a";
  const Bytes cipher = Encrypt(plain, {key, vector}).value();
  EXPECT_EQ(cipher.size(), 32u) << "a whole block of padding follows";
  // The second block holds just the encrypted padding, so the vector covers the first 16 bytes.
  EXPECT_EQ(ToHex(cipher.substr(0, 16)), "f58c4c04d6e5f1ba779eabfb5f7bfbd6");
  EXPECT_EQ(Decrypt(cipher, {key, vector}), plain);
  EXPECT_EQ(Decrypt(Encrypt("", {key, vector}).value(), {key, vector}), "");
}

TEST(Crypto, RefusesDamagedCiphers) {
  const std::string key(32, 'k'), vector(16, 'v');
  Bytes cipher = Encrypt("result", {key, vector}).value();
  // Six letters pad to 16 bytes; 15 are no whole block.
  EXPECT_FALSE(Decrypt(cipher.substr(1), {key, vector}));
  EXPECT_FALSE(Decrypt("", {key, vector}));
  EXPECT_FALSE(Encrypt("result", {"short", vector}));
  // The change garbles the only block, but its end could still look like padding, so the check
  // asks for a different result and not for a failure.
  cipher.back() ^= 1;
  EXPECT_NE(Decrypt(cipher, {key, vector}), "result");
}

}  // namespace
