/*
 * Declares a table of pointers to GL functions and the call that fills it from a loader. Code that
 * draws calls through the members in place of the global functions, so whoever fills the table
 * decides what is called. The members have no initial values, so `load` or a test has to set them
 * before the first call.
 */
#pragma once

#include <GLES2/gl2.h>

namespace engine {

// The calls of GL ES 2 that drawing needs. They all go through this table, so that a test can take GL's place.
struct Gl {
    // The types come from the GL header, so the compiler checks arguments as it does for direct
    // calls. A new member also needs its line in `load`: without one it keeps whatever it held,
    // and `load` can still return true.
    PFNGLATTACHSHADERPROC attachShader;
    PFNGLBINDATTRIBLOCATIONPROC bindAttribLocation;
    PFNGLBINDBUFFERPROC bindBuffer;
    PFNGLBINDFRAMEBUFFERPROC bindFramebuffer;
    PFNGLBINDRENDERBUFFERPROC bindRenderbuffer;
    PFNGLBINDTEXTUREPROC bindTexture;
    PFNGLBLENDFUNCPROC blendFunc;
    PFNGLBUFFERDATAPROC bufferData;
    PFNGLCHECKFRAMEBUFFERSTATUSPROC checkFramebufferStatus;
    PFNGLCLEARPROC clear;
    PFNGLCLEARCOLORPROC clearColor;
    PFNGLCOLORMASKPROC colorMask;
    PFNGLCOMPILESHADERPROC compileShader;
    PFNGLCREATEPROGRAMPROC createProgram;
    PFNGLCREATESHADERPROC createShader;
    PFNGLDELETEFRAMEBUFFERSPROC deleteFramebuffers;
    PFNGLDELETERENDERBUFFERSPROC deleteRenderbuffers;
    PFNGLDELETESHADERPROC deleteShader;
    PFNGLDELETETEXTURESPROC deleteTextures;
    PFNGLDISABLEPROC disable;
    PFNGLDRAWELEMENTSPROC drawElements;
    PFNGLENABLEPROC enable;
    PFNGLENABLEVERTEXATTRIBARRAYPROC enableVertexAttribArray;
    PFNGLFRAMEBUFFERRENDERBUFFERPROC framebufferRenderbuffer;
    PFNGLFRAMEBUFFERTEXTURE2DPROC framebufferTexture2D;
    PFNGLGENBUFFERSPROC genBuffers;
    PFNGLGENERATEMIPMAPPROC generateMipmap;
    PFNGLGENFRAMEBUFFERSPROC genFramebuffers;
    PFNGLGENRENDERBUFFERSPROC genRenderbuffers;
    PFNGLGENTEXTURESPROC genTextures;
    PFNGLGETPROGRAMIVPROC getProgramiv;
    PFNGLGETSTRINGPROC getString;
    PFNGLGETUNIFORMLOCATIONPROC getUniformLocation;
    PFNGLLINKPROGRAMPROC linkProgram;
    PFNGLREADPIXELSPROC readPixels;
    PFNGLRENDERBUFFERSTORAGEPROC renderbufferStorage;
    PFNGLSCISSORPROC scissor;
    PFNGLSHADERSOURCEPROC shaderSource;
    PFNGLSTENCILFUNCPROC stencilFunc;
    PFNGLSTENCILOPPROC stencilOp;
    PFNGLTEXIMAGE2DPROC texImage2D;
    PFNGLTEXPARAMETERIPROC texParameteri;
    PFNGLTEXSUBIMAGE2DPROC texSubImage2D;
    PFNGLUNIFORM1FPROC uniform1f;
    PFNGLUNIFORMMATRIX3FVPROC uniformMatrix3fv;
    PFNGLUSEPROGRAMPROC useProgram;
    PFNGLVERTEXATTRIBPOINTERPROC vertexAttribPointer;
    PFNGLVIEWPORTPROC viewport;
};

// `loader` gives the address of a GL function by its name. False when one is missing.
using GlLoader = void* (*)(const char* name);
// Writes every member, also when it returns false; those not found are then null and must not be
// called.
bool load(Gl& gl, GlLoader loader);

}  // namespace engine
