// Lists and dictionaries in the local settings, of numbers, enumerations and texts:
//
//   Util::SaveList(Util::PPKeys::LOGIN_STORIES_READ, ids);
//   const auto ids = Util::LoadList<int>(Util::PPKeys::LOGIN_STORIES_READ);
//
// A value that can't be read counts as missing and is logged.
#pragma once

#include "core/crypto.h"
#include "core/formats/message_pack.h"
#include "util/debug.h"
#include "util/storage/settings.h"

namespace Util {

OrError<Bytes> FromStoredText(std::string_view text);  // also converts the format of earlier versions

template <class T>
std::string Serialize(const T& value) {
  return ToBase64(MessagePack::Pack(value));
}
template <class T>
OrError<T> Deserialize(std::string_view text) {
  const OrError<Bytes> data = FromStoredText(text);
  if (!data) return std::unexpected(data.error());
  return MessagePack::Unpack<T>(*data);
}

template <class T>
T LoadCollection(std::string_view key, T missing) {
  if (!HasKey(key)) return missing;
  OrError<T> stored = Deserialize<T>(LoadString(key));
  if (stored) return std::move(*stored);
  Debug::LogErrorFormat("the setting {} is damaged: {}", key, stored.error());
  return missing;
}

template <class T>
std::vector<T> LoadList(std::string_view key, std::vector<T> missing = {}) {
  return LoadCollection(key, std::move(missing));
}
template <class T>
void SaveList(std::string_view key, const std::vector<T>& list) {
  SaveString(key, Serialize(list));
}

template <class Key, class Value>
OrderedMap<Key, Value> LoadDict(std::string_view key, OrderedMap<Key, Value> missing = {}) {
  return LoadCollection(key, std::move(missing));
}
template <class Key, class Value>
void SaveDict(std::string_view key, const OrderedMap<Key, Value>& dictionary) {
  SaveString(key, Serialize(dictionary));
}

// These read or write one entry of a stored dictionary.
template <class Key, class Value>
Value LoadDictValue(std::string_view key, Key entry, Value missing) {
  const auto dictionary = LoadDict<Key, Value>(key);
  const Value* value = dictionary.Find(entry);
  return value ? *value : missing;
}
template <class Key, class Value>
void SaveDictValue(std::string_view key, Key entry, Value value) {
  auto dictionary = LoadDict<Key, Value>(key);
  dictionary[entry] = std::move(value);
  SaveDict(key, dictionary);
}

// For settings that hold a list in one text, such as "3#5#8".
bool IsListedIn(std::string_view key, std::string_view entry);
void AddToListed(std::string_view key, std::string_view entry);

}  // namespace Util
