// Where the build has put what tools and tests use. One source knows it, so that the compiler's cache serves all others in every
// working tree.
#pragma once

namespace Built
{
extern const char* const Server;  // the program
extern const char* const Content; // what the packer made
}
