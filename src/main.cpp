#include "base/log.h"

int main() { LogInfo("Brindlemoor"); }
