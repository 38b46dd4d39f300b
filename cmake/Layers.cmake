# The folders are the build's structure. A new source file, test or bench is found by
# itself: no list names it.

# add_floor(server assets): the folders of one floor, lowest floor first. They see each other and
# all floors below. For each folder that is there:
#   server/**.cpp           the library `server`
#   tests/server/<f>/**.cpp the program `test_server_<f>` and a test of the same name
#   bench/server/**.cpp     the program `bench_server`
# Afterwards ${house} names the libraries of all floors so far.
function(add_floor)
  set(precompiled Standard)
  if(house)
    set(precompiled Platform)
  endif()
  set(layers)
  foreach(name ${ARGN})
    file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${name}/*.cpp)
    list(FILTER sources EXCLUDE REGEX "/Main\\.cpp$")
    if(sources)
      # Object libraries: registries fill themselves, and no linker may drop their entries.
      string(REGEX REPLACE "^standin$" standins library ${name}) # a program has that name
      gather_batches(batches ${name} ${sources})
      add_library(${library} OBJECT ${batches})
      target_link_libraries(${library} PUBLIC packages)
      use_precompiled(${library} ${precompiled})
      list(APPEND house ${library})
      list(APPEND layers ${name})
    endif()
  endforeach()

  set(house ${house} PARENT_SCOPE)
  if(checks_wait_for_house)
    set(waiting_layers ${waiting_layers} ${layers} PARENT_SCOPE)
    return()
  endif()
  foreach(name ${layers})
    add_layer_checks(${name} ${house})
  endforeach()
endfunction()

# The tests and benches of all floors since checks_wait_for_house was set.
function(add_waiting_checks)
  foreach(name ${waiting_layers})
    add_layer_checks(${name} ${house})
  endforeach()
endfunction()

function(add_layer_checks name)
  file(GLOB folders CONFIGURE_DEPENDS tests/${name}/*)
  foreach(folder ${folders})
    file(GLOB_RECURSE tests CONFIGURE_DEPENDS ${folder}/*.cpp)
    if(tests)
      get_filename_component(topic ${folder} NAME)
      add_checks(test_${name}_${topic} SOURCES ${tests} USES ${ARGN})
    endif()
  endforeach()

  file(GLOB_RECURSE benches CONFIGURE_DEPENDS bench/${name}/*.cpp)
  if(benches AND NOT SANITIZE)
    add_program(bench_${name} SOURCES ${benches} bench/Allocations.cpp USES ${ARGN})
    use_precompiled(bench_${name} Platform)
    target_link_libraries(bench_${name} PRIVATE benchmark benchmark_main)
  endif()
endfunction()

function(add_program name)
  cmake_parse_arguments(arg "" "" "SOURCES;USES" ${ARGN})
  add_executable(${name} ${arg_SOURCES})
  target_link_libraries(${name} PRIVATE ${arg_USES} packages)
  add_dependencies(${name} resources)
endfunction()

function(add_checks name)
  cmake_parse_arguments(arg "" "" "SOURCES;USES" ${ARGN})
  add_program(${name} SOURCES ${arg_SOURCES} USES ${arg_USES})
  use_precompiled(${name} Tests)
  target_link_libraries(${name} PRIVATE gtest gmock gtest_main)
  if(NOT processes_for_checks)
    add_test_process(${name} ${name})
    return()
  endif()
  # What these processes note for each other in a folder is of this run alone.
  set(notes ${CMAKE_BINARY_DIR}/scratch/notes/)
  if(NOT TEST forget_notes)
    add_test(NAME forget_notes COMMAND ${CMAKE_COMMAND} -E rm -rf ${notes})
    set_tests_properties(forget_notes PROPERTIES FIXTURES_SETUP notes)
  endif()
  math(EXPR last "${processes_for_checks} - 1")
  foreach(index RANGE ${last})
    add_test_process(${name}_${index} ${name}
      "SHARED_NOTES=${notes}${name}/;GTEST_TOTAL_SHARDS=${processes_for_checks};GTEST_SHARD_INDEX=${index}")
    # They take longest, so they start first.
    set_tests_properties(${name}_${index} PROPERTIES FIXTURES_REQUIRED notes COST 100)
  endforeach()
endfunction()

function(add_test_process name program)
  # What it has written is kept only if it fails, for all of that together takes many gigabytes.
  add_test(NAME ${name} WORKING_DIRECTORY ${CMAKE_SOURCE_DIR}
    COMMAND sh -c [["$0" --gtest_brief=1 && rm -rf "${TEST_TMPDIR:?}"*]] $<TARGET_FILE:${program}>)
  set(scratch ${CMAKE_BINARY_DIR}/scratch/${name}/) # two test runs on one machine leave each other alone
  file(MAKE_DIRECTORY ${scratch})
  set_tests_properties(${name} PROPERTIES TIMEOUT 1800
    ENVIRONMENT "TEST_TMPDIR=${scratch};RESOURCES=${CMAKE_BINARY_DIR}/resources;SDL_VIDEODRIVER=offscreen;ALSOFT_DRIVERS=null;${ARGN}")
endfunction()
