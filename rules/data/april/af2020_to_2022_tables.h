// The April games of 2020 (catching), 2021 (running) and 2022 (shooting).
#pragma once

#include "core/ordered_map.h"
#include "util/ids.h"

class Sheet;

namespace Aprilfool2022 {
enum class Stage : int32_t { Easy = 1, Normal, Hard };
}

namespace Manager {

// The characters' lines about a result, the same in all three years.
class AFResultMessages {
 public:
  struct Info {
    CharaId chara_id{};
    // 2020: the result, 1 (low) to 3 (high); 2021: the rank, from 1, the best; 2022: the cleared stage, or 4 for a
    // failure.
    int no = 0;
    std::string message;
  };

  AFResultMessages() = default;
  explicit AFResultMessages(const Sheet& sheet);
  const std::string& GetMessage(CharaId chara_id, int no) const;  // empty without one

 private:
  std::vector<Info> list;
};

// ---- 2020

class AF2020ItemMotionTable {
 public:
  struct Info {
    int start_time = 0, end_time = 0;  // in seconds; the end is excluded
    int prob = 0;                      // the chance in each second, in per cent
    int item = 0;                      // 1 sheep, 2 textbook, 3 credit, 4 bread, 5 eraser, 6 test
  };

  AF2020ItemMotionTable() = default;
  explicit AF2020ItemMotionTable(const Sheet& sheet);
  // Draws at random which items fall, each with its second: pairs of second and item.
  std::vector<std::pair<int, int>> GetList() const;

 private:
  std::vector<Info> list;
};

class AF2020ResultMessage : public AFResultMessages {
  using AFResultMessages::AFResultMessages;
};

// ---- 2021

class AF2021Global {
 public:
  AF2021Global() = default;
  explicit AF2021Global(const Sheet& sheet);

  // The run has seven stages. For each, in seconds: the time at which it ends, and the pause between two draws of
  // obstacles.
  const std::vector<int>& GetOccurrence() const { return occurrence; }
  const std::vector<float>& GetOccurrenceProb() const { return occurrenceProb; }
  const std::vector<int>& GetRankPoint() const { return rankPoint; }  // the scores that the ranks SS, S, A and B need
  int GetHeartPoint() const { return heartPoint; }                    // the score for catching a heart
  int GetScoreIncrease() const { return scoreIncrease; }              // the score for each second
  int GetStaminaSpeed() const { return staminaSpeed; }                // the stamina that each second costs, of 100

 private:
  std::vector<int> occurrence, rankPoint;
  std::vector<float> occurrenceProb;
  int heartPoint = 0, scoreIncrease = 0, staminaSpeed = 0;
};

class AF2021ItemMotionTable {
 public:
  struct Info {
    // The second of the run from which on the row applies, the chance in per cent, and the kind of obstacle.
    int start_time = 0, prob = 0, item = 0;
  };

  AF2021ItemMotionTable() = default;
  explicit AF2021ItemMotionTable(const Sheet& sheet);
  const std::vector<Info>& GetInfos() const { return list; }

 private:
  std::vector<Info> list;
};

class AF2021ResultMessage : public AFResultMessages {
  using AFResultMessages::AFResultMessages;
};

// ---- 2022

struct AF2022Global {
  AF2022Global() = default;
  explicit AF2022Global(const Sheet& sheet);

  float attackSpeedUpTime = 0, boost_duration = 0;  // the seconds for which quick shots and a boost last
};

class AF2022StageTable {
 public:
  struct Info {
    int enemyType1Amount = 0, enemyType2Amount = 0;
    int itemDropProb = 0;              // the chance that a beaten enemy drops an item, in per cent
    int bossHp = 0, bossItemProb = 0;  // bossItemProb: the same chance for the boss
  };

  AF2022StageTable() = default;
  explicit AF2022StageTable(const Sheet& sheet);
  const Info& GetStageInfo(Aprilfool2022::Stage stageId) const { return dict.at(stageId); }  // throws without one

 private:
  OrderedMap<Aprilfool2022::Stage, Info> dict;
};

class AF2022ResultMessage : private AFResultMessages {
 public:
  using AFResultMessages::AFResultMessages;
  std::string GetMessage(CharaId charaId, int selectStage, bool isGameClear) const;
};

}  // namespace Manager
