// MemberList: names all members of a plain struct, so that generic code can save and load them by name. It is the
// struct's last member.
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
  // Members that were read with the struct but that this build doesn't know, since another build wrote them: a JSON
  // object. They are kept and written again with the struct. Null: none.
  std::shared_ptr<const Json> others;

  bool operator==(const MemberList&) const { return true; }  // so that structs compare by their own members

  // Whether T's members are exactly the listed ones, in this order, followed by this list.
  template <class T>
  static consteval bool IsWholeFor() {
    return requires { T{std::declval<decltype(TypeOfMember(members))>()..., MemberList()}; } &&
           !requires { T{std::declval<decltype(TypeOfMember(members))>()..., MemberList(), {}}; };
  }
};
