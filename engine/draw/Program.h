#pragma once

#include "engine/core/Geometry.h"
#include "engine/draw/Gl.h"

namespace engine {

enum VertexAttribute : GLuint { atPosition, atColour, atPlace };

// A GL program that draws textured quads.
struct Program {
    GLuint name = 0;
    GLint matrix = -1, threshold = -1;

    // Pictures as they are; or, for masks, only the pixels whose alpha is above the threshold.
    enum class Kind { picture, mask };
    // False when the driver refuses it.
    bool make(const Gl& gl, Kind kind);
    // Must be in use. Costs a GL call only when the matrix is another one.
    void setMatrix(const Gl& gl, const Transform& transform);

private:
    Transform shown_;
    bool fresh_ = true;
};

}  // namespace engine
