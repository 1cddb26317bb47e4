// A picture that adds its light to what lies behind: sparks, fire, rays.
#pragma blend additive
#pragma cull off
#include "picture.inc"
