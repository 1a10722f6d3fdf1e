/*
 * Checks MessagePack against exact bytes as well as by reading back what it wrote. Pack and Unpack
 * work on integers, dates, maps and records, where a record is an array whose order is given by
 * its places. Broken input must end in an error that tells the position. The compression test adds
 * LZ4 around whole values, in one block or in several.
 */
#include "core/formats/message_pack.h"

#include <gmock/gmock.h>

#include "core/formats/compression.h"

namespace {

using namespace std::string_literals;

TEST(MessagePack, WritesTheSmallestForm) {
  // The values lie at the edges of each form: 127 still fits one byte, and 128 needs a marker
  // before it. Texts with a zero byte need the s suffix, or they would end there.
  const std::pair<int64_t, Bytes> integers[] = {{0, "\0"s},
                                                {127, "\x7f"},
                                                {128, "\xcc\x80"},
                                                {255, "\xcc\xff"},
                                                {256, "\xcd\1\0"s},
                                                {65536, "\xce\0\1\0\0"s},
                                                {-1, "\xff"},
                                                {-32, "\xe0"},
                                                {-33, "\xd0\xdf"},
                                                {-129, "\xd1\xff\x7f"},
                                                {-32769, "\xd2\xff\xff\x7f\xff"}};
  for (const auto& [value, bytes] : integers) {
    EXPECT_EQ(MessagePack::Pack(value), bytes) << value;
    EXPECT_EQ(MessagePack::Unpack<int64_t>(bytes), value);
  }

  // Whole seconds since 1970 that fit 32 bits take 6 bytes, and a fraction makes it 10. Dates
  // before 1970 or far ahead need the 15-byte form.
  const std::pair<DateTime, size_t> dates[] = {
      {DateTime(2024, 3, 1), 6}, {DateTime(2024, 3, 1).AddSeconds(0.5), 10}, {DateTime::Min, 15}, {DateTime::Max, 15}};
  for (const auto& [date, size] : dates) {
    const Bytes bytes = MessagePack::Pack(date);
    EXPECT_EQ(bytes.size(), size) << date.Ticks();
    EXPECT_TRUE(MessagePack::Unpack<DateTime>(bytes) == date) << date.Ticks();
  }
  EXPECT_FALSE(MessagePack::Unpack<DateTime>("\xc7\x0c\xff\0\0\0\0\x7f\0\0\0\0\0\0\0"s)) << "beyond the year 9999";
}

TEST(MessagePack, MapsKeepTheirOrder) {
  const OrderedMap<int32_t, bool> map = {{9, true}, {-3, false}, {5, true}};
  // The second pair of parentheses keeps the macro from splitting its argument at the comma in the
  // type.
  EXPECT_TRUE((MessagePack::Unpack<OrderedMap<int32_t, bool>>(MessagePack::Pack(map)) == map));
  EXPECT_FALSE((MessagePack::Unpack<OrderedMap<int32_t, bool>>("\x82\1\xc3\1\xc3"))) << "a key twice";
}

struct Item {
  std::string name = "unnamed";
  int32_t count = 7;
  std::vector<bool> marks;
  // The position in this tuple is the position in the array. The unused place is written as nil,
  // and its value is ignored when read.
  static constexpr auto places = std::tuple(&Item::name, MessagePack::unused, &Item::count, &Item::marks);
};

TEST(MessagePack, RecordsMayBeShorterOrLonger) {
  // The text is split because the letter a would otherwise be read as another digit of the hex
  // number.
  EXPECT_EQ(MessagePack::Pack(Item{"a", 1, {true}}),
            "\x94\xa1"
            "a\xc0\1\x91\xc3");
  // Members past the end of a shorter array keep their defaults.
  const auto shorter = MessagePack::Unpack<Item>(
      "\x91\xa1"
      "b");
  ASSERT_TRUE(shorter);
  EXPECT_EQ(shorter->name, "b");
  EXPECT_EQ(shorter->count, 7);
  // The first record has six elements: a map in the unused place, and a nested array and an
  // extension after the last member. Each has to be skipped to its exact end, or the second record
  // would start at the wrong byte.
  const auto longer = MessagePack::Unpack<std::vector<Item>>(
      "\x92\x96\xa1"
      "c\x81\1\2\3\x90\x91\x90\xc7\1\5x\x91\xa1"
      "d");
  ASSERT_TRUE(longer) << longer.error();
  EXPECT_EQ((*longer)[0].count, 3);
  EXPECT_EQ((*longer)[1].name, "d");
}

TEST(MessagePack, TellsWhereDataIsWrong) {
  const Bytes broken[] = {"",
                          "\x91\1",                             // a number for a text
                          "\x93\xa0\xc0\xcf\0\0\0\1\0\0\0\0"s,  // more than 32 bits
                          "\x91\xdb\xff\xff\xff\xff"
                          "abc",  // four billion letters
                          "\xc0",
                          "\x92\xa0\xc1"};
  for (const Bytes& data : broken) EXPECT_FALSE(MessagePack::Unpack<Item>(data)) << testing::PrintToString(data);
  EXPECT_THAT(MessagePack::Unpack<Item>("\x91\1").error(), testing::HasSubstr("byte 2"));
  // The array claims over four billion elements and holds none, so the count must be held against
  // the bytes left before memory is reserved.
  EXPECT_THAT(MessagePack::Unpack<Item>("\xdd\xff\xff\xff\xff").error(), testing::HasSubstr("too much"));
  // The nesting sits in the unused place. Skipping it by recursion without a depth limit would
  // exhaust the stack.
  EXPECT_FALSE(MessagePack::Unpack<Item>("\x92\xa0" + Bytes(1'000'000, '\x91'))) << "nesting without an end";
}

TEST(MessagePack, CompressedValuesComeInThreeForms) {
  // A header of three bytes and 500 letters make 503 bytes, which the blocks below split into 200
  // and 303.
  const Bytes value = MessagePack::Pack(Bytes(500, 'z')), small = MessagePack::Pack("hi"s);
  EXPECT_EQ(MessagePack::Compress(small), small);
  EXPECT_LT(MessagePack::Compress(value).size(), 40u);
  EXPECT_EQ(MessagePack::Decompress(MessagePack::Compress(value)), value);
  EXPECT_EQ(MessagePack::Decompress(small), small);

  MessagePack::Writer list;
  list.PutArray(3);
  list.PutExtension({98, "\xcc\xc8\xcd\1\x2f"});  // 200 and 303
  // The cut falls inside the text, so the blocks have to be joined before the value is read.
  list.PutBinary(Lz4::Pack(value.substr(0, 200)));
  list.PutBinary(Lz4::Pack(value.substr(200)));
  EXPECT_EQ(MessagePack::Decompress(list.bytes), value);
  list.bytes.resize(list.bytes.size() - 3);
  EXPECT_FALSE(MessagePack::Decompress(list.bytes));
}

}  // namespace
