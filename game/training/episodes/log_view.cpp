/*
 * Turns log entries into rows of a scrolling window. LogView keeps its rows between openings, adds
 * some when the list is longer than before, and deactivates the surplus when it is shorter. A row
 * can therefore get an entry of another type each time, so SetLog switches every block on or off
 * and sets the row's height anew.
 */
#include "training/episodes/log_view.h"

#include "data/player/story_texts.h"
#include "engine/templates/templates.h"
#include "engine/widgets/layout.h"
#include "engine/widgets/scroll_view.h"
#include "framework/windows/z8_window.h"
#include "resources/resource_manager.h"
#include "story/backlog/log_block_controller.h"
#include "training/views/ikusei_sound_manager.h"
#include "util/text.h"

namespace Ikusei {

static const KnownComponent<LogView> knownLogView;

void LogObject::SetLog(const LogInfo& info) {
  constexpr float descHeight = 166.24, separatorHeight = 152.7, episodeTitleHeight = 239.95;
  // Relies on the order of LogType: the types from CharaSpeak to Monologue must stay together,
  // with no other kind between them.
  const bool isSpeech = info.type >= LogType::CharaSpeak && info.type <= LogType::Monologue;
  object.SetActive(true);
  speak->SetActive(isSpeech);
  description->SetActive(info.type == LogType::Description);
  separator->SetActive(info.type == LogType::Separator);
  episodeTitle->SetActive(info.type == LogType::EpisodeTitle);

  float height = separatorHeight;
  if (isSpeech) {
    height = ShowSpeech(info);
  } else if (info.type == LogType::Description) {
    descLabel->SetText(info.text);
    height = descHeight;
  } else if (info.type == LogType::EpisodeTitle) {
    episodeTypeText->SetText(info.text);
    episodeTitleText->SetText(info.text2);
    height = episodeTitleHeight;
  }
  object.SetSize({object.Size().x, height});
}

float LogObject::ShowSpeech(const LogInfo& info) {
  constexpr float speakHeight = 178.79, roomForTwoIcons = 10;
  // Indexed by the numeric value of the type and giving an index into textBaseSprite, so it must
  // follow the order of LogType.
  constexpr size_t baseOfType[] = {0, 0, 1, 2, 0, 3};
  const std::string text =
      StringExtension::GetFormatSerifu(Util::SelfNameTransForm(info.text), story::LogBlockController::serifuSize);
  // A line break at the end adds no line: "a\nb" and "a\nb\n" both count as 2. An empty text
  // counts as 0.
  const auto lines = float(std::ranges::count(text, '\n') + (!text.empty() && !text.ends_with('\n')));
  nameText->SetText(info.name);
  speakText->SetText(text);
  voiceFileName = info.voiceFileName;
  voiceButton->SetActive(!voiceFileName.empty());
  textBaseImage->SetSprite(textBaseSprite[baseOfType[size_t(info.type)]]);
  textBaseImage->object.SetSize({textBaseImage->object.Size().x, 22 + 34 * std::max(lines, 1.f)});

  const float raised = ShowIcons(info) == 2 ? roomForTwoIcons : 0;
  speak->SetAnchoredPosition({0, raised});
  // Three lines with one icon give 178.79 + 20 + 30 = 228.79, and with two icons 10 more, by which
  // the block was also raised.
  return speakHeight + (lines - 1) * 10 + (lines >= 3 ? 30 : 0) + raised;
}

size_t LogObject::ShowIcons(const LogInfo& info) {
  size_t count = 1;
  if (info.type == LogType::PlayerSpeak || info.type == LogType::Monologue) count = 0;
  // A line of character and player together needs a second id to get two icons; otherwise it keeps
  // one.
  if (info.type == LogType::CharaDoubleSpeak || (info.type == LogType::CharaAndPlayerSpeak && info.iconId.size() > 1))
    count = 2;
  const auto show = [&](Image& icon, size_t index, bool isUsed) {
    // A missing id counts as 0, whereas a negative one hides the icon.
    const int id = index < info.iconId.size() ? info.iconId[index] : 0;
    icon.SetSprite(Manager::ResourceManager::Instance()->GetSpriteDirect(fmt::format("log_icon_{}", std::max(id, 0))));
    icon.object.SetActive(isUsed && id >= 0 && icon.GetSprite());
  };
  textTriangleImage->SetActive(count > 0);
  // A single icon has its own image, and a pair uses the other two. All three are set each time,
  // because the row may have shown another number before.
  show(*iconImage, 0, count == 1);
  show(*iconImage2_1, 0, count == 2);
  show(*iconImage2_2, 1, count == 2);
  return count;
}

void LogObject::PlayVoice() { IkuseiSoundManager::PlayVoice(voiceFileName); }

void LogObject::Describe(Description& d) {
  using T = LogObject;
  d.Members<&T::speak, &T::description, &T::separator, &T::episodeTitle, &T::textTriangleImage, &T::voiceButton,
            &T::iconImage, &T::iconImage2_1, &T::iconImage2_2, &T::textBaseImage, &T::textBaseSprite, &T::nameText,
            &T::speakText, &T::descLabel, &T::episodeTypeText, &T::episodeTitleText, &T::PlayVoice>();
}

void LogView::Show(const std::vector<LogInfo>& logList) {
  while (logObjects.size() < logList.size()) logObjects.emplace_back(Instantiate<LogObject>(logObjParent.Get()));
  for (size_t i = 0; i < logObjects.size(); ++i)
    i < logList.size() ? logObjects[i]->SetLog(logList[i]) : logObjects[i]->object.SetActive(false);
  noLogText->SetActive(logList.empty());
  window->Open();
  // The rows' new heights must be laid out before scrolling, since the position depends on the
  // height of the whole list.
  LayoutNow();
  scroll->SetVerticalPosition(0);
}

void LogView::Hide() {
  // A window that isn't open is left alone, so the event isn't raised for it.
  if (window->object.IsActiveSelf()) window->Close([this] { onHideLogWindow.Raise(); });
}

void LogView::Describe(Description& d) {
  using T = LogView;
  d.Members<&T::window, &T::logObjParent, &T::noLogText, &T::scroll, &T::Hide>();
}

}  // namespace Ikusei
