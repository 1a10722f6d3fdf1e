# add_level(NAME HEADER [OPTIONS option...] [INCLUDES folder...]): how a group of targets is compiled. They share these
# options and one precompiled header, which fits no other options.
function(add_level name header)
  cmake_parse_arguments(arg "" "" "OPTIONS;INCLUDES" ${ARGN})
  add_library(level-${name} INTERFACE)
  target_compile_options(level-${name} INTERFACE ${arg_OPTIONS})
  target_include_directories(level-${name} INTERFACE ${arg_INCLUDES})
  file(CONFIGURE OUTPUT ${CMAKE_BINARY_DIR}/empty.cpp CONTENT "")
  add_library(header-${name} OBJECT ${CMAKE_BINARY_DIR}/empty.cpp)
  target_link_libraries(header-${name} PRIVATE level-${name})
  target_precompile_headers(header-${name} PRIVATE <map> <${header}>)
  set_target_properties(header-${name} PROPERTIES CXX_COMPILER_LAUNCHER "${cache};${CMAKE_SOURCE_DIR}/tools/pch.sh")
endfunction()

function(set_level target level)
  target_link_libraries(${target} PRIVATE level-${level})
  target_precompile_headers(${target} REUSE_FROM header-${level})
endfunction()

# Replaces the sources in the list by joined files, each of which includes up to five neighbours: most of a small file's
# compile time goes into headers. The grouping depends on the files' names only: if it depended on their content, an
# edit could regroup them, and code that compiles in one work tree would fail in another. CMake's own UNITY_BUILD writes
# absolute paths, which spoil the compiler cache that work trees share.
function(join_neighbours list)
  foreach(source ${${list}})
    cmake_path(RELATIVE_PATH source BASE_DIRECTORY ${CMAKE_SOURCE_DIR})
    cmake_path(GET source PARENT_PATH folder)
    math(EXPR place "0${count_${folder}} % 5")
    math(EXPR count_${folder} "0${count_${folder}} + 1")
    if(place EQUAL 0)
      set(joined_${folder} ${CMAKE_BINARY_DIR}/joined/${source})
      list(APPEND all ${joined_${folder}})
    endif()
    string(APPEND code_${joined_${folder}} "#include \"${source}\"\n")
  endforeach()
  foreach(joined ${all})
    file(CONFIGURE OUTPUT ${joined} CONTENT "${code_${joined}}")
  endforeach()
  set(${list} ${all} PARENT_SCOPE)
endfunction()

# Each file by itself, as editors and tools/tidy want to know it. The target single-files compiles all of them so: joined, two
# functions of one name with other parameters could call each other unseen.
add_custom_target(single-files)
function(add_single_files target)
  add_library(${target} OBJECT EXCLUDE_FROM_ALL ${ARGN})
  add_dependencies(single-files ${target})
endfunction()

# add_folder(NAME LEVEL [SINGLY] [USES folder...] [LIBS library...]): every .cpp and template below NAME as one object library.
# Object libraries, because components register themselves and a static library would drop those that only data names.
# Neighbours are joined, so no two files of a subfolder may use one name for something of their own; SINGLY, they may.
function(add_folder name level)
  cmake_parse_arguments(arg "SINGLY" "" "USES;LIBS" ${ARGN})
  file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${name}/*.cpp)
  string(REPLACE / - target ${name})
  set(targets ${target})
  if(NOT arg_SINGLY)
    add_single_files(${target}-files ${sources})
    list(APPEND targets ${target}-files)
    join_neighbours(sources)
  endif()
  embed_templates(${name} sources)
  add_library(${target} OBJECT ${sources} core/core.h)  # a header, for folders that hold no .cpp yet
  foreach(target ${targets})
    set_target_properties(${target} PROPERTIES LINKER_LANGUAGE CXX)
    target_link_libraries(${target} PUBLIC ${arg_USES} ${arg_LIBS})
    set_level(${target} ${level})
  endforeach()
endfunction()

# Adds a source to the list that holds the texts of all templates (.ui) below the folder.
function(embed_templates folder list)
  file(GLOB_RECURSE templates CONFIGURE_DEPENDS RELATIVE ${CMAKE_SOURCE_DIR} ${folder}/*.ui)
  if(NOT templates)
    return()
  endif()
  set(code "#include \"engine/templates/template_file.h\"\n#pragma clang diagnostic ignored \"-Wc23-extensions\"\n")
  foreach(path ${templates})
    string(MAKE_C_IDENTIFIER ${path} id)
    string(APPEND code "\nstatic const unsigned char ${id}_text[] = {\n#embed \"../../${path}\" suffix(, )\n0};\n"
      "static const TemplateFile ${id}(\"${path}\", reinterpret_cast<const char*>(${id}_text));\n")
  endforeach()
  string(REPLACE / - folder ${folder})
  file(CONFIGURE OUTPUT ${CMAKE_BINARY_DIR}/templates/${folder}.cpp CONTENT "${code}" @ONLY)
  set(${list} ${${list}} ${CMAKE_BINARY_DIR}/templates/${folder}.cpp PARENT_SCOPE)
endfunction()

# add_program(NAME source... [LEVEL level] FOLDERS folder... [TESTS] [BENCHMARKS]): an executable with all objects of these
# folders.
function(add_program name)
  cmake_parse_arguments(arg "TESTS;BENCHMARKS" "LEVEL" "FOLDERS;LIBS" ${ARGN})
  set(sources ${arg_UNPARSED_ARGUMENTS})
  if(arg_TESTS)
    file(GLOB_RECURSE tests CONFIGURE_DEPENDS tests/*_test.cpp)
    list(APPEND arg_LIBS gtest gmock)
    add_single_files(${name}-files ${tests})
    target_link_libraries(${name}-files PRIVATE ${arg_FOLDERS} ${arg_LIBS})
    set_level(${name}-files tests)
    join_neighbours(tests)
    list(APPEND sources ${tests})
  endif()
  if(arg_BENCHMARKS)
    file(GLOB_RECURSE benchmarks CONFIGURE_DEPENDS tests/*_bench.cpp)
    list(APPEND sources ${benchmarks})
  endif()
  list(REMOVE_DUPLICATES sources)
  add_executable(${name} ${sources})
  target_link_libraries(${name} PRIVATE ${arg_FOLDERS} ${arg_LIBS})
  if(arg_TESTS)
    set(arg_LEVEL tests)
  elseif(NOT arg_LEVEL)
    set(arg_LEVEL game)
  endif()
  set_level(${name} ${arg_LEVEL})
endfunction()

# add_stamp(FILE DEPENDS file... COMMAND word...): runs the command when a file is newer than the stamp, was added or is gone.
# The stamp has the time at which the command began, so the next build takes up what has changed meanwhile.
function(add_stamp stamp)
  cmake_parse_arguments(arg "" "" "DEPENDS;COMMAND" ${ARGN})
  file(CONFIGURE OUTPUT ${CMAKE_BINARY_DIR}/${stamp}.files CONTENT "${arg_DEPENDS}" @ONLY)
  add_custom_command(OUTPUT ${stamp} DEPENDS ${arg_DEPENDS} ${CMAKE_BINARY_DIR}/${stamp}.files
    COMMAND ${CMAKE_COMMAND} -E touch ${stamp}.begun
    COMMAND ${arg_COMMAND}
    COMMAND ${CMAKE_COMMAND} -E rename ${stamp}.begun ${stamp})
endfunction()
