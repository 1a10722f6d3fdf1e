// Turns speeches and directions into commands, with the default places, layers and times.
#pragma once

#include <set>

#include "tools/content/screenplay/compiler.h"
#include "tools/content/screenplay/draft.h"
#include "tools/content/screenplay/syntax.h"

namespace Content::Screenplay {

constexpr int traitSheet = 3, episodeSheet = 33;

// The words of a direction after its first. The functions throw a Mistake when a word that they need is missing or
// malformed.
class Arguments {
 public:
  explicit Arguments(const Words& words) : words_(words.begin() + 1, words.end()) {}

  bool IsEmpty() const { return words_.empty(); }
  std::string Word();                      // removes and returns the next word
  bool Take(std::string_view word);        // removes this word, wherever it stands; returns whether it was there
  int Integer();                           // like Word, for a whole number
  int Row(const Stock& stock, int sheet);  // like Integer, for the id of a row
  float Number(float otherwise);           // removes and returns the first number, wherever it stands; or `otherwise`
  void Finish() const;                     // throws a Mistake if any words are left

 private:
  Words words_;
};

class Director {
 public:
  // `hero` speaks as "hero:" in a script that is compiled for each character; null for other scripts.
  Director(Draft& draft, const Play& play, const CastMember* hero, const Stock& stock, Compiled& compiled);

  void Speak(const Statement& speech);
  void Direct(const Words& words);
  std::string Text(std::string_view written, size_t mostLines) const;

 private:
  const CastMember* FindMember(std::string_view key) const;
  const CastMember& Member(std::string_view key) const;
  std::string UsualModel(const CastMember& member) const;
  std::string ModelIn(const std::string& outfit, const CastMember& member) const;  // the usual one if it is empty
  std::string SystemName(const CastMember& member) const;
  void Act(const CastMember& member, const Words& words);
  void Enter(const CastMember& member, std::optional<float> x, const std::string& outfit);
  void RequireRoom();
  float MakeRoom();
  void BringToFront(const std::string& key);
  std::string InFront(const std::string& speaker) const;
  void ShowEffect(story::EffectCommandType::Show show);
  bool ShowBeast(std::string_view word, std::vector<std::string>& icon) const;
  void RequireColon(std::string_view narration) const;
  std::string VoiceOf(const std::vector<const CastMember*>& speakers, const std::string& text);
  void ShowImage(const std::string& file, const std::string& name, const std::string& wipe, float time, int layer);
  void HideWindow();

  void Scene(Arguments& arguments);
  void Still(Arguments& arguments);
  void Leave(Arguments& arguments);
  void Music(Arguments& arguments);
  void Effect(Arguments& arguments);
  void Shake(Arguments& arguments);
  void Gain(Arguments& arguments);
  void SpelledOut(std::string_view name, Arguments& arguments);

  const Stage& Shown() const { return draft_.path.stage; }

  Draft& draft_;
  const Play& play_;
  const CastMember* hero_;
  const Stock& stock_;
  Compiled& compiled_;
  std::set<std::pair<std::string, std::string>> crowded_;  // who was told to stand in one place
};

}  // namespace Content::Screenplay
