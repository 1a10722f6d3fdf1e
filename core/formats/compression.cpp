#include "core/formats/compression.h"

#include <fmt/core.h>
#include <libdeflate.h>
#include <lz4hc.h>
#include <lzma.h>

#include <cstring>

namespace {

const std::unexpected<std::string> tooLong("longer than allowed");

uint8_t* Data(Bytes& bytes) { return reinterpret_cast<uint8_t*>(bytes.data()); }
const uint8_t* Data(std::string_view bytes) { return reinterpret_cast<const uint8_t*>(bytes.data()); }

// Lengthens a buffer without filling it: memory that stays unwritten costs nothing.
void Stretch(Bytes& bytes, size_t size) {
  bytes.resize_and_overwrite(size, [](char*, size_t length) { return length; });
}

}  // namespace

namespace Deflate {

Bytes Pack(std::string_view data) {
  const std::unique_ptr<libdeflate_compressor, decltype(&libdeflate_free_compressor)> compressor(
      libdeflate_alloc_compressor(6), libdeflate_free_compressor);
  Bytes packed;
  Stretch(packed, libdeflate_deflate_compress_bound(compressor.get(), data.size()));
  packed.resize(libdeflate_deflate_compress(compressor.get(), data.data(), data.size(), packed.data(), packed.size()));
  return packed;
}

OrError<Bytes> Unpack(std::string_view packed, size_t limit) {
  const std::unique_ptr<libdeflate_decompressor, decltype(&libdeflate_free_decompressor)> decompressor(
      libdeflate_alloc_decompressor(), libdeflate_free_decompressor);
  // The data doesn't hold its unpacked length, and each wrong guess costs a whole pass, so the first one is generous.
  for (size_t guess = std::max<size_t>(packed.size() * 16, 1024);; guess *= 8) {
    Bytes data;
    Stretch(data, std::min(guess, limit));
    size_t length = 0;
    const libdeflate_result result = libdeflate_deflate_decompress(decompressor.get(), packed.data(), packed.size(),
                                                                   data.data(), data.size(), &length);
    if (result == LIBDEFLATE_SUCCESS) {
      data.resize(length);
      return data;
    }
    if (result != LIBDEFLATE_INSUFFICIENT_SPACE) return std::unexpected("not a Deflate stream");
    if (guess >= limit) return tooLong;
  }
}

}  // namespace Deflate

namespace Lzma {

namespace {

constexpr size_t headerSize = 13, lengthAt = 5, dictionaryAt = 1;
constexpr uint64_t unknownLength = ~0ull;
constexpr uint64_t decoderMemory = 1 << 30;

struct Decoder {
  lzma_stream stream = LZMA_STREAM_INIT;
  ~Decoder() { lzma_end(&stream); }
};

}  // namespace

Bytes Pack(std::string_view data) {
  lzma_options_lzma options;
  lzma_lzma_preset(&options, 1);  // the fastest preset; on pictures and sounds slower ones save just 1 %
  options.dict_size = std::clamp<uint32_t>(uint32_t(std::min<size_t>(data.size(), UINT32_MAX)), 1 << 12, 8 << 20);
  Decoder encoder;
  lzma_stream& stream = encoder.stream;
  if (lzma_alone_encoder(&stream, &options) != LZMA_OK) throw std::bad_alloc();
  Bytes packed;
  Stretch(packed, data.size() + data.size() / 8 + 1024);
  stream.next_in = Data(data);
  stream.avail_in = data.size();
  stream.next_out = Data(packed);
  stream.avail_out = packed.size();
  if (lzma_code(&stream, LZMA_FINISH) != LZMA_STREAM_END) throw std::bad_alloc();
  packed.resize(stream.total_out);
  // The library leaves the length unknown, but readers of this form take exactly as many bytes as the header names.
  const uint64_t length = data.size();
  std::memcpy(packed.data() + lengthAt, &length, sizeof length);
  return packed;
}

// A dictionary beyond the length is never used, but would be allocated.
static void ShrinkDictionary(Bytes& header, uint64_t length, size_t limit) {
  uint32_t dictionary;
  std::memcpy(&dictionary, header.data() + dictionaryAt, sizeof dictionary);
  dictionary = uint32_t(std::min<uint64_t>({dictionary, std::max<uint64_t>(length, 1 << 12), limit}));
  std::memcpy(header.data() + dictionaryAt, &dictionary, sizeof dictionary);
}

static bool TakesHeader(lzma_stream& stream, std::string_view header) {
  if (lzma_alone_decoder(&stream, decoderMemory) != LZMA_OK) throw std::bad_alloc();
  stream.next_in = Data(header);
  stream.avail_in = header.size();
  uint8_t unused;  // without room for output the decoder doesn't even take the header
  stream.next_out = &unused;
  stream.avail_out = 1;
  return lzma_code(&stream, LZMA_RUN) == LZMA_OK;
}

OrError<Bytes> Unpack(std::string_view packed, size_t limit) {
  if (packed.size() < headerSize) return std::unexpected("too short for LZMA");
  uint64_t length;
  std::memcpy(&length, packed.data() + lengthAt, sizeof length);
  if (length != unknownLength && length > limit) return tooLong;
  Bytes header(packed.substr(0, headerSize));
  ShrinkDictionary(header, length, limit);

  Decoder decoder;
  lzma_stream& stream = decoder.stream;
  if (!TakesHeader(stream, header)) return std::unexpected("not an LZMA stream");
  stream.next_in = Data(packed) + headerSize;
  stream.avail_in = packed.size() - headerSize;

  Bytes data;
  lzma_ret result = LZMA_OK;
  while (result == LZMA_OK) {
    if (stream.total_out > limit) return tooLong;
    // Grows as bytes really come: a header alone can't ask for much. Without room left the decoder never ends.
    Stretch(data, std::min<uint64_t>({limit, length, std::max(data.size() * 2, packed.size() * 8)}) + 1);
    stream.next_out = Data(data) + stream.total_out;
    stream.avail_out = data.size() - stream.total_out;
    result = lzma_code(&stream, LZMA_FINISH);
  }
  if (result != LZMA_STREAM_END) return std::unexpected("a damaged LZMA stream");
  data.resize(stream.total_out);
  return data;
}

}  // namespace Lzma

namespace Lz4 {

Bytes Pack(std::string_view data) {
  Bytes block;
  Stretch(block, size_t(LZ4_compressBound(int(data.size()))));
  block.resize(
      size_t(LZ4_compress_HC(data.data(), block.data(), int(data.size()), int(block.size()), LZ4HC_CLEVEL_DEFAULT)));
  return block;
}

OrError<Bytes> Unpack(std::string_view block, size_t length) {
  constexpr size_t bestRatio = 255;
  if (length > defaultUnpackLimit || length / bestRatio > block.size())
    return std::unexpected(fmt::format("{} bytes can't hold {}", block.size(), length));
  Bytes data;
  Stretch(data, length);
  const int unpacked = LZ4_decompress_safe(block.data(), data.data(), int(block.size()), int(length));
  if (unpacked < 0 || size_t(unpacked) != length) return std::unexpected("a damaged LZ4 block");
  return data;
}

}  // namespace Lz4
