// The parties of mission characters that fight disasters. Slots hold row ids; -1 is an empty one.
#pragma once

#include <array>

class Json;

namespace Manager {

// The parties as the screens show and edit them. Changes are sent to the server later.
class MyMiniParties {
 public:
  using Slots = std::array<int, 10>;  // the leader, then three each for sky, land and sea
  struct Info {
    int party_num = -1;
    std::string name;
    Slots cards_row_ids = Empty();
  };

  MyMiniParties() = default;
  explicit MyMiniParties(const Json& reply) { UpdateInfo(reply); }
  void UpdateInfo(const Json& reply);
  static Info GetInfoByJson(const Json& party);

  const std::vector<Info>& GetAll() const { return list; }
  // Returns the stored party with this number, or the first party if there is none.
  Info& GetPartyInfo(int partyNum);
  Slots& GetPartyRowIds(int partyNum) { return GetPartyInfo(partyNum).cards_row_ids; }
  int GetPartyRowId(int partyNum, int slot);  // the first party's leader if there is no such party or slot

  void EditPartyCards(int partyNum, const Slots& rowIds);
  void EditPartyName(int partyNum, std::string name);
  void ResetPartyTutorial();          // for the tutorial: removes the leader of party 1
  void ResetPartyDisasterTutorial();  // for the tutorial: empties party 1

 private:
  static constexpr Slots Empty() { return {-1, -1, -1, -1, -1, -1, -1, -1, -1, -1}; }
  Info* Find(int partyNum);

  std::vector<Info> list;
};

// The same parties as the last home reply had them, without the player's later edits. Members are row ids.
class DisasterParty {
 public:
  struct Info {
    std::string name;
    int party_no = 0;
    int leader_char_id = 0;
    std::array<int, 3> sky{}, land{}, marine{};
  };

  DisasterParty() = default;
  explicit DisasterParty(const Json& reply);
  const std::vector<Info>& GetAll() const { return infos; }

 private:
  std::vector<Info> infos;
};

}  // namespace Manager
