# Brings what the game needs and this machine lacks. Sourced by ./play and ./test from the
# repository's root; `setup test` also brings what the tests need. Asks nothing, never fails for a
# font: what can't be had is named, and the game goes on with the system's own fonts.

fonts_npm="@expo-google-fonts/nunito@0.4.2 @expo-google-fonts/mitr@0.4.1 @expo-google-fonts/m-plus-rounded-1c@0.4.4 @expo-google-fonts/jetbrains-mono@0.4.1"

say() { echo "setup: $*"; }
have() { command -v "$1" >/dev/null 2>&1; }

# A file of the given name in one of the usual library folders (ldconfig is not on every PATH).
have_library() {
    local found
    for found in /usr/lib/*/"$1" /usr/lib/"$1" /usr/lib64/"$1" /lib/*/"$1"; do
        [ -e "$found" ] && return 0
    done
    return 1
}

have_sdk() {
    local sdk
    have dotnet || return 1
    for sdk in "$(dirname "$(readlink -f "$(command -v dotnet)")")"/sdk/10.*; do
        [ -d "$sdk" ] && return 0
    done
    dotnet --list-sdks 2>/dev/null | grep -q '^10\.'
}

# apt_install REASON PACKAGE...: true when the packages are there afterwards.
apt_updated=
apt_install() {
    local reason=$1 root=; shift
    have apt-get || { say "$reason missing (no apt-get here; install: $*)"; return 1; }
    if [ "$(id -u)" != 0 ]; then
        if have sudo && sudo -n true 2>/dev/null; then root="sudo -n"
        else say "$reason missing; install with: sudo apt-get install $*"; return 1; fi
    fi
    say "installing $reason ($*)"
    if [ -z "$apt_updated" ]; then
        apt_updated=yes
        $root apt-get update -qq </dev/null >/dev/null 2>&1 || say "apt-get update had errors, going on"
    fi
    $root env DEBIAN_FRONTEND=noninteractive apt-get -o DPkg::Lock::Timeout=120 install -y -qq --no-install-recommends "$@" \
        </dev/null >/dev/null 2>&1 || { say "$reason could not be installed, going on without"; return 1; }
}

# Without a network each attempt takes seconds. So what could not be had is let alone for an hour, except for tests.
setup_fonts() {
    local stamp=.fonts/packages.txt missed=.fonts/missed
    if [ -e "$missed" ]; then
        if [ "${1:-}" != test ] && [ -n "$(find "$missed" -mmin -60)" ]; then
            say "some fonts are missing: the game uses this system's own"
            return
        fi
        rm "$missed"
    fi
    [ -d .fonts ] || mkdir .fonts
    if [ "$(uname)" = Linux ]; then
        [ -e /usr/share/fonts/truetype/nanum/NanumSquareRoundEB.ttf ] || apt_install "Korean font" fonts-nanum-extra || touch "$missed"
        [ -e /usr/share/fonts/opentype/noto/NotoSansCJK-Bold.ttc ] || apt_install "Chinese font" fonts-noto-cjk || touch "$missed"
    fi
    [ -e "$stamp" ] && [ "$(<"$stamp")" = "$fonts_npm" ] && return
    have npm || { say "no npm: the game uses this system's own fonts"; return; }
    say "fetching fonts into .fonts"
    # shellcheck disable=SC2086 # one word a package
    if npm install --no-package-lock --no-save --ignore-scripts --no-audit --no-fund --loglevel=error \
        --fetch-retries=1 --fetch-retry-mintimeout=2000 --fetch-retry-maxtimeout=5000 \
        --prefix .fonts $fonts_npm </dev/null >.fonts/npm.log 2>&1; then
        echo "$fonts_npm" >"$stamp"
    else
        touch "$missed"
        say "the fonts could not be fetched (see .fonts/npm.log): the game uses this system's own"
    fi
}

# setup [test]: false only when the game can't be built here.
setup() {
    if ! have_sdk; then
        apt_install ".NET 10 SDK" dotnet-sdk-10.0
        have_sdk || { say "the .NET 10 SDK is needed: https://dotnet.microsoft.com/download"; return 1; }
    fi
    if [ "$(uname)" = Linux ]; then
        have_library libGL.so.1 || apt_install "OpenGL" libgl1 libgl1-mesa-dri
        have_library libX11.so.6 || apt_install "X11 libraries" libx11-6 libxcursor1 libxrandr2 libxi6
        have_library libpulse.so.0 || have_library libasound.so.2 || apt_install "sound library" libpulse0
        have_library libfontconfig.so.1 || apt_install "font configuration" libfontconfig1
        if [ "${1:-}" = test ]; then
            have Xvfb || apt_install "virtual display" xvfb xauth
            have_library libGLX_mesa.so.0 || apt_install "software renderer" libglx-mesa0 libgl1-mesa-dri
        fi
    fi
    setup_fonts "${1:-}"
    return 0
}
