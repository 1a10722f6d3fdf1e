/*
 * Tells the player that the device isn't a recommended one and that play may be slow.
 */
#include "framework/windows/dialog.h"
#include "util/features.h"

void Features::WarnOfWeakDevice() {
  Dialog::Alert("非対応端末",
                "お使いの端末は、\n本アプリの推奨端末ではありません\nプレイ中、動作が重くなる可能性がございますが\n"
                "予めご了承のほどお願いいたします。")
      .Show();
}
