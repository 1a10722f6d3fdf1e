/*
 * Checks that Deflate, LZMA and LZ4 give back what they packed and refuse data that is cut or too
 * long. The first two share a table, as their Unpack takes an upper limit for the size. LZ4 is
 * called apart because its Unpack needs the exact length.
 */
#include "core/formats/compression.h"

#include <gmock/gmock.h>

namespace {

Bytes Sample(size_t size) {
  Bytes data;
  // The digits are the same in each run and repeat enough to be packed. The product may wrap,
  // which is defined for unsigned numbers.
  for (uint32_t i = 0; data.size() < size; ++i) data += std::to_string(i * i % 997);
  data.resize(size);
  return data;
}

struct Form {
  const char* name;
  Bytes (*pack)(std::string_view);
  OrError<Bytes> (*unpack)(std::string_view, size_t);
};
const Form forms[] = {{"Deflate", Deflate::Pack, Deflate::Unpack}, {"LZMA", Lzma::Pack, Lzma::Unpack}};

TEST(Compression, GivesBackWhatWasPacked) {
  // The repeated text unpacks to far more than a first guess from the packed size.
  for (const Bytes& data : {Bytes(), Bytes("a"), Sample(1'000'000), Bytes(5'000'000, 'x')}) {
    for (const Form& form : forms)
      EXPECT_TRUE(form.unpack(form.pack(data), 5'000'000) == data) << form.name << ' ' << data.size();
    EXPECT_TRUE(Lz4::Unpack(Lz4::Pack(data), data.size()) == data) << data.size();
  }
}

TEST(Compression, RefusesDamagedAndOverlongData) {
  const Bytes data = Sample(10'000);
  for (const Form& form : forms) {
    const Bytes packed = form.pack(data);
    // The limit is one byte below the true size, so the result must be refused, not shortened.
    EXPECT_FALSE(form.unpack(packed, data.size() - 1)) << form.name;
    EXPECT_FALSE(form.unpack(packed.substr(0, packed.size() / 2), data.size())) << form.name;
    EXPECT_FALSE(form.unpack("", 100)) << form.name;
  }
  const Bytes block = Lz4::Pack(data);
  EXPECT_FALSE(Lz4::Unpack(block, data.size() - 1));
  EXPECT_FALSE(Lz4::Unpack(block, data.size() + 1));
  // About 10,000 bytes can't unpack to 400 million, as LZ4 grows at most about 255 times. The
  // error shows that the claimed length is judged by the packed size.
  EXPECT_THAT(Lz4::Unpack(block, 400'000'000).error(), testing::HasSubstr("can't hold"));
}

TEST(Compression, LzmaHeadersNameTheLength) {
  Bytes packed = Lzma::Pack("hello");
  EXPECT_EQ(packed.substr(5, 8), Bytes("\5\0\0\0\0\0\0\0", 8));
  packed.replace(5, 8, Bytes(8, '\xff'));
  EXPECT_EQ(Lzma::Unpack(packed), "hello") << "a stream of unknown length ends by itself";
}

}  // namespace
