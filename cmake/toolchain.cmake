# Single-precision formulas must give the same result on every processor, hence no fused operations.
add_compile_options(-pthread -Wall -Wextra -Werror -ffp-contract=off -ffile-compilation-dir=.)
add_link_options(-fuse-ld=mold $<$<CONFIG:Release>:-s>)  # symbols are a third of what would be shipped
include_directories(${CMAKE_SOURCE_DIR}/src ${CMAKE_SOURCE_DIR})

if(CHECKS)
  add_compile_options(-fsanitize=address,undefined -fno-sanitize-recover=all -fno-omit-frame-pointer)
  add_link_options(-fsanitize=address,undefined)
  # Every test that walks into the game reads many pictures, which takes far longer without optimization.
  set_source_files_properties(src/engine/asset/picture_file.cpp PROPERTIES
    COMPILE_OPTIONS "-O2;-Xclang;-fno-validate-pch")
endif()

# Every worktree on the machine shares one compiler cache, and only one of them links at a time: a full link of the
# checked build takes gigabytes.
set(CACHE_FOLDER $ENV{HOME}/.cache/client-build)
file(MAKE_DIRECTORY ${CACHE_FOLDER})
set(CMAKE_CXX_COMPILER_LAUNCHER env CCACHE_BASEDIR=${CMAKE_SOURCE_DIR} CCACHE_NOHASHDIR=1 CCACHE_MAXSIZE=20G
    CCACHE_SLOPPINESS=pch_defines,time_macros ccache)
set(CMAKE_CXX_LINKER_LAUNCHER flock ${CACHE_FOLDER}/link.lock)
