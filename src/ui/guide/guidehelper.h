// The tutorials. A guide leads the player by the hand through one thing; the server keeps which he has
// finished.
#pragma once

#include <string_view>

#include "host/calls.h"

/// Starts a guide, unless the player has finished it or is past its level.
void GLOpenGuide(int guide);

/// Goes on where a guide that is finished has left the player.
void GLOpenIfExsitGuide();

/// A new player has closed a window that a guide follows.
void Newplayer(std::string_view window);

/// An experienced player may skip all guides.
void GuideBreak();
CALLABLE_FUNCTION(GuideBreak);
