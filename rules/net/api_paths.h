// The paths that the client treats in ways of their own.
#pragma once

namespace Manager {

enum PathFlag : uint16_t {
  dont_resource_check = 1,             // its reply is stored before there is a list of files
  dont_wait_for_list = 2,              // and the list itself waits for it
  dont_check = 4,                      // sent, and answered, whatever the day and whatever files are due
  dont_retry = 8,                      // not idempotent: a failure leads home instead
  dont_retry_and_ignore_failure = 16,  // a failure isn't shown either
  dont_show_popup = 32,                // its screen shows the popups when it wants
  is_edit = 64,           // keeps what the player has arranged: as dont_check, but nobody waits for its reply then
  is_of_device = 128,     // tells the device whose game it holds, or how to get files: not even the title ends it
  answers_refusal = 256,  // sent because another call was refused: refused itself, it never leads to a further one
};

bool Is(std::string_view path, PathFlag flag);

}  // namespace Manager
