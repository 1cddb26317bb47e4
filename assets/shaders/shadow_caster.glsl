// Fills the shadow map: red says that something stands here, green how high.
#pragma cull off
#include "surface.inc"

#ifdef FRAGMENT
void main()
{
    result = vec4(1, inShadowMap.z, 0, 1);
}
#endif
