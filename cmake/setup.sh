# Shared by ./test, ./play and .ci/run: works from the project's root, installs what is missing, builds what changed.
set -euo pipefail
cd "$(dirname "${BASH_SOURCE[0]}")/.."

packages=(
    clang-16 libclang-rt-16-dev llvm-16 mold cmake ninja-build ccache pkg-config
    libboost1.81-dev libcurl4-openssl-dev libssl-dev ca-certificates libfmt-dev libglm-dev libstb-dev
    libbullet-dev librecast-dev libsdl2-dev libsdl2-mixer-dev libmpv-dev libepoxy-dev libegl-dev libgles-dev
    libgl1-mesa-dri libegl-mesa0 libfreetype-dev libharfbuzz-dev fonts-noto-cjk fonts-noto-color-emoji
    libgtest-dev libgmock-dev libbenchmark-dev python3
)

fail() {
    echo "$(basename "$0"): $*" >&2
    exit 2
}

install_packages() {
    local installed package missing=() as_root=()
    command -v apt-get dpkg-query > /dev/null || fail "this needs Debian 12 with the packages ${packages[*]}"
    installed=$(dpkg-query -W -f='<${Package} ${db:Status-Status}>' "${packages[@]}" 2> /dev/null || true)
    for package in "${packages[@]}"; do
        [[ $installed == *"<$package installed>"* ]] || missing+=("$package")
    done
    [ ${#missing[@]} -gt 0 ] || return 0

    if [ "$(id -u)" != 0 ]; then
        command -v sudo > /dev/null || fail "run this as root once:
    apt-get update && apt-get install --no-install-recommends ${missing[*]}"
        as_root=(sudo)
    fi
    echo "Installing Debian packages: ${missing[*]}"
    "${as_root[@]}" apt-get -qq update
    "${as_root[@]}" env DEBIAN_FRONTEND=noninteractive \
        apt-get -qq install -y --no-install-recommends "${missing[@]}" < /dev/null > /dev/null
}

# A compiler takes up to two gigabytes.
memory=$(awk '/^MemTotal/ { print int($2 / 2097152) + 1 }' /proc/meminfo)
jobs=$(nproc)
((jobs <= memory)) || jobs=$memory

# build PRESET TARGET...
build() {
    install_packages
    [ -f "build/$1/build.ninja" ] || cmake --preset "$1"
    ninja -C "build/$1" -j"$jobs" "${@:2}"
}

# play PRESET OPTION...: the client, with a server of its own unless it gets another one or needs none. Beside the road
# meet.road somebody else plays meet-friend.road on the same server. What lies in the folder update/ beside update.road
# the server has as an update.
play() {
    local client=build/$1/client server road dice= update= options=()
    case " ${*:2} " in
        *" --login-server "* | *" --screen "*) exec "$client" "${@:2}" ;;
    esac
    road=$(sed -nE 's/.*--until ([^ ]+).*/\1/p' <<< "$*")
    [ -z "$road" ] || dice=1 # a road meets the same luck each time
    [ -z "$road" ] || [ ! -d "tests/roads/$road" ] || update=$(publish_update "$road")
    exec {server}< <(exec "build/$1/standin-server" "$dice" "$update")
    read -r login accounts content <&"$server"
    options=(--login-server "$login" --account-service "$accounts")
    [ ! -f "tests/roads/$road-friend.road" ] ||
        "$client" "${options[@]}" --until "$road-friend" --picture "build/roads/$road-friend.png" &
    [ -z "$update" ] || options+=(--content-server "$content")
    exec "$client" "${options[@]}" "${@:2}"
}
# publish_update ROAD: the catalog with that road's newer files, as its publisher would bring it out; prints where.
publish_update() {
    local newer=build/roads/$1-catalog update=build/roads/$1-update
    rm -rf "$newer" "$update"
    mkdir -p build/roads
    cp -r catalog "$newer"
    cp -r "tests/roads/$1/." "$newer"
    head -c 2M /dev/urandom > "$newer/VideoData/trailer.mp4" # something to wait for
    publish/make.py "$newer" "$update" >&2
    rm -r "$newer"
    echo "$update"
}

# play_roads PRESET: plays all roads side by side, and saves what is seen on the way and at their ends in build/roads.
# One that got stuck is played once more by itself, since a busy machine may stall; a crash fails at once.
play_roads() {
    local failed=0 road
    rm -rf build/roads
    mkdir -p build/roads
    export -f play play_road publish_update
    export LP_NUM_THREADS=1 # each draws with one processor
    basename -s .road tests/roads/*.road | grep -v -- -friend |
        xargs -P "$jobs" -I ROAD bash -c "play_road $1 ROAD" || failed=1
    [ -d build/roads/stuck ] || return $failed
    for road in $(basename -s .txt build/roads/stuck/*.txt); do
        if play_road "$1" "$road" again; then
            echo "$road: got stuck, passed when played again; build/roads/stuck/$road.txt and .png tell of the first time"
        else
            failed=1
        fi
    done
    return $failed
}
# play_road PRESET ROAD [again]: what got stuck for the first time moves to build/roads/stuck, and counts as played.
play_road() {
    local seen=build/roads/$2 stuck=build/roads/stuck
    (play "$1" --until "$2" --picture "$seen.png") &> "$seen.txt" && return
    sed "s/^/$2: /" "$seen.txt"
    [ -z "${3:-}" ] && grep -q "^stuck at line" "$seen.txt" || return 1
    mkdir -p "$stuck"
    mv "$seen.txt" "$stuck/$2.txt"
    mv "$seen-stuck.png" "$stuck/$2.png"
}

export ASAN_SYMBOLIZER_PATH=/usr/bin/llvm-symbolizer-16
