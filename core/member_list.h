// MemberList: all members of a plain struct, which others read or write by their names. It stands last in the struct.
//
//   struct Slot {
//     int no = 0;
//     DateTime end;
//     MemberList<&Slot::no, &Slot::end> members;
//   };
#pragma once

#include <memory>

#include "core/type_name.h"

class Json;

template <class Class, class V>
V TypeOfMember(V Class::*);

template <auto... members>
struct MemberList {
  // What the struct was read from may have had further members: those of another build, as an object. Here they share
  // the struct's fate, and are written again with it. Null: none.
  std::shared_ptr<const Json> others;

  bool operator==(const MemberList&) const { return true; }  // for a struct's own members to be compared

  // T takes values of the listed members, in this order, then this list, and one more wouldn't fit.
  template <class T>
  static consteval bool IsWholeFor() {
    return requires { T{std::declval<decltype(TypeOfMember(members))>()..., MemberList()}; } &&
           !requires { T{std::declval<decltype(TypeOfMember(members))>()..., MemberList(), {}}; };
  }
};
