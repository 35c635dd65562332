// Where every test program starts.
#include <SDL.h>
#include <gtest/gtest.h>

int main(int aiCount, char** aiArguments) {
  SDL_setenv("SDL_AUDIODRIVER", "dummy", 1);  // no test is to be heard
  testing::InitGoogleTest(&aiCount, aiArguments);
  return RUN_ALL_TESTS();
}
