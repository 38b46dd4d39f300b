# The folders are the build's structure. A new source file, test or bench is found by
# itself: no list names it.

# add_layer(puzzle USES framework platform)
#   puzzle/**.cpp          the library `puzzle`
#   tests/puzzle/<f>/*.cpp the program `test_puzzle_<f>` and a test of the same name
#   bench/puzzle/*.cpp     the program `bench_puzzle`
function(add_layer name)
  cmake_parse_arguments(arg "" "" "USES" ${ARGN})

  file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${name}/*.cpp)
  list(FILTER sources EXCLUDE REGEX "/Main\\.cpp$")
  if(NOT sources)
    add_library(${name} INTERFACE)
    target_link_libraries(${name} INTERFACE packages)
    return()
  endif()

  # Object libraries: registries fill themselves, and no linker may drop their entries.
  add_library(${name} OBJECT ${sources})
  target_link_libraries(${name} PUBLIC packages)
  target_precompile_headers(${name} PRIVATE <cmake/Standard.h>)

  file(GLOB folders CONFIGURE_DEPENDS tests/${name}/*)
  foreach(folder ${folders})
    file(GLOB_RECURSE tests CONFIGURE_DEPENDS ${folder}/*.cpp)
    if(tests)
      get_filename_component(topic ${folder} NAME)
      add_checks(test_${name}_${topic} SOURCES ${tests} USES ${name} ${arg_USES})
    endif()
  endforeach()

  file(GLOB_RECURSE benches CONFIGURE_DEPENDS bench/${name}/*.cpp)
  if(benches AND NOT SANITIZE)
    add_program(bench_${name} SOURCES ${benches} USES ${name} ${arg_USES})
    target_link_libraries(bench_${name} PRIVATE benchmark benchmark_main)
  endif()
endfunction()

function(add_program name)
  cmake_parse_arguments(arg "" "" "SOURCES;USES" ${ARGN})
  add_executable(${name} ${arg_SOURCES})
  target_link_libraries(${name} PRIVATE ${arg_USES} packages)
endfunction()

function(add_checks name)
  cmake_parse_arguments(arg "" "" "SOURCES;USES" ${ARGN})
  add_program(${name} SOURCES ${arg_SOURCES} USES ${arg_USES})
  target_precompile_headers(${name} PRIVATE <cmake/Standard.h> <gtest/gtest.h>)
  target_link_libraries(${name} PRIVATE gtest gmock gtest_main)
  add_test(NAME ${name} COMMAND ${name} --gtest_brief=1 WORKING_DIRECTORY ${CMAKE_SOURCE_DIR})
  set(scratch ${CMAKE_BINARY_DIR}/scratch/${name}/) # two test runs on one machine leave each other alone
  file(MAKE_DIRECTORY ${scratch})
  set_tests_properties(${name} PROPERTIES TIMEOUT 600
    ENVIRONMENT "TEST_TMPDIR=${scratch};RESOURCES=${CMAKE_BINARY_DIR}/resources;SDL_VIDEODRIVER=offscreen;ALSOFT_DRIVERS=null")
endfunction()
