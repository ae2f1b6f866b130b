# Sourced by ./run and ./test: installs what this Debian machine lacks, and builds.

missing=()
need() { command -v "$1" > /dev/null || missing+=("$2"); }
need g++ g++
need cmake cmake
need ninja ninja-build
need ccache ccache
need ld.lld lld
need clang-format clang-format
need clang++-16 clang-16
compgen -G "/usr/lib/llvm-16/lib/clang/*/lib/linux/libclang_rt.fuzzer-*" > /dev/null || missing+=(libclang-rt-16-dev)
[ -f /usr/include/gtest/gtest.h ] || missing+=(libgtest-dev)
[ -f /usr/include/benchmark/benchmark.h ] || missing+=(libbenchmark-dev)
if [ ${#missing[@]} -gt 0 ]; then
    root=$([ "$(id -u)" = 0 ] || echo sudo)
    $root apt-get update > /dev/null
    DEBIAN_FRONTEND=noninteractive $root apt-get install -y --no-install-recommends "${missing[@]}" > /dev/null
fi

# build NAME OPTIONS... -- TARGETS...: configures build/NAME once and brings the targets up to date.
build() {
    local folder=build/$1 options=()
    shift
    while [ $# -gt 0 ] && [ "$1" != -- ]; do options+=("$1"); shift; done
    shift || true
    [ -f "$folder/build.ninja" ] || cmake -S . -B "$folder" -G Ninja "${options[@]}" > /dev/null
    # Only a failed build is worth reading.
    ninja -C "$folder" "$@" > "$folder/build.log" || { cat "$folder/build.log"; exit 1; }
}
