// The compression formats of files and packages. Unpack fails when the data would exceed the limit, whatever length the
// input claims.
#pragma once

#include "core/formats/bytes.h"

constexpr size_t defaultUnpackLimit = 512 << 20;

// Raw Deflate, without a header.
namespace Deflate {
Bytes Pack(std::string_view data);
OrError<Bytes> Unpack(std::string_view packed, size_t limit = defaultUnpackLimit);
}  // namespace Deflate

// The ".lzma" form: coder properties, the real length, one stream.
namespace Lzma {
Bytes Pack(std::string_view data);
OrError<Bytes> Unpack(std::string_view packed, size_t limit = defaultUnpackLimit);
}  // namespace Lzma

// A single LZ4 block. It doesn't hold its unpacked length, so the caller has to store that.
namespace Lz4 {
Bytes Pack(std::string_view data);
OrError<Bytes> Unpack(std::string_view block, size_t length);
}  // namespace Lz4
