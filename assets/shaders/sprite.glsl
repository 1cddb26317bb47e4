// A picture with transparency: world sprites, clouds, lines, smoke.
#pragma blend alpha
#pragma cull off
#include "picture.inc"
