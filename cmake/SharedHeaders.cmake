# Precompiled headers: a third off a first build. The sanitized build goes without, and so finds what a source forgets
# to include. target_precompile_headers would take our own headers for those of the system, and hide their warnings.

# shared_headers(NAME OPTIONS HEADERS...): a set of them. OPTIONS are those that its readers have beyond the usual ones.
function(shared_headers name options)
  if(NOT CMAKE_CXX_COMPILER_ID STREQUAL "Clang" OR SANITIZE)
    return()
  endif()
  set(header ${CMAKE_BINARY_DIR}/headers/${name}.h)
  list(TRANSFORM ARGN PREPEND "#include ")
  list(JOIN ARGN "\n" includes)
  file(CONFIGURE OUTPUT ${header} CONTENT "${includes}\n")
  string(TOUPPER "${CMAKE_BUILD_TYPE}" type)
  separate_arguments(flags UNIX_COMMAND "${CMAKE_CXX_FLAGS} ${CMAKE_CXX_FLAGS_${type}}")
  get_directory_property(common COMPILE_OPTIONS)
  add_custom_command(
    OUTPUT ${header}.pch
    COMMAND ${CMAKE_CXX_COMPILER} -std=c++20 ${flags} ${common} ${options} -I${CMAKE_SOURCE_DIR}/src
            -I${CMAKE_SOURCE_DIR}/tools -fpch-instantiate-templates -Xclang -fno-pch-timestamp
            -x c++-header ${header} -o ${header}.pch -MD -MF ${header}.d
    DEPENDS ${header} DEPFILE ${header}.d
    COMMENT "Precompiling headers/${name}.h" COMMAND_EXPAND_LISTS VERBATIM)
  add_custom_target(${name}_headers DEPENDS ${header}.pch)
  # It names files of its own build folder, so it is never taken from the cache. What is compiled with it is, in all
  # worktrees: ccache goes by the .sum beside it, and by what our own headers say.
  string(SHA256 sum "${CMAKE_CXX_COMPILER_VERSION} ${options} ${includes}")
  file(CONFIGURE OUTPUT ${header}.pch.sum CONTENT ${sum})
endfunction()

# By a path from the build folder, where compilers run, so that it is the same in every worktree.
function(use_shared_headers target name)
  if(TARGET ${name}_headers)
    add_dependencies(${target} ${name}_headers)
    target_compile_options(${target} PRIVATE "SHELL:-include headers/${name}.h")
  endif()
endfunction()

set(standard
    <algorithm> <array> <chrono> <cmath> <cstdint> <deque> <functional> <map> <memory> <mutex> <optional> <ranges> <set>
    <span> <stdexcept> <string> <string_view> <thread> <unordered_map> <utility> <vector>)
shared_headers(standard "" ${standard})
# Of our own those that a fifth or more of the game's sources read: a change in them builds all of it anew. The save
# itself (NUserData.h) stays out, since each new record changes it; it is quickly read.
shared_headers(game "" ${standard} <core/time/RoutineOperations.h> <engine/ui/Image.h> <engine/ui/Text.h>
    <runtime/NGameRuntime.h> <tables/NTableManager.h> <ui/dialogs/NGameDialogBase.h> <userdata/UserRecord.h>)
shared_headers(board "" ${standard} <match3/model/NEraseMap.h> <tables/M3Tables.h>)
shared_headers(models -O0 ${standard} <baker/Models.h>)
