/*
 * Wraps OpenSSL's digests, AES and Base64 so that callers deal in byte strings and not in its
 * buffers. Encrypt and Decrypt share RunAes and differ only in the direction they pass. Ciphers
 * and FromBase64 report failure as an error text; the digests and the encoders have no error path.
 */
#include "core/crypto.h"

#include <fmt/format.h>
#include <openssl/evp.h>
#include <openssl/hmac.h>
#include <openssl/sha.h>

namespace {

const uint8_t* In(std::string_view bytes) { return reinterpret_cast<const uint8_t*>(bytes.data()); }
uint8_t* Out(Bytes& bytes) { return reinterpret_cast<uint8_t*>(bytes.data()); }

OrError<Bytes> RunAes(std::string_view data, AesKey key, bool encrypt) {
  const EVP_CIPHER* const cipher = EVP_aes_256_cbc();
  // OpenSSL reads 32 and 16 bytes through bare pointers and never learns the lengths, so a shorter
  // view would be read past its end.
  if (key.key.size() != 32 || key.vector.size() != 16) return std::unexpected("the key or its vector has a wrong size");
  const std::unique_ptr<EVP_CIPHER_CTX, void (*)(EVP_CIPHER_CTX*)> context(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
  // Padding adds 1 to 16 bytes when encrypting: 20 bytes become 32, and 16 become 32 as well.
  Bytes result(data.size() + 16, '\0');
  int size = 0, last = 0;
  // Final writes behind what Update wrote. When decrypting it also checks the padding, where a
  // wrong key usually fails but can pass by chance.
  if (!EVP_CipherInit_ex(context.get(), cipher, nullptr, In(key.key), In(key.vector), encrypt) ||
      !EVP_CipherUpdate(context.get(), Out(result), &size, In(data), int(data.size())) ||
      !EVP_CipherFinal_ex(context.get(), Out(result) + size, &last))
    return std::unexpected("damaged, or made with another key");
  result.resize(size + last);
  return result;
}

}  // namespace

Bytes Sha256(std::string_view data) {
  Bytes digest(SHA256_DIGEST_LENGTH, '\0');
  SHA256(In(data), data.size(), Out(digest));
  return digest;
}

Bytes HmacSha256(std::string_view key, std::string_view data) {
  Bytes digest(SHA256_DIGEST_LENGTH, '\0');
  HMAC(EVP_sha256(), key.data(), int(key.size()), In(data), data.size(), Out(digest), nullptr);
  return digest;
}

std::string ToHex(std::string_view bytes) {
  return fmt::format("{:02x}", fmt::join(In(bytes), In(bytes) + bytes.size(), ""));
}

std::string ToBase64(std::string_view bytes) {
  Bytes text((bytes.size() + 2) / 3 * 4 + 1, '\0');  // the library ends it with a zero
  text.resize(EVP_EncodeBlock(Out(text), In(bytes), int(bytes.size())));
  return text;
}

OrError<Bytes> FromBase64(std::string_view text) {
  // "QQ==" has a content of 2 and a padding of 2. Where nothing but '=' is found, npos + 1 wraps
  // to 0.
  const size_t content = text.find_last_not_of('=') + 1, padding = text.size() - content;
  Bytes bytes(text.size() / 4 * 3, '\0');
  const bool whole = text.size() % 4 == 0 && padding <= 2 && !text.substr(0, content).contains('=');
  if (!whole || EVP_DecodeBlock(Out(bytes), In(text), int(text.size())) != int(bytes.size()))
    return std::unexpected("no Base64 text");
  // The decoder counts padding as zero bytes: "QQ==" yields 3, of which 1 is real.
  bytes.resize(bytes.size() - padding);
  return bytes;
}

OrError<Bytes> Encrypt(std::string_view plain, AesKey key) { return RunAes(plain, key, true); }
OrError<Bytes> Decrypt(std::string_view cipher, AesKey key) { return RunAes(cipher, key, false); }
