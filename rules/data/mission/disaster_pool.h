// DisasterPool: the disasters that the current training run may meet, each known by a token.
#pragma once

class Json;

namespace Manager {

class DisasterPool {
 public:
  DisasterPool() = default;
  explicit DisasterPool(const Json& reply);

  std::string GetDisasterToken(int partId, int turnNo) const;  // empty without one
  void RemoveDisasterToken(std::string_view token);

 private:
  struct Info {
    std::string token;
    int part_id = 0, turn_no = 0;
  };
  std::vector<Info> list;
};

}  // namespace Manager
