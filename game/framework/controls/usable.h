// Buttons that can't be used for now are grey.
#pragma once

class Image;
class Z8Button;

void SetUsable(Z8Button& button, bool isUsable);  // else it can't be pressed, and its labels are pale
void SetUsable(Image& button, bool isUsable);     // else taps pass through it
void Dim(Image& button, bool isDimmed);           // only the look: its operation refuses, or says why
