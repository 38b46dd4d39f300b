# Three precompiled headers serve the whole build. CMake's own mechanism writes the build folder's
# path into them, after which the compiler cache finds nothing that another build folder has compiled.

# add_precompiled(Tests -O0): cmake/precompiled/Tests.h, with options that its users then share.
function(add_precompiled name)
  set(header cmake/precompiled/${name}.h)
  add_library(precompiled_${name} OBJECT ${header})
  set_source_files_properties(${header} PROPERTIES LANGUAGE CXX HEADER_FILE_ONLY OFF)
  target_link_libraries(precompiled_${name} PRIVATE packages)
  target_compile_options(precompiled_${name} PRIVATE ${ARGN}
    "SHELL:-Xclang -emit-pch" -relocatable-pch "SHELL:-Xclang -fno-pch-timestamp" -fpch-instantiate-templates)
  set_target_properties(precompiled_${name} PROPERTIES
    RESULT CMakeFiles/precompiled_${name}.dir/${header}.o SHARED_OPTIONS "${ARGN}")
endfunction()

function(use_precompiled target name)
  get_target_property(result precompiled_${name} RESULT)
  get_target_property(options precompiled_${name} SHARED_OPTIONS)
  get_target_property(sources ${target} SOURCES)
  target_compile_options(${target} PRIVATE ${options} "SHELL:-include-pch ${result}")
  set_property(SOURCE ${sources} APPEND PROPERTY OBJECT_DEPENDS ${CMAKE_BINARY_DIR}/${result})
endfunction()

add_precompiled(Standard)
add_precompiled(Platform)
add_precompiled(Tests -O0) # optimising a test costs more than it saves
