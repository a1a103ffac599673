# Shared by ./play and ./test: installs what is missing and builds one preset. Sourced, with $root set.

missing_packages() { # missing_packages LIST...
    local package
    for package in $(grep -hv '^#' "$@"); do
        dpkg-query -W -f='${Status}' "$package" 2>/dev/null | grep -q 'ok installed' || echo "$package"
    done
}

install_missing_packages() { # install_missing_packages PRESET
    command -v dpkg-query >/dev/null || return 0 # another distribution: CMake names what it lacks
    local lists=("$root/tools/packages/play.txt") missing as_root=()
    [ "$1" != tests ] || lists+=("$root/tools/packages/test.txt")
    missing=($(missing_packages "${lists[@]}"))
    [ ${#missing[@]} -eq 0 ] && return 0
    [ "$(id -u)" -eq 0 ] || as_root=(sudo)
    echo "Installing: ${missing[*]}"
    # `update` also fails when a source that isn't needed here has gone.
    "${as_root[@]}" sh -c 'apt-get update -qq
        DEBIAN_FRONTEND=noninteractive apt-get install -y -qq --no-install-recommends "$@" >/dev/null' \
        sh "${missing[@]}" || true
    # Not by its result: apt-get calls it a success when it has been interrupted.
    missing=($(missing_packages "${lists[@]}"))
    [ ${#missing[@]} -eq 0 ] && return 0
    echo "Packages are missing. As root: apt-get install ${missing[*]}" >&2
    [ -x "$root/build/$1/play" ] # once built, the game may do without what has come to the list since
}

# After a start with sudo some files belong to root, and anything may fail by them. Says how to get them back.
tell_of_sudo() { # fails if there are none
    local file
    file=$(find "$root/build/" ! -type l ! -writable -print -quit)
    [ -n "$file" ] || return 1
    echo "$file can't be written. Was it made with sudo? Then this gives it back to you:" >&2
    echo "sudo chown -R $(id -un) $(printf %q "$root/build/")" >&2
}

build() { # build PRESET [TARGET...]
    local preset=$1 turn
    shift
    # Two builds at once in one folder would spoil each other's files. Some drives know no locks.
    { exec {turn}<"$root/build"; } 2>/dev/null || { tell_of_sudo; return 1; }
    flock -n "$turn" 2>/dev/null ||
        { [ $? -eq 1 ] && echo "Waiting for another build of the game." && flock "$turn"; } || true
    # Without these three a precompiled header never gives a cache hit, and worktrees share nothing.
    export CCACHE_SLOPPINESS=pch_defines,time_macros CCACHE_NOHASHDIR=1
    export CCACHE_BASEDIR=${CCACHE_BASEDIR:-$(dirname "$root")}
    # Where ccache can't write, every compiler fails: without a home, or after a start with `sudo -E`.
    local cache
    cache=$(ccache -k cache_dir 2>/dev/null) && mkdir -p "$cache" 2>/dev/null &&
        [ -z "$(find "$cache" -maxdepth 2 -type d ! -writable -print -quit)" ] || export CCACHE_DISABLE=1
    # After the project has moved, CMake would refuse what it has noted elsewhere.
    local notes=$root/build/$preset/CMakeCache.txt
    noted() { sed -n "s/^CMAKE_$1:INTERNAL=//p" "$notes" 2>/dev/null; }
    [ "$(noted HOME_DIRECTORY)" -ef "$root" ] && [ "$(noted CACHEFILE_DIR)" -ef "$root/build/$preset" ] ||
        rm -f "$notes" || { tell_of_sudo; return 1; }
    # An upgrade of the system may take a library away that the game asks for. Ninja wouldn't build it anew: it goes by
    # dates, and the new library can be older than the game. The game's own are missing when a build was interrupted.
    if command -v ldd >/dev/null && # or "ldd: command not found" would mean that, too
        { LC_ALL=C ldd "$root/build/$preset"/{play,*.so} 2>&1 || true; } |
            grep -v 'lib\(game\|townserver\)\.so => not found' | grep 'not found' >/dev/null; then
        echo "The system has changed. The game is built anew."
        rm -rf "$root/build/$preset" || { tell_of_sudo; return 1; }
    fi
    configure() {
        (cd "$root" && cmake --preset "$preset" -DGAME_WARNINGS_ARE_ERRORS="${GAME_WARNINGS_ARE_ERRORS:-OFF}" >"$root/build/configure.log" 2>&1)
    }
    # The second time without its notes: they may name folders that an upgrade has taken away.
    configure || { rm -f "$notes" && configure; } ||
        { tell_of_sudo || cat "$root/build/configure.log" >&2; return 1; }
    # A compiler takes up to half a gigabyte. As many as there are cores would bring a small computer to a halt.
    local jobs=${JOBS:-$(awk -v usual=$(($(nproc) + 2)) '/^MemAvailable/ { room = int($2 / 500000)
        if (room < usual) print (room < 1 ? 1 : room) }' /proc/meminfo)}
    cmake --build "$root/build/$preset" ${jobs:+-j "$jobs"} ${1:+--target "$@"} ||
        { tell_of_sudo; return 1; }
    exec {turn}>&- # or the game would keep it
}
