# Sourced by ./play, ./test and .ci/run: installs what is missing and builds.
set -eu
cd "$(dirname "${BASH_SOURCE[0]}")/.."

fail() { echo "$*" >&2; exit 1; }

install_packages()
{
    local wanted missing
    wanted=$(sed 's/#.*//' packages.txt)
    # shellcheck disable=SC2086
    missing=$(comm -23 <(printf '%s\n' $wanted | sort) \
        <(dpkg-query -W -f='${Package} ${db:Status-Status}\n' $wanted 2>/dev/null | sed -n 's/ installed$//p' | sort -u))
    [ -n "$missing" ] || return 0

    command -v apt-get >/dev/null || fail "These Debian packages are missing, and there is no apt-get here:" $missing
    local as_root=()
    if [ "$(id -u)" != 0 ]; then
        command -v sudo >/dev/null || fail "Run this once as root to install:" $missing
        as_root=(sudo)
    fi
    echo "Installing packages:" $missing
    "${as_root[@]}" apt-get update -qq || fail "The package lists could not be fetched."
    "${as_root[@]}" env DEBIAN_FRONTEND=noninteractive apt-get install -y -qq --no-install-recommends $missing \
        > /tmp/packages.$$.log 2>&1 || { tail -n 20 /tmp/packages.$$.log >&2; fail "Installing packages failed."; }
    rm -f /tmp/packages.$$.log
}

# build PRESET [TARGET...]
build()
{
    local preset=$1
    shift
    if [ ! -f "build/$preset/build.ninja" ]; then
        echo "Setting up the $preset build."
        cmake --preset "$preset" > "/tmp/configure.$$.log" 2>&1 \
            || { tail -n 30 "/tmp/configure.$$.log" >&2; fail "CMake could not set up the $preset build."; }
        rm -f "/tmp/configure.$$.log"
    fi
    echo "Building ($preset)."
    cmake --build --preset "$preset" ${1:+--target "$@"} || fail "The build failed; the first error stands above."
}
