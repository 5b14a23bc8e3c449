// What others have won runs over a strip of the window in which the player tries the same:
//
//   RunNotices(m_wnd[Strip], [this] { return NextNotice(); });
#pragma once

#include <functional>
#include <string>

#include "host/object.h"

/// Shows one text after the other, each for a moment, in the strip's label "Label". `next` gives them; with ""
/// the strip goes, until it is called for again. While it runs, a further call changes nothing.
void RunNotices(Ref strip, std::function<std::string()> next);
