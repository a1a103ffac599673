#pragma once

#include <unordered_set>

namespace engine {

class Texture;

// Every texture that lives, also one that the cache has dropped.
std::unordered_set<Texture*>& allTextures();

}  // namespace engine
