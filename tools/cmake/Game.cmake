# Everything of the game is one library: the player's program, the tests and the phone's Java side load it.
set(game_folders engine protocol connection net data rules platform idstorage Classes)
list(TRANSFORM game_folders APPEND "/*.cpp" OUTPUT_VARIABLE game_patterns)
file(GLOB_RECURSE game_sources CONFIGURE_DEPENDS RELATIVE ${PROJECT_SOURCE_DIR} ${game_patterns})
list(FILTER game_sources EXCLUDE REGEX "host/main.cpp$")

# The phone's Java side calls the game by JNI.
if(GAME_TESTS)
    find_package(Java REQUIRED COMPONENTS Development)
    get_filename_component(javac ${Java_JAVAC_EXECUTABLE} REALPATH)
    get_filename_component(java_home ${javac}/../.. ABSOLUTE)
    set(java_headers ${java_home}/include ${java_home}/include/linux)
else()
    list(FILTER game_sources EXCLUDE REGEX "^platform/Java(Vm|Entries)") # so that a desktop's player needs no Java
endif()

add_library(game SHARED ${game_sources} ${record_sources})
target_link_libraries(game PUBLIC options sanitizers PkgConfig::libraries Threads::Threads OpenSSL::Crypto)
target_link_libraries(game PRIVATE CURL::libcurl ${fribidi_LINK_LIBRARIES})
target_include_directories(game SYSTEM PUBLIC ${java_headers})
target_precompile_headers(game PRIVATE <tools/cmake/precompiled.h>)
include(tools/cmake/Together.cmake)
compile_together(game 8 SOURCES ${game_sources} ${record_sources} APART Classes/funcmodules/MapItemModule/image)
if(GAME_SANITIZE)
    get_target_property(units game SOURCES)
    list(FILTER units INCLUDE REGEX "/together/(generated|protocol|connection|net|data)_")
    set_source_files_properties(${units} PROPERTIES COMPILE_OPTIONS -fsanitize=${slow_checks})
endif()
add_dependencies(game generate_records)

add_executable(play platform/host/main.cpp)
target_link_libraries(play PRIVATE game)
target_compile_definitions(play PRIVATE SOURCE_DIR="${PROJECT_SOURCE_DIR}") # build/ may be a link to another disk
