# precompile(TARGET SCOPE [MORE...]): it reads the headers that nearly every source needs from one compiled file.
# That file differs in every clone, so the compiler cache takes the checksum beside it instead: with it one clone's
# build serves all others.
function(precompile target scope)
    set(header ${PROJECT_SOURCE_DIR}/tools/cmake/precompiled.h)
    target_precompile_headers(${target} ${scope} ${header} ${ARGN})
    file(SHA256 ${header} sum)
    file(CONFIGURE OUTPUT ${CMAKE_CURRENT_BINARY_DIR}/CMakeFiles/${target}.dir/cmake_pch.hxx.gch.sum
        CONTENT "${sum} ${ARGN} ${GTest_VERSION}\n")
    set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS ${header})
endfunction()
