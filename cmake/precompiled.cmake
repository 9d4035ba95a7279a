# One precompiled header for all worktrees. It holds system headers only and lies outside the tree under a key of
# everything that shapes it, so that the compiler cache hits from every folder; CMake's own would never do so.
get_directory_property(flags COMPILE_OPTIONS)
string(TOUPPER "${CMAKE_BUILD_TYPE}" build_type)
separate_arguments(type_flags UNIX_COMMAND "${CMAKE_CXX_FLAGS} ${CMAKE_CXX_FLAGS_${build_type}}")
list(PREPEND flags -std=c++20 -DFMT_SHARED ${type_flags})

set(source ${CMAKE_SOURCE_DIR}/cmake/precompiled.h)
execute_process(COMMAND ${CMAKE_CXX_COMPILER} -std=c++20 -M -x c++ ${source}
  OUTPUT_VARIABLE headers COMMAND_ERROR_IS_FATAL ANY)
string(REGEX MATCHALL "/[^ \n]+" headers "${headers}")
list(REMOVE_ITEM headers ${source})
file(SHA1 ${source} text)
set(stamp "${CMAKE_CXX_COMPILER_VERSION} ${flags} ${text}")
foreach(header ${headers})
  file(TIMESTAMP ${header} time)
  string(APPEND stamp "${header} ${time}")
endforeach()
string(SHA1 key "${stamp}")

set(folder ${CACHE_FOLDER}/headers/${key})
set(PRECOMPILED ${folder}/precompiled.h.pch)
if(NOT EXISTS ${PRECOMPILED})
  message(STATUS "Precompiling the system headers")
  file(MAKE_DIRECTORY ${folder})
  string(RANDOM part)
  configure_file(${source} ${folder}/precompiled.h COPYONLY)
  execute_process(COMMAND ${CMAKE_CXX_COMPILER} ${flags} -x c++-header ${folder}/precompiled.h -o ${folder}/${part}
    -Xclang -emit-pch -Xclang -fno-pch-timestamp -fpch-instantiate-templates COMMAND_ERROR_IS_FATAL ANY)
  file(RENAME ${folder}/${part} ${PRECOMPILED})   # two people may configure at once
endif()
set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS ${source})
