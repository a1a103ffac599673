/*
 * Fills the table of GL calls by asking the loader for one address after another. The table can be
 * used only as far as this got: the result is true when no address came back null. A missing
 * function doesn't end the search, so one run logs the names of all that are missing.
 */
#include "engine/draw/Gl.h"

#include "engine/core/Log.h"

namespace engine {

bool load(Gl& gl, GlLoader loader) {
    bool whole = true;
    // The name is a plain string that nothing compares with the member beside it. A wrong pair of
    // similar signature would compile and call the wrong function, so member and name have to be
    // changed together.
    const auto find = [&](auto& function, const char* name) {
        // `decltype` of a reference parameter is itself a reference, and the cast needs the bare
        // pointer type. The member is written before the check, so a missing function leaves null
        // there and no older address.
        function = reinterpret_cast<std::remove_reference_t<decltype(function)>>(loader(name));
        if (function) return;
        log("GL lacks %s", name);
        whole = false;
    };
    find(gl.attachShader, "glAttachShader");
    find(gl.bindAttribLocation, "glBindAttribLocation");
    find(gl.bindBuffer, "glBindBuffer");
    find(gl.bindFramebuffer, "glBindFramebuffer");
    find(gl.bindRenderbuffer, "glBindRenderbuffer");
    find(gl.bindTexture, "glBindTexture");
    find(gl.blendFunc, "glBlendFunc");
    find(gl.bufferData, "glBufferData");
    find(gl.checkFramebufferStatus, "glCheckFramebufferStatus");
    find(gl.clear, "glClear");
    find(gl.clearColor, "glClearColor");
    find(gl.colorMask, "glColorMask");
    find(gl.compileShader, "glCompileShader");
    find(gl.createProgram, "glCreateProgram");
    find(gl.createShader, "glCreateShader");
    find(gl.deleteFramebuffers, "glDeleteFramebuffers");
    find(gl.deleteRenderbuffers, "glDeleteRenderbuffers");
    find(gl.deleteShader, "glDeleteShader");
    find(gl.deleteTextures, "glDeleteTextures");
    find(gl.disable, "glDisable");
    find(gl.drawElements, "glDrawElements");
    find(gl.enable, "glEnable");
    find(gl.enableVertexAttribArray, "glEnableVertexAttribArray");
    find(gl.framebufferRenderbuffer, "glFramebufferRenderbuffer");
    find(gl.framebufferTexture2D, "glFramebufferTexture2D");
    find(gl.genBuffers, "glGenBuffers");
    find(gl.generateMipmap, "glGenerateMipmap");
    find(gl.genFramebuffers, "glGenFramebuffers");
    find(gl.genRenderbuffers, "glGenRenderbuffers");
    find(gl.genTextures, "glGenTextures");
    find(gl.getProgramiv, "glGetProgramiv");
    find(gl.getString, "glGetString");
    find(gl.getUniformLocation, "glGetUniformLocation");
    find(gl.linkProgram, "glLinkProgram");
    find(gl.readPixels, "glReadPixels");
    find(gl.renderbufferStorage, "glRenderbufferStorage");
    find(gl.scissor, "glScissor");
    find(gl.shaderSource, "glShaderSource");
    find(gl.stencilFunc, "glStencilFunc");
    find(gl.stencilOp, "glStencilOp");
    find(gl.texImage2D, "glTexImage2D");
    find(gl.texParameteri, "glTexParameteri");
    find(gl.texSubImage2D, "glTexSubImage2D");
    find(gl.uniform1f, "glUniform1f");
    find(gl.uniformMatrix3fv, "glUniformMatrix3fv");
    find(gl.useProgram, "glUseProgram");
    find(gl.vertexAttribPointer, "glVertexAttribPointer");
    find(gl.viewport, "glViewport");
    // False still leaves the functions that were found in the table.
    return whole;
}

}  // namespace engine
