// What the client knows of the April game of 2024 while that is on.
#pragma once

namespace Af2024 {

struct Info {
  bool IsOpenAf2024Top = false;  // its top screen is open
};

struct Data {
  Af2024::Info Af2024Info;
};

}  // namespace Af2024
