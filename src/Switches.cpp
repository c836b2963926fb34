// The switches that make another game of the same sources. They are a library of their own, so that a program which sets both
// itself is linked with all the rest as it is: tests/offline and tests/cipher do.
#include "foundation/ConstClass.h"
#include "startup/UpdateDefine.h"

const bool ConstClass::ISNOTPACKET = false;
const bool UpdateDefine::_IS_CRYPT_TEST_ = false;
