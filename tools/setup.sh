# Sourced by ./play and ./test: the Debian packages that the game needs, and the build.

packages="ccache mold cmake g++ ninja-build pkg-config libsdl2-dev libsdl2-image-dev libsdl2-ttf-dev libsdl2-mixer-dev
    nlohmann-json3-dev libpugixml-dev libcurl4-openssl-dev libssl-dev libcpp-httplib-dev libgtest-dev libgmock-dev
    libbenchmark-dev fonts-noto-cjk fonts-noto-color-emoji python3"

install_missing()
{
    local missing=""
    for package in $packages; do
        [ "$(dpkg-query -W -f='${db:Status-Status}' "$package" 2>/dev/null)" = installed ] || missing="$missing $package"
    done
    [ -n "$missing" ] || return 0
    echo "Installing:$missing"
    local root="env DEBIAN_FRONTEND=noninteractive"
    [ "$(id -u)" = 0 ] || root="sudo -n $root"
    $root apt-get update -q && $root apt-get install -q -y --no-install-recommends $missing && return
    echo "They could not be installed from here. Run this yourself: sudo apt-get install$missing"
    exit 1
}

build()
{
    install_missing
    [ -f "build/$1/build.ninja" ] || cmake --preset "$1"
    cmake --build --preset "$1"
}
