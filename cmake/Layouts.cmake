# A class for each layout, with a member for every named node: made/layouts/<name>.h.

add_executable(layouts tools/layouts/main.cpp engine/LayoutFile.cpp)
target_include_directories(layouts PRIVATE ${CMAKE_SOURCE_DIR})

set(LAYOUT_FOLDER ${CMAKE_SOURCE_DIR}/content/layouts)
file(GLOB_RECURSE LAYOUT_FILES RELATIVE ${LAYOUT_FOLDER} CONFIGURE_DEPENDS ${LAYOUT_FOLDER}/*.layout)
foreach(file IN LISTS LAYOUT_FILES)
    string(REGEX REPLACE "[.]layout$" "" name ${file})
    list(APPEND LAYOUT_SOURCES ${LAYOUT_FOLDER}/${file})
    list(APPEND LAYOUT_HEADERS ${CMAKE_BINARY_DIR}/made/layouts/${name}.h)
endforeach()
add_custom_command(OUTPUT ${CMAKE_BINARY_DIR}/made/layouts.done
    BYPRODUCTS ${LAYOUT_HEADERS}
    COMMAND layouts ${LAYOUT_FOLDER} ${CMAKE_BINARY_DIR}/made/layouts
    COMMAND ${CMAKE_COMMAND} -E copy_directory ${LAYOUT_FOLDER} ${CMAKE_SOURCE_DIR}/build/content/res/ccbi
    COMMAND ${CMAKE_COMMAND} -E touch ${CMAKE_BINARY_DIR}/made/layouts.done
    DEPENDS layouts ${LAYOUT_FOLDER}/theme.theme ${LAYOUT_SOURCES}
    COMMENT "Reading layouts" VERBATIM)
add_custom_target(made_layouts DEPENDS ${CMAKE_BINARY_DIR}/made/layouts.done)
