/*
 * Checks the enciphering of the saved part result: that text survives the way there and back, that
 * damaged bytes are refused, and that a saved record is loaded unchanged, with a default one when
 * nothing was saved.
 */
#include "former/training/part_result_file.h"

#include "tests/training/training_test.h"

namespace Ikusei {
namespace {

using PartResultFileTest = TrainingTest;

TEST_F(PartResultFileTest, IsEnciphered) {
  using namespace CryptographyManager;
  // The sizes follow from UTF-16 text padded to blocks of 16 bytes. Eight characters already fill
  // 16 bytes, so padding adds a whole block and gives 32; the last text has three units, 6 bytes,
  // and fits in one.
  for (const auto [text, size] : {std::pair("", 16), {"12345678", 32}, {"星𠮷", 16}}) {
    const Bytes bytes = EncryptToBase64(text).value();
    EXPECT_EQ(bytes.size(), size);
    EXPECT_EQ(DecryptFromBase64(bytes), text);
    // Without its first byte the length is no longer a multiple of 16, so there is nothing to
    // decipher.
    EXPECT_FALSE(DecryptFromBase64(bytes.substr(1)));
  }
  EXPECT_EQ(LoadPartResultComebackData(), PartResultComebackInfo());
  const PartResultComebackInfo info{.lastExp = 5, .isRankUp = true, .plusEn = 300};
  SavePartResultComebackData(info);
  EXPECT_EQ(LoadPartResultComebackData(), info);
}

}  // namespace
}  // namespace Ikusei
