# Sourced by ./run, ./test and the programs in bench/: installs what this Debian machine lacks, and builds.

# The newest one of the machine, if one is new enough.
find_clang() { compgen -c clang++- | grep -xE 'clang\+\+-(1[6-9]|[2-9][0-9])' | sort -V | tail -1; }

is_installed() {
    case $1 in
    ninja-build) command -v ninja ;;
    lld) command -v ld.lld ;;
    clang*\|*) find_clang | grep . ;;
    libclang-rt-*) compgen -G "/usr/lib/llvm-${1//[!0-9]/}/lib/clang/*/lib/linux/libclang_rt.fuzzer-*" ;;
    libgtest-dev) [ -f /usr/include/gtest/gtest.h ] ;;
    libbenchmark-dev) [ -f /usr/include/benchmark/benchmark.h ] ;;
    *) command -v "$1" ;;
    esac > /dev/null
}

# need PACKAGES...: installs these, and what every build needs, unless the machine has them. Of "A | B" it takes the
# first that this Debian offers.
need() {
    local package missing=() root
    for package in "clang-16 | clang (>= 1:16)" cmake ninja-build lld "$@"; do
        is_installed "$package" || missing+=("$package")
    done
    [ ${#missing[@]} -gt 0 ] || return 0
    echo "Installing ${missing[*]}" >&2
    root=$([ "$(id -u)" = 0 ] || echo sudo)
    $root apt-get update > /dev/null
    $root env DEBIAN_FRONTEND=noninteractive apt-get satisfy -y --no-install-recommends "${missing[@]}" > /dev/null || true
    for package in "${missing[@]}"; do
        is_installed "$package" || { echo "This needs $package, which apt-get could not install." >&2; exit 1; }
    done
}

# Passes ninja's lines on. Says that there is something to compile, and on a terminal how far it has come.
show_progress() {
    local line shown=
    while IFS= read -r line; do
        printf '%s\n' "$line"
        [[ $line =~ ^(\[[0-9]+/[0-9]+\])\ (Building|Linking) ]] || continue
        [ -n "$shown" ] || echo "Compiling into $1; the first time takes some minutes" >&2
        shown=yes
        [ ! -t 2 ] || printf '\r%s' "${BASH_REMATCH[1]}" >&2
    done
    [ -z "$shown" ] || [ ! -t 2 ] || printf '\r\033[K' >&2
}

run_ninja() { ninja -C "$1" "${@:2}" | show_progress "$1" > "$1/build.log"; }

# build NAME OPTIONS... -- TARGETS...: configures build/NAME, again when the options are others than last time, and
# brings the targets up to date.
build() {
    local folder=build/$1 options=("-DCMAKE_CXX_COMPILER=$(find_clang)")
    shift
    while [ $# -gt 0 ] && [ "$1" != -- ]; do options+=("$1"); shift; done
    shift || true
    if [ ! -f "$folder/build.ninja" ] || [ "$(cat "$folder/options" 2> /dev/null)" != "${options[*]}" ]; then
        # Afresh: with another compiler, CMake would forget the other options.
        cmake --fresh -S . -B "$folder" -G Ninja "${options[@]}" > /dev/null
        echo "${options[*]}" > "$folder/options"
    fi
    run_ninja "$folder" "$@" && return
    # After an upgrade of the system the compiler refuses the headers that it has precompiled. Ninja compares dates, and
    # the new ones of the system are older.
    if grep -qE 'precompiled header|PCH file' "$folder/build.log"; then
        find "$folder" -name '*.pch' -delete
        run_ninja "$folder" "$@" && return
    fi
    cat "$folder/build.log"  # Only a failed build is worth reading
    exit 1
}
