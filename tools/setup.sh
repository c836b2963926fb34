# Sourced by ./play and ./test: the Debian packages that the game needs, and the build.

play_packages="ccache mold cmake g++ ninja-build pkg-config libsdl2-dev libsdl2-image-dev libsdl2-ttf-dev libsdl2-mixer-dev
    libfreetype-dev nlohmann-json3-dev libpugixml-dev libcurl4-openssl-dev libssl-dev libcpp-httplib-dev libgl1-mesa-dri
    fonts-noto-cjk fonts-noto-color-emoji python3"
test_packages="$play_packages libgtest-dev libgmock-dev libbenchmark-dev clang-format git"

# install_missing PACKAGE...
install_missing()
{
    local missing=""
    for package in "$@"; do
        [ "$(dpkg-query -W -f='${db:Status-Status}' "$package" 2>/dev/null)" = installed ] || missing="$missing $package"
    done
    [ -n "$missing" ] || return 0
    echo "Installing:$missing"
    local root="env DEBIAN_FRONTEND=noninteractive"
    [ "$(id -u)" = 0 ] || root="sudo $root"
    $root apt-get update -qq && $root apt-get install -qq -y --no-install-recommends $missing >/dev/null && return
    echo "They could not be installed from here. Run this as root: apt-get install$missing"
    exit 1
}

# build PRESET [TARGET...]: shows one line of progress on a terminal, and everything else only when the build fails.
build()
{
    local preset=$1 log=build/$1.log
    shift
    mkdir -p build
    if [ ! -f "build/$preset/build.ninja" ]; then
        echo "Building Brindlemoor. The first time takes a few minutes."
        cmake --preset "$preset" >"$log" 2>&1 || { cat "$log"; exit 1; }
    fi
    if [ -t 1 ]; then
        ninja -C "build/$preset" "$@"
    else
        ninja -C "build/$preset" "$@" >"$log" 2>&1 || { grep -v '^\[' "$log"; exit 1; }
    fi
}
