// RandomManager: makes all random decisions of a training run. In play they can't be predicted or repeated, and their
// state is never saved.
#pragma once

class RandomManager {
 public:
  static int RollDice(int numberSides);  // 0 to numberSides - 1; throws std::out_of_range below one side
  static bool Judge(int percent) { return RollDice(100) < percent; }
  static bool Judge(float percent);  // with a precision of 0.00001 per cent
  // Draws an index by weight; returns nothing if the weights add up to 0.
  static std::optional<size_t> Lottery(std::span<const int> weights);
  template <class T>
  static const T& OneOf(const std::vector<T>& list [[clang::lifetimebound]]) {
    return list[size_t(RollDice(int(list.size())))];
  }

  // For rejection sampling: whether this raw random number can be used without favouring any side.
  static constexpr bool IsFairRoll(uint32_t roll, uint32_t numSides) {
    return roll < UINT32_MAX - UINT32_MAX % numSides;
  }

  // As long as it exists, it provides all rolls: a seeded series, or the rolls that a test prescribes.
  class Source {
   public:
    using Roll = std::function<int(int numberSides)>;
    explicit Source(Roll roll);
    explicit Source(int seed);
    ~Source();
    Source(const Source&) = delete;

   private:
    Roll former_;
  };
};
