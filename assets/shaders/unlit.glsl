// A solid picture without light or fog: tiles of the island map, backdrops.
#pragma shadows off
#include "picture.inc"
