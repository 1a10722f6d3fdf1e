// DisasterPool: the disasters that may appear in the current training run. The server identifies each by a token.
#pragma once

class Json;

namespace Manager {

class DisasterPool {
 public:
  DisasterPool() = default;
  explicit DisasterPool(const Json& reply);

  // The token of the disaster that may appear in this turn; empty if there is none.
  std::string GetDisasterToken(int partId, int turnNo) const;
  void RemoveDisasterToken(std::string_view token);

 private:
  struct Info {
    std::string token;
    int part_id = 0, turn_no = 0;
  };
  std::vector<Info> list;
};

}  // namespace Manager
