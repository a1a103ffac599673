#pragma once

// Workers get pictures out of their files. A frame waits for the small ones among those that it draws; a large
// one, which would take longer than a frame has, is seen from the moment on when it is there. What should appear
// whole waits for its pictures.
namespace engine {

unsigned picturesAskedFor();               // so far
bool havePicturesCome(unsigned askedFor);  // the first so many

// Between these two calls, which nest, what is drawn waits for every picture: it is drawn only once.
void beginPatience();
void endPatience();

}  // namespace engine
