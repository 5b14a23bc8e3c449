// Push notices that the player may want, by the position of their switch from 1: ladder matches, the world
// boss, fruits. The device keeps his choice.
#pragma once

void SetPushTag(int position, bool on);
bool GetPushTag(int position);
/// Tells the host of all of them. Once at every login.
void TellPushTags();
