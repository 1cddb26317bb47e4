// Models: characters, plants and props.
#pragma tag Target
#include "model.inc"

#ifdef FRAGMENT
void main()
{
    result = litModel();
}
#endif
