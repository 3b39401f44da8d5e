# What the build makes out of content for C++ to include, as made/.

file(GLOB TABLE_TOOL CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/tools/tables/*.cpp ${CMAKE_SOURCE_DIR}/client/data/rules/*.cpp)
add_executable(tables ${TABLE_TOOL}
    client/data/Check.cpp client/data/Column.cpp client/data/ContentFolder.cpp client/data/Sheet.cpp)
target_include_directories(tables PRIVATE client)
target_link_libraries(tables PRIVATE PkgConfig::LIBS)
