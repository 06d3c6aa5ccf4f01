# Sourced by ./run, ./test and other scripts: installs missing Debian packages and builds a preset.

# usage SCRIPT: prints the comment at the beginning of the script, which says how to use it, and exits with an error.
usage() {
    sed -n '2,/^[^#]/s/^# \{0,1\}//p' "$1" >&2
    exit 2
}

# The small world and the tests' servers are on this machine, also for those who reach the network through a proxy.
export no_proxy=localhost,127.0.0.1,${no_proxy:-${NO_PROXY:-}}

# install_packages [NAME...]: installs the packages in packages.txt and the named ones.
install_packages() {
    local wanted missing
    wanted="$(sed 's/#.*//' packages.txt | xargs) $*"
    # shellcheck disable=SC2086
    missing=$(comm -23 <(tr ' ' '\n' <<<"$wanted" | sort -u) \
        <(dpkg-query -W -f '${db:Status-Abbrev} ${Package}\n' $wanted 2>/dev/null | awk '$1 == "ii" {print $2}' | sort -u))
    [[ -z $missing ]] && return
    local sudo=
    [[ $EUID -eq 0 ]] || sudo=sudo
    echo "installing:" $missing >&2
    (
        flock 8
        $sudo apt-get update -qq
        # shellcheck disable=SC2086
        DEBIAN_FRONTEND=noninteractive $sudo apt-get install -y -qq --no-install-recommends -o DPkg::Lock::Timeout=600 $missing >&2
    ) 8>"${TMPDIR:-/tmp}/yondel-packages.$UID.lock"
}

# set_sanitizers OPTION: makes the sanitizers faster: they keep less freed memory in quarantine, and record
# shorter call stacks.
set_sanitizers() {
    export ASAN_OPTIONS=${ASAN_OPTIONS:-quarantine_size_mb=16:malloc_context_size=10:$1}
    export UBSAN_OPTIONS=${UBSAN_OPTIONS:-print_stacktrace=1:halt_on_error=1}
    export ASAN_SYMBOLIZER_PATH=/usr/lib/llvm-19/bin/llvm-symbolizer
}

# build PRESET [TARGET...]: JOBS limits the number of compilers that run at once, and DEBUG_AREA names an area to build for
# a debugger.
build() {
    local preset=$1
    shift
    # Working trees of this project share the compiler's cache.
    export CCACHE_BASEDIR=$PWD CCACHE_NOHASHDIR=1 CCACHE_MAXSIZE=${CCACHE_MAXSIZE:-20G}
    export CCACHE_SLOPPINESS=pch_defines,time_macros CCACHE_PCH_EXTSUM=1 CCACHE_DEPEND=1
    # The compiler is much faster with huge pages.
    local -x GLIBC_TUNABLES=glibc.malloc.hugetlb=1:glibc.malloc.top_pad=16777216
    # A build folder that is new, or was copied or moved to another path, is set up from nothing. Ninja never finishes with
    # files from the future, which come with a copy from a machine whose clock is ahead.
    local fresh=
    if [[ ! build/$preset -ef $(sed -n 's/^CMAKE_CACHEFILE_DIR:INTERNAL=//p' "build/$preset/CMakeCache.txt" 2>/dev/null) ]]; then
        find . -ignore_readdir_race -newermt now -exec touch -c {} + # another preset may be building
        fresh=--fresh
    fi
    cmake $fresh --preset "$preset" -DDEBUG_AREA="${DEBUG_AREA:-}" >"build-$preset.log" 2>&1 ||
        { cat "build-$preset.log" >&2; return 1; }
    cmake --build "build/$preset" ${JOBS:+-j "$JOBS"} ${1:+--target "$@"} -- -k 20
}
