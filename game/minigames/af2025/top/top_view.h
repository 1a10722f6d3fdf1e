// The fan club's front page: what gifts earn, the live streams, the characters' blogs and the member card.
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
  void UpdateCallback(int characterId);  // their blogs have closed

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
  std::vector<Ref<LiveButton>> liveButtons;               // of the lives 1, 2, ...
  std::vector<Ref<TopCharacterButton>> characterButtons;  // row by row
  Ref<MemberCard> memberCard;
  Ref<Object> blogParent;

  std::function<void()> close;
  MemberCard::Data memberCardData;
  Work loadingCard, sharing;
};

}  // namespace AF2025
