# All tables in one go: it takes a moment, and every table needs a file.
file(GLOB table_sheets CONFIGURE_DEPENDS ${PROJECT_SOURCE_DIR}/resources/Table/*.csv)
file(GLOB table_records CONFIGURE_DEPENDS RELATIVE ${PROJECT_SOURCE_DIR} ${PROJECT_SOURCE_DIR}/data/tables/*.records)
set(table_inputs ${table_records})
list(TRANSFORM table_inputs PREPEND ${PROJECT_SOURCE_DIR}/)

set(tables_stamp ${CMAKE_CURRENT_BINARY_DIR}/tables.stamp)
add_custom_command(OUTPUT ${tables_stamp} VERBATIM
    COMMAND tablesgen resources/Table ${resources_output}/Table ${table_records}
    COMMAND ${CMAKE_COMMAND} -E touch ${tables_stamp}
    DEPENDS tablesgen ${table_inputs} ${table_sheets}
    WORKING_DIRECTORY ${PROJECT_SOURCE_DIR}
    COMMENT "Writing the tables")
add_custom_target(tables DEPENDS ${tables_stamp})
add_dependencies(resources tables)
