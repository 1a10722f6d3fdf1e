# One set of flags for every tree, so that all of them share one compiler cache.
set(CMAKE_CXX_STANDARD 23)
set(CMAKE_CXX_STANDARD_REQUIRED ON)
set(CMAKE_CXX_EXTENSIONS OFF)
set(CMAKE_EXPORT_COMPILE_COMMANDS ON)
set(CMAKE_CXX_FLAGS_DEBUG "-O0 -g1 -gno-column-info")
if(DEBUGGER)
  set(CMAKE_CXX_FLAGS_DEBUG "-O0 -g")
endif()

# libstdc++ 12's own stable_sort calls a function that the library marks as deprecated, and clang 19 reports that.
add_compile_options(-Wno-deprecated-declarations)
add_compile_options(-Wall -Wextra -Werror -Wno-missing-field-initializers -Wno-missing-designated-field-initializers
  -ffile-prefix-map=${CMAKE_SOURCE_DIR}=. -fdebug-compilation-dir=.)
add_compile_options(-Wno-mismatched-tags)  # the store declares its records without knowing whether they are structs
add_compile_options(-ffp-contract=off)     # the training rules round down after each step in float
add_link_options(-fuse-ld=mold)

if(SANITIZE)
  add_compile_options(-fsanitize=address,undefined -fno-sanitize-recover=undefined)
  add_link_options(-fsanitize=address,undefined)
elseif(THREADS)
  add_compile_options(-fsanitize=thread)
  add_link_options(-fsanitize=thread)
endif()

# Linking takes 2 GiB of memory, so only one link runs at a time. Ninja runs a few more jobs than there are processors.
# Compilers may not take these extra jobs, so that building the content can begin early: Ninja learns of it last, and
# would otherwise start it after the last compilation.
cmake_host_system_information(RESULT processors QUERY NUMBER_OF_LOGICAL_CORES)
set_property(GLOBAL PROPERTY JOB_POOLS link=1 compile=${processors})
set(CMAKE_JOB_POOL_LINK link)
set(CMAKE_JOB_POOL_COMPILE compile)

# Huge pages spare the compiler a fifth of its time, since it spends most of it on filling fresh memory.
set(huge_pages env GLIBC_TUNABLES=glibc.malloc.hugetlb=1:glibc.malloc.top_pad=33554432)
set(cache ${huge_pages}
  LANG=C.UTF-8  # the cache holds a copy for each language
  CCACHE_BASEDIR=${CMAKE_SOURCE_DIR} CCACHE_NOHASHDIR=1 CCACHE_DEPEND=1
  CCACHE_PCH_EXTSUM=1 CCACHE_SLOPPINESS=pch_defines,time_macros)
set(CMAKE_CXX_COMPILER_LAUNCHER ${cache} ccache)
set(CMAKE_CXX_COMPILE_OPTIONS_USE_PCH -Xclang -include-pch -Xclang <PCH_FILE>)

include_directories(${CMAKE_SOURCE_DIR})
