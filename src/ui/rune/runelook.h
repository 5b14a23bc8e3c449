// How a rune shows in a row: its picture, its name and what it has been strengthened to. An empty place shows
// none of them.
#pragma once

#include "host/object.h"
#include "logic/item/herorune.h"

void ShowRune(Ref icon, Ref name, Ref level, const CHeroRune* rune);
