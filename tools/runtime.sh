# Shared by ./play and the benchmarks of what it runs.
# Pictures lie in large pages of few arenas, and code that the runtime has compiled is mapped once. The second gives up a
# hardening that matters where foreign code runs; here it is the game's own. Together they take a quarter off the start.
export GLIBC_TUNABLES=${GLIBC_TUNABLES-glibc.malloc.hugetlb=1:glibc.malloc.arena_max=2}
export DOTNET_EnableWriteXorExecute=${DOTNET_EnableWriteXorExecute-0}
