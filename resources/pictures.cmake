add_custom_target(draw_pictures
    COMMAND pictures ${CMAKE_CURRENT_SOURCE_DIR}/pictures ${resources_output}
    COMMENT "Drawing pictures" VERBATIM)
add_dependencies(resources draw_pictures)
