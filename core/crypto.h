// Digests, ciphers, and encodings of bytes as text.
#pragma once

#include "core/formats/bytes.h"

Bytes Sha256(std::string_view data);
Bytes HmacSha256(std::string_view key, std::string_view data);

std::string ToHex(std::string_view bytes);  // lower-case
std::string ToBase64(std::string_view bytes);
OrError<Bytes> FromBase64(std::string_view text);

// AES with a key of 32 bytes and an initialisation vector of 16, in CBC mode, with PKCS#7 padding.
struct AesKey {
  std::string_view key, vector;
};
OrError<Bytes> Encrypt(std::string_view plain, AesKey key);
OrError<Bytes> Decrypt(std::string_view cipher, AesKey key);
