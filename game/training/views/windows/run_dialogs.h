// The questions that a run asks before important steps.
#pragma once

#include "engine/callback.h"

namespace Ikusei {

void AskToConfirm(std::string_view title, std::string_view text, Callback<> onCancel, Callback<> onOk);
void AskInterruption(Callback<> onCancel, Callback<> onOk);  // the run is kept
void AskDiscontinue(Callback<> onCancel, Callback<> onOk);   // the run is lost

}  // namespace Ikusei
