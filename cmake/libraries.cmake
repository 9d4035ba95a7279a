find_package(PkgConfig REQUIRED)
find_package(Threads REQUIRED)
find_package(fmt REQUIRED)
find_package(GTest REQUIRED)
find_package(CURL REQUIRED)
find_package(OpenSSL REQUIRED)
find_package(Freetype REQUIRED)
find_package(SDL2 REQUIRED)
find_package(SDL2_mixer REQUIRED)
pkg_check_modules(HARFBUZZ REQUIRED IMPORTED_TARGET harfbuzz)
pkg_check_modules(EPOXY REQUIRED IMPORTED_TARGET epoxy)
pkg_check_modules(STB REQUIRED IMPORTED_TARGET stb)
pkg_check_modules(BULLET REQUIRED IMPORTED_TARGET bullet)
find_library(RECAST Recast REQUIRED)
find_library(DETOUR Detour REQUIRED)

# fmt's definition reaches every file, so that all can share one precompiled header.
link_libraries(fmt::fmt Threads::Threads CURL::libcurl OpenSSL::SSL OpenSSL::Crypto Freetype::Freetype SDL2::SDL2
  PkgConfig::HARFBUZZ PkgConfig::EPOXY PkgConfig::STB SDL2_mixer::SDL2_mixer PkgConfig::BULLET
  ${RECAST} ${DETOUR})
add_compile_definitions(FMT_SHARED)
