// MemberList: all members of a plain struct, which others read or write by their names.
//
//   struct Slot {
//     int no = 0;
//     DateTime end;
//     using Members = MemberList<&Slot::no, &Slot::end>;
//   };
#pragma once

#include "core/type_name.h"

template <auto... members>
struct MemberList {};

template <class Class, class V>
V TypeOfMember(V Class::*);

// The struct takes values of the listed members, in this order, and one more wouldn't fit.
template <class T, auto... members>
consteval bool HasJust(MemberList<members...>) {
  return requires { T{std::declval<decltype(TypeOfMember(members))>()...}; } &&
         !requires { T{std::declval<decltype(TypeOfMember(members))>()..., {}}; };
}

// T's list. It doesn't compile when a member is missing or stands elsewhere.
template <class T>
consteval auto ListOf() {
  static_assert(HasJust<T>(typename T::Members()), "Members has to list all members, in their order");
  return typename T::Members();
}
