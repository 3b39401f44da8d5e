# What the build makes out of content for C++ to include, as made/.

file(GLOB TABLE_TOOL CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/tools/tables/*.cpp ${CMAKE_SOURCE_DIR}/client/data/rules/*.cpp)
add_executable(tables ${TABLE_TOOL}
    client/data/Check.cpp client/data/CheckColumns.cpp client/data/Column.cpp client/data/Content.cpp
    client/data/Sheet.cpp engine/Files.cpp engine/Json.cpp engine/Log.cpp engine/UsualFolder.cpp)
target_include_directories(tables PRIVATE ${CMAKE_SOURCE_DIR} ${CMAKE_SOURCE_DIR}/client)
target_link_libraries(tables PRIVATE PkgConfig::LIBS)
get_target_property(headers engine PRECOMPILE_HEADERS)  # Not reused, or the tool would wait for the engine.
target_precompile_headers(tables PRIVATE ${headers})

# Rows may change without a compilation: a header is only written when its columns are others.
file(GLOB TABLES CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/content/tables/*.json)
set(made ${CMAKE_BINARY_DIR}/made/data)
set(ROW_TYPES ${TABLES})
list(TRANSFORM ROW_TYPES REPLACE ".*/(.*)[.]json" "${made}/\\1.h")
foreach(part RANGE 11)
    list(APPEND READ_TABLES ${made}/tables_${part}.cpp)
endforeach()
add_custom_command(
    OUTPUT ${made}/written
    BYPRODUCTS ${ROW_TYPES} ${made}/AllTables.h ${READ_TABLES}
    COMMAND tables code ${CMAKE_SOURCE_DIR}/content/tables ${made}
    COMMAND ${CMAKE_COMMAND} -E touch ${made}/written
    DEPENDS tables ${TABLES}
    COMMENT "Row types of the tables")
add_custom_target(row_types DEPENDS ${made}/written)

# The game's arithmetic goes into the program itself: client and server run on the same numbers wherever they are.
file(GLOB RULES CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/content/world/rules/*.json)
file(READ ${CMAKE_SOURCE_DIR}/content/world/rules.json numbers)
foreach(file ${RULES})
    get_filename_component(section ${file} NAME_WE)
    file(READ ${file} section_numbers)
    string(REGEX REPLACE "}[ \n]*$" "" numbers "${numbers}")
    string(APPEND numbers ",\"${section}\": ${section_numbers}}")
endforeach()
set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/content/world/rules.json ${RULES})
file(CONFIGURE OUTPUT ${CMAKE_BINARY_DIR}/made/rules/rules_json.h CONTENT "R\"json(${numbers})json\"\n" @ONLY)
