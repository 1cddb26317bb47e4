# Shared by ./play and ./test: the Debian packages that the game needs, the way to get them, and the build.

WINDOW_PACKAGES=(libgl1 libgl1-mesa-dri libglx-mesa0 libx11-6 libxcursor1 libxi6 libxinerama1 libxrandr2)
VIRTUAL_SCREEN_PACKAGES=(xvfb xauth)

export DOTNET_NOLOGO=1 DOTNET_CLI_TELEMETRY_OPTOUT=1

# Installs those of the named packages that are missing, or says in one line which they are.
# Other systems than Debian's are left to bring their own.
need_packages() {
  command -v dpkg-query >/dev/null || return 0

  local package missing=() as_root=()
  for package in "$@"; do
    dpkg-query -W -f '${Status}' "$package" 2>/dev/null | grep -q 'ok installed' || missing+=("$package")
  done
  [ ${#missing[@]} -gt 0 ] || return 0

  [ "$(id -u)" = 0 ] || as_root=(sudo -n)
  if "${as_root[@]}" true 2>/dev/null; then
    echo "Installing ${missing[*]} ..."
    "${as_root[@]}" apt-get update -qq >/dev/null || true
    "${as_root[@]}" env DEBIAN_FRONTEND=noninteractive apt-get install -y -qq --no-install-recommends "${missing[@]}" >/dev/null && return 0
  fi
  echo "Packages are missing; please run: sudo apt-get install ${missing[*]}" >&2
  return 1
}

# A runtime alone builds nothing, nor does an older SDK or a preview.
has_sdk() { grep -q '^10\.[0-9.]* ' <<<"$(dotnet --list-sdks 2>/dev/null)"; }

# Somebody's own older one may come first in the path.
has_sdk || PATH=/usr/bin:$PATH

# Ubuntu has the SDK among its packages; elsewhere it comes from Microsoft.
has_sdk || need_packages dotnet-sdk-10.0 2>/dev/null || true
has_sdk || {
  echo "Please install the .NET 10 SDK: https://dotnet.microsoft.com/download (Ubuntu: sudo apt-get install dotnet-sdk-10.0)" >&2
  exit 1
}

# Builds a project or the solution for release, and says nothing unless it fails; further arguments go to "dotnet build".
# The compiler stays warm for the next build, except in CI, which must leave nothing running.
build() {
  local output servers=(-nodeReuse:false -maxCpuCount:1)
  [[ $1 != *.slnx ]] || servers=(-nodeReuse:false)
  [ -z "${CI:-}" ] || servers=(--disable-build-servers)
  output=$(dotnet build "$@" --configuration Release --verbosity quiet "${servers[@]}" 2>&1) && return 0
  awk '!seen[$0]++' <<<"$output" >&2
  return 1
}
