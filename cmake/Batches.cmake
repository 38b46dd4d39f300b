# Neighbouring files include much the same headers, so compiling them as one takes half the time.
# ARCHITECTURE.md tells what that asks of a source file.
#
# Batches follow the folders, so a new file changes those of its own folder only. CMake's own UNITY_BUILD
# won't do: it forgets OBJECT_DEPENDS, by which files wait for their precompiled header.

# Who works on one file for long may want it alone: cmake --preset release -D BATCHES=OFF
option(BATCHES "Compile neighbouring files as one" OFF)

set(BATCH_LEAST 5) # a folder with fewer files hands them to the folder above it
set(BATCH_MOST 12)

# These stay out of batches, because each takes as long as one.
set(COMPILED_ALONE
  platform/net/SocketPipe.cpp
  server/model/components/ListComponents.cpp
  server/model/components/SetComponents.cpp
  server/model/components/SingleComponents.cpp
  server/statics/QelServerStatics.cpp)

# gather_batches(result folder files...): what to compile in place of these files, all of them below the folder.
function(gather_batches result top)
  if(NOT BATCHES)
    set(${result} ${ARGN} PARENT_SCOPE)
    return()
  endif()

  set(batches)
  set(folders ${top})
  foreach(file ${ARGN})
    cmake_path(RELATIVE_PATH file BASE_DIRECTORY ${CMAKE_SOURCE_DIR})
    if(file IN_LIST COMPILED_ALONE)
      list(APPEND batches ${file})
      continue()
    endif()
    cmake_path(GET file PARENT_PATH folder)
    list(APPEND files_${folder} ${file})
    while(NOT folder STREQUAL top)
      list(APPEND folders ${folder})
      cmake_path(GET folder PARENT_PATH folder)
    endwhile()
  endforeach()
  list(REMOVE_DUPLICATES folders)
  list(SORT folders ORDER DESCENDING) # what lies in a folder comes before it

  foreach(folder ${folders})
    list(LENGTH files_${folder} count)
    if(count LESS BATCH_LEAST AND NOT folder STREQUAL top)
      cmake_path(GET folder PARENT_PATH above)
      list(APPEND files_${above} ${files_${folder}})
    elseif(count)
      make_batches(made ${folder} ${files_${folder}})
      list(APPEND batches ${made})
    endif()
  endforeach()
  set(${result} ${batches} PARENT_SCOPE)
endfunction()

# make_batches(result name files...): the same for files from anywhere. As few batches as will do, of
# about the same size.
function(make_batches result name)
  if(NOT BATCHES)
    set(${result} ${ARGN} PARENT_SCOPE)
    return()
  endif()

  list(LENGTH ARGN count)
  math(EXPR parts "(${count} + ${BATCH_MOST} - 1) / ${BATCH_MOST}")
  math(EXPR size "(${count} + ${parts} - 1) / ${parts}")
  set(batches)
  foreach(part RANGE 1 ${parts})
    math(EXPR first "(${part} - 1) * ${size}")
    list(SUBLIST ARGN ${first} ${size} files)
    list(TRANSFORM files REPLACE "(.+)" "#include \"\\1\"\n")
    string(CONCAT content "// Compiled as one. ARCHITECTURE.md tells what to do when names clash.\n" ${files})
    set(batch ${CMAKE_BINARY_DIR}/batches/${name}/${part}.cpp)
    file(CONFIGURE OUTPUT ${batch} CONTENT "${content}" @ONLY)
    list(APPEND batches ${batch})
  endforeach()
  set(${result} ${batches} PARENT_SCOPE)
endfunction()
