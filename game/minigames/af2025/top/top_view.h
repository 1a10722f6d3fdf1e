// The fan club's top screen: the rewards for gifts, the live streams, the characters' blogs and the member card.
#pragma once

#include "minigames/af2025/top/member_card.h"

class Z8Window;

namespace AF2025 {

class GiftGauge;
class LiveButton;
class TopCharacterButton;

class TopView : public Component {
 public:
  void Init(std::function<void()> closeCallback);
  void UpdateCallback(int characterId);  // called when this character's blog has closed

  void OnBackButtonClick();
  void OnShareButtonClick();
  void OnHelpButtonClick();

  static void Describe(Description& d);

 private:
  void InstantiateCharacterBlogListView(int characterId);
  void UpdateMemberCardData() { loadingCard = StartTask(ShowMemberCard()); }
  Task<> ShowMemberCard();
  Task<> ShareMemberCard();

  Ref<Z8Window> window;
  Ref<GiftGauge> giftGauge;
  std::vector<Ref<LiveButton>> liveButtons;               // in the order of the live ids, from 1
  std::vector<Ref<TopCharacterButton>> characterButtons;  // row by row
  Ref<MemberCard> memberCard;
  Ref<Object> blogParent;

  std::function<void()> close;
  MemberCard::Data memberCardData;
  Work loadingCard, sharing;
};

}  // namespace AF2025
