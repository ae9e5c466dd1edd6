# One precompiled header with the standard headers that nearly every source reads: a third off a first build.
# The sanitized build goes without, and so finds what a source forgets to include.
set(standard_headers
    <algorithm> <array> <chrono> <cmath> <cstdint> <deque> <functional> <map> <memory> <mutex> <optional> <set> <span>
    <stdexcept> <string> <string_view> <thread> <unordered_map> <utility> <vector>)

if(CMAKE_CXX_COMPILER_ID STREQUAL "Clang" AND NOT SANITIZE)
  file(CONFIGURE OUTPUT ${CMAKE_BINARY_DIR}/standard.cpp CONTENT "")
  add_library(standard OBJECT ${CMAKE_BINARY_DIR}/standard.cpp)
  target_precompile_headers(standard PRIVATE ${standard_headers})
  # It names files of its own build folder, so it is never taken from the cache. What is compiled with it is, in all
  # worktrees: ccache goes by the .sum beside it.
  set_target_properties(standard PROPERTIES CXX_COMPILER_LAUNCHER "")
  target_compile_options(standard PRIVATE "SHELL:-Xclang -fno-pch-timestamp")
  string(SHA256 sum "${CMAKE_CXX_COMPILER_VERSION} ${standard_headers}")
  file(CONFIGURE OUTPUT ${CMAKE_BINARY_DIR}/CMakeFiles/standard.dir/cmake_pch.hxx.pch.sum CONTENT ${sum})
endif()

# By a path from the build folder, where compilers run, so that it is the same in every worktree.
function(use_standard_headers target)
  if(TARGET standard)
    add_dependencies(${target} standard)
    target_compile_options(${target} PRIVATE "SHELL:-include CMakeFiles/standard.dir/cmake_pch.hxx")
  endif()
endfunction()
