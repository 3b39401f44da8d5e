# What the client is installed with, in build/content for all presets. Any whole build makes it; alone:
#     cmake --build --preset dev --target content
# The scripts do again only what has changed.

set(CONTENT_OUT ${CMAKE_SOURCE_DIR}/build/content)
if(CMAKE_BUILD_TYPE STREQUAL "Release")
    set(strict --release)  # What nobody has drawn, moved or composed stops the build.
    set(frames ${CONTENT_OUT}/res/frames.json)
endif()

set(PACKAGE_VALUES litlamps CACHE STRING "The values of 3 and 5 characters that open content packages, together")
set_source_files_properties(engine/Package.cpp PROPERTIES COMPILE_DEFINITIONS PACKAGE_VALUES="${PACKAGE_VALUES}")

add_executable(pack tools/pack/main.cpp client/data/data_langinfo.cpp
    engine/Coding.cpp engine/Files.cpp engine/Json.cpp engine/Log.cpp engine/Package.cpp
    engine/UsualFolder.cpp engine/Zip.cpp)
target_include_directories(pack PRIVATE ${CMAKE_SOURCE_DIR} ${CMAKE_SOURCE_DIR}/client)
target_link_libraries(pack PRIVATE PkgConfig::LIBS)
target_precompile_headers(pack REUSE_FROM tables)

add_custom_target(content ALL
    COMMAND node content/art/build.mjs ${CONTENT_OUT}/res ${strict}
    COMMAND node content/art/motion/build.mjs ${CONTENT_OUT}/res ${strict}
    COMMAND node content/sound/build.mjs ${CONTENT_OUT}/res ${strict}
    COMMAND tables check content ${frames}
    COMMAND pack content ${CONTENT_OUT}
    WORKING_DIRECTORY ${CMAKE_SOURCE_DIR}
    USES_TERMINAL VERBATIM)
add_dependencies(content made_layouts)  # Which copies them.
