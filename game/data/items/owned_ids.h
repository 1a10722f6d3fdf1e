// The backgrounds, music, special illustrations and titles that the player owns. Nothing is ever taken away.
#pragma once

#include "data/reply.h"
#include "util/ids.h"

namespace Manager {

template <class Id>
class OwnedIds {
 public:
  OwnedIds() = default;
  const std::vector<Id>& GetList() const { return list; }  // in the order in which the player got them

 protected:
  OwnedIds(const Json& user, std::string_view member) : list(Reply::IdsOf<Id>(user, member)) {}
  bool Has(Id id) const { return std::ranges::find(list, id) != list.end(); }
  void Add(Id id) {
    if (!Has(id)) list.push_back(id);
  }

  std::vector<Id> list;
};

class BackgroundInfo : public OwnedIds<BackgroundId> {
 public:
  BackgroundInfo() = default;
  explicit BackgroundInfo(const Json& user) : OwnedIds(user, "background_ids") {}
  bool HasBackground(BackgroundId id) const { return Has(id); }
  void AddBackground(BackgroundId id) { Add(id); }
};

class BgmInfo : public OwnedIds<BgmId> {
 public:
  BgmInfo() = default;
  explicit BgmInfo(const Json& user) : OwnedIds(user, "bgm_ids") {}
  bool HasBgm(BgmId id) const { return Has(id); }
  void AddBgm(BgmId id) { Add(id); }
};

class ShougouInfo : public OwnedIds<ShougouId> {
 public:
  ShougouInfo() = default;
  explicit ShougouInfo(const Json& user) : OwnedIds(user, "titles") {}
  bool HasTitle(ShougouId id) const { return Has(id); }
  void AddTitle(ShougouId id) { Add(id); }
};

class SpecialIllustInfo : public OwnedIds<SpecialIllustId> {
 public:
  SpecialIllustInfo() = default;
  explicit SpecialIllustInfo(const Json& user);  // skips ids that the master data doesn't know
  bool HasSpecialIllust(SpecialIllustId id) const { return Has(id); }
  void AddSpecialIllust(SpecialIllustId id) { Add(id); }
};

}  // namespace Manager
