# add_folder(NAME [USES folder...] [LIBS library...]): every .cpp below NAME as one object library.
# Object libraries, because components register themselves and a static library would drop those that only data names.
function(add_folder name)
  cmake_parse_arguments(arg "" "" "USES;LIBS" ${ARGN})
  file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${name}/*.cpp)
  add_library(${name} OBJECT ${sources} core/core.h)  # a header, for folders that hold no .cpp yet
  set_target_properties(${name} PROPERTIES LINKER_LANGUAGE CXX)
  target_link_libraries(${name} PUBLIC ${arg_USES} ${arg_LIBS})
  share_precompiled_header(${name})
endfunction()

# add_program(NAME source... FOLDERS folder... [TESTS] [BENCHMARKS]): an executable with all objects of these folders.
function(add_program name)
  cmake_parse_arguments(arg "TESTS;BENCHMARKS" "" "FOLDERS;LIBS" ${ARGN})
  set(sources ${arg_UNPARSED_ARGUMENTS})
  if(arg_TESTS)
    file(GLOB_RECURSE tests CONFIGURE_DEPENDS tests/*_test.cpp)
    list(APPEND sources ${tests})
    list(APPEND arg_LIBS gtest gmock)
  endif()
  if(arg_BENCHMARKS)
    file(GLOB_RECURSE benchmarks CONFIGURE_DEPENDS tests/*_bench.cpp)
    list(APPEND sources ${benchmarks})
  endif()
  list(REMOVE_DUPLICATES sources)
  add_executable(${name} ${sources})
  target_link_libraries(${name} PRIVATE ${arg_FOLDERS} ${arg_LIBS})
  share_precompiled_header(${name})
endfunction()

# The first caller builds the precompiled header, all others reuse it.
function(share_precompiled_header name)
  if(name STREQUAL core)
    target_precompile_headers(core PRIVATE <map> <core/core.h>)
    set_target_properties(core PROPERTIES CXX_COMPILER_LAUNCHER "${cache};${CMAKE_SOURCE_DIR}/tools/pch.sh")
  else()
    target_precompile_headers(${name} REUSE_FROM core)
  endif()
endfunction()
