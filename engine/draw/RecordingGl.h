#pragma once

#include <vector>

#include "engine/draw/Gl.h"
#include "engine/draw/Renderer.h"

namespace engine {

// GL's twin without a GPU: counts the calls that matter and keeps the quads that were drawn, as they were given.
struct GlRecord {
    struct Draw {
        GLuint texture = 0;
        std::vector<Quad> quads;
    };
    bool keepsQuads = true;
    int calls = 0, drawCalls = 0, uploads = 0;  // uploads of vertices
    std::vector<Draw> draws;
};

// Megabytes of all textures that live.
double textureMemory();

Gl recordingGl();
GlRecord& glRecord();

}  // namespace engine
