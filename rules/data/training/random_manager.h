// RandomManager: all chance of a training run. In play it can't be foretold or repeated, and it is never saved.
#pragma once

class RandomManager {
 public:
  static int RollDice(int numberSides);  // 0 to numberSides - 1; throws std::out_of_range below one side
  static bool Judge(int percent) { return RollDice(100) < percent; }
  static bool Judge(float percent);                                    // in steps of 0.00001 per cent
  static std::optional<size_t> Lottery(std::span<const int> weights);  // an index; no roll when they add up to nothing
  template <class T>
  static const T& OneOf(const std::vector<T>& list [[clang::lifetimebound]]) {
    return list[size_t(RollDice(int(list.size())))];
  }

  // Rejection sampling: whether this raw number leaves every side equally likely.
  static constexpr bool IsFairRoll(uint32_t roll, uint32_t numSides) {
    return roll < UINT32_MAX - UINT32_MAX % numSides;
  }

  // Rolls all dice while it lives: a seeded series, or the rolls of a test.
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
