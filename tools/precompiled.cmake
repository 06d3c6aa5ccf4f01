# The headers of src/precompiled/ are parsed once. Each result has a checksum of its input beside it, by which the compiler
# cache identifies it, so that several working trees can share cached objects.
get_directory_property(options COMPILE_OPTIONS)
separate_arguments(flags UNIX_COMMAND "${CMAKE_CXX_FLAGS}")
list(APPEND flags ${options} -std=c++20 -Xclang -fno-pch-timestamp -fpch-instantiate-templates -DGTEST_HAS_PTHREAD=1)
if(NOT DEBUG_AREA IN_LIST base_areas) # whose sources are the only ones that use the standard headers
  set(standard_flags ${BASE_FLAGS})
endif()

foreach(headers standard test feature feature_test)
  set(precompiled "${CMAKE_BINARY_DIR}/${headers}.pch")
  add_custom_command(OUTPUT ${precompiled} BYPRODUCTS ${precompiled}.sum
    COMMAND ${CMAKE_SOURCE_DIR}/tools/precompile ${CMAKE_SOURCE_DIR} ${CMAKE_BINARY_DIR} ${headers}
      ${CMAKE_CXX_COMPILER} ${flags} ${${headers}_flags}
    DEPENDS tools/precompile DEPFILE ${precompiled}.d
    COMMENT "Precompiled headers: ${headers}" VERBATIM)
  add_custom_target(${headers}_headers DEPENDS ${precompiled})
endforeach()
add_dependencies(feature_headers generated_sources)
add_dependencies(feature_test_headers generated_sources)

# Compiles each header alone, which takes a few minutes. Run it after changing the includes of headers.
add_custom_target(headers COMMAND tools/check_headers ${CMAKE_CXX_COMPILER} ${flags} -Isrc -I${CMAKE_BINARY_DIR}/generated
    -Xclang -include-pch -Xclang ${CMAKE_BINARY_DIR}/standard.pch
  WORKING_DIRECTORY ${CMAKE_SOURCE_DIR} COMMENT "Headers alone" USES_TERMINAL VERBATIM)
add_dependencies(headers standard_headers generated_sources)

function(use_precompiled target headers)
  set(precompiled "${CMAKE_BINARY_DIR}/${headers}.pch")
  add_dependencies(${target} ${headers}_headers)
  target_compile_options(${target} PRIVATE ${${headers}_flags} "SHELL:-Xclang -include-pch -Xclang \"${precompiled}\"")
  get_target_property(sources ${target} SOURCES)
  if(sources)
    set_property(SOURCE ${sources} APPEND PROPERTY OBJECT_DEPENDS ${precompiled}.sum)
  endif()
endfunction()
