// Where the build has put what tools and tests use. Only Built.cpp has these paths, so that the compiler's cache serves all other
// sources in every working tree.
#pragma once

namespace Built
{
extern const char* const Server;  // the program
extern const char* const Content; // what the packer made
}
