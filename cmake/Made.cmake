# What the build makes out of content for C++ to include, as made/.

file(GLOB TABLE_TOOL CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/tools/tables/*.cpp ${CMAKE_SOURCE_DIR}/client/data/rules/*.cpp)
add_executable(tables ${TABLE_TOOL}
    client/data/Check.cpp client/data/CheckColumns.cpp client/data/Column.cpp client/data/Content.cpp
    client/data/Sheet.cpp engine/Files.cpp engine/Json.cpp)
target_include_directories(tables PRIVATE ${CMAKE_SOURCE_DIR} ${CMAKE_SOURCE_DIR}/client)
target_link_libraries(tables PRIVATE PkgConfig::LIBS)
get_target_property(headers engine PRECOMPILE_HEADERS)  # Not reused, or the tool would wait for the engine.
target_precompile_headers(tables PRIVATE ${headers})
