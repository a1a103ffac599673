#pragma once

// Workers get pictures out of their files. A frame waits for the small ones among those that it draws; a large
// one, which would take longer than a frame has, is seen from the moment on when it is there. What should appear
// whole waits for its pictures.
namespace engine {

unsigned picturesAskedFor();               // so far
bool havePicturesCome(unsigned askedFor);  // the first so many

// Between two calls of a pair, which nest, frames wait for every picture, since what is drawn is drawn only once;
// or for none, since something else hides what is drawn.
void beginPatience();
void endPatience();
void beginHaste();
void endHaste();

}  // namespace engine
