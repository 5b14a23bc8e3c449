// From the wish for a stage to the stage itself: the scene, the land behind a cloud, the windows, the music.
#pragma once

namespace StageLoader {

/// Gets everything ready for the current stage; then it begins. What can't be loaded leads back to the idle
/// fight.
void Load(int stage);
/// The stage is not wanted any more.
void Stop();

/// The cloud that hides a change, also that of a map.
void ShowCloud();
void HideCloud();

}  // namespace StageLoader
