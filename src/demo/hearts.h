// Heart points: trials take them, and lords do. They come back one by one.
#pragma once

namespace Demo {

/// Takes so many; false when there are fewer.
bool PayHearts(int points);
void GiveHearts(int points);

}  // namespace Demo
