// From the wish for a stage to the stage itself: the scene, the camera, the land, the cloud in between, the music.
#pragma once

namespace StageLoader {

/// Gets everything ready for the current stage; then it begins. What can't be loaded leads back to the idle fight.
void Load(int stage);

}  // namespace StageLoader
