// Sound effects and looping music. Without a sound device nothing is heard, and the log says why. The device
// stays open for the next table, until the process ends or the app closes SDL_mixer.
#pragma once

#include <string>
#include <string_view>

namespace tableclient::stage {

using Effect = int;  // one playing of a sound; never 0
Effect playEffect(std::string_view file);
void loadEffect(std::string_view file);  // on another thread, for a quick first playing; not at volume 0
void awaitEffects();                     // until no other thread loads any: for who counts the memory
void stopEffect(Effect effect);          // does nothing to one that has ended
void setEffectVolume(float volume);      // 0 to 1
float effectVolume();                    // dormant
void playMusic(std::string file);
void setMusicVolume(float volume);  // 0 to 1
float musicVolume();                // dormant
std::string_view music();  // the file that was last told to play, with or without a device; "" once stopped
void stopMusic();
void stopEffects();   // dormant
void purgeEffects();  // forgets the samples of those that are not playing

}  // namespace tableclient::stage
