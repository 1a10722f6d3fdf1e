// What the client knows of the April game of 2025 while that is on.
#pragma once

namespace AF2025 {

struct Info {
  bool IsOpenTop = false;  // its top screen is open
};

struct Data {
  AF2025::Info Info;
};

}  // namespace AF2025
