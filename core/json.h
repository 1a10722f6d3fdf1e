// A JSON value. Copies are cheap and independent: they share their content until one of them changes.
#pragma once

#include <concepts>
#include <variant>

#include "core/or_error.h"
#include "core/ordered_map.h"

// Thrown when a value is missing or has the wrong type. The text names the member.
struct JsonError : std::runtime_error {
  using std::runtime_error::runtime_error;
};

class Json {
 public:
  using ItemList = std::vector<Json>;
  using MemberMap = OrderedMap<std::string, Json>;

  Json();  // an empty value: Set makes it an object, Add a list. Write returns "" for it
  Json(const Json&);
  Json(Json&&) noexcept;
  Json& operator=(const Json&);
  Json& operator=(Json&&) noexcept;
  ~Json();

  Json(std::nullptr_t);
  Json(bool value);
  template <class T>
    requires(!std::convertible_to<T*, std::string_view>)
  Json(T*) = delete;  // a pointer would count as true
  Json(int64_t value);
  Json(float value);
  Json(double value);
  Json(std::string value);
  Json(ItemList items);
  template <class T>
    requires std::integral<T> || std::is_enum_v<T>
  Json(T value) : Json(int64_t(value)) {}
  Json(const std::convertible_to<std::string_view> auto& value) : Json(std::string(std::string_view(value))) {}
  template <class T>
  Json(const std::vector<T>& items) : Json(ItemList(items.begin(), items.end())) {}
  static Json Object(MemberMap members = {});  // Json::Object({{"id", 3}, {"lock", false}}); without members "{}"

  static OrError<Json> Parse(std::string_view text);  // the error names the position
  std::string Write() const;                          // compact JSON text

  // Adds or replaces a member; a replaced one keeps its place.
  Json& Set(std::string_view name, Json value);
  Json& Add(Json item);

  bool IsNull() const;
  bool IsObject() const;
  bool IsList() const;
  bool Has(std::string_view name) const;  // there and not null

  // The functions below throw JsonError for a value of another type; operator[] also throws it for a missing member.
  const Json& operator[](std::string_view name) const [[clang::lifetimebound]];
  const MemberMap& Members() const [[clang::lifetimebound]];  // an empty list counts as {}: servers write [] for it
  const ItemList& Items() const [[clang::lifetimebound]];

  // Strict reading, without conversions: a number is no text, true is no number, 1.0 is no integer.
  int Int() const;
  int64_t Long() const;
  double Number() const;
  bool Bool() const;
  std::string String() const;

  // These read a member. If it is missing or null, they return `missing` if that is given, and throw otherwise.
  int Int(std::string_view name, std::optional<int> missing = {}) const;
  int64_t Long(std::string_view name, std::optional<int64_t> missing = {}) const;
  double Number(std::string_view name, std::optional<double> missing = {}) const;
  bool Bool(std::string_view name, std::optional<bool> missing = {}) const;
  std::string String(std::string_view name, std::optional<std::string> missing = {}) const;

  // Lenient reading starts from a value's plain text: "12" for 12, 12.0 and "12"; "True" for true.
  std::string ToText() const;

 private:
  struct Huge {  // an integer beyond 64 bits
    std::string digits;
  };
  struct Builder;
  struct Writer;

  template <class T>
  T& Get(const char* wanted);
  template <class T>
  const T& Get(const char* wanted) const;
  template <class T>
  T Read(std::string_view name, std::optional<T>& missing, T (Json::*exact)() const) const;

  std::variant<std::monostate, std::nullptr_t, bool, int64_t, Huge, double, std::string, std::shared_ptr<ItemList>,
               std::shared_ptr<MemberMap>>
      value_;
};

extern template class OrderedMap<std::string, Json>;  // instantiated only in json.cpp, to save compile time
