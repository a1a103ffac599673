add_custom_target(play_sounds
    COMMAND sounds ${CMAKE_CURRENT_SOURCE_DIR}/sounds ${resources_output}
    COMMENT "Writing sounds" VERBATIM)
add_dependencies(resources play_sounds)
