// Fills the shadow map: red says that something stands here, green how high. The sides that face the sun say it all.
#define SWAYS
#include "surface.inc"

#ifdef FRAGMENT
void main()
{
    result = vec4(1, inShadowMap.z, 0, 1);
}
#endif
