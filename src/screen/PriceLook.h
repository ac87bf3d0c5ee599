#pragma once

class Button;
class Label;

// A price that the player can't pay is red, on a button that holds back. It can be tapped all the same: then the player
// hears what is missing.
void ShowPayable(Button* button, Label* price, bool isPayable);
