# take_sources(LIST FOLDER): the sources below a folder, without those that somebody else took before.
function(take_sources list folder)
  file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${folder}/*.cpp)
  get_property(taken GLOBAL PROPERTY taken_sources)
  list(REMOVE_ITEM sources ${taken})
  set_property(GLOBAL APPEND PROPERTY taken_sources ${sources})
  set(${list} ${sources} PARENT_SCOPE)
endfunction()

# headers_for(TARGET USES...): who sees the board or the game proper shares their headers.
function(headers_for target)
  if("protocol" IN_LIST ARGN)
    use_shared_headers(${target} game)
  elseif("tables" IN_LIST ARGN OR ARGN MATCHES "match3")
    use_shared_headers(${target} board)
  else()
    use_shared_headers(${target} standard)
  endif()
endfunction()

# game_library(NAME FOLDER USES...): the sources below src/FOLDER as one object library. A folder inside another that
# is a library of its own comes first. A folder without sources yields an empty library, so that others can already
# name it.
function(game_library name folder)
  take_sources(sources ${CMAKE_SOURCE_DIR}/src/${folder})
  if(sources)
    add_library(${name} OBJECT ${sources})
    target_include_directories(${name} PUBLIC ${CMAKE_SOURCE_DIR}/src)
    target_link_libraries(${name} PUBLIC ${ARGN})
    headers_for(${name} ${ARGN})
  else()
    add_library(${name} INTERFACE)
    target_include_directories(${name} INTERFACE ${CMAKE_SOURCE_DIR}/src)
    target_link_libraries(${name} INTERFACE ${ARGN})
  endif()
endfunction()

# game_messages(NAME FOLDER): adds to the library what protoc makes of the .proto files in src/FOLDER. Their
# headers are included as "FOLDER/file.pb.h".
function(game_messages name folder)
  set(generated ${CMAKE_BINARY_DIR}/generated)
  file(MAKE_DIRECTORY ${generated}/${folder})
  file(GLOB schema CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/src/${folder}/*.proto)
  protobuf_generate(TARGET ${name} PROTOS ${schema} APPEND_PATH PROTOC_OUT_DIR ${generated}/${folder}
                    OUT_VAR sources)
  set_source_files_properties(${sources} PROPERTIES COMPILE_OPTIONS -w)
  target_include_directories(${name} SYSTEM PUBLIC ${generated})
endfunction()

# game_program(NAME SOURCES... LIBRARIES...): a program in build/bin, and the baked assets that it reads, unless it makes
# them or ./play says how many it needs.
# Object libraries must be named one by one, what they use comes along only as headers.
function(game_program name)
  cmake_parse_arguments(PARSE_ARGV 1 arg "" "" "SOURCES;LIBRARIES")
  add_executable(${name} ${arg_SOURCES})
  target_link_libraries(${name} PRIVATE ${arg_LIBRARIES})
  headers_for(${name} ${arg_LIBRARIES})
  if(SANITIZE)
    target_sources(${name} PRIVATE ${CMAKE_SOURCE_DIR}/cmake/SanitizerOptions.cpp)
  endif()
  if(NOT name MATCHES "^(bake|join_tables|pack|dwellwick|gameserver)$")
    add_dependencies(${name} assets)
  endif()
endfunction()

# game_test(FOLDER LIBRARIES...): all tests below tests/FOLDER as one program, test_FOLDER. Inner folders first, too.
function(game_test folder)
  take_sources(sources ${CMAKE_CURRENT_SOURCE_DIR}/${folder})
  if(NOT sources)
    return()
  endif()
  string(REPLACE "/" "_" name test_${folder})
  game_program(${name} SOURCES ${sources} ${CMAKE_CURRENT_SOURCE_DIR}/TopFolder.cpp
               LIBRARIES ${ARGN} GTest::gtest_main GTest::gmock)
  target_include_directories(${name} PRIVATE ${CMAKE_SOURCE_DIR}/tests)
  add_test(NAME ${folder} COMMAND ${name} --gtest_brief=1)
endfunction()
