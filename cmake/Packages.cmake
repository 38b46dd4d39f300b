# Compiler settings and the installed libraries, gathered in one target: `packages`.

option(SANITIZE "Build with AddressSanitizer and UndefinedBehaviorSanitizer" OFF)

set(CMAKE_CXX_STANDARD 20)
set(CMAKE_CXX_STANDARD_REQUIRED ON)
set(CMAKE_CXX_EXTENSIONS OFF)

add_library(packages INTERFACE)
# The installed std::stable_sort uses a function that its own library calls deprecated.
target_compile_options(packages INTERFACE
  -Wall -Wextra -Wshadow -Werror -Wnon-virtual-dtor -Woverloaded-virtual -Wno-unused-parameter
  -Wno-deprecated-declarations -pthread)
# All checkouts share the compiler cache, so nothing that a compiler writes may name the folder of the one that
# made it. Sources go by their path below the checkout: whoever runs a test or a debugger there finds them.
target_compile_options(packages INTERFACE
  -ffile-prefix-map=${CMAKE_SOURCE_DIR}/= -fdebug-compilation-dir=. "SHELL:-isysroot ${CMAKE_SOURCE_DIR}")
target_include_directories(packages INTERFACE ${CMAKE_SOURCE_DIR})
target_link_options(packages INTERFACE -fuse-ld=lld-19)

if(SANITIZE)
  set(CMAKE_CXX_FLAGS_DEBUG "-O1 -g1")
  target_compile_options(packages INTERFACE
    -fsanitize=address,undefined -fno-sanitize-recover=undefined -fno-omit-frame-pointer)
  target_link_options(packages INTERFACE -fsanitize=address,undefined)
endif()

find_package(PkgConfig REQUIRED)
pkg_check_modules(PACKAGES REQUIRED IMPORTED_TARGET
  sdl2 freetype2 libjpeg icu-uc icu-i18n openal vorbisfile libcurl openssl zlib pugixml libpng libzstd glesv2
  libzip theoradec ogg sqlite3)
find_package(BZip2 REQUIRED)
find_package(box2d REQUIRED)
find_package(Threads REQUIRED)
target_link_libraries(packages INTERFACE PkgConfig::PACKAGES BZip2::BZip2 box2d::box2d Threads::Threads)
