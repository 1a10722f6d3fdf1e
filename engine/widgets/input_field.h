#pragma once

#include "engine/event.h"
#include "engine/field_value.h"
#include "engine/input/selectable.h"

class Caret;
class Text;

enum class InputContent { Any, Integer, Decimal, Alphanumeric, Password };
std::span<const EnumName<InputContent>> NamesOf(InputContent);

// A line of text that the player writes after touching it.
class InputField : public Selectable {
 public:
  Ref<Text> label;          // shows the text; tags in it are not followed
  Ref<Object> placeholder;  // shown while there is no text
  int limit = 0;            // in 16-bit units, as the servers count; 0: none
  InputContent content = InputContent::Any;
  Event<std::string> changed;  // by the player or by code
  Event<std::string> editingBegan;
  Event<std::string> editingEnded;  // raised after Enter, a touch elsewhere, or when the app is left

  const std::string& GetText() const { return text_; }
  void SetText(const std::string& text);
  void SetQuietly(const std::string& text);  // raises no event
  void SetCaretToEnd() { MoveCaret(text_.size()); }

  void OnStart() override;
  void OnPointerDown(PointerEvent& event) override;
  void OnSelect() override;
  void OnDeselect() override;
  void OnText(std::string_view text) override;
  void OnComposition(std::string_view text) override;
  void OnKey(Key key) override;
  static void Describe(Description& d);

 private:
  bool Allows(const std::string& text) const;
  void Erase(size_t begin, size_t end);
  void MoveCaret(size_t to);
  size_t Before(size_t at) const;  // the beginning of the character that ends at this position
  size_t After(size_t at) const;
  std::string Shown(std::string_view part) const;
  void Show();
  void ShowCaret(size_t marked, size_t begin, size_t end);

  std::string text_, composition_;  // composition_: what an input method is composing at the caret
  size_t caret_ = 0;                // in bytes
  size_t marked_ = 0;               // the number of selected bytes before the caret, which the next letter replaces
  bool wasJustSelected_ = false;
  float labelX_ = 0;
  Ref<Caret> mark_;
};
