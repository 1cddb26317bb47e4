// Models: characters, plants and props.
#pragma tag Target
#include "model.inc"

#ifdef VERTEX
void main() { findModelCorner(); }
#else
void main() { result = litModel(); }
#endif
