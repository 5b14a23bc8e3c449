// Tabs are toggles of one group. The layout names the page that each one shows, so that a window has nothing
// to do but fill it:
//
//   {"toggle": "TabGems", "group": "tabs", "page": "Gems", "text": "宝石", "call": "CPanelEquip:OnTab(2)"}
//
// A window opens on the one with "startsActive", unless it switches on another in OnOpen:
// `m_wnd[First + tab]->Switch(true)`.
#pragma once

#include "host/object.h"

/// Locks a tab until the player has that level. A tap on it tells the level, and the tab before stays.
void LockTab(Ref tab, int level);

/// The player's level has risen: tabs open before his eyes.
void RefreshTabLocks();
