/*
 * Builds the GL program for textured quads and keeps its matrix up to date. Both kinds share the
 * vertex shader and the head of the fragment shader; they differ in the body that `make` puts
 * after that head. `setMatrix` remembers what it sent last, so it relies on nobody else changing
 * that uniform.
 */
#include "engine/draw/Program.h"

#include <initializer_list>

namespace engine {
namespace {

constexpr char vertexShader[] = R"(
attribute vec3 position;
attribute vec4 colour;
attribute vec2 place;
uniform mat3 matrix;
varying vec4 tint;
varying vec2 texel;
void main() {
    gl_Position = vec4((matrix * vec3(position.xy, 1.0)).xy, 0.0, 1.0);
    tint = colour;
    texel = place;
})";

// Medium precision can't tell the texels of a large sheet apart.
constexpr char fragmentHead[] = R"(
#ifdef GL_FRAGMENT_PRECISION_HIGH
precision highp float;
#else
precision mediump float;
#endif
uniform sampler2D picture;
varying vec4 tint;
varying vec2 texel;
)";
constexpr char pictureShader[] = "void main() { gl_FragColor = tint * texture2D(picture, texel); }";
// A discarded pixel changes neither the colour nor the stencil buffer, which blending with alpha 0
// wouldn't achieve for the stencil.
constexpr char maskShader[] = R"(
uniform float threshold;
void main() {
    if (texture2D(picture, texel).a <= threshold) discard;
    gl_FragColor = tint;
})";

}  // namespace

bool Program::make(const Gl& gl, Kind kind) {
    name = gl.createProgram();
    // A new program's uniforms are all zero, so the matrix has to be sent even if it equals
    // `shown_`.
    fresh_ = true;
    const auto attach = [&](GLenum stage, std::initializer_list<const char*> parts) {
        const GLuint shader = gl.createShader(stage);
        // GL joins the parts into one source. Without a list of lengths, each part must end with a
        // zero byte.
        gl.shaderSource(shader, static_cast<GLsizei>(parts.size()), parts.begin(), nullptr);
        gl.compileShader(shader);
        gl.attachShader(name, shader);
        gl.deleteShader(shader);  // takes effect once its program is gone
    };
    attach(GL_VERTEX_SHADER, {vertexShader});
    attach(GL_FRAGMENT_SHADER, {fragmentHead, kind == Kind::mask ? maskShader : pictureShader});
    // Names are tied to places when the program is linked, so this has to come before it.
    gl.bindAttribLocation(name, atPosition, "position");
    gl.bindAttribLocation(name, atColour, "colour");
    gl.bindAttribLocation(name, atPlace, "place");
    gl.linkProgram(name);
    // Locations exist only after linking. A picture program has no `threshold` and gets -1, which
    // GL ignores when a value is set.
    matrix = gl.getUniformLocation(name, "matrix");
    threshold = gl.getUniformLocation(name, "threshold");
    // A shader that didn't compile makes linking fail, so this one query covers both stages.
    GLint linked = 0;
    gl.getProgramiv(name, GL_LINK_STATUS, &linked);
    return linked;
}

void Program::setMatrix(const Gl& gl, const Transform& transform) {
    if (!fresh_ && shown_ == transform) return;
    fresh_ = false;
    shown_ = transform;
    const auto& [a, b, c, d, tx, ty] = transform;
    // Column by column, as GL expects: x becomes a * x + c * y + tx. With a = 2, c = 0 and tx =
    // 10, x = 3 goes to 16.
    const GLfloat columns[] = {a, b, 0, c, d, 0, tx, ty, 1};
    gl.uniformMatrix3fv(matrix, 1, GL_FALSE, columns);
}

}  // namespace engine
