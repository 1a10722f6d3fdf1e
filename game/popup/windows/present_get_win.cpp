/*
 * Lists rewards, one line for each, in a frame that grows with their number up to a limit. Init
 * registers the callback, adds the lines and sizes the frame, but plays no opening animation.
 * Callers that want one call PopIn as well. CreateForUnreceived puts the same component to work in
 * another template.
 */
#include "popup/windows/present_get_win.h"

#include "data/data_manager.h"
#include "data/items/shouguo_table.h"
#include "engine/description.h"
#include "engine/templates/templates.h"
#include "engine/text/text.h"
#include "framework/lists/present_item.h"
#include "framework/windows/z8_window.h"
#include "resources/audio_manager.h"

using namespace Manager;

static const KnownComponent<PresentGetWin> knownPresentGetWin;

constexpr Vec2 present_relative_pos{-202, 0};
constexpr float linePitch = 134;
constexpr float mostLinesSeen = 4.5f;  // the half line shows that the list continues

PresentGetWin& PresentGetWin::CreateForUnreceived(Object* parent) {
  return *Instantiate(TemplateNamed("PresentUngetWin"), parent).Get<PresentGetWin>();
}

void PresentGetWin::Init(const std::vector<RewardInfo>& info, Callback<> callback, PresentGetWindowType windowType) {
  SetCallback(std::move(callback), CallsBack::AtTap);
  if (windowType == PresentGetWindowType::WelcomeCpInvite) {
    titleText->SetText("以下の招待報酬を獲得しました！");
    AudioManager::Instance()->PlaySe(CommonSE::item_get);
  }
  for (const RewardInfo& reward : info) AddLine(reward);
  // The frame's original size counts as room for one line. Three rewards add 2 × 134 = 268, and
  // ten are capped at 3.5 × 134 = 469. An empty list adds nothing, because the clamp starts at 1.
  const float moreLines = std::clamp(float(info.size()), 1.f, mostLinesSeen) - 1;
  frame->SetSize(frame->Size() + Vec2{0, moreLines * linePitch});
}

void PresentGetWin::PopIn() { z8Window->Open(); }

void PresentGetWin::AddLine(const RewardInfo& reward) {
  DataManager& store = Store();
  // Titles take their name from their own table, and other rewards from the general lookup.
  const std::string name = reward.type == RewardType::title ? store.shougou_table->GetInfo(ShougouId(reward.id)).name
                                                            : store.GetRewardInfoNameDesc(reward).first;
  Object& line = Instantiate(*get_item_prefab, content_parent.Get());
  line.SetActive(true);
  // The text is set before the icon joins the line, so this search can't find a text that belongs
  // to the icon.
  line.GetInChildren<Text>()->SetText(fmt::format("{} × {}", name, reward.count));
  Object& icon = store.GetSingleRewardItem(reward, &line, DateTime::Min).object;
  icon.SetLocalPosition(present_relative_pos);
  icon.SetLocalScale(0.85f);
}

void PresentGetWin::Describe(Description& d) {
  using T = PresentGetWin;
  PopupWindow::Describe(d);
  d.Members<&T::frame, &T::content_parent, &T::get_item_prefab, &T::titleText>();
}
