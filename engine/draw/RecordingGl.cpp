/*
 * Stands in for a GL driver in tests: `recordingGl` fills the table of functions with ones that
 * draw nothing but record calls, uploads, quads and texture sizes. As in GL, calls depend on
 * earlier ones: binding a texture or buffer and setting the vertex pointer change the variables
 * below, which `keepDraw` and `keepSize` read. The results come out through `glRecord` and
 * `textureMemory`.
 */
#include "engine/draw/RecordingGl.h"

#include <map>

namespace engine {
namespace {

// One counter serves all kinds of objects. It is raised before use, so names begin at 1 and 0
// keeps its GL meaning of nothing bound.
GLuint lastName = 0, arrayBuffer = 0, texture = 0;
const char* vertices = nullptr;  // in memory, or the offset in the buffer
std::vector<char> vertexData;    // of the last upload
std::map<GLuint, double> textureBytes;

// Takes the place of GL functions whose effect no test looks at: it only counts the call.
template <class Result, class... Arguments>
Result count(Arguments...) {
    ++glRecord().calls;
    return Result();
}

void giveNames(GLsizei count, GLuint* names) {
    ++glRecord().calls;
    while (count-- > 0) *names++ = ++lastName;
}

void keepBuffer(GLenum target, GLsizeiptr size, const void* data, GLenum) {
    ++glRecord().calls;
    // Index buffers count as calls but not as uploads, and their content isn't kept.
    if (target != GL_ARRAY_BUFFER) return;
    ++glRecord().uploads;
    if (glRecord().keepsQuads)
        vertexData.assign(static_cast<const char*>(data), static_cast<const char*>(data) + size);
}

void keepDraw(GLenum, GLsizei indices, GLenum, const void* firstIndex) {
    ++glRecord().calls;
    ++glRecord().drawCalls;
    if (!glRecord().keepsQuads) return;
    // Relies on the vertex pointer being at the beginning of a quad. Without a buffer the quads
    // are read straight from the caller's memory.
    const auto* quads = reinterpret_cast<const Quad*>(vertices);
    if (arrayBuffer) {
        // With a buffer, `firstIndex` is an offset in bytes. A quad has six indices of two bytes,
        // so offset 24 means the third quad.
        const size_t first = reinterpret_cast<size_t>(firstIndex) / (6 * sizeof(GLushort));
        quads = reinterpret_cast<const Quad*>(vertexData.data()) + first;
    }
    // Copies the quads, so the record stays valid when the caller reuses its memory. 12 indices
    // are two quads.
    glRecord().draws.push_back({texture, {quads, quads + indices / 6}});
}

void keepSize(GLenum, GLint level, GLint, GLsizei width, GLsizei height, GLint, GLenum format, GLenum,
              const void*) {
    ++glRecord().calls;
    // Level 0 starts the sum afresh, so giving a texture a new size doesn't count it twice.
    // Smaller levels add to it and must come after.
    if (level == 0) textureBytes[texture] = 0;
    textureBytes[texture] += 1. * width * height * (format == GL_RGBA ? 4 : 2);
}

}  // namespace

// In millions of bytes: 1024 by 1024 pixels in RGBA, without smaller copies, make about 4.19.
double textureMemory() {
    double bytes = 0;
    for (const auto& [name, size] : textureBytes) bytes += size;
    return bytes / 1e6;
}

GlRecord& glRecord() {
    // Never destroyed, so it can still be used while the program ends.
    static auto& record = *new GlRecord;
    return record;
}

// Forgets the texture sizes but leaves `glRecord` as it is: counts go on across contexts unless
// the caller resets them.
Gl recordingGl() {
    textureBytes.clear();  // a new context has none
    Gl gl;
    // The type of each member decides which `count` is made. Where a result is wanted it is zero,
    // so `getUniformLocation` finds everything at 0.
    gl.attachShader = count;
    gl.bindAttribLocation = count;
    gl.bindBuffer = [](GLenum target, GLuint name) {
        ++glRecord().calls;
        if (target == GL_ARRAY_BUFFER) arrayBuffer = name;
    };
    gl.bindFramebuffer = count;
    gl.bindRenderbuffer = count;
    gl.bindTexture = [](GLenum, GLuint name) {
        ++glRecord().calls;
        texture = name;
    };
    gl.blendFunc = count;
    gl.bufferData = keepBuffer;
    // Answers as a working driver would, so that callers go on. It isn't added to `calls`, nor are
    // `createProgram`, `createShader`, `getProgramiv` and `getString`.
    gl.checkFramebufferStatus = [](GLenum) -> GLenum { return GL_FRAMEBUFFER_COMPLETE; };
    gl.clear = count;
    gl.clearColor = count;
    gl.colorMask = count;
    gl.compileShader = count;
    gl.createProgram = [] { return ++lastName; };
    gl.createShader = [](GLenum) { return ++lastName; };
    gl.deleteFramebuffers = count;
    gl.deleteRenderbuffers = count;
    gl.deleteShader = count;
    gl.deleteTextures = [](GLsizei count, const GLuint* names) {
        ++glRecord().calls;
        while (count-- > 0) textureBytes.erase(*names++);
    };
    gl.disable = count;
    gl.drawElements = keepDraw;
    gl.enable = count;
    gl.enableVertexAttribArray = count;
    gl.framebufferRenderbuffer = count;
    gl.framebufferTexture2D = count;
    gl.genBuffers = giveNames;
    gl.generateMipmap = [](GLenum) {
        ++glRecord().calls;
        // Each copy has a quarter of the pixels of the last: 1 + 1/4 + 1/16 and so on come to 4/3.
        textureBytes[texture] *= 4. / 3;
    };
    gl.genFramebuffers = giveNames;
    gl.genRenderbuffers = giveNames;
    gl.genTextures = giveNames;
    // Every query gets this answer, so `Program::make` sees its program as linked.
    gl.getProgramiv = [](GLuint, GLenum, GLint* value) { *value = GL_TRUE; };
    gl.getString = [](GLenum) { return reinterpret_cast<const GLubyte*>("OpenGL ES 3"); };
    gl.getUniformLocation = count;
    gl.linkProgram = count;
    gl.readPixels = count;
    gl.renderbufferStorage = count;
    gl.scissor = count;
    gl.shaderSource = count;
    gl.stencilFunc = count;
    gl.stencilOp = count;
    gl.texImage2D = keepSize;
    gl.texParameteri = count;
    gl.texSubImage2D = count;
    gl.uniform1f = count;
    gl.uniformMatrix3fv = count;
    gl.useProgram = count;
    gl.vertexAttribPointer = [](GLuint index, GLint, GLenum, GLboolean, GLsizei, const void* first) {
        ++glRecord().calls;
        // Attribute 0 is `atPosition`. The other attributes point further into the same vertices
        // and would spoil the beginning.
        if (index == 0) vertices = static_cast<const char*>(first);
    };
    gl.viewport = count;
    return gl;
}

}  // namespace engine
